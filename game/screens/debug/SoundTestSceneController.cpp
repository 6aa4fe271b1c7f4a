/*
 * Plays music, effects, character voices and battle music on demand, through components that a
 * template places in one scene. `SoundTestPanel` plays the cues of a single channel; for voices
 * its list is filled by `SoundTestVoice`, which loads a character's archives, registers their
 * sheets and passes the cues on when a row is chosen. `SoundTestBattleBgm` drives `BattleMusic` by
 * itself. They all work on the shared state of `AppSound` or the battle's music, and the scene
 * controller silences `AppSound` on entry and restores it on leaving.
 */
#include "engine/base/Log.h"
#include "engine/base/Parsing.h"
#include "engine/data/TextAsset.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Node.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/battle/sound/BattleMusic.h"
#include "game/data/character/FigureArchive.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/AssetBundleList.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/debug/ChoiceList.h"
#include "game/screens/debug/OnTap.h"
#include "game/shell/flow/SceneFlow.h"

#include <optional>

namespace orvane {
namespace {

using enum AppSound::Sound;

// These are heard through the battle's panel.
constexpr std::string_view battleCues[] = {AppSound::bgm_battle_bullettime, AppSound::bgm_battle_boss_normal,
                                           AppSound::bgm_battle_normal,     AppSound::bgm_battle_pinch,
                                           AppSound::bgm_battle_boss_pinch, AppSound::bgm_battle_pvp,
                                           AppSound::bgm_battle_pvp_legend};

// The cues of one channel to listen to, with play, stop, loop and a volume that is not stored:
// `<SoundTestPanel channel="bgm"/>`. For music and effects it lists the library itself. It holds one sound at most.
class SoundTestPanel : public Component {
public:
    struct CueName {
        std::string sheet;
        std::string cue;
    };

    void List(const std::vector<CueName>& cues) {
        const Part<ChoiceList> list(GetNode(), "Cues");
        list->Clear();
        for (const CueName& name : cues) {
            // Each row keeps its own copy of the name, since `cues` belongs to the caller and may
            // be gone by the time of the tap.
            const auto choose = [this, name] {
                selected = name;
                Play();
            };
            list->Add(Markup::Plain(name.cue), {this, choose});
        }
    }

    void Read(const Attributes& attributes) override {
        channel = attributes.Choice("channel", {{"bgm", bgm}, {"se", se}, {"voice", voice}}, channel);
    }

    void OnCreate() override {
        OnTap(*this, "Play", [this] { Play(); });
        OnTap(*this, "Stop", [this] { Stop(); });
        // `Play` reads the toggle only when a sound begins, so a change ends the running one and
        // counts from the next.
        OnTap(*this, "Loop", [this] { Stop(); });

        const auto stored = AppLocalSettings::GetGameOption().Volumn;
        const Part<Slider> slider(GetNode(), "Volume");
        // Stored volumes are percentages: 80 puts the slider at 0.8.
        slider->SetValueSilently((channel == bgm ? stored.bgm : channel == se ? stored.se : stored.voice) / 100.f);
        slider->Changed.Connect(this, [this](float value) { ApplyVolume(value); });
        // The slider was set before the handler was connected, so the channel and the label get
        // their first value here.
        ApplyVolume(slider->Value());

        if (channel != voice) List(LibraryCues());
    }

private:
    std::vector<CueName> LibraryCues() const {
        std::vector<CueName> cues;
        for (const auto& entry : CueSoundDriver::Get().Manager().GetSoundLibs()) {
            // A key "sheet:cue" gives "cue". Without a colon, `find` returns npos, npos + 1 wraps
            // to 0, and the whole key is kept.
            const std::string cue = entry->key.substr(entry->key.find(':') + 1);
            const bool isEffect = entry->cueSheetName == AppSound::CueSheetNameCommonSe;
            const bool isMusic = !isEffect && cue.starts_with("bgm_") && std::ranges::count(battleCues, cue) == 0;
            // Anything but the effects channel gets music here; the voice channel does not come
            // this far, as `OnCreate` leaves its list to others.
            if (channel == se ? isEffect : isMusic) cues.push_back({entry->cueSheetName, cue});
        }
        return cues;
    }

    void ApplyVolume(float value) {
        AppSound::SetVolume(channel, value);
        // The cast cuts off the fraction: 0.555 shows as 55 %.
        Part<Text>(GetNode(), "Percent")->SetText(fmt::format("{} %", static_cast<int>(value * 100)));
    }

    void Play() {
        using enum AppSound::OverlapType;
        // Comes before the check and before `handle` is overwritten; otherwise the earlier sound
        // would go on with nothing left here to stop it.
        Stop();
        if (!selected) return;
        handle = AppSound::Play({.sheet = selected->sheet,
                                 .cue = selected->cue,
                                 .channel = channel,
                                 .group = channel == voice ? "voice" : "Quest",
                                 .loops = Part<Toggle>(GetNode(), "Loop")->IsOn(),
                                 .channelOverlap = channel == bgm ? OTHER : AFTER});
    }

