/*
 * Edits and shows the buffs of one stage, together with its menu and vignette list. The item
 * editor and the status rows are components added on creation, and SetStageInfo hands both the
 * same stage. A tap on a buff changes that shared record and fires BuffsChanged; the display
 * follows only when the owner calls SetStageInfo again. Taps on the other buttons are passed on as
 * signals, so deciding what to open or save is left to the owner.
 */
#include "game/screens/defence/panels/PvpMapMakeUIStageController.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/screens/defence/dialogs/PvpMapMakeDialogs.h"
#include "game/screens/defence/panels/PvpMapMakePictureList.h"
#include "game/server/CommonConstant.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {
namespace {

using namespace CommonConstant;
using DetailType = PvpMapMakeDetailDialog::DetailType;
using Model = PvpMapMakeShareData;

// One attribute or one type of item.
struct Kind {
    Part<Text> remaining{"NumText"};
    Part<Node> mark{"On"};
    int code = 0;
};

struct Counter {
    Part<Button> minus{"MinusButton"};
    Part<Button> plus{"PlusButton"};
    Part<Text> now{"NumNowText"};
    Part<Text> most{"NumMaxText"};
};

// The code is no part of the layout, so it is added after the binding; ShowKinds and StepItems
// recognise a row by it.
Kind BindKind(const Node& row, int code) {
    Kind kind = BindParts<Kind>(row);
    kind.code = code;
    return kind;
}

// Lights the mark of the row whose code was chosen and refreshes the stock on each row. If no code
// matches, no mark is lit.
void ShowKinds(const std::vector<Kind>& kinds, int chosen, int (*remainingOf)(int)) {
    for (const Kind& kind : kinds) {
        kind.mark.SetActive(kind.code == chosen);
        kind.remaining->SetText(fmt::format("所持:{}", remainingOf(kind.code)));
    }
}

// The text is formatted once, at set-up, and the click shows that same content each time. An
// editor without a limit leaves `most` at 0.
void Explain(Node& editor, DetailType type, Labels text, int worth, int most = 0) {
    const PvpMapMakeDetailDialog::Content detail{type, Format(Localization::GetText(text), worth, most)};
    Part<Button>(editor, "DetailButton")->Clicked.Connect(&editor, [detail] {
        PvpMapMakeDetailDialog::Create(detail);
    });
}

struct BuffInfo {
    void ShowValue(int each, int number) const {
        // Widened to 64 bits before multiplying, since the product of two ints can exceed an int.
        const std::int64_t total = std::int64_t{each} * number;
        value->SetText(std::to_string(total));
        arrow.SetActive(total > 0);
    }

    Part<Image> icon{"BuffIcon"};
    // Optional because all three status rows share this struct, while only the attribute row fills
    // the picture.
    Part<Image> picture{"AttributeImg", Presence::Optional};
    Part<Text> name{"InfoNameText"};
    Part<Text> value{"ValueText"};
    Part<Node> arrow{"UpImage"};
};

Markup NameOfItem(int type) {
    switch (type) {
    case BUFF_ITEM_TYPE::ATK_UP: return Localization::GetText(Labels::KEY_DEFENSE_MAP_COMMON_004);
    case BUFF_ITEM_TYPE::SPD_UP: return Localization::GetText(Labels::KEY_DEFENSE_MAP_COMMON_005);
    case BUFF_ITEM_TYPE::HP_UP: return Localization::GetText(Labels::KEY_DEFENSE_MAP_COMMON_006);
    default: return Markup("---");
    }
}

const auto pvpMapMakeUIStageItemCheck = PartsCheck::Of<Counter>(Archives::pvpMapEdit, "PvpMapMakeCounter");
const auto pvpMapMakeUIStageStatusCheck = PartsCheck::Of<BuffInfo>(Archives::pvpMapEdit, "PvpMapMakeStatusRow");
const auto pvpMapMakeUIStageCheck =
    PartsCheck::Of<PvpMapMakeUIStageController::Parts>(Archives::pvpMapEdit, "PvpMapMake", "StageEditPanel");

// Why no party can be added to the map; empty when one can.
Markup ObstacleToAnotherParty() {
    const int placed = Model::GetCurrentNumParty();
    // Tested first, so a map at its limit gives this reason even when the user has no party left
    // either.
    if (placed >= Model::MapData().sortie_party_max) return Markup("配置できるパーティ数の上限です。");
    // With a limit of 5 and only 3 parties, all placed, the limit is not reached but there is
    // nothing left to add. `std::ssize` keeps the comparison signed.
    if (placed >= std::ssize(Model::GetUserPartyList()))
        return Markup("配置していない遠征戦パーティがありません。\n編成でパーティを増やせます。");
    return {};
}

} // namespace

