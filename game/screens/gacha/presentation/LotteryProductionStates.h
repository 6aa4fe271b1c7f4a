#pragma once

// The steps of the presentation. `LotteryProductionSceneController` shows how they follow each other.

#include "game/media/sound/AppSound.h"
#include "game/screens/gacha/presentation/LotteryProductionSceneController.h"

namespace orvane {

// What the steps of the presentation share. Their delayed actions are their own routines, and so end with them.
class LotteryProductionState : public SceneProcState {
public:
    void OnFinished() override;

protected:
    using Overlap = AppSound::OverlapType;

    LotteryProductionSceneController& Scene() const { return SceneController<LotteryProductionSceneController>(); }
    GachaContainer& Container() const { return Scene().Container(); }

    // Hears taps anywhere on the screen until the state is left.
    void ListenForTaps(std::function<void()> onTap);
    void After(float seconds, std::function<void()> action) { Start(DelayMethod(seconds, std::move(action))); }
    // A cue of the show. Unless told otherwise, it ends the effects before it.
    static void PlaySe(std::string_view cue, Overlap channelOverlap = Overlap::AFTER, std::string_view group = "SE1");

private:
    Routine DelayMethod(float seconds, std::function<void()> action);

    bool listens = false;
};

// Gets the cues, the movie archives and the tables.
class LotteryProductionSoundState final : public LotteryProductionState {
public:
    void OnStart() override { Start(Load()); }

private:
    Routine Load();
};

// Chooses the show, starts the loading movie, and prepares all that the opening and the first character need.
class LotteryProductionLoadState final : public LotteryProductionState {
public:
    void OnStart() override;

private:
    std::expected<void, std::string> Choose();
};

// Opens the cover on the loading movie.
class LotteryProductionFadeInState final : public LotteryProductionState {
public:
    void OnStart() override { Start(FadeIn()); }

private:
    Routine FadeIn();
};

// Lets the loading movie play until the characters are there, and a while longer; then begins the opening.
class LotteryProductionInitializeState final : public LotteryProductionState {
public:
    void OnStart() override { Start(Open()); }

private:
    Routine Open();
};

// The opening plays and runs into its loop. From then on a tap starts the main movie.
class LotteryProductionTapState final : public LotteryProductionState {
public:
    void OnStart() override;

private:
    void OnTap();

    int openingPart = 0;
};

// Accompanies the main movie with its cut-in, sounds and vibrations. A tap skips the rest.
class LotteryProductionRunState final : public LotteryProductionState {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    void Accompany(const PartInfo& part);
    void End();

    int currentPart = 0; // The first begins with the tap, which has its own sound.
};

class LotteryProductionFadeOutState final : public LotteryProductionState {
public:
    void OnStart() override { Start(FadeOut()); }

private:
    Routine FadeOut();
};

class LotteryProductionFinishState final : public LotteryProductionState {
public:
    void OnStart() override;
};

} // namespace orvane
