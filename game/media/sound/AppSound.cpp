/*
 * Turns requests for music, effects and voices into calls on the kernel's channels, and fills the
 * sheet registry that they draw on. Sheets enter through AddSound, after which Play finds a cue by
 * a library key made of the sheet's and the cue's name. PlayBgm and PlaySe only fill in an order
 * and pass it on. Play alone touches the remembered handles, which let a refused request give back
 * the sound that is already there.
 */
#include "game/media/sound/AppSound.h"

#include "engine/base/Log.h"
#include "engine/data/TextAsset.h"
#include "game/data/settings/OptionSetting.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/media/assets/AppAssetManager.h"

namespace orvane {
namespace {

using PhraseState = kernel::SoundHandle::PhraseState;

// The sounds that were started under a rule that refuses or stops earlier ones, by library key.
struct RememberedSounds {
    // Holds no absent handle, since Play stores only what has started.
    std::map<std::string, AppSound::Playing> handles;
};

SoundManager& Manager() {
    return CueSoundDriver::Get().Manager();
}

// Indexed by the enum's order: bgm 0, voice 1, se 2. A new channel needs its name at the same
// place, as `at` throws beyond the end.
std::string_view NameOf(AppSound::Sound channel) {
    constexpr std::array names{"bgm", "voice", "se"};
    return names.at(std::to_underlying(channel));
}

void AddEffectSheet(std::string_view cueSheetName, std::string_view bundleName, std::string_view assetName) {
    if (const auto sheet = AppAssetManager::GetAsset<TextAsset>(bundleName, assetName))
        AppSound::AddSound(cueSheetName, sheet->text);
    else
        Log::Error("{} has no cue sheet '{}'", bundleName, assetName);
}

// Beside the sheets the archive holds their clips, which are no texts. To read a sheet reads its clips too, and all the
// music is ten megabytes: more than one frame should take.
Task<> AddMusicSheets(std::string bundleName) {
    constexpr int sheetsInAFrame = 6;
    const auto names = AppAssetManager::GetAssetNames(bundleName);
    if (!names) co_return;
    for (int count = 0; const std::string& name : *names) {
        const auto sheet = AppAssetManager::GetAsset<TextAsset>(bundleName, name);
        if (!sheet) continue;
        AppSound::AddSound(name, sheet->text);
        // Only texts are counted, as `continue` skips the clips: with fourteen sheets the pauses
        // come after the sixth and the twelfth.
        if (++count % sheetsInAFrame == 0) co_await NextFrame();
    }
}

} // namespace

void AppSound::Initialize() {
    const auto& percent = OptionSetting::GetVolume();
    SetVolume(Sound::bgm, percent.bgm / 100.0f);
    SetVolume(Sound::voice, percent.voice / 100.0f);
    SetVolume(Sound::se, percent.se / 100.0f);
}

Task<> AppSound::LoadResource() {
    // The cues keep their clips, so the archives can go when this ends.
    const LoadedAssets archives = co_await AppAssetManager::Load({cueSheetPathCommonBgm, CueSheetPathCommonSe});
    AddEffectSheet(CueSheetNameCommonSe, CueSheetPathCommonSe, "se_cue_sheet");
    // Awaited, so that `archives` lives until the last sheet is read.
    co_await AddMusicSheets(std::string(cueSheetPathCommonBgm));
}

void AppSound::SetResourceBuiltin(std::string_view bgmBundleName, std::string_view seBundleName) {
    AddEffectSheet(CueSheetNameBuiltinSe, seBundleName, "se_cue_sheet_builtin");
    SteppedRoutine(AddMusicSheets(std::string(bgmBundleName))).RunToEnd(); // That is little.
}

void AppSound::AddSound(std::string_view cueSheetName, std::string_view bytes) {
    Manager().SetSound(cueSheetName, bytes);
}

void AppSound::RemoveSound(std::string_view cueSheetName) {
    Manager().Remove(cueSheetName);
}

bool AppSound::CheckPlaySoundInCueSheet(std::string_view cueSheetName, std::string_view soundName) {
    // The cue name enters the key as given; short effect names are not translated here as they are
    // in Play.
    if (Manager().GetSoundLibs().Contains(SoundManager::LibraryKey(cueSheetName, soundName))) return true;
    if (Manager().HasSheet(cueSheetName))
        Log::Error("AppSound::Play() - 指定されたキューシート内に{0}のサウンドはありません。再生せずに抜けます。",
                   soundName);
    else
        Log::Error("AppSound::Play() - {0}というキューシートは設定されていません。再生せずに抜けます。", cueSheetName);
    return false;
}

void AppSound::SetVolume(Sound channel, float value) {
    kernel::Sound::Channel(NameOf(channel))->SetVolume(value);
}

float AppSound::GetVolume(Sound channel) {
    return kernel::Sound::Channel(NameOf(channel))->GetVolume();
}

void AppSound::Stop(Sound channel) {
    kernel::Sound::Channel(NameOf(channel))->Stop();
}

void AppSound::StopAll() {
    for (const Sound channel : {Sound::bgm, Sound::se, Sound::voice}) Stop(channel);
}

AppSound::Playing AppSound::Play(const Order& order) {
    auto& remembered = Service<RememberedSounds>().handles;
    // Ended sounds go first; otherwise a refused request could get a dead handle back further
    // down.
    std::erase_if(remembered, [](const auto& entry) {
        const PhraseState state = entry.second->GetState();
        return state == PhraseState::STOP || state == PhraseState::END;
    });

    // "se_ui_kettei" and "se_0000_010_ui_kettei" lead to the same key, so they count as the same
    // sound.
    const std::string key = SoundManager::LibraryKey(order.sheet, CueName(order.cue));
    const std::string_view channel = order.subChannel.empty() ? NameOf(order.channel) : order.subChannel;
    const Playing started = kernel::Sound::Play(key, channel, order.group, order.volume, order.loops, order.overlap,
                                                order.channelOverlap, order.startTime);
    // Under OTHER a sound may run several times at once, and one entry per key could not stand for
    // them all.
    if (order.overlap == OverlapType::OTHER) return started;
    if (started) return remembered[key] = started;

    // Nothing was started. If an entry exists, as when PlayBgm asks again for the music that is
    // playing, the caller gets the earlier handle; an unknown cue has none.
    const auto earlier = remembered.find(key);
    if (earlier == remembered.end()) return nullptr;
    const PhraseState state = earlier->second->GetState();
    if (state == PhraseState::PAUSE || state == PhraseState::STOP) earlier->second->Play();
    return earlier->second;
}

AppSound::Playing AppSound::PlayBgm(std::string_view name, std::string_view group) {
    // AddMusicSheets registers each sheet under its asset name, so one name serves as both halves
    // of the key.
    return Play({.sheet = name,
                 .cue = name,
                 .channel = Sound::bgm,
                 .group = group,
                 .loops = true,
                 .overlap = OverlapType::EARLIER,
                 .channelOverlap = OverlapType::AFTER});
}

AppSound::Playing AppSound::PlaySe(std::string_view soundName, std::string_view group) {
    // Asked at each call, so effects move over as soon as LoadResource has registered the common
    // sheet.
    const Name sheet = Manager().HasSheet(CueSheetNameCommonSe) ? CueSheetNameCommonSe : CueSheetNameBuiltinSe;
    return Play({.sheet = sheet, .cue = soundName, .group = group});
}

} // namespace orvane
