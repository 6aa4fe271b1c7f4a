#pragma once

// What the commands of `CommandTable` do. Each group has a source file of its name.

#include "game/screens/tutorial/commands/TutorialCommand.h"

namespace orvane::commands {

// Flow. Sub-scripts, scenes, progress and the calls of the server.
Task<> StartTutorial(TutorialCommand& call);
void GetScriptPlaySceneName(TutorialCommand& call);
Task<> TutorialStepWait(TutorialCommand& call);
Task<> ChangeScene(TutorialCommand& call);
Task<> WaitCurrentScene(TutorialCommand& call);
void CheckTutorialProgress(TutorialCommand& call);
void SetTutorialProgress(TutorialCommand& call);
Task<> SendTutorialProgress(TutorialCommand& call);
void PlaySoundSe(TutorialCommand& call);
Task<> TimeWait(TutorialCommand& call);
void LockInput(TutorialCommand& call);
void UnLockInput(TutorialCommand& call);
Task<> NextFlagWait(TutorialCommand& call);
void SetNextFlag(TutorialCommand& call);
Task<> PlayGacha(TutorialCommand& call);
Task<> StartQuest(TutorialCommand& call);
Task<> QuestBattleBossStageWait(TutorialCommand& call);
Task<> QuestMapRunWait(TutorialCommand& call);
Task<> QuestMapPartySortieWait(TutorialCommand& call);
void StrengthCharacterListScrollDisable(TutorialCommand& call);
Task<> UserNameChange(TutorialCommand& call);

// Display. What lies on the tutorial's layer. Each gives the script the object that it has made.
Task<> ShowTutorialUi(TutorialCommand& call);
Task<> ShowTalkTutorialUi(TutorialCommand& call);
Task<> HideTutorialUi(TutorialCommand& call);
void ShowImage(TutorialCommand& call);
void ShowObject(TutorialCommand& call);
void UpdateObject(TutorialCommand& call);
void HideObject(TutorialCommand& call);
void ShowFinger(TutorialCommand& call);
void ShowFlick(TutorialCommand& call);
void ShowMask(TutorialCommand& call);
Task<> FadeIn(TutorialCommand& call);
Task<> FadeOut(TutorialCommand& call);

// Touch. Waits that see every touch, also one that a mask catches.
Task<> InputWait(TutorialCommand& call);
Task<> FlickWait(TutorialCommand& call);

// Battle. Outside a quest's battle these complain and do nothing.
void QuestBattlePause(TutorialCommand& call);
void QuestBattleResume(TutorialCommand& call);
void QuestBattleGearChange(TutorialCommand& call);
void ShowPlayerStandbyEffect(TutorialCommand& call);
Task<> QuestBattleGearGaugeMaxWait(TutorialCommand& call);
void QuestBattleInputAttack(TutorialCommand& call);
void QuestBattleClockBreak(TutorialCommand& call);
void QuestBattleInputLock(TutorialCommand& call);
void QuestBattleInputUnLock(TutorialCommand& call);
void QuestBattleSetGearGauge(TutorialCommand& call);
Task<> QuestBattleRunWait(TutorialCommand& call);
void QuestBattleGearChangeLock(TutorialCommand& call);
void QuestBattleGearChangeUnLock(TutorialCommand& call);
void QuestBattleUiActionButtonLock(TutorialCommand& call);
void QuestBattleUiActionButtonUnLock(TutorialCommand& call);
void QuestBattleGaugeButtonLock(TutorialCommand& call);
void QuestBattleGaugeButtonUnLock(TutorialCommand& call);

// Screen. Questions about what the player sees, so that a script finds its way after a restart or a refusal.
void SceneName(TutorialCommand& call);
void IsFree(TutorialCommand& call);
void HasDialog(TutorialCommand& call);
void Shows(TutorialCommand& call);
void Locate(TutorialCommand& call);

} // namespace orvane::commands
