/*
 * Registers the functions of `commands` with a script runner, under the names that scripts call. A
 * fixed table pairs a script table and a command name with a function, and `AddTutorialCommands`
 * walks it for the runner it is given. For each row the runner receives a factory, which makes a
 * `TutorialCommand` from the function and the script's argument.
 */
#include "game/screens/tutorial/commands/CommandTable.h"

#include "engine/scene/Node.h"
#include "game/framework/script/Scenario.h"
#include "game/screens/tutorial/commands/Commands.h"

namespace orvane {

namespace {

using namespace commands;

// Scripts see `table` and `name`, while the C++ function may be called otherwise. The views point
// at string literals and so stay valid for the whole run.
struct Row {
    std::string_view table;
    std::string_view name;
    // A variant: a function that returns `Task<>` is held as `Waiting`, a plain `void` one as the
    // other kind.
    TutorialCommand::Action action;
};

// A new command needs a row here besides its function, or no script can call it. The names are the
// scripts' spelling, not the C++ one: `InputLock` runs `LockInput`, and `InputUnLock` runs
// `UnLockInput`. The table name says where scripts find a command, not which source file has it:
// `StartQuest` is under `QuestBattle`, but is written with the flow commands.
constexpr Row rows[] = {
    {"Common", "StartTutorial", StartTutorial},
    {"Common", "GetScriptPlaySceneName", GetScriptPlaySceneName},
    {"Common", "TutorialStepWait", TutorialStepWait},
    {"Common", "ChangeScene", ChangeScene},
    {"Common", "WaitCurrentScene", WaitCurrentScene},
    {"Common", "CheckTutorialProgress", CheckTutorialProgress},
    {"Common", "SetTutorialProgress", SetTutorialProgress},
    {"Common", "SendTutorialProgress", SendTutorialProgress},
    {"Common", "ShowTutorialUi", ShowTutorialUi},
    {"Common", "HideTutorialUi", HideTutorialUi},
    {"Common", "ShowTalkTutorialUi", ShowTalkTutorialUi},
    {"Common", "ShowImage", ShowImage},
    {"Common", "HideObject", HideObject},
    {"Common", "InputWait", InputWait},
    {"Common", "FlickWait", FlickWait},
    {"Common", "PlaySoundSe", PlaySoundSe},
    {"Common", "ShowFinger", ShowFinger},
    {"Common", "ShowObject", ShowObject},
    {"Common", "UpdateObject", UpdateObject},
    {"Common", "ShowFlick", ShowFlick},
    {"Common", "ShowMask", ShowMask},
    {"Common", "TimeWait", TimeWait},
    {"Common", "InputLock", LockInput},
    {"Common", "InputUnLock", UnLockInput},
    {"Common", "NextFlagWait", NextFlagWait},
    {"Common", "SetNextFlag", SetNextFlag},
    {"Common", "FadeIn", FadeIn},
    {"Common", "FadeOut", FadeOut},
    {"Common", "PlayGacha", PlayGacha},
    {"QuestBattle", "QuestBattlePause", QuestBattlePause},
    {"QuestBattle", "QuestBattleResume", QuestBattleResume},
    {"QuestBattle", "QuestBattleGearChange", QuestBattleGearChange},
    {"QuestBattle", "ShowPlayerStandbyEffect", ShowPlayerStandbyEffect},
    {"QuestBattle", "QuestBattleGearGaugeMaxWait", QuestBattleGearGaugeMaxWait},
    {"QuestBattle", "QuestBattleInputAttack", QuestBattleInputAttack},
    {"QuestBattle", "QuestBattleClockBreak", QuestBattleClockBreak},
    {"QuestBattle", "QuestBattleInputLock", QuestBattleInputLock},
    {"QuestBattle", "QuestBattleInputUnLock", QuestBattleInputUnLock},
    {"QuestBattle", "QuestBattleSetGearGauge", QuestBattleSetGearGauge},
    {"QuestBattle", "StartQuest", StartQuest},
    {"QuestBattle", "QuestBattleRunWait", QuestBattleRunWait},
    {"QuestBattle", "QuestBattleGearChangeLock", QuestBattleGearChangeLock},
    {"QuestBattle", "QuestBattleGearChangeUnLock", QuestBattleGearChangeUnLock},
    {"QuestBattle", "QuestBattleUiActionButtonLock", QuestBattleUiActionButtonLock},
    {"QuestBattle", "QuestBattleUiActionButtonUnLock", QuestBattleUiActionButtonUnLock},
    {"QuestBattle", "QuestBattleBossStageWait", QuestBattleBossStageWait},
    {"QuestBattle", "QuestBattleGaugeButtonLock", QuestBattleGaugeButtonLock},
    {"QuestBattle", "QuestBattleGaugeButtonUnLock", QuestBattleGaugeButtonUnLock},
    {"QuestMap", "QuestMapRunWait", QuestMapRunWait},
    {"QuestMap", "QuestMapPartySortieWait", QuestMapPartySortieWait},
    {"Strength", "StrengthCharacterListScrollDisable", StrengthCharacterListScrollDisable},
    {"MyPage", "UserNameChange", UserNameChange},
    {"Screen", "SceneName", SceneName},
    {"Screen", "IsFree", IsFree},
    {"Screen", "HasDialog", HasDialog},
    {"Screen", "Shows", Shows},
    {"Screen", "Locate", Locate},
};

} // namespace

void AddTutorialCommands(Scenario& runner) {
    // Whether the command waits is read off the type of its action, so a function that changes
    // from `void` to `Task<>` needs no change in its row.
    for (const Row& row : rows)
        runner.AddCommand(row.table, row.name, std::holds_alternative<TutorialCommand::Waiting>(row.action),
                          [action = row.action](const kernel::ScriptValue& argument) {
                              // Each call gets an object of its own, so two calls of the same
                              // command keep their arguments apart.
                              return std::make_unique<TutorialCommand>(action, argument);
                          });
    // Commands give nodes to the script as results and take them back as arguments, so the VM has
    // to know the class.
    runner.VM().AddClass<Node>();
}

} // namespace orvane
