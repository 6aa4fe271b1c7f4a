/*
 * Holds the player's options in one shared object that loads them from `AppLocalSettings` when it
 * is created, and converts the push switches to and from the server's list. Edits stay in memory
 * until `Save` stores them and then tells the listeners.
 */
#include "game/data/settings/OptionSetting.h"

#include "engine/base/Services.h"
#include "game/data/settings/AppLocalSettings.h"

#include <algorithm>

namespace orvane {
namespace {

struct Options {
    OptionSetting::GameOptionParam param = AppLocalSettings::GetGameOption();
    Signal<> saved;
};

using Push = OptionSetting::GameOptionParamPush;

// Pairs the server's setting type with the member that holds it. Both conversions read this table;
// `Stamina` has no row and so is not sent.
constexpr std::pair<int, int Push::*> switchOfType[] = {
    {1, &Push::Notice}, {2, &Push::PvpResult}, {3, &Push::MultiHelp}};

} // namespace

void OptionSetting::Initialize() {
    Param();
}

void OptionSetting::Save() {
    AppLocalSettings::SaveGameOption(Param());
    Saved().Fire();
}

Signal<>& OptionSetting::Saved() {
    return Service<Options>().saved;
}

// The cast cuts off the fraction, so 0.999 gives 99. The clamp turns 1.2 into 100 and -0.1 into 0.
int OptionSetting::VolumeToPercent(float volume) {
    // In float, 0.53 * 100 falls just short of 53; without the nudge the volume would sink at every save.
    return std::clamp(static_cast<int>(volume * 100 + 0.001f), 0, 100);
}

OptionSetting::GameOptionParam& OptionSetting::Param() {
    return Service<Options>().param;
}

std::vector<api::Setting> PushSettings::MakePostData(const Push& push) {
    std::vector<api::Setting> settings;
    for (const auto& [type, member] : switchOfType) settings.push_back({type, push.*member});
    return settings;
}

void PushSettings::SavePostData(const std::vector<api::Setting>& settings) {
    if (settings.empty()) return;
    Push push{.Stamina = OptionSetting::GetPush().Stamina}; // Known to this device only.
    for (const api::Setting& setting : settings)
        for (const auto& [type, member] : switchOfType)
            if (type == setting.setting_type) push.*member = setting.setting_value;
    OptionSetting::SetPush(push);
}

} // namespace orvane
