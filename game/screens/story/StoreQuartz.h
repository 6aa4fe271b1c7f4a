#pragma once

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/shell/menu/CommonHeader.h"

namespace orvane {

// For the answers to buying and to reading a passage, which both bring the player's new quartz.
inline constexpr auto StoreQuartz = [](const auto& answer) {
    const api::Quartz& quartz = answer.quartz;
    GlobalMemoryData::Player().SetQuartz(quartz.quartz_free, quartz.quartz_charge);
    if (const Handle<CommonHeader> header = CommonHeader::Instance())
        header->SetQuartz(quartz.quartz_free, quartz.quartz_charge);
};

} // namespace orvane
