#include "game/battle/hud/MapStatusView.h"

#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/BattleEnhancer.h"
#include "game/server/CommonConstant.h"
#include "game/server/records/BattleRecords.h"
#include "game/ui/Button.h"

namespace orvane {

namespace {

struct Kind {
    const char* part;
    CommonConstant::BUFF_ITEM_TYPE type;
};

// In the order of `Item`.
constexpr Kind kinds[] = {
    {"Attack", CommonConstant::BUFF_ITEM_TYPE::ATK_UP},
    {"Speed", CommonConstant::BUFF_ITEM_TYPE::SPD_UP},
    {"HP", CommonConstant::BUFF_ITEM_TYPE::HP_UP},
};

} // namespace

void MapStatusView::OnCreate() {
    for (std::size_t index = 0; index < slots.size(); ++index) {
        const Item item = static_cast<Item>(index);
        Slot& slot = slots[index];
        slot.button = Part<Button>(GetNode(), kinds[index].part);
        slot.gauge = Part<CommonBattleBuffItem>(GetNode(), kinds[index].part);
        slot.button->Clicked.Connect(this, [this, item] { Use(item); });

        if (battle.IsCoop()) {
            slot.button->SetEnabled(item == Item::Cure);
        } else {
            for (const api::StageBuff& held : battle.stage->buff_item_list)
                if (held.buff_type == kinds[index].type) slot.left = held.number;
            slot.button.SetActive(false);
        }
        slot.gauge->SetItem(slot.left);
    }
}

void MapStatusView::Use(Item item) {
    using enum EnhanceParameter::ParameterType;
    Slot& slot = slots[std::to_underlying(item)];
    const bool heals = item == Item::Cure;
    if (slot.left < 1 || battle.run.IsPause()) return;
    if (heals && battle.party.TotalHp() >= battle.party.MaxTotalHp()) return;

    --slot.left;
    ++slot.used;
    slot.gauge->LightLamp(slot.left, !heals);
    if (heals) {
        BattleEnhancer(battle).UseCureItem();
        slot.gauge->SetItem(slot.left);
    } else {
        BattleEnhancer(battle).AddStageItemBuff(item == Item::Attack ? DamageRatio : SpeedRatio);
    }
}

void MapStatusView::SetMultiBuff(int yellType, int count) {
    if (yellType < 1 || yellType > std::ssize(slots)) return;
    Slot& slot = slots[yellType - 1];
    slot.left = count;
    slot.gauge->SetItem(count);
    if (static_cast<Item>(yellType - 1) == Item::Cure) return;
    for (int lamp = 0; lamp < std::min(count, CommonBattleBuffItem::lampCount); ++lamp)
        slot.gauge->LightLamp(lamp, true);
}

std::vector<api::RequestParamSetBuffItem> MapStatusView::GetUseItem() const {
    std::vector<api::RequestParamSetBuffItem> items;
    for (std::size_t index = 0; index < slots.size(); ++index)
        if (slots[index].used > 0) items.push_back({kinds[index].type, slots[index].used});
    return items;
}

void MapStatusView::SetInteractable(bool value) {
    for (const Slot& slot : slots) slot.button->SetInteractable(value);
}

} // namespace orvane
