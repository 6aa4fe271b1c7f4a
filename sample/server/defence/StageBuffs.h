#pragma once

// What the attribute, the items and the bonus power on a stage of a defence map do for its defenders.

#include "game/server/CommonConstant.h"
#include "game/server/records/PvpRecords.h"

#include <array>

namespace orvane::sample {

inline constexpr std::array<int, 5> buffAttributes{CommonConstant::ATTRIBUTE::FIRE, CommonConstant::ATTRIBUTE::WATER,
                                                   CommonConstant::ATTRIBUTE::WIND, CommonConstant::ATTRIBUTE::LIGHT,
                                                   CommonConstant::ATTRIBUTE::DARK};
inline constexpr std::array<int, 3> buffItemTypes{CommonConstant::BUFF_ITEM_TYPE::ATK_UP,
                                                  CommonConstant::BUFF_ITEM_TYPE::SPD_UP,
                                                  CommonConstant::BUFF_ITEM_TYPE::HP_UP};

// Fills the editor's tables of what one of each is worth, in percent.
void ListBuffEffects(api::PvpMap& map);

// The `buff_list` of a battle against the party on that stage.
std::vector<api::BuffEffect> BattleBuffsOf(const api::Stage& stage);
// A party's HP is the server's to say, so this buff is not in that list.
int BuffedHp(const api::Stage& stage, int hp);

} // namespace orvane::sample
