#pragma once

// The steps that prepare the presentation, and those that close it.

#include "game/screens/gacha/presentation/LotteryProductionState.h"

namespace orvane {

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
