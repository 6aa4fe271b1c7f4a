#include "game/shell/flow/SceneBaseController.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/text/Localization.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/shell/flow/AppInitialize.h"
#include "game/shell/flow/HttpErrorManager.h"
#include "game/shell/flow/SceneIllustLoader.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

using Scene = SceneFlow::Scene;

constexpr std::pair<std::string_view, Labels> sceneTitles[] = {
    {Scene::ChallengeScene, Labels::KEY_CHALLENGE_TITLE},
    {Scene::FriendScene, Labels::KEY_FRIEND_TITLE},
    {Scene::ItemScene, Labels::KEY_ITEM_USE_05},
    {Scene::LotteryScene, Labels::KEY_LOTTERY_TITLE},
    {Scene::LotteryResultScene, Labels::KEY_LOTTERY_RESULT_TITLE},
    {Scene::MigrationScene, Labels::KEY_TITLE_03},
    {Scene::MultiTopScene, Labels::KEY_MULTI_TITLE},
    {Scene::MultiYellTreasureBoxScene, Labels::KEY_MULTI_YELL_TREASURE_BOX_TITLE},
    {Scene::MultiResultScene, Labels::KEY_MULTI_RESULT_TITLE},
    {Scene::MyPageScene, Labels::KEY_MYPAGE_TITLE},
    {Scene::NovelSelectScene, Labels::KEY_NOVEL_SELECT_TITLE},
    {Scene::PartyScene, Labels::KEY_PARTY_TITLE},
    {Scene::PlayerInfoScene, Labels::KEY_PLAYER_INFO_TITLE},
    {Scene::PresentBoxScene, Labels::KEY_PRESENT_BOX_TITLE},
    {Scene::PvpScene, Labels::KEY_PVP_TITLE},
    {Scene::PvpMapEditScene, Labels::KEY_CREATE_DEFENSE_MAP_TITLE},
    {Scene::PvpLogScene, Labels::KEY_PVP_LOG_TITLE},
    {Scene::PvpLogMapScene, Labels::KEY_PVP_LOG_MAP_TITLE},
    {Scene::PvpLogMvpScene, Labels::KEY_PVP_LOG_MVP_TITLE},
    {Scene::QuestScene, Labels::KEY_QUEST_TITLE},
    {Scene::QuestResultScene, Labels::KEY_QUEST_RESULT_TITLE},
    {Scene::RentalUnitSelectScene, Labels::KEY_RENTAL_UNIT_SELECT_TITLE},
    {Scene::ShopScene, Labels::KEY_SHOP_TITLE},
    {Scene::StrengthScene, Labels::KEY_STRENGTH_TITLE},
    {Scene::TutorialScene, Labels::KEY_TUTORIAL_TITLE},
};

struct SceneLeftLast {
    std::string name;
};

Markup TitleOf(std::string_view scene) {
    for (const auto& [name, label] : sceneTitles)
        if (name == scene) return Localization::GetText(label);
    return {};
}

// Nothing for a scene without a header.
std::optional<CommonHeader::EnumHeaderType> HeaderTypeOf(std::string_view scene) {
    using enum CommonHeader::EnumHeaderType;
    for (const auto bare : {Scene::LogoScene, Scene::TitleScene, Scene::InitLoadScene, Scene::LoginBonusScene})
        if (scene == bare) return std::nullopt;
    for (const auto result : {Scene::QuestResultScene, Scene::PvpResultScene, Scene::MultiResultScene})
        if (scene == result) return TYPE_QUEST_RESULT;
    return scene == Scene::MyPageScene ? TYPE_MYPAGE : TYPE_OTHER;
}

} // namespace

void SceneBaseController::OnStart() {
    AppInitialize::Initialize();
    activeSceneName = World::Current().SceneName();
    Guard::Failed().Connect(this, [this](const Life& failed) { FreeScreenAfter(failed); });
    Start(InitializeScene());
}

Routine SceneBaseController::InitializeScene() {
    SetEnabled(false);
    co_await SceneIllustLoader::LoadIllust(activeSceneName, DestroySceneName());
    InitSceneBase();
}