    void Stop() {
        // The handle is emptied first, so a second call finds nothing and does nothing.
        if (const AppSound::Playing playing = std::exchange(handle, {})) playing->Stop();
    }

    AppSound::Sound channel = AppSound::Sound::bgm;
    std::optional<CueName> selected;
    AppSound::Playing handle;
};

const auto soundTestPanelElement = ElementType::Behaviour<SoundTestPanel>("SoundTestPanel");

struct Speaker {
    int id = 0;
    std::string name;
    // Members are initialized in the order of declaration, so `id` must stay above this one.
    // `Speaker{7, "Ann"}` gets the path for 7.
    std::string resourcePath = Archives::Character(id); // For one without a master row.
};

// Those of a speaker's two voice archives that the game has.
std::vector<std::string> VoiceArchivesOf(const Speaker& speaker) {
    const std::set voices{ArchiveBeside(speaker.resourcePath, "_voice"),
                          ArchiveBeside(speaker.resourcePath, "_voice_story")};
    // Without a bundle list this is empty, and the speaker counts as having no voices.
    std::vector<std::string> paths = AssetBundleList::Paths().value_or(std::vector<std::string>());
    std::erase_if(paths, [&](const auto& path) { return !voices.contains(path); });
    return paths;
}

// Registers every sheet in the archives.
std::vector<SoundTestPanel::CueName> AddCues(int id, const LoadedAssets& archives) {
    std::vector<SoundTestPanel::CueName> cues;
    for (const std::string& assetName : archives.Names()) {
        const auto text = archives.Get<TextAsset>(assetName);
        if (!text) continue;
        // The id in front keeps the sheets of two characters apart when their assets share a name:
        // "voice" becomes "7voice" for 7 and "8voice" for 8.
        const std::string sheet = std::to_string(id) + assetName;
        AppSound::AddSound(sheet, text->text);
        // The library is searched after `AddSound`, so that it holds the new sheet. The cut drops
        // the sheet and one separator: "7voice:hello" leaves "hello".
        for (const auto& entry : CueSoundDriver::Get().Manager().GetSoundLibs())
            if (entry->cueSheetName == sheet) cues.push_back({sheet, entry->key.substr(sheet.size() + 1)});
    }
    return cues;
}

// Lists the characters, and hands the cues of the chosen one to the `SoundTestPanel` beside it. Characters that have no
// master row yet are typed in by id, or named in the template: `<SoundTestVoice dicId="7 8" dicName="Ann Ben"/>`.
class SoundTestVoice : public Component {
    void Read(const Attributes& attributes) override {
        const std::string nameList = attributes.String("dicName");
        const auto names = SplitWords(nameList);
        const auto ids = attributes.Numbers("dicId");
        // Ids and names are paired by position, and the longer list's surplus is dropped: "7 8"
        // with "Ann" gives only 7, Ann.
        for (std::size_t index = 0; index < std::min(ids.size(), names.size()); ++index)
            extras.push_back({static_cast<int>(ids[index]), std::string(names[index])});
    }

    void OnStart() override {
        OnTap(*this, "Load", [this] { OnClickLoad(); });
        std::vector<Speaker> speakers;
        for (const auto& master : MasterContainer::GetCharacterMaster())
            speakers.push_back({master->character_id, master->name, master->resource_path});
        speakers.insert(speakers.end(), extras.begin(), extras.end());
        Start(LoadVoices(std::move(speakers)));
    }

    void OnClickLoad() {
        // Text that is no number becomes 0 and is turned away with the negative ids.
        const int id = ParseNumber<int>(Part<InputField>(GetNode(), "CharacterId")->GetText()).value_or(0);
        if (id <= 0) return;
        if (const auto listed = std::ranges::find(listedIds, id); listed != listedIds.end()) {
            Log::Debug("SoundTestVoice : 既に読み込まれているため、読み込まずに抜けます。");
            // `AddSpeaker` adds to `listedIds` and to the list together, so the position in one is
            // the row in the other.
            return Characters().Choose(static_cast<int>(listed - listedIds.begin()));
        }
        const Speaker speaker{id, fmt::format("CharacterID :{}", id)};
        // Checked up front, so an id without voice archives adds no row, whereas speakers from
        // `OnStart` are listed even without cues.
        if (!VoiceArchivesOf(speaker).empty()) Start(LoadAndChoose(speaker));
    }

    // Takes the speaker by value, as `LoadVoices` does its list: the routine may go on after
    // `OnClickLoad` has returned and its local is gone.
    Routine LoadAndChoose(Speaker speaker) {
        co_await LoadVoices({speaker});
        Characters().Choose(Characters().Count() - 1);
    }

