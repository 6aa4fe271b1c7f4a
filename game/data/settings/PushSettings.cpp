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
    for (const api::Setting& setting : settings)
        for (const auto& [type, member] : switchOfType)
            if (type == setting.setting_type) OptionSetting::GetPush().*member = setting.setting_value;
}

} // namespace orvane