void SceneBaseController::InitSceneBase() {
    SetEnabled(true);
    InitializeHeader();
    sceneStarted = true;
    SceneStart();
    if (const Handle<Tutorial> tutorial = GlobalMemoryData::TutorialManager())
        tutorial->SceneStarted.Fire(activeSceneName);
}

void SceneBaseController::InitializeHeader() {
    const std::optional<CommonHeader::EnumHeaderType> type = HeaderTypeOf(activeSceneName);
    if (type) CommonHeader::Create();
    const Handle<CommonHeader> header = CommonHeader::Instance();
    if (!header) return;
    header->Reset();
    if (!type) return;
    header->Initialize(*type, GetHeaderSceneName());
    header->SetSceneController(this);
    LayerController::ShowMenu(header->GetNode());
}

void SceneBaseController::OnUpdate() {
    stateMachine.Update();
}

void SceneBaseController::OnDestroy() {
    stateMachine.Stop();
    if (!HasStarted()) return;
    Service<SceneLeftLast>().name = activeSceneName;
    if (sceneStarted) SceneDestroy();
    AppAssetManager::ReleaseAssets();
}

// A state inherits the lock and the indicator from whoever led to it, so nobody else would free them.
void SceneBaseController::FreeScreenAfter(const Life& failed) const {
    const SceneProcState* state = stateMachine.CurrentState();
    if (&failed != GetLife().get() && (!state || &failed != state->GetLife().get())) return;
    InputLock::UnLock();
    LayerController::HideWaiting();
}

bool SceneBaseController::ChangeScene(SceneFlow::Trigger trigger) {
    if (!SetNextSceneState(trigger)) return false;
    OnLeave();
    Start(Leave());
    return true;
}

bool SceneBaseController::SetNextSceneState(SceneFlow::Trigger trigger) {
    if (nextTrigger) return false;

    const std::optional<std::string_view> target = SceneFlow::Target(activeSceneName, trigger);
    if (!target || !World::Current().HasScene(*target)) {
        Log::Error("{} cannot follow the trigger {}: {}", activeSceneName, SceneFlow::NameOf(trigger),
                   target ? fmt::format("{} has no template", *target) : "it has no such transition");
        if (LayerController::IsCovered()) HttpErrorManager::ShowDeadEnd(); // There is no screen to stay on.
        return false;
    }
    nextTrigger = trigger;
    InputLock::Lock();
    return true;
}

void SceneBaseController::OnClickHeaderBackButton() {
    Log::Debug("SceneBaseController::OnClickHeaderBackButton()");
    ChangeScene(SceneFlow::Trigger::Back);
}

void SceneBaseController::SceneFadeOutStart() {
    if (const Handle<CommonHeader> header = CommonHeader::Instance()) header->HideRankAndJewelInfo();
    LayerController::SceneFadeOut();
}

void SceneBaseController::SceneSwitchStart() {
    if (!nextTrigger) throw std::logic_error(activeSceneName + " switches without a trigger");
    SceneSwitcher::GetCurrentState()->SetResult(std::string(SceneFlow::NameOf(*nextTrigger)));
}

Routine SceneBaseController::Leave() {
    SceneFadeOutStart();
    co_await Until(LayerController::IsSceneFadeOutFinish);
    SceneSwitchStart();
}

void SceneBaseController::SetSceneStateParam(std::any parameter) {
    SceneSwitcher::GetCurrentState()->sceneParam = std::move(parameter);
}

const std::any& SceneBaseController::GetSceneStateParam() const {
    return SceneSwitcher::GetCurrentState()->sceneParam;
}

Markup SceneBaseController::GetHeaderSceneName() const {
    return TitleOf(activeSceneName);
}

const std::string& SceneBaseController::DestroySceneName() {
    return Service<SceneLeftLast>().name;
}

Task<> UncoverScreen() {
    LayerController::SceneFadeIn();
    co_await Until(LayerController::IsSceneFadeInFinish);
}

} // namespace orvane
