#pragma once

#include "engine/scene/Component.h"

namespace orvane {

// The three volume sliders of a pause dialog. They change the sound and the options in memory at once, and save
// nothing. Its node has the rows "Bgm", "Se" and "Voice", each with "MinText", "MaxText" and a slider such as
// "BgmSlider".
class OptionSettingPanel : public Component {
public:
    void OnCreate() override;
};

} // namespace orvane
