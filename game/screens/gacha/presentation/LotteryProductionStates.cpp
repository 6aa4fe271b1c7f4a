/*
 * Carries the show from loading its sounds to switching the scene, apart from the showing of the
 * characters. Each state does its part and reports "Next", and they pass their data on through the
 * shared container: first the sort tables and movies, then the results and the play list chosen
 * from them, then the loaded pictures. Pictures and voices load in the scene's own routines while
 * the states go on, and the initialize state waits for the pictures only. At the end the fade-out
 * covers the screen before the finish state releases the players.
 */
#include "game/screens/gacha/presentation/LotteryProductionStates.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/data/TextAsset.h"
#include "engine/draw/SpriteWarmer.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/screens/gacha/GachaCharacters.h"
#include "game/screens/gacha/presentation/GachaMedia.h"
#include "game/shell/flow/AppHandheld.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

void LotteryProductionState::ListenForTaps(std::function<void()> onTap) {
    listens = true;
    Container().gesture->AddEventListener(nullptr, GestureEvent::OnTap,
                                          {this, [onTap = std::move(onTap)](const TouchStatus&) { onTap(); }});
}

void LotteryProductionState::OnFinished() {
    // Clears the flag as it tests it, so a state that did not listen, or has already been
    // finished, removes nothing.
    if (std::exchange(listens, false)) Container().gesture->RemoveEventListener(nullptr, GestureEvent::OnTap);
}

void LotteryProductionState::PlaySe(std::string_view cue, Overlap channelOverlap, std::string_view group) {
    AppSound::Play({.sheet = GachaCues::SE_CUESHEET, .cue = cue, .group = group, .channelOverlap = channelOverlap});
}

Routine LotteryProductionState::DelayMethod(float seconds, std::function<void()> action) {
    co_await Seconds(seconds);
    action();
}

namespace {

using Status = MoviePlayer::Status;

constexpr int madeUpResults = 10;
constexpr double secondsToWaitForCharacters = 10;
constexpr float effectsFadeSeconds = 0.3f; // As long as the cover takes to close.

// Lets a developer watch a show without drawing.
std::vector<Shared<const api::GachaResult>> MakeUpResults() {
    const auto& masters = MasterContainer::GetCharacterMaster().Values();
    std::vector<Shared<const api::GachaResult>> results;
    // With no masters there is nothing to pick from, so the list stays empty and Choose reports
    // it. Picks are independent, so a character may come twice.
    for (int count = 0; count < madeUpResults && !masters.empty(); ++count) {
        const int id = masters[Random::Range(0, static_cast<int>(masters.size()))]->character_id;
        results.push_back(MakeShared<const api::GachaResult>(api::GachaResult{.character_id = id, .new_flag = 1}));
    }
    return results;
}

// The scene's routines, because they outlast the state that starts them.
Task<> LoadCharacters(Handle<LotteryProductionSceneController> scene) {
    std::vector<std::string> paths;
    for (const DrawnCharacter& drawn : scene->Container().results) paths.push_back(drawn.master->resource_path);
    LoadedAssets assets = co_await AppAssetManager::Load(std::move(paths));
    scene->Container().characterAssets = std::move(assets);
    // Set last, because the initialize state reads the pictures as soon as it sees the flag.
    scene->Container().areCharactersLoaded = true;
}

// Each by itself, as the show goes on without a voice that is missing or late.
Task<> LoadVoice(Handle<LotteryProductionSceneController> scene, int characterId) {
    LoadedAssets voice = co_await AppAssetManager::Load(UserContainer::GetCharacterKeyVoice(characterId));
    // Voices are kept in the order in which they arrive, which need not be that of the results.
    scene->Container().voices.push_back(std::move(voice));
    GachaVoices::Add(characterId);
}

} // namespace

Routine LotteryProductionSoundState::Load() {
    // Comes before any cue is played, as the cues are meant to be heard at the lowered volume.
    Scene().TurnEffectsDown();
    const LoadedAssets sounds = co_await AppAssetManager::Load(Archives::lotterySounds);
    // A missing sheet does not stop the show, whereas missing sort tables do, since no
    // presentation can be chosen without them.
    if (const auto sheet = sounds.Get<TextAsset>(GachaCues::SE_CUESHEET))
        AppSound::AddSound(GachaCues::SE_CUESHEET, sheet->text);

    auto tables = LoadSortTables();
    if (!tables) co_return Scene().SkipToResult(tables.error());
    Container().sortTables = std::move(*tables);
    // Awaited before "Next", because the load state queues films at once.
    Container().movies = co_await MovieArchives::Bind();
    SetResult("Next");
}

