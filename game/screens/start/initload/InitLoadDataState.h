#pragma once

#include "game/shell/flow/SceneProcState.h"

namespace orvane {

// Fills the stores: the master data, the texts of the loading cover, then all that the player owns. One request at a
// time; it reports "Next" only when every one of them went through.
class InitLoadDataState final : public SceneProcState {
public:
    void OnStart() override;

private:
    Routine Load();
    Task<bool> LoadMasterData();
    Routine LoadLoadingTexts();
    Task<bool> LoadUserData();
};

} // namespace orvane
