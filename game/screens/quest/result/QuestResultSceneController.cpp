/*
 * Drives the result scene from start to exit. SceneStart begins the music and the Visit routine,
 * which fetches the result from MapShareData, loads the archives it needs, hands it to a
 * MainPanelController and waits for that to finish. The next scene is chosen last. Without a
 * result the panel is left out, but the scene change still happens, so the player is not stuck
 * here.
 */
#include "game/screens/quest/result/QuestResultSceneController.h"

#include "engine/base/Log.h"
#include "engine/scene/Attributes.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/settings/NovelSetting.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/quest/result/MainPanelController.h"
#include "game/screens/quest/result/ResultRewards.h"

namespace orvane {
namespace {

const auto questResultSceneElement = ElementType::Behaviour<QuestResultSceneController>("QuestResultSceneController");

} // namespace

void QuestResultSceneController::Read(const Attributes& attributes) {
    mainPanel = attributes.Part("mainPanel");
}

void QuestResultSceneController::SceneStart() {
    AppSound::PlayBgm(AppSound::bgm_questresult, "QuestResult");
    Start(Visit());
}

Routine QuestResultSceneController::Visit() {
    const Shared<api::QuestResult> result = MapShareData::GetQuestResult();
    // Loading comes before the panel is made, since the panel places templates and presents units
    // whose archives must be there. The member keeps hold of the loaded assets after this step.
    assets = co_await AppAssetManager::Load(ArchivesFor(result));
    Instantiate(PathConstant::Common::UI::AssetBG, *mainPanel->Parent()).MoveToBack();

    if (result) {
        // Added while the screen is still covered, so the storing and the hiding of the header are
        // not seen.
        const Handle<MainPanelController> panel = mainPanel->Add<MainPanelController>(result);
        co_await UncoverScreen();
        NovelSetting::Initialize();
        co_await panel->Play();
    } else {
        Log::Warn("The result screen has no result to show.");
    }

    ChangeScene(ChooseNextScene());
}

// Collects the common archives, then those of the rewards and the icons of the levelled
// characters. Two equal rewards list their path twice, and a reward without an archive adds an
// empty path.
std::vector<std::string> QuestResultSceneController::ArchivesFor(const Shared<api::QuestResult>& result) {
    std::vector<std::string> paths{Archives::questResult, PathConstant::Common::UI::IconFrame::Path};
    if (!result) return paths;
    for (const api::RewardArray& reward : AllRewards(result->reward_list, result->reward_treasure_list))
        paths.push_back(ArchiveOf(reward));
    for (const api::LevelUpCharacter& member : result->levelup_character)
        paths.push_back(UserContainer::GetCharacterKeyIcon(member.character_id));
    return paths;
}

// The tutorial takes precedence over a resumed run. The resume mark is cleared once it has decided
// the way, so that it does not also redirect the next result.
SceneFlow::Trigger QuestResultSceneController::ChooseNextScene() {
    if (IsInitialTutorialRunning()) return SceneFlow::Trigger::MyPage;
    if (!MapShareData::IsResume()) return SceneFlow::Trigger::Quest;
    MapShareData::ResumeClear();
    return SceneFlow::Trigger::MyPage;
}

} // namespace orvane
