/*
 * Connects the sliders and switches to OptionSetting and to the running sound. Each OnCreate puts
 * the stored value into its controls and then listens for changes. Save goes the other way, but
 * only into the options in memory; the dialog makes them last with OptionSetting::Save.
 */
#include "game/shell/options/CommonOptionPanels.h"

#include "engine/ui/Slider.h"
#include "game/data/text/Localization.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/view/OptionSettingPanel.h"

namespace orvane {

namespace {

using Push = OptionSetting::GameOptionParamPush;

constexpr int switchedOn = 1;

// Ties each button group to the option it edits through a pointer to member. CommonOptionPush
// walks its four `switches` in step with these rows, so a new row needs a larger array as well.
constexpr struct {
    const char* buttons;
    int Push::* value;
} pushRows[] = {
    {"Stamina/Buttons", &Push::Stamina},
    {"PvpResult/Buttons", &Push::PvpResult},
    {"MultiRequest/Buttons", &Push::MultiHelp},
    {"NewInformation/Buttons", &Push::Notice},
};

// Selects the stored value before the callback is set, so that this first selection cannot run
// `onTap`.
Part<ChangeButtonGroup> BindSwitch(Component& panel, const char* path, int value, std::function<void()> onTap) {
    const Part<ChangeButtonGroup> buttons(panel.GetNode(), path);
    buttons->SetSelectButton(value);
    buttons->SetOnChangeCallBack({&panel, std::move(onTap)});
    return buttons;
}

} // namespace

void CommonOptionVolume::OnCreate() {
    for (const auto& row : OptionSettingPanel::rows) {
        const Part<Slider> slider(GetNode(), std::string(row.name) + "/VolumnSlider");
        // Options hold percent, sliders a fraction: 80 becomes 0.8. The handler below copies the
        // row because it runs long after the loop.
        slider->SetValueSilently(OptionSetting::GetVolume().*row.percent / 100.f);
        slider->Changed.Connect(this, [row](float volume) { AppSound::SetVolume(row.channel, volume); });
    }
}

// Reads the sound itself and not the sliders, since every slider change has already been passed to
// it.
void CommonOptionVolume::Save() {
    for (const auto& row : OptionSettingPanel::rows)
        OptionSetting::GetVolume().*row.percent = OptionSetting::VolumeToPercent(AppSound::GetVolume(row.channel));
}

void CommonOptionCutIn::OnCreate() {
    buttons = BindSwitch(*this, "Buttons", OptionSetting::GetCutInSetting().ShowCutIn, [this] { Save(); });
}

void CommonOptionCutIn::Save() {
    OptionSetting::GetCutInSetting().ShowCutIn = buttons->NowSelectButtonIdx();
}

void CommonOptionMulti::OnCreate() {
    const int value = OptionSetting::GetMultiPlaySetting().YellRequestNotify;
    buttons = BindSwitch(*this, "Buttons", value, [this] { OnSwitched(); });
}

void CommonOptionMulti::Save() {
    OptionSetting::GetMultiPlaySetting().YellRequestNotify = buttons->NowSelectButtonIdx();
}

// Switching on is stored at once. Switching off is stored only by ConfirmOff, after the player's
// answer.
void CommonOptionMulti::OnSwitched() {
    if (buttons->NowSelectButtonIdx() == switchedOn)
        Save();
    else
        Start(ConfirmOff());
}

Routine CommonOptionMulti::ConfirmOff() {
    const bool isSure = co_await Ask({.title = "確認",
                                      .text = "マイページでのエール通知がなくなりますが\nエール通知をOFFにしますか？",
                                      .yes = Localization::GetText(Labels::KEY_PARTY_TXT_18),
                                      .no = Localization::GetText(Labels::KEY_PARTY_TXT_19)});
    // A no puts the button back before Save reads it, so 1 is stored. After a yes the button is
    // still at 0, and that is stored.
    if (!isSure) buttons->SetSelectButton(switchedOn);
    Save();
}

void CommonOptionPush::OnCreate() {
    for (std::size_t i = 0; i < switches.size(); ++i) {
        const int value = OptionSetting::GetPush().*pushRows[i].value;
        switches[i] = BindSwitch(*this, pushRows[i].buttons, value, [this] { Save(); });
    }
}

void CommonOptionPush::Save() {
    // Writes all four, whichever was tapped, so every entry of `switches` must have been bound
    // before this runs.
    for (std::size_t i = 0; i < switches.size(); ++i)
        OptionSetting::GetPush().*pushRows[i].value = switches[i]->NowSelectButtonIdx();
}

} // namespace orvane
