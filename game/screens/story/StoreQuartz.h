#pragma once

#include "game/shell/menu/CommonHeader.h"

namespace orvane {

// For the answers to buying and to reading a passage, which both bring the player's new quartz.
inline constexpr auto StoreQuartz = [](const auto& answer) {
    CommonHeader::StoreQuartz(answer.quartz.quartz_free, answer.quartz.quartz_charge);
};

} // namespace orvane