// The three editors of a stage's buffs: one attribute, a count of one type of item, and a count of bonus power. Each
// choice goes straight into the stage's record; one beyond a limit of the stage or of the map is ignored.
class PvpMapMakeUIStageItemController : public Component {
public:
    // Fires after the record has changed. Counts and marks here stay as they were until
    // SetStageInfo is called again.
    Signal<> Changed;

    // Shows that stage, and edits it from now on.
    void SetStageInfo(Shared<api::Stage> record) {
        // Shares the record instead of copying it, so later taps write into the stage itself. The
        // three buff lists must each hold an entry, as the first one is read and edited without a
        // check.
        stage = std::move(record);
        const api::SetBuffItem& item = stage->buff_item_list.front();
        ShowKinds(attributes, stage->buff_attribute_list.front().attribute, Model::GetStageItemRemainAttr);
        ShowKinds(itemTypes, item.buff_item_type, Model::GetStageItemRemainBuff);
        ShowSprite(chosenItem, SpriteConstant::GetBuffItemPvpEditSpriteName(item.buff_item_type));
        items.now->SetText(std::to_string(item.number));
        bonus.now->SetText(std::to_string(stage->buff_bonus_list.front().number));
    }

    // The set-up reads limits and effect values from the model, so the map data must be in place
    // before this component is created.
    void OnCreate() override {
        SetUpAttributes(*Part<Node>(GetNode(), "Attribute"));
        SetUpItems(*Part<Node>(GetNode(), "Buff"));
        SetUpBonus(*Part<Node>(GetNode(), "BonusPower"));
    }

private:
    // The template decides which attributes are offered.
    void SetUpAttributes(Node& editor) {
        for (int attribute = ATTRIBUTE::NONE; attribute <= ATTRIBUTE::DARK; ++attribute) {
            const Handle<Node> row = editor.Find(fmt::format("Attr_{}", attribute));
            // An attribute without a row in the template gets no button and no entry in
            // `attributes`.
            if (!row) continue;
            attributes.push_back(BindKind(*row, attribute));
            ShowSprite(Part<Image>(*row, "BuffIcon"), SpriteConstant::GetAttrBaseSpriteName(attribute));
            ShowSprite(Part<Image>(*row, "AttributeImg"), SpriteConstant::GetAttrPictSpriteName(attribute));
            Part<Button>(*row, "AttrBase")->Clicked.Connect(this, [this, attribute] { ChooseAttribute(attribute); });
        }
        // The explanation quotes the worth of FIRE for the attributes as a whole.
        Explain(editor, DetailType::Attr, Labels::KEY_DEFENSE_MAP_039, Model::GetBuffAttrEffectValue(ATTRIBUTE::FIRE));
    }

    void SetUpItems(Node& editor) {
        for (const int type : {BUFF_ITEM_TYPE::ATK_UP, BUFF_ITEM_TYPE::SPD_UP, BUFF_ITEM_TYPE::HP_UP}) {
            const Part<Node> row(editor, fmt::format("Buff_{}", type));
            itemTypes.push_back(BindKind(*row, type));
            ShowSprite(Part<Image>(*row, "BuffIcon"), SpriteConstant::GetBuffItemPvpEditSpriteName(type));
            Part<Button>(*row, "BuffBase")->Clicked.Connect(this, [this, type] { ChooseItemType(type); });
        }
        // This value only feeds the label and the explanation; StepItems reads the limit again at
        // each step.
        const int most = Model::MapData().stage_item_max;
        chosenItem = Part<Image>(editor, "SelectItemIcon");
        items = BindCounter(editor, most, &PvpMapMakeUIStageItemController::StepItems);
        Explain(editor, DetailType::Item, Labels::KEY_DEFENSE_MAP_041,
                Model::GetBuffItemEffectValue(BUFF_ITEM_TYPE::ATK_UP), most);
    }