    // One speaker at a time: their clips have the same names.
    Routine LoadVoices(std::vector<Speaker> speakers) {
        const Part<Node> loading(GetNode(), "Loading");
        loading.SetActive(true);
        for (const Speaker& speaker : speakers) {
            const LoadedAssets archives = co_await AppAssetManager::Load(VoiceArchivesOf(speaker));
            AddSpeaker(speaker, AddCues(speaker.id, archives));
        }
        loading.SetActive(false);
    }

    void AddSpeaker(const Speaker& speaker, const std::vector<SoundTestPanel::CueName>& cues) {
        // A speaker without cues is greyed, marked with a cross and gets no callback. The first
        // field is the row number, counted from 0: "0  7  Ann".
        const Markup label(cues.empty() ? "{0}  {1}  × <i><color=#808080>{2}</color></i>" : "{0}  {1}  {2}");
        // The cues are copied into the callback because the vector lasts only for this call. The
        // panel is looked up on this same node when the row is chosen.
        const Callback<> listCues{this, [this, cues] { GetNode().Get<SoundTestPanel>()->List(cues); }};
        Characters().Add(Format(label, listedIds.size(), speaker.id, speaker.name), cues.empty() ? nullptr : listCues);
        listedIds.push_back(speaker.id);
    }

    ChoiceList& Characters() const { return *Part<ChoiceList>(GetNode(), "Characters"); }

    std::vector<Speaker> extras;
    std::vector<int> listedIds;
};

const auto soundTestVoiceElement = ElementType::Behaviour<SoundTestVoice>("SoundTestVoice");

// The battle's music without a battle: toggles set the conditions, a list changes the gear.
class SoundTestBattleBgm : public Component {
    void OnCreate() override {
        using enum GearMode;
        // The kind of music is fixed when `music` is made, so a changed condition ends it, and the
        // next gear reads the toggles afresh.
        for (const char* condition : {"Pvp", "Boss", "Invincible", "Legend"})
            OnTap(*this, condition, [this] { Stop(); });
        OnTap(*this, "Stop", [this] { Stop(); });

        const std::pair<const char*, GearMode> gears[] = {
            {"Charge", Charge}, {"Accel", Accel}, {"Shield", Shield}, {"Bullet Time", BulletTime}};
        for (const auto& [name, gear] : gears)
            Part<ChoiceList>(GetNode(), "Gears")->Add(Markup(name), {this, [this, gear] { Shift(gear); }});
    }

    void OnUpdate() override {
        if (music) music->UpdateBgmControl();
    }

    bool IsOn(const char* toggle) const { return Part<Toggle>(GetNode(), toggle)->IsOn(); }

    BattleMusic::Kind Kind() const {
        using enum BattleMusic::Kind;
        // Pvp outranks Boss, and Legend counts only together with Pvp.
        if (IsOn("Pvp")) return IsOn("Legend") ? PvpLegend : Pvp;
        return IsOn("Boss") ? Boss : Normal;
    }

    // Among the three gears the piece goes on; into and out of Bullet Time another begins.
    void Shift(GearMode gear) {
        // Has to take the old gear before it is replaced, as both calls below need the pair.
        // Charge, Bullet Time, Accel, Shield in turn means two cross-fades, then one mode change.
        const GearMode previous = std::exchange(currentMode, gear);
        if (!music) music.emplace(Kind());
        if (gear == GearMode::BulletTime || previous == GearMode::BulletTime)
            music->CrossFade(gear, previous, IsOn("Invincible"));
        else
            music->ChangeMode(gear, previous, IsOn("Invincible"));
    }

    void Stop() {
        if (music) music->Stop();
        music.reset();
        // Makes the next gear count as coming out of Bullet Time, so the music begins again by way
        // of `CrossFade`.
        currentMode = GearMode::BulletTime;
    }

    std::optional<BattleMusic> music;
    GearMode currentMode = GearMode::Charge;
};

const auto soundTestBattleBgmElement = ElementType::Behaviour<SoundTestBattleBgm>("SoundTestBattleBgm");

// Begins the sound test in silence, and leaves it for home without a fade.
class SoundTestSceneController : public Component {
    void OnCreate() override {
        AppSound::StopAll();
        // The panels change the volumes of `AppSound` itself, which outlasts this scene, so they
        // are put back before the change to the next one.
        OnTap(*this, "Quit", [] {
            AppSound::StopAll();
            AppSound::Initialize(); // The player's own volumes.
            SceneSwitcher::ChangeScene(std::string(SceneFlow::Scene::MyPageScene));
        });
    }
};

const auto soundTestSceneElement = ElementType::Behaviour<SoundTestSceneController>("SoundTestSceneController");

} // namespace

} // namespace orvane
