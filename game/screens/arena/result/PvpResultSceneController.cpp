/*
 * Runs the result screen as one routine. SceneStart sets up music and header and starts Visit,
 * which takes the result from MapShareData, loads its archives, adds the main panel and waits
 * until it has played to the end. With or without a result, Visit then clears the resume state and
 * changes the scene.
 */
#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/arena/result/PvpResultMainController.h"
#include "game/screens/quest/result/ResultRewards.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/shell/menu/CommonHeader.h"

namespace orvane {
namespace {

// Two fixed archives and the icon frame, then one path per reward. Rewards from the same archive
// repeat its path.
std::vector<std::string> ArchivesFor(const api::PvpResult& result) {
    std::vector<std::string> paths{Archives::pvpResult, Archives::questResult,
                                   PathConstant::Common::UI::IconFrame::Path};
    for (const api::RewardArray& reward : AllRewards(result.reward_list, result.reward_treasure_list))
        paths.push_back(ArchiveOf(reward));
    return paths;
}

// The screen after an attack, won or lost. It loads what the result needs, lets the main panel play it, and leads back
// to the arena; after an attack that was resumed, it leads home.
class PvpResultSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override;
    Routine Visit();

    Handle<Node> mainPanel;
    // Kept as a member, so that the loaded assets last beyond the step that loads them.
    LoadedAssets assets;
};

const auto pvpResultSceneElement = ElementType::Behaviour<PvpResultSceneController>("PvpResultSceneController");

} // namespace

void PvpResultSceneController::Read(const Attributes& attributes) {
    mainPanel = attributes.Part("mainPanel");
}

void PvpResultSceneController::SceneStart() {
    AppSound::PlayBgm(AppSound::bgm_questresult, "PvpResult");
    if (const Handle<CommonHeader> header = CommonHeader::Instance())
        header->SetSceneName(GlobalMemoryData::Player().header.name);
    UserContainer::DeleteOtherUserWeapon();
    Start(Visit());
}

Routine PvpResultSceneController::Visit() {
    if (const Shared<api::PvpResult> result = MapShareData::GetPvPResult()) {
        // Has to finish before the panel is added, since the panel builds its board from these
        // archives.
        assets = co_await AppAssetManager::Load(ArchivesFor(*result));
        // The background goes beside the panel, under their common parent, and then behind it.
        Instantiate(PathConstant::Common::UI::AssetBG, *mainPanel->Parent()).MoveToBack();
        const Handle<PvpResultMainController> panel = mainPanel->Add<PvpResultMainController>(result);
        // Comes after the panel has been added, so that the player does not watch it being built.
        co_await UncoverScreen();
        co_await panel->Play();
    } else {
        // Without a result there is nothing to play, but the player is still led on below.
        Log::Warn("The arena's result screen has no result to show.");
    }

    // Read before ResumeClear, which ends the resumed state that decides the way out.
    const SceneFlow::Trigger next = MapShareData::IsResume() ? SceneFlow::Trigger::MyPage : SceneFlow::Trigger::Pvp;
    MapShareData::ResumeClear();
    ChangeScene(next);
}

} // namespace orvane