    void SetUpBonus(Node& editor) {
        const int most = Model::MapData().stage_buff_bonus_max;
        bonus = BindCounter(editor, most, &PvpMapMakeUIStageItemController::StepBonus);
        Explain(editor, DetailType::Bonus, Labels::KEY_DEFENSE_MAP_043,
                Model::GetBuffBonusEffectValue(BUFF_BONUS_TYPE::POWER), most);
    }

    Counter BindCounter(Node& editor, int most, void (PvpMapMakeUIStageItemController::*step)(int)) {
        const auto counter = BindParts<Counter>(editor);
        counter.most->SetText(std::to_string(most));
        // One member function serves both buttons, told apart by the direction of -1 or 1.
        for (const auto& [button, direction] : {std::pair(counter.minus, -1), std::pair(counter.plus, 1)}) {
            const Button::ClickCallBack onStep{this, [this, step, direction](Button&) { (this->*step)(direction); }};
            button->SetOnClickEvent(onStep);
            // Holding a button repeats the same single step, so the limits are tested for each
            // repetition too.
            button->SetOnLongClickLoopEvent(onStep);
        }
        return counter;
    }

    void ChooseAttribute(int attribute) {
        // An attribute with none left in stock is ignored, and the record keeps its former one.
        if (Model::GetStageItemRemainAttr(attribute) < 1) return;
        // Replaces the entry instead of adding one, so a stage holds a single attribute with a
        // number of 1.
        stage->buff_attribute_list.front() = {attribute, 1};
        Changed.Fire();
    }

    // The items of the former type go back into stock.
    void ChooseItemType(int type) {
        api::SetBuffItem& item = stage->buff_item_list.front();
        // Without this, tapping the type already chosen would reset its count to 0.
        if (item.buff_item_type == type) return;
        // Five ATK_UP followed by a tap on SPD_UP become SPD_UP with a count of 0; the new type is
        // then counted up from there.
        item = {type, 0};
        Changed.Fire();
    }

    void StepItems(int step) {
        // The names are bound by reference, so Step writes its count straight into the stage.
        auto& [type, count] = stage->buff_item_list.front();
        // Only a type with a row of its own can be counted. While the stage has none of these
        // types, both buttons do nothing.
        if (std::ranges::count(itemTypes, type, &Kind::code) > 0)
            Step(count, step, Model::MapData().stage_item_max, Model::GetStageItemRemainBuff(type));
    }

    void StepBonus(int step) {
        auto& [type, count] = stage->buff_bonus_list.front();
        if (type == BUFF_BONUS_TYPE::POWER)
            Step(count, step, Model::MapData().stage_buff_bonus_max, Model::GetStageItemRemainBonus(type));
    }

    void Step(int& count, int step, int most, int remaining) {
        // With a count of 4, a limit of 5 and 1 left in stock, plus gives 5 and a second plus is
        // refused. Minus needs only a count of at least 1, whatever the stock, so the count cannot
        // go below 0.
        const bool isAllowed = step > 0 ? count < most && remaining >= 1 : count >= 1;
        if (!isAllowed) return;
        count += step;
        Changed.Fire();
    }

    Shared<api::Stage> stage;
    // Filled once on creation; SetStageInfo only updates marks and stock on these rows.
    std::vector<Kind> attributes;
    std::vector<Kind> itemTypes;
    Part<Image> chosenItem;
    Counter items;
    Counter bonus;
};

