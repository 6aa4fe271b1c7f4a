#pragma once

#include "game/data/settings/OptionSetting.h"
#include "game/server/records/AccountRecords.h"

namespace orvane {

// Converts between the push switches of the options and the list in which the server keeps three of them.
class PushSettings {
public:
    static std::vector<api::Setting> MakePostData(const OptionSetting::GameOptionParamPush& push);
    // Into the options in memory. A switch that the list does not name is on; an empty list changes nothing.
    static void SavePostData(const std::vector<api::Setting>& settings);
};

} // namespace orvane
