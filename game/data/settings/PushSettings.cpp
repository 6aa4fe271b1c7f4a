/*
 * Translates the push switches through one table of server types and members, so that both
 * directions agree. The result of `SavePostData` stays in memory until the options are saved.
 */
#include "game/data/settings/PushSettings.h"

namespace orvane {

namespace {

using Push = OptionSetting::GameOptionParamPush;

constexpr std::pair<int, int Push::*> switchOfType[] = {
    {1, &Push::Notice}, {2, &Push::PvpResult}, {3, &Push::MultiHelp}};

} // namespace

std::vector<api::Setting> PushSettings::MakePostData(const Push& push) {
    std::vector<api::Setting> settings;
    for (const auto& [type, member] : switchOfType) settings.push_back({type, push.*member});
    return settings;
}

void PushSettings::SavePostData(const std::vector<api::Setting>& settings) {
    if (settings.empty()) return;
    // The other switches start at their default of 1. A list with only type 2 at 0 turns
    // `PvpResult` off and leaves `Notice` and `MultiHelp` on; unknown types are skipped.
    Push push{.Stamina = OptionSetting::GetPush().Stamina}; // Known to this device only.
    for (const api::Setting& setting : settings)
        for (const auto& [type, member] : switchOfType)
            if (type == setting.setting_type) push.*member = setting.setting_value;
    OptionSetting::SetPush(push);
}

} // namespace orvane
