/*
 * Plays a chosen cue on one channel and sets that channel's volume. `Read` picks the channel, on
 * which `OnCreate` then relies for the volume and the list. A tap on a row stores the cue in
 * `selected` and plays it; the Play button repeats it from there.
 */
#include "game/screens/debug/sound/SoundTestPanel.h"

#include "engine/scene/ElementType.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/screens/debug/ChoiceList.h"
#include "game/screens/debug/OnTap.h"

namespace orvane {

namespace {

using enum AppSound::Sound;

const auto soundTestPanelElement = ElementType::Behaviour<SoundTestPanel>("SoundTestPanel");

// These are heard through the battle's panel.
constexpr std::string_view battleCues[] = {AppSound::bgm_battle_bullettime, AppSound::bgm_battle_boss_normal,
                                           AppSound::bgm_battle_normal,     AppSound::bgm_battle_pinch,
                                           AppSound::bgm_battle_boss_pinch, AppSound::bgm_battle_pvp,
                                           AppSound::bgm_battle_pvp_legend};

} // namespace

void SoundTestPanel::Read(const Attributes& attributes) {
    channel = attributes.Choice("channel", {{"bgm", bgm}, {"se", se}, {"voice", voice}}, channel);
}

void SoundTestPanel::OnCreate() {
    OnTap(*this, "Play", [this] { Play(); });
    OnTap(*this, "Stop", [this] { Stop(); });
    // The toggle is read when a sound begins, so the running one is ended instead of changed.
    OnTap(*this, "Loop", [this] { Stop(); });

    const auto stored = AppLocalSettings::GetGameOption().Volumn;
    const Part<Slider> slider(GetNode(), "Volume");
    slider->SetValueSilently((channel == bgm ? stored.bgm : channel == se ? stored.se : stored.voice) / 100.f);
    slider->Changed.Connect(this, [this](float value) { ApplyVolume(value); });
    // Needed because the handler was connected after the slider got its value; a stored 80 is
    // applied as 0.8 and shown as "80 %".
    ApplyVolume(slider->Value());

    if (channel != voice) List(LibraryCues());
}

void SoundTestPanel::List(const std::vector<CueName>& cues) {
    const Part<ChoiceList> list(GetNode(), "Cues");
    list->Clear();
    for (const CueName& name : cues) {
        // Holds a copy of the name, as the caller's vector need not outlive this call.
        const auto choose = [this, name] {
            selected = name;
            Play();
        };
        list->Add(Markup::Plain(name.cue), {this, choose});
    }
}

std::vector<SoundTestPanel::CueName> SoundTestPanel::LibraryCues() const {
    std::vector<CueName> cues;
    for (const auto& entry : CueSoundDriver::Get().Manager().GetSoundLibs()) {
        // Takes what follows the first colon, or the whole key if there is none, since npos + 1 is
        // 0.
        const std::string cue = entry->key.substr(entry->key.find(':') + 1);
        const bool isEffect = entry->cueSheetName == AppSound::CueSheetNameCommonSe;
        const bool isMusic = !isEffect && cue.starts_with("bgm_") && std::ranges::count(battleCues, cue) == 0;
        if (channel == se ? isEffect : isMusic) cues.push_back({entry->cueSheetName, cue});
    }
    return cues;
}

void SoundTestPanel::ApplyVolume(float value) {
    AppSound::SetVolume(channel, value);
    Part<Text>(GetNode(), "Percent")->SetText(fmt::format("{} %", static_cast<int>(value * 100)));
}

void SoundTestPanel::Play() {
    using enum AppSound::OverlapType;
    // Runs even when nothing is selected, and before `handle` is replaced, so the previous sound
    // cannot be left playing without a handle.
    Stop();
    if (!selected) return;
    handle = AppSound::Play(selected->sheet, selected->cue, channel, channel == voice ? "voice" : "Quest",
                            Part<Toggle>(GetNode(), "Loop")->IsOn(), AFTER, channel == bgm ? OTHER : AFTER);
}

void SoundTestPanel::Stop() {
    // Swapping in an empty handle makes repeated stops harmless.
    if (const AppSound::Playing playing = std::exchange(handle, {})) playing->Stop();
}

} // namespace orvane