void LotteryProductionLoadState::OnStart() {
    // Leaves before any loading or film has been started, as there is no play list to follow.
    if (const auto chosen = Choose(); !chosen) return Scene().SkipToResult(chosen.error());
    const GachaContainer& show = Container();
    Scene().Start(LoadCharacters(Scene()));
    for (const DrawnCharacter& drawn : show.results) Scene().Start(LoadVoice(Scene(), drawn.master->character_id));

    const std::vector<PartInfo>& loading = show.productionTable.loadingTable;
    // The first entry plays once and the last repeats until the player is destroyed. The table
    // must not be empty; with a single entry that film is both.
    show.QueueThenRepeat(*show.parts.loadPlayer, loading.front().movieName, loading.back().movieName);
    show.parts.loadPlayer->Play();
    // Prepared here but not played: the opening waits for the initialize state, and the main movie
    // for the tap.
    show.QueueThenRepeat(*show.parts.frontPlayer, GachaMovies::Opening, GachaMovies::TapWait);
    show.Queue(*show.parts.backPlayer, show.productionTable.mainTable);
    // The second character's players as well: their first pictures would hold up the frame that reveals the first one.
    for (std::size_t index = 0; index < std::min(show.channels.size(), show.results.size()); ++index) {
        show.PrepareCharacter(show.channels[index], show.results[index].master->rarity);
        for (const Handle<MoviePlayer>& star : show.channels[index].stars) show.PrepareStar(*star);
    }
    SetResult("Next");
}

std::expected<void, std::string> LotteryProductionLoadState::Choose() {
    auto results = UserGachaContainer::GetGachaResultList();
    if (results.empty()) {
        UserGachaContainer::SetDevelop(true);
        results = MakeUpResults();
    }
    GachaContainer& show = Container();
    for (const auto& result : results) {
        const auto master = MasterContainer::GetCharacterMaster(result->character_id);
        // One unknown character gives up the whole show, because the later steps read its rarity
        // and picture through the master without a check.
        if (!master) return std::unexpected(fmt::format("the character {} is unknown", result->character_id));
        show.results.push_back({result, master});
    }
    if (show.results.empty()) return std::unexpected("there are no characters");

    // The same half-open range that picks a list index above: a bound of 3 gives 0, 1 or 2.
    const auto random = [](int bound) { return Random::Range(0, bound); };
    auto chosen = ChoosePresentation(SummarizeDraw(show.results), show.sortTables, random);
    if (!chosen) return std::unexpected(chosen.error());
    show.productionTable = std::move(*chosen);
    return {};
}

Routine LotteryProductionFadeInState::FadeIn() {
    co_await NextFrame(); // A show whose films are missing ends before it has made a sound.
    if (Container().productionTable.vibratesAtOpening) AppHandheld::Vibrate();
    PlaySe(GachaCues::SE_GA_1001_opening, Overlap::OTHER);
    Scene().SilenceMusic();
    co_await UncoverScreen();
    SetResult("Next");
}

Routine LotteryProductionInitializeState::Open() {
    const GachaContainer& show = Container();
    // Real time bounds the wait: after ten seconds the show is given up. Characters that arrive
    // after 3 seconds let the opening begin at about 7, with the 4 seconds added below.
    const double deadline = Clock::RealTime() + secondsToWaitForCharacters;
    co_await Until([&] { return show.areCharactersLoaded || Clock::RealTime() >= deadline; });
    // Tests the flag and not the clock, so characters that arrive just at the deadline still
    // count.
    if (!show.areCharactersLoaded) co_return Scene().SkipToResult("the characters did not arrive");
    co_await Seconds(GachaConfig::LoadingAfterWait);

    SpriteWarmer& warmer = Scene().GetNode().Add<SpriteWarmer>(); // By now the films are prepared.
    for (const DrawnCharacter& drawn : show.results) warmer.Add(show.PictureOf(drawn));
    // Started before the loading player is destroyed, so that one film takes over from the other.
    show.parts.frontPlayer->Play();
    show.parts.loadPlayer.GetNode().Destroy();
    PlaySe(GachaCues::SE_GA_1002_opening_next);
    SetResult("Next");
}

