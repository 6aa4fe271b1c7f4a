#pragma once

#include "engine/scene/Component.h"
#include "game/data/settings/OptionSetting.h"
#include "game/media/sound/AppSound.h"

namespace orvane {

// The three volume sliders of a pause dialog. They change the sound and the options in memory at once, and save
// nothing. Its node has the rows "Bgm", "Se" and "Voice", each with "MinText", "MaxText" and a slider such as
// "BgmSlider".
class OptionSettingPanel : public Component {
public:
    struct Row {
        const char* name;
        AppSound::Sound channel;
        int OptionSetting::GameOptionParamVolume::* percent;
    };
    static constexpr Row rows[] = {
        {"Bgm", AppSound::Sound::bgm, &OptionSetting::GameOptionParamVolume::bgm},
        {"Se", AppSound::Sound::se, &OptionSetting::GameOptionParamVolume::se},
        {"Voice", AppSound::Sound::voice, &OptionSetting::GameOptionParamVolume::voice},
    };

    void OnCreate() override;
};

} // namespace orvane
