/*
 * Keeps the stock of the three battle items, spends them on taps and reports what was spent.
 * Outside co-op the stock comes from the stage as the view is created; in co-op SetMultiBuff sets
 * it from yells. Use moves one item from left to used, and GetUseItem reads used, so items that
 * arrive or remain are not reported.
 */
#include "game/battle/hud/MapStatusView.h"

#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/BattleEnhancer.h"
#include "game/server/CommonConstant.h"
#include "game/server/records/BattleRecords.h"
#include "game/ui/Button.h"

namespace orvane {

namespace {

using Item = MapStatusView::Item;
using CommonConstant::BUFF_ITEM_TYPE;
using CommonConstant::MULTI_YELL_TYPE;

struct Kind {
    Item item;
    const char* part;
    BUFF_ITEM_TYPE type;
    MULTI_YELL_TYPE yellType; // Of the yells that bring it.
};

// Ties each item to its node, its type on the server and its yell; creation, yells and the report
// all go by this table.
constexpr Kind kinds[] = {
    {Item::Attack, "Attack", BUFF_ITEM_TYPE::ATK_UP, MULTI_YELL_TYPE::START},
    {Item::Speed, "Speed", BUFF_ITEM_TYPE::SPD_UP, MULTI_YELL_TYPE::GOOD_FIGHT},
    {Item::Cure, "HP", BUFF_ITEM_TYPE::HP_UP, MULTI_YELL_TYPE::PINCH},
};

} // namespace

void MapStatusView::OnCreate() {
    for (const auto& [item, part, type, yellType] : kinds) {
        Slot& slot = slots[item];
        slot.button = Part<Button>(GetNode(), part);
        slot.gauge = Part<CommonBattleBuffItem>(GetNode(), part);
        slot.button->Clicked.Connect(this, [this, item] { Use(item); });

        if (battle.IsCoop()) {
            // In co-op only the cure can be tapped; attack and speed light up through
            // SetMultiBuff.
            slot.button->SetEnabled(item == Item::Cure);
        } else {
            for (const api::StageBuff& held : battle.stage->buff_item_list)
                if (held.buff_type == type) slot.left = held.number;
            slot.button.SetActive(false);
        }
        slot.gauge->SetItem(slot.left);
    }
}

void MapStatusView::Use(Item item) {
    using enum EnhanceParameter::ParameterType;
    Slot& slot = slots[item];
    const bool heals = item == Item::Cure;
    if (slot.left < 1 || battle.run.IsPause()) return;
    // A cure is not spent while the party has all its hit points.
    if (heals && battle.party.TotalHp() >= battle.party.MaxTotalHp()) return;

    --slot.left;
    ++slot.used;
    // After the decrement, left is the index of the item just spent: the third of three lights
    // index 2, the third lamp.
    slot.gauge->LightLamp(slot.left, !heals);
    if (heals) {
        BattleEnhancer(battle).UseCureItem();
        // Only a cure lowers the ring here; for attack and speed the blinking lamp marks the use.
        slot.gauge->SetItem(slot.left);
    } else {
        BattleEnhancer(battle).AddStageItemBuff(item == Item::Attack ? DamageRatio : SpeedRatio);
    }
}

void MapStatusView::SetMultiBuff(int yellType, int count) {
    const Kind* kind = std::ranges::find(kinds, yellType, &Kind::yellType);
    // A yell that brings no item is ignored.
    if (kind == std::end(kinds)) return;
    Slot& slot = slots[kind->item];
    // The count replaces the stock and is not added to it.
    slot.left = count;
    slot.gauge->SetItem(count);
    if (kind->item == Item::Cure) return;
    // A count of 7 lights all five lamps once; without the limit, the last would be lit again for
    // each item beyond.
    for (int lamp = 0; lamp < std::min(count, CommonBattleBuffItem::lampCount); ++lamp)
        slot.gauge->LightLamp(lamp, true);
}

std::vector<api::RequestParamSetBuffItem> MapStatusView::GetUseItem() const {
    std::vector<api::RequestParamSetBuffItem> items;
    // The report follows the order of the table and leaves out items that were not used.
    for (const Kind& kind : kinds)
        if (const int used = slots.at(kind.item).used; used > 0) items.push_back({kind.type, used});
    return items;
}

void MapStatusView::SetInteractable(bool value) {
    for (const Slot& slot : slots | std::views::values) slot.button->SetInteractable(value);
}

} // namespace orvane
