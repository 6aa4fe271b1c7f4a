/*
 * Carries a tutorial script through the game: it starts sub-scripts, changes scenes, keeps
 * progress, and waits for time, for flags or for steps that the screens report. Waits poll shared
 * state through `Until`, above all the current step in `Tutorial` and the counter in
 * `TutorialDirector`. The quest and the draw leave their data in `MapShareData` and
 * `UserGachaContainer` for the scenes that follow. Requests are sent with `handlesRefusals`, and
 * the code here goes on without an answer where it can.
 */
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollArea.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/friends/profile/NameChangeModalController.h"
#include "game/screens/tutorial/TutorialDirector.h"
#include "game/screens/tutorial/commands/Commands.h"
#include "game/server/Send.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/server/requests/QuestRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane::commands {

namespace {

using Step = Tutorial::Step;

// The names that `TutorialStepWait` accepts. A step without an entry here cannot be awaited by
// name.
constexpr std::pair<std::string_view, Step> steps[] = {
    {"LotteryButtonTap", Step::LotteryButtonTap},
    {"LotteryResultButtonTap", Step::LotteryResultButtonTap},
    {"QuestMapRunReady", Step::QuestMapRunReady},
    {"QuestMapShowPartySortieDialog", Step::QuestMapShowPartySortieDialog},
    {"QuestMapPartySortieButtonTap", Step::QuestMapPartySortieButtonTap},
    {"QuestMapStageTap", Step::QuestMapStageTap},
    {"QuestMapStageYesTap", Step::QuestMapStageYesTap},
    {"QuestResultOk", Step::QuestResultOk},
    {"StrengthCharacterIconSelect", Step::StrengthCharacterIconSelect},
    {"StrengthCharacterIconTap", Step::StrengthCharacterIconTap},
    {"StrengthShowCharacterDetail", Step::StrengthShowCharacterDetail},
    {"StrengthButtonTap", Step::StrengthButtonTap},
    {"StrengthMaterialTap", Step::StrengthMaterialTap},
    {"StrengthExecuteButtonTap", Step::StrengthExecuteButtonTap},
    {"QuestBattleBossStageStart", Step::QuestBattleBossStageStart},
    {"MenuStrengthButtonTap", Step::MenuStrengthButtonTap},
    {"MenuButtonTap", Step::MenuButtonTap},
    {"MenuNovelButtonTap", Step::MenuNovelButtonTap},
    {"None", Step::None},
};

constexpr Vec2 lockMaskSize{2001, 1503};

// A report that came before the wait counts, once.
Task<> ConsumeStep(TutorialCommand& call, Step step) {
    co_await Until([&] { return call.State().NowStep() == step; });
    // Cleared so that the next wait for the same step needs a new report. Without this, a script
    // that waits for one step twice would run through the second wait at once.
    call.State().SetTutorialStep(Step::None);
}

// False as well while there is no current scene.
bool IsCurrent(const std::string& sceneName) {
    const auto current = SceneSwitcher::GetCurrentState();
    return current && current->Name() == sceneName;
}

void StoreMap(const api::MapStartRequest::ResponseParam& answer) {
    // The map is copied, because the answer belongs to the request and the next scene needs the
    // map later.
    MapShareData::SetMapData(MakeShared<api::Map>(answer.map));
}

// Leaves the quest's map in `MapShareData`. False when it cannot be begun. A refusal is not shown: after a restart this
// runs under the closed cover, and the script goes on without the quest.
Task<bool> StartTutorialQuest(TutorialCommand& call, int questId) {
    // The interrupted quest's map must not be overwritten by a new one, so this comes before any
    // request.
    if (MapShareData::IsResume()) {
        Log::Info("[TUTORIAL] An interrupted quest goes on instead of quest {}", questId);
        co_return false;
    }
    // The lesson can do without a helper.
    const auto helpers = co_await Send(api::QuestHelperGetRequest{}, {.handlesRefusals = true});
    const bool hasHelper = helpers && !helpers->helper_user_character.empty();
    // The first helper offered is taken; 0 stands for none, also when the request for helpers was
    // refused.
    const std::int64_t helperId = hasHelper ? helpers->helper_user_character.front().helper_character_id : 0;

    const auto quests =
        co_await Send(api::QuestGetRequest{{CommonConstant::QUEST_CATEGORY::TUTORIAL}}, {.handlesRefusals = true});
    if (!quests) co_return false;
    // The script names a quest by `quest_id`, but the start needs the player's own
    // `user_quest_id`, which only this list has.
    const auto quest = std::ranges::find(quests->user_quest, questId, &api::UserQuest::quest_id);
    if (quest == quests->user_quest.end()) {
        call.Complain(fmt::format("{} is not among the tutorial's quests", questId));
        co_return false;
    }
    // Has to come before the start request, which is built from these very parameters.
    MapShareData::SetQuestMapParam(quest->map_id, quest->user_quest_id, helperId);
    co_return static_cast<bool>(
        co_await Send(api::MapStartRequest{*MapShareData::GetQuestMapParam()}, StoreMap, {.handlesRefusals = true}));
}

} // namespace

