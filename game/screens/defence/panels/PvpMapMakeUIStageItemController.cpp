/*
 * Edits a stage's buffs by writing each accepted click into the stage's shared record and then
 * firing Changed. OnCreate binds rows and buttons once; SetStageInfo supplies the record and draws
 * marks, stock and counts from it. The click handlers draw nothing themselves, so a listener of
 * Changed has to call SetStageInfo again. It must also come before the first click, with an entry
 * in each of the three buff lists, since the handlers use the first entry unchecked.
 */
#include "game/screens/defence/panels/PvpMapMakeUIStageItemController.h"

#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/screens/defence/dialogs/PvpMapMakeDetailDialog.h"
#include "game/server/CommonConstant.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

using namespace CommonConstant;
using DetailType = PvpMapMakeDetailDialog::DetailType;
using Kind = PvpMapMakeUIStageItemController::Kind;
using Model = PvpMapMakeShareData;

const auto pvpMapMakeUIStageItemCheck =
    PartsCheck::Of<PvpMapMakeUIStageItemController::Counter>(Archives::pvpMapEdit, "PvpMapMakeCounter");

Kind BindKind(const Node& row, int code) {
    Kind kind = BindParts<Kind>(row);
    kind.code = code;
    return kind;
}

// A chosen code that matches no row leaves all marks off. The stock is asked for anew on each
// call, as a choice of one kind can return another to stock.
void ShowKinds(const std::vector<Kind>& kinds, int chosen, int (*remainingOf)(int)) {
    for (const Kind& kind : kinds) {
        kind.mark.SetActive(kind.code == chosen);
        kind.remaining->SetText(fmt::format("所持:{}", remainingOf(kind.code)));
    }
}

// The text is formatted once, at set-up, and captured by value, so each click shows the same
// figures. The attribute editor has no counter and leaves `most` at 0.
void Explain(Node& editor, DetailType type, Labels text, int worth, int most = 0) {
    const PvpMapMakeDetailDialog::Content detail{type, Format(Localization::GetText(text), worth, most)};
    Part<Button>(editor, "DetailButton")->Clicked.Connect(&editor, [detail] {
        PvpMapMakeDetailDialog::Create(detail);
    });
}

} // namespace

void PvpMapMakeUIStageItemController::OnCreate() {
    SetUpAttributes(*Part<Node>(GetNode(), "Attribute"));
    SetUpItems(*Part<Node>(GetNode(), "Buff"));
    SetUpBonus(*Part<Node>(GetNode(), "BonusPower"));
}

// The template decides which attributes are offered.
void PvpMapMakeUIStageItemController::SetUpAttributes(Node& editor) {
    // Relies on the ATTRIBUTE constants being consecutive from NONE to DARK. A number without a
    // row is skipped and gets neither a Kind nor a handler.
    for (int attribute = ATTRIBUTE::NONE; attribute <= ATTRIBUTE::DARK; ++attribute) {
        const Handle<Node> row = editor.Find(fmt::format("Attr_{}", attribute));
        if (!row) continue;
        attributes.push_back(BindKind(*row, attribute));
        ShowSprite(Part<Image>(*row, "BuffIcon"), SpriteConstant::GetAttrBaseSpriteName(attribute));
        ShowSprite(Part<Image>(*row, "AttributeImg"), SpriteConstant::GetAttrPictSpriteName(attribute));
        Part<Button>(*row, "AttrBase")->Clicked.Connect(this, [this, attribute] { ChooseAttribute(attribute); });
    }
    Explain(editor, DetailType::Attr, Labels::KEY_DEFENSE_MAP_039, Model::GetBuffAttrEffectValue(ATTRIBUTE::FIRE));
}

void PvpMapMakeUIStageItemController::SetUpItems(Node& editor) {
    for (const int type : {BUFF_ITEM_TYPE::ATK_UP, BUFF_ITEM_TYPE::SPD_UP, BUFF_ITEM_TYPE::HP_UP}) {
        const Part<Node> row(editor, fmt::format("Buff_{}", type));
        itemTypes.push_back(BindKind(*row, type));
        ShowSprite(Part<Image>(*row, "BuffIcon"), SpriteConstant::GetBuffItemPvpEditSpriteName(type));
        Part<Button>(*row, "BuffBase")->Clicked.Connect(this, [this, type] { ChooseItemType(type); });
    }
    const int most = Model::MapData().stage_item_max;
    chosenItem = Part<Image>(editor, "SelectItemIcon");
    items = BindCounter(editor, most, &PvpMapMakeUIStageItemController::StepItems);
    Explain(editor, DetailType::Item, Labels::KEY_DEFENSE_MAP_041,
            Model::GetBuffItemEffectValue(BUFF_ITEM_TYPE::ATK_UP), most);
}

