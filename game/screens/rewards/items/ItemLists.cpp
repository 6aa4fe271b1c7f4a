/*
 * Turns the server's holdings into rows for one tab. ListHoldings works out which category bits
 * are shown, then offers each holding to a Gathering together with the functions that find its
 * master and its category. The Gathering drops what is empty, unknown or filtered out and copies
 * the master's name, description and picture path into the row.
 */
#include "game/screens/rewards/items/ItemLists.h"

#include "game/data/master/MasterContainer.h"

namespace orvane {

namespace {

using namespace CommonConstant;

// No bit at all, so a mask test could never let it through; Offer checks for it separately.
constexpr int noCategory = 0;
constexpr int consumeBits = Consume_Recover | Consume_Ticket | Consume_Event;
constexpr int enhanceBits = Enhance_ExpChara | Enhance_Special_Skill | Enhance_ExpGuardian | Enhance_Orb;
constexpr int skillBits = Skill_Up | Skill_Others;

int CategoryOfItem(const auto& master) {
    return master.effect_type == ITEM_EFFECT_TYPE::STAMINA_RECOVERY ? int(Consume_Recover) : noCategory;
}

int CategoryOfGoods(const auto& master) {
    switch (master.goods_type) {
    case GOODS_TYPE::GACHA_TICKET:
    case GOODS_TYPE::RAID_TICKET:
    case GOODS_TYPE::MULTI_BATTLE_TICKET: return Consume_Ticket;
    default: return noCategory;
    }
}

int CategoryOfMaterial(const auto& master) {
    switch (master.effect_type) {
    case MATERIAL_EFFECT_TYPE::CHARACTER_EXP: return Enhance_ExpChara;
    case MATERIAL_EFFECT_TYPE::GUARDIAN_EXP: return Enhance_ExpGuardian;
    case MATERIAL_EFFECT_TYPE::SKILL_ENHANCE:
    case MATERIAL_EFFECT_TYPE::SPECIAL_ATTACK_ENHANCE:
    case MATERIAL_EFFECT_TYPE::SKILL_AND_SPECIAL_ATTACK_ENHANCE: return Enhance_Special_Skill;
    case MATERIAL_EFFECT_TYPE::CHARACTER_LIMIT_BREAK:
    case MATERIAL_EFFECT_TYPE::GUARDIAN_LIMIT_BREAK: return Enhance_Orb;
    case MATERIAL_EFFECT_TYPE::CHARACTER_SKILL_EQUIP: return Skill_Up;
    default: return noCategory;
    }
}

// Gathers the rows of the categories that are shown.
struct Gathering {
    // The masters of an answer count alone; only an answer without any falls back on those that were downloaded.
    void Offer(const api::UserItem& holding, int resourceType, const auto& answered, auto key, auto downloaded,
               auto categoryOf) {
        // Shared by both sources of masters, which may be of different types, so the filter is the
        // same for each. A categorised holding needs its bit in shownBits, and one without a
        // category needs showsOthers.
        const auto add = [&](const auto& master) {
            const int category = categoryOf(master);
            if (category == noCategory ? showsOthers : (category & shownBits) != 0)
                rows.push_back({holding, resourceType, master.name, master.description, master.resource_path});
        };
        if (holding.number < 1) return;
        // If the answer holds masters but not this one, the holding is left out, even if a
        // downloaded master exists.
        if (const auto found = std::ranges::find(answered, holding.item_id, key); found != answered.end())
            add(*found);
        else if (answered.empty())
            if (const auto master = downloaded(holding.item_id)) add(*master);
    }

    int shownBits;
    bool showsOthers;
    std::vector<UserItemConsumeScrollData> rows;
};

} // namespace

std::vector<UserItemConsumeScrollData> ListHoldings(const api::ItemGetRequest::ResponseParam& answer, ItemTab tab,
                                                    int muteBits) {
    if (tab != ItemTab::Consume) {
        // Muting Enhance_ExpChara (8) on the Enhancement tab turns 120 into 112, which hides those
        // materials alone. The false means that a material without a category is not listed on
        // either tab, whatever the filters.
        Gathering list{(tab == ItemTab::Enhancement ? enhanceBits : skillBits) & ~muteBits, false};
        for (const api::UserMaterial& held : answer.user_material)
            list.Offer({.user_item_id = held.user_material_id, .item_id = held.material_id, .number = held.number},
                       RESOURCE_TYPE::MATERIAL, answer.master_material, &api::MasterMaterial::material_id,
                       MasterContainer::GetMaterialMaster,
                       [](const auto& master) { return CategoryOfMaterial(master); });
        return list.rows;
    }

    // Muting Consume_Ticket (2) turns 7 into 5 and showsOthers to false, so only stamina items
    // remain. Muting Consume_Event (4) also hides the uncategorised holdings, though none carries
    // that bit. Bits of the other tabs change nothing here.
    Gathering list{consumeBits & ~muteBits, (consumeBits & muteBits) == 0};
    for (const api::UserItem& held : answer.user_item)
        list.Offer(held, RESOURCE_TYPE::ITEM, answer.master_item, &api::MasterItem::item_id,
                   MasterContainer::GetItemMaster, [](const auto& master) { return CategoryOfItem(master); });
    // Goods are rewritten as a UserItem so that both kinds share one row type; their time limit is
    // carried along, and RESOURCE_TYPE::GOODS tells them apart from items, whose ids come from
    // another table.
    for (const api::UserGoods& held : answer.user_goods)
        list.Offer({.user_item_id = held.user_goods_id,
                    .item_id = held.goods_id,
                    .number = held.number,
                    .limit_time = held.limit_time},
                   RESOURCE_TYPE::GOODS, answer.master_goods, &api::MasterGoods::goods_id,
                   MasterContainer::GetGoodsMaster, [](const auto& master) { return CategoryOfGoods(master); });
    return list.rows;
}

} // namespace orvane
