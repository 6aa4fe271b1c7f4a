/*
 * Binds each row of a static table to a slider. The row gives the part's name, the sound channel
 * and, as a pointer to member, the field of the volume options. Sliders start from the options,
 * and later changes go to both the option and the channel.
 */
#include "game/ui/view/OptionSettingPanel.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Part.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/data/text/Localization.h"

namespace orvane {

namespace {

const auto optionSettingPanelElement = ElementType::Behaviour<OptionSettingPanel>("OptionSettingPanel");

} // namespace

void OptionSettingPanel::OnCreate() {
    for (const Row& row : rows) {
        const std::string name = row.name;
        Part<Text>(GetNode(), name + "/MinText")->SetText(Localization::GetText(Labels::KEY_BATTLE_134));
        Part<Text>(GetNode(), name + "/MaxText")->SetText(Localization::GetText(Labels::KEY_BATTLE_135));

        const Part<Slider> slider(GetNode(), name + "Slider");
        // Set before Changed is connected, so that the starting value does not run the handler; 80
        // percent gives 0.8.
        slider->SetValue(OptionSetting::GetVolume().*row.percent / 100.f);
        slider->Changed.Connect(this, [row](float volume) {
            OptionSetting::GetVolume().*row.percent = OptionSetting::VolumeToPercent(volume);
            AppSound::SetVolume(row.channel, volume);
        });
    }
}

} // namespace orvane
