#pragma once

// The steps of the login bonus scene that are its own.

#include "game/screens/rewards/loginbonus/LoginBonusSheet.h"
#include "game/shell/flow/SceneProcState.h"

namespace orvane {

struct SendOptions;

// Asks for the bonuses and, if there are any, for the favourite character. Reports "Next"; or "Skip" when
// there are none, or when a call is refused or fails.
class LoginBonusRequestState final : public SceneProcState {
public:
    void OnStart() override;

private:
    Routine CallApi();
    Task<bool> RequestBonus();
    Task<bool> RequestFavoriteCharacter();
    Routine LoadVoice();
    SendOptions SkipOnTrouble();
    void Skip();
};

// Builds the panel, closed.
class LoginBonusResourceLoadState final : public SceneProcState {
public:
    void OnStart() override { Start(Load()); }

private:
    Routine Load();
};

// Starts the music and opens the cover.
class LoginBonusFadeInState final : public SceneProcState {
public:
    void OnStart() override { Start(FadeIn()); }

private:
    Routine FadeIn();
};

// Shows one kind of bonus until the player closes it; without that bonus it ends at once.
class LoginBonusPanelState final : public SceneProcState {
public:
    explicit LoginBonusPanelState(LoginBonusType type) : type(type) {}

    void OnStart() override;
    std::string Name() const override;

private:
    LoginBonusType type;
};

// Two steps that the scene's machine does not use at present: one ends at once, the other never.
class LoginBonusLoadState final : public SceneProcState {
public:
    void OnStart() override { SetResult("Next"); }
};
class LoginBonusRunState final : public SceneProcState {};

} // namespace orvane
