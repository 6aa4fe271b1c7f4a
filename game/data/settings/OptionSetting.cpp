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

int OptionSetting::VolumeToPercent(float volume) {
    // In float, 0.53 * 100 falls just short of 53; without the nudge the volume would sink at every save.
    return std::clamp(static_cast<int>(volume * 100 + 0.001f), 0, 100);
}

OptionSetting::GameOptionParam& OptionSetting::Param() {
    return Service<Options>().param;
}

} // namespace orvane