void LotteryProductionTapState::OnStart() {
    // The opening is queued before the film that repeats until the tap. If the player stands at
    // part 0 now, taps count from part 1 on, so the opening itself cannot be skipped.
    openingPart = Container().parts.frontPlayer->PartIndex();
    ListenForTaps([this] { OnTap(); });
}

void LotteryProductionTapState::OnTap() {
    const GachaContainer& show = Container();
    MoviePlayer& main = *show.parts.backPlayer;
    MoviePlayer& opening = *show.parts.frontPlayer;
    // An early tap is dropped, not remembered; the listener stays, so the player can tap again.
    if (main.GetStatus() != Status::Ready || opening.PartIndex() <= openingPart) return;

    // By default a cue ends the effects before it, and so this one cuts off the opening's sound.
    PlaySe(GachaCues::SE_GA_1003_tap_team);
    main.Play();
    opening.Stop();
    if (show.productionTable.vibratesAtTap) AppHandheld::Vibrate();
    SetResult("Next");
}

void LotteryProductionRunState::OnStart() {
    const GachaContainer& show = Container();
    if (const std::optional<PartInfo>& cutIn = show.productionTable.cutIn) {
        // The front player is free for the cut-in, as the tap state has stopped the opening on it.
        show.Queue(*show.parts.frontPlayer, {*cutIn});
        After(cutIn->delay, [this, &show] {
            show.parts.frontPlayer->Play();
            Accompany(*show.productionTable.cutIn);
        });
    }
    After(GachaConfig::ArrivalGateSEDelay, [] { PlaySe(GachaCues::SE_GA_1004_arrival_gate); });
    ListenForTaps([this] { End(); });
}

void LotteryProductionRunState::OnUpdate() {
    const GachaContainer& show = Container();
    if (show.parts.frontPlayer->GetStatus() == Status::PlayEnd) show.parts.frontPlayer->Stop();
    // Returns at once, so that no part is accompanied after the state has given its result.
    if (show.parts.backPlayer->GetStatus() == Status::PlayEnd) return End();

    if (const int part = show.parts.backPlayer->PartIndex(); part > currentPart) {
        currentPart = part;
        Accompany(show.productionTable.mainTable.at(part));
    }
}

void LotteryProductionRunState::Accompany(const PartInfo& part) {
    if (part.isVive) AppHandheld::Vibrate();
    for (const std::string_view cue : part.changedSe) PlaySe(cue);
    // These delays count from the start of the part. Those still waiting when the state ends are
    // dropped with it, so a skip leaves no late sounds.
    for (const SeRecord& later : part.delaySes) After(later.delay, [cue = later.seName] { PlaySe(cue); });
}

void LotteryProductionRunState::End() {
    // A tap may come while both films run, so both are stopped before the characters appear.
    Container().parts.frontPlayer->Stop();
    Container().parts.backPlayer->Stop();
    SetResult("Next");
}

Routine LotteryProductionFadeOutState::FadeOut() {
    // Comes first, because it makes SkipToResult do nothing from here on, and a late failure
    // cannot disturb the fade.
    Scene().SetNextSceneState(SceneFlow::Trigger::LotteryResult);
    Scene().SceneFadeOutStart();
    for (const DrawnCharacter& drawn : Container().results) GachaVoices::Remove(drawn.master->character_id);
    kernel::Sound::Channel("se")->SetFade(effectsFadeSeconds, 0);
    co_await Until(LayerController::IsSceneFadeOutFinish);
    SetResult("Next");
}

void LotteryProductionFinishState::OnStart() {
    // The players let go of their films before the archives are dropped. The volumes are given
    // back before the switch, while the screen is covered.
    for (const Handle<MoviePlayer>& player : Container().AllPlayers()) player->Release();
    Container().movies = {};
    Scene().GiveVolumesBack();
    Scene().SceneSwitchStart();
}

} // namespace orvane