// Scripts and scenes

Task<> StartTutorial(TutorialCommand& call) {
    // An `id` wins over a `name` when the call has both.
    const std::string name =
        call.Has("id") ? ProgressTutorialManager::GetTutorialScriptName(call.Integer("id")) : call.Word("name");
    // A script that does not start ends the command here, or the wait below could be for a
    // scenario that never ran.
    if (name.empty() || !TutorialDirector::Instance().StartScript(name)) co_return;
    co_await Until([] { return TutorialDirector::Instance().IsFinishedScenario(); });
}

void GetScriptPlaySceneName(TutorialCommand& call) {
    call.SetResult(TutorialDirector::Instance().TutorialPlaySceneName());
}

Task<> ChangeScene(TutorialCommand& call) {
    const std::string next = call.Word("next");
    const std::string current = call.Word("current");
    // Already there: no fade, and `current` is not looked at.
    if (IsCurrent(next)) co_return;
    // Checked while the screen is still open, so a wrong name ends the script before the cover
    // closes.
    if (!World::Current().HasScene(next)) throw std::runtime_error("there is no scene " + next);
    // An empty `current` leaves from any scene; otherwise the change is held back until the named
    // one has been reached.
    co_await Until([&] { return current.empty() || IsCurrent(current); });
    LayerController::SceneFadeOut();
    // The scene may change only behind a closed cover, or the player would see the switch.
    co_await Until(LayerController::IsSceneFadeOutFinish);
    SceneSwitcher::ChangeScene(next);
    // Whichever scene opens the cover: `next` may lead on without showing itself.
    co_await Until(LayerController::IsSceneFadeInFinish);
}

Task<> WaitCurrentScene(TutorialCommand& call) {
    const std::string scene = call.argument.ToString();
    // A scene that is already current ends the wait at once, whatever the cover does. One that is
    // still to come must also have its cover open.
    if (!IsCurrent(scene)) co_await Until([&] { return IsCurrent(scene) && LayerController::IsSceneFadeInFinish(); });
}

// Progress

void CheckTutorialProgress(TutorialCommand& call) {
    // Without an `id` the answer is false, as for a part that is not cleared.
    call.SetResult(call.Has("id") && call.State().Progress().CheckTutorialClear(call.Integer("id")));
}

void SetTutorialProgress(TutorialCommand& call) {
    if (!call.Has("id")) return call.Complain("SetTutorialProgress needs an id");
    // This changes only the local progress; `SendTutorialProgress` makes the request that carries
    // it to the server.
    call.State().Progress().SetTutorialClear(call.Integer("id"));
}

// Every request carries the cleared ids, so any will do.
Task<> SendTutorialProgress(TutorialCommand&) {
    co_await ShowWaitingFor(Send(api::PlayerGetRequest{}, {.handlesRefusals = true}));
}

// Waits

Task<> TutorialStepWait(TutorialCommand& call) {
    const std::string name = call.argument.ToString();
    const auto step = std::ranges::find(steps, name, [](const auto& pair) { return pair.first; });
    // An unknown name complains and does not wait, since no report could ever end such a wait.
    if (step == std::end(steps)) co_return call.Complain(call.argument.ToDebugString() + " is no step");
    co_await ConsumeStep(call, step->second);
}

Task<> QuestBattleBossStageWait(TutorialCommand& call) {
    return ConsumeStep(call, Step::QuestBattleBossStageStart);
}

Task<> QuestMapRunWait(TutorialCommand& call) {
    return ConsumeStep(call, Step::QuestMapRunReady);
}

Task<> QuestMapPartySortieWait(TutorialCommand& call) {
    return ConsumeStep(call, Step::QuestMapPartySortieButtonTap);
}

Task<> TimeWait(TutorialCommand& call) {
    if (call.argument.IsNull()) call.Complain("TimeWait needs its seconds");
    // The end is fixed once: begun at 10 with an argument of 1.5, the wait lasts until the clock
    // has passed 11.5.
    const double end = Clock::Time() + call.argument.ToDouble();
    co_await Until([end] { return Clock::Time() > end; });
}

Task<> NextFlagWait(TutorialCommand& call) {
    // At least, not exactly: with the counter at 3, a wait for 2 ends at once. The argument is
    // read once, when the wait begins.
    co_await Until([least = call.argument.ToInteger()] { return TutorialDirector::Instance().nextFlagCount >= least; });
}

