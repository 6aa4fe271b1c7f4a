/*
 * Works out what the attributes, items and bonus power on a stage are worth. The percentages at
 * the top feed both sides: `ListBuffEffects` tells the editor what one unit gives, and
 * `BattleBuffsOf` and `BuffedHp` apply the stage's numbers. HP is raised in the party's total
 * beforehand, and the other values go out as battle buffs.
 */
#include "sample/server/defence/StageBuffs.h"

#include <cmath>

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::ATTRIBUTE;
using CommonConstant::BUFF_EFFECT_TYPE;
using CommonConstant::BUFF_ITEM_TYPE;
using CommonConstant::BUFF_TYPE;

constexpr int attributePercent = 10;
constexpr int itemPercent = 5;
constexpr int bonusPercent = 1;
constexpr int defenders = CommonConstant::BUFF_TARGET_TYPE::SELF_PARTY_ALL;

// By the items of that type, and by the bonus power, which raises every value.
int PercentOf(const Stage& stage, int itemType) {
    int percent = 0;
    for (const SetBuffItem& item : stage.buff_item_list)
        if (item.buff_item_type == itemType) percent += item.number * itemPercent;
    for (const SetBuffBonus& bonus : stage.buff_bonus_list) percent += bonus.number * bonusPercent;
    return percent;
}

int DamageBuffOf(int attribute) {
    switch (attribute) {
    case ATTRIBUTE::FIRE: return BUFF_TYPE::UP_PERCENT_DAMAGE_FIRE;
    case ATTRIBUTE::WATER: return BUFF_TYPE::UP_PERCENT_DAMAGE_WATER;
    case ATTRIBUTE::WIND: return BUFF_TYPE::UP_PERCENT_DAMAGE_WIND;
    case ATTRIBUTE::LIGHT: return BUFF_TYPE::UP_PERCENT_DAMAGE_LIGHT;
    default: return BUFF_TYPE::UP_PERCENT_DAMAGE_DARK;
    }
}

// A battle squares each value and adds the buffs up, so 10 percent go out as 3 and 1.
void AddPercent(std::vector<BuffEffect>& buffs, int type, int percent) {
    while (percent > 0) {
        const int root = static_cast<int>(std::sqrt(percent));
        buffs.push_back({.buff_effect_type = type, .buff_effect_value = root, .buff_target_type = defenders});
        percent -= root * root;
    }
}

int EffectOfItem(int type) {
    if (type == BUFF_ITEM_TYPE::ATK_UP) return BUFF_EFFECT_TYPE::UP_PERCENT_ATK;
    return type == BUFF_ITEM_TYPE::SPD_UP ? BUFF_EFFECT_TYPE::UP_PERCENT_SPD : BUFF_EFFECT_TYPE::UP_PERCENT_HP;
}

} // namespace

void ListBuffEffects(PvpMap& map) {
    for (const int attribute : buffAttributes)
        map.buff_effect_attribute_list.push_back(
            {.attribute = attribute,
             .buff_effect_list = {{.buff_effect_type = BUFF_EFFECT_TYPE::UP_PERCENT_ATK,
                                   .buff_effect_value = attributePercent,
                                   .buff_target_type = defenders}}});
    // One bonus entry with an effect for each item type, since a point of bonus raises all of
    // them, as `PercentOf` does.
    BuffEffectBonus bonus{CommonConstant::BUFF_BONUS_TYPE::POWER};
    for (const int type : buffItemTypes) {
        map.buff_effect_item_list.push_back({.buff_item_type = type,
                                             .buff_effect_list = {{.buff_effect_type = EffectOfItem(type),
                                                                   .buff_effect_value = itemPercent,
                                                                   .buff_target_type = defenders}}});
        bonus.buff_effect_list.push_back(
            {.buff_effect_type = EffectOfItem(type), .buff_effect_value = bonusPercent, .buff_target_type = defenders});
    }
    map.buff_effect_bonus_list = {bonus};
}

std::vector<BuffEffect> BattleBuffsOf(const Stage& stage) {
    std::vector<BuffEffect> buffs;
    for (const SetBuffAttribute& entry : stage.buff_attribute_list)
        AddPercent(buffs, DamageBuffOf(entry.attribute), entry.number * attributePercent);
    // There is no line for HP here: `BuffedHp` has already put it into the party's total, and a
    // buff would count it twice.
    AddPercent(buffs, BUFF_TYPE::UP_PERCENT_ATK, PercentOf(stage, BUFF_ITEM_TYPE::ATK_UP));
    AddPercent(buffs, BUFF_TYPE::UP_PERCENT_SPD, PercentOf(stage, BUFF_ITEM_TYPE::SPD_UP));
    return buffs;
}

int BuffedHp(const Stage& stage, int hp) {
    // Multiplies before it divides, so the percentage isn't lost to rounding: 333 HP with 10
    // percent give 333 + 33 = 366.
    return hp + hp * PercentOf(stage, BUFF_ITEM_TYPE::HP_UP) / 100;
}

} // namespace orvane::sample