void PvpMapMakeUIStageItemController::SetUpBonus(Node& editor) {
    const int most = Model::MapData().stage_buff_bonus_max;
    bonus = BindCounter(editor, most, &PvpMapMakeUIStageItemController::StepBonus);
    Explain(editor, DetailType::Bonus, Labels::KEY_DEFENSE_MAP_043,
            Model::GetBuffBonusEffectValue(BUFF_BONUS_TYPE::POWER), most);
}

PvpMapMakeUIStageItemController::Counter
PvpMapMakeUIStageItemController::BindCounter(Node& editor, int most,
                                             void (PvpMapMakeUIStageItemController::*step)(int)) {
    const auto counter = BindParts<Counter>(editor);
    counter.most->SetText(std::to_string(most));
    // Click and held press share one callback, so each repeat passes the limits in Step again. The
    // direction is captured by value because the pairs live only as long as this loop.
    for (const auto& [button, direction] : {std::pair(counter.minus, -1), std::pair(counter.plus, 1)}) {
        const Button::ClickCallBack onStep{this, [this, step, direction](Button&) { (this->*step)(direction); }};
        button->SetOnClickEvent(onStep);
        button->SetOnLongClickLoopEvent(onStep);
    }
    return counter;
}

void PvpMapMakeUIStageItemController::SetStageInfo(Shared<api::Stage> record) {
    stage = std::move(record);
    const api::SetBuffItem& item = stage->buff_item_list.front();
    ShowKinds(attributes, stage->buff_attribute_list.front().attribute, Model::GetStageItemRemainAttr);
    ShowKinds(itemTypes, item.buff_item_type, Model::GetStageItemRemainBuff);
    ShowSprite(chosenItem, SpriteConstant::GetBuffItemPvpEditSpriteName(item.buff_item_type));
    items.now->SetText(std::to_string(item.number));
    bonus.now->SetText(std::to_string(stage->buff_bonus_list.front().number));
}

void PvpMapMakeUIStageItemController::ChooseAttribute(int attribute) {
    // A refused click leaves the former attribute in the record and fires nothing.
    if (Model::GetStageItemRemainAttr(attribute) < 1) return;
    stage->buff_attribute_list.front() = {attribute, 1};
    Changed.Fire();
}

// The items of the former type go back into stock.
void PvpMapMakeUIStageItemController::ChooseItemType(int type) {
    api::SetBuffItem& item = stage->buff_item_list.front();
    // Without this test, a click on the type already chosen would reset its count to 0.
    if (item.buff_item_type == type) return;
    item = {type, 0};
    Changed.Fire();
}

void PvpMapMakeUIStageItemController::StepItems(int step) {
    auto& [type, count] = stage->buff_item_list.front();
    // A record whose type has no row here keeps its count until ChooseItemType has set an offered
    // type.
    if (std::ranges::count(itemTypes, type, &Kind::code) > 0)
        Step(count, step, Model::MapData().stage_item_max, Model::GetStageItemRemainBuff(type));
}

void PvpMapMakeUIStageItemController::StepBonus(int step) {
    auto& [type, count] = stage->buff_bonus_list.front();
    if (type == BUFF_BONUS_TYPE::POWER)
        Step(count, step, Model::MapData().stage_buff_bonus_max, Model::GetStageItemRemainBonus(type));
}

// `count` refers into the record, so the change is stored before Changed fires. A step up needs
// both room and stock, a step down a count of at least 1. With most 5, count 4 and remaining 1,
// plus gives 5; the next plus is refused because 5 < 5 fails.
void PvpMapMakeUIStageItemController::Step(int& count, int step, int most, int remaining) {
    const bool isAllowed = step > 0 ? count < most && remaining >= 1 : count >= 1;
    if (!isAllowed) return;
    count += step;
    Changed.Fire();
}

} // namespace orvane