void SetNextFlag(TutorialCommand& call) {
    // Sets the counter rather than adding to it, so a script can go back to 0 before its next
    // series of waits.
    TutorialDirector::Instance().nextFlagCount = call.argument.ToInteger();
}

// Input and sound

void LockInput(TutorialCommand& call) {
    InputLock::Lock();
    Node& mask = Node::Create("InputLockMask");
    mask.SetSize(lockMaskSize);
    mask.Add<Drawable>();
    LayerController::ShowTutorial(mask);
    // The script must keep this mask and pass it to `UnLockInput`, which would otherwise leave it
    // on the layer.
    call.SetResult(Handle(mask));
}

void UnLockInput(TutorialCommand& call) {
    // The mask comes from the argument. If that is no node, nothing is hidden, but the lock is
    // still released.
    HideObject(call);
    InputLock::UnLock();
}

void StrengthCharacterListScrollDisable(TutorialCommand& call) {
    Tutorial& state = call.State();
    const Handle<Node> list = state.StepUseObj();
    // The list is known only through the step that reported it, so the script has to call this
    // before something consumes that step.
    if (state.NowStep() != Step::StrengthCharacterIconSelect || !list)
        return call.Complain("the character list has not reported itself");
    if (const Handle<ScrollArea> scroll = list->Get<ScrollArea>()) scroll->SetEnabled(false);
    // The step is left standing, so a later `TutorialStepWait` for it still ends at once.
    state.SetTutorialStep(Step::StrengthCharacterIconSelect);
}

void PlaySoundSe(TutorialCommand& call) {
    AppSound::PlaySe(call.Word("sound", AppSound::se_ui_kettei), "Tutorial");
}

// The draw, the quest and the name

// Nothing is drawn: the results are characters that the player has already. The next scene frees the screen.
Task<> PlayGacha(TutorialCommand& call) {
    InputLock::Lock();
    LayerController::ShowWaiting();
    // Results of an earlier draw would otherwise stand among the new ones.
    UserGachaContainer::ResetGachaResult();
    UserGachaContainer::SetDevelop(false);
    // The complaint does not stop the command: the loop adds nothing, and the results stay empty.
    if (call.State().GachaCharacterList().empty()) call.Complain("the login named nobody for the tutorial's draw");
    for (const int characterId : call.State().GachaCharacterList()) {
        api::GachaResult result{.character_id = characterId, .new_flag = 1};
        // A character that the player does not own still gets a result, with its id but without
        // the player's data.
        if (const auto owned = UserContainer::GetCharacter(UserContainer::GetUserCharacterId(characterId)))
            result.user_character = *owned->UserData();
        UserGachaContainer::SetGachaResult(std::move(result));
    }
    // Nothing is awaited, but this makes the function a coroutine, as its `Task<>` needs.
    co_return;
}

Task<> StartQuest(TutorialCommand& call) {
    if (!call.Has("quest_id")) co_return call.Complain("StartQuest needs a quest_id");
    // The script learns whether a new quest was begun; false also when an interrupted one goes on.
    call.SetResult(co_await ShowWaitingFor(StartTutorialQuest(call, call.Integer("quest_id"))));
}

// Gives the name, for a line that greets the player by it.
Task<> UserNameChange(TutorialCommand& call) {
    const InputHold hold;
    // Held in an optional so that it can be ended before the dialog appears, rather than at the
    // end of the function.
    std::optional<WaitingIndicator> waiting(std::in_place);
    const auto profile = co_await Send(api::PlayerGetRequest{}, {.handlesRefusals = true});
    // Kept in a local until the function ends, so the archive stays loaded while the dialog is
    // open.
    const LoadedAssets assets = co_await AppAssetManager::Load(Archives::playerInfo);
    waiting.reset();

    // The callback holds a copy, and resolving that copy ends the wait on this one below.
    const Pending<std::string> named;
    const auto onNamed = [named](const std::string& name) {
        Log::Debug("[TUTORIAL] The player is called {}", name);
        // Stored before `Resolve`, so the script finds the new name in place when it goes on.
        GlobalMemoryData::Player().SetName(name);
        named.Resolve(name);
    };
    auto& dialog =
        NameChangeModalController::CreateModal({&call, onNamed}, profile ? profile->player_information.user_name : "");
    dialog.SetText(Localization::GetText(Labels::KEY_PROFILE_66));
    dialog.ChangeEnableButton({.ok = true});
    dialog.Show();
    // The script puts the name into texts that are read as markup, so it is passed on as plain
    // text in source form and its characters are not taken for tags.
    call.SetResult(Markup::Plain(co_await named).Source());
}

} // namespace orvane::commands