// What a stage's attribute, items and bonus power are worth, a row each.
class PvpMapMakeUIStageStatusController : public Component {
public:
    // Only reads the stage. Each row multiplies the worth of one piece by its number: a worth of
    // 10 and a number of 3 show 30 with the arrow, while a number of 0 shows 0 without it.
    void SetStageInfo(const api::Stage& stage) {
        const auto [attribute, attributes] = stage.buff_attribute_list.front();
        const std::string_view mark = SpriteConstant::GetAttrBaseSpriteName(attribute);
        // An attribute with no base sprite name gets the neutral icon instead.
        ShowSprite(attributeRow.icon, mark.empty() ? "cmnicn_wep_none" : mark);
        ShowSprite(attributeRow.picture, SpriteConstant::GetAttrPictSpriteName(attribute));
        attributeRow.ShowValue(Model::GetBuffAttrEffectValue(attribute), attributes);

        const auto [item, items] = stage.buff_item_list.front();
        ShowSprite(itemRow.icon, SpriteConstant::GetBuffItemPvpEditSpriteName(item));
        itemRow.name->SetText(NameOfItem(item));
        itemRow.ShowValue(Model::GetBuffItemEffectValue(item), items);

        const auto [bonus, bonuses] = stage.buff_bonus_list.front();
        bonusRow.ShowValue(Model::GetBuffBonusEffectValue(bonus), bonuses);
    }

    void OnCreate() override {
        const auto row = [this](const char* name) { return BindParts<BuffInfo>(*Part<Node>(GetNode(), name)); };
        attributeRow = row("AttributeInfo");
        itemRow = row("ItemInfo");
        bonusRow = row("BonusPowerInfo");
        // Set once here because the bonus icon is the same for each stage, unlike the icons of the
        // other two rows.
        ShowSprite(bonusRow.icon, SpriteConstant::PvpBuffBonusPower);
    }

private:
    BuffInfo attributeRow;
    BuffInfo itemRow;
    BuffInfo bonusRow;
};

void PvpMapMakeUIStageController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    items = parts.items->Add<PvpMapMakeUIStageItemController>();
    status = parts.status->Add<PvpMapMakeUIStageStatusController>();
    vignetteList = parts.vignetteList->Add<PvpMapMakePictureList>(data);

    // Links one signal to another. The target is captured by reference, which works because the
    // targets are members of this controller, the same object that owns the connection.
    const auto pass = [this](Signal<>& from, Signal<>& to) { from.Connect(this, [&to] { to.Fire(); }); };
    pass(parts.entrust->Clicked, EntrustClicked);
    pass(parts.party->Clicked, PartyClicked);
    pass(parts.item->Clicked, ItemClicked);
    pass(parts.vignette->Clicked, VignetteClicked);
    pass(parts.itemDecision->Clicked, DecisionClicked);
    // Both sheets report through the same signal, so the owner has to know which one is open.
    pass(parts.vignetteDecision->Clicked, DecisionClicked);
    pass(items->Changed, BuffsChanged);
}

void PvpMapMakeUIStageController::Hide() {
    parts.entrust.SetActive(false);
    // The status rows are hidden along with the sheets, since ShowSheet switches them on each
    // time.
    for (const Part<Node>& panel : {parts.menu, parts.items, parts.vignettes, parts.status}) panel.SetActive(false);
}

// The list is built anew on each call, so it opens with no entry framed, even if a vignette was
// picked before.
void PvpMapMakeUIStageController::ShowVignette() {
    ShowSheet(*parts.vignettes);
    vignetteList->ShowVignettes({this, [this](const api::MapVignette& vignette) { VignetteChosen.Fire(vignette); }});
}

// Switches on only; a sheet that is already open stays open until Hide is called.
void PvpMapMakeUIStageController::ShowSheet(Node& sheet) {
    sheet.SetActive(true);
    parts.status.SetActive(true);
}

void PvpMapMakeUIStageController::SetStageInfo(const Shared<api::Stage>& stage, bool hasUndecidedChoice) {
    status->SetStageInfo(*stage);
    items->SetStageInfo(stage);
    // The obstacles count only for a stage without a party. One that has a party keeps its button
    // usable even on a full map, so that party can still be swapped or taken off.
    const Markup obstacle = Model::PartyNoOn(*stage) > 0 ? Markup() : ObstacleToAnotherParty();
    parts.party->SetInteractable(obstacle.IsEmpty());
    // A blocked button carries the reason in place of its usual label.
    parts.partyText->SetText(obstacle.IsEmpty() ? Localization::GetText(Labels::KEY_DEFENSE_MAP_025) : obstacle);
    // Both decision buttons follow the caller's flag, as this controller does not track whether a
    // choice is still open.
    parts.itemDecision->SetInteractable(hasUndecidedChoice);
    parts.vignetteDecision->SetInteractable(hasUndecidedChoice);
}

} // namespace orvane
