// The calls that the tutorial makes itself. Those of the screens that it leads through belong to their errands.

#include "engine/ui/InputField.h"
#include "engine/ui/TapArea.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/EnemyUnit.h"
#include "game/server/CommonConstant.h"
#include "game/ui/layers/LayerController.h"
#include "sample/server/Player.h"
#include "tests/support/Battles.h"
#include "tests/support/Pupil.h"
#include "tests/sweep/Errand.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// With everything else cleared, so that home is near.
Start Lacking(std::vector<int> ids) {
    Start start = InTutorial(Section::Story);
    start.prepare = [ids, enrol = start.prepare](sample::Player& player, sample::Possessions owned) {
        enrol(player, owned);
        player.clearedTutorials.push_back(CommonConstant::TUTORIAL_ID::INITIAL_NOVEL);
        for (const int id : ids) std::erase(player.clearedTutorials, id);
    };
    return start;
}

// The patient player cannot type.
Task<> FillInTheName() {
    for (;; co_await Seconds(0.2))
        if (const Handle<Node> field = World::Current().FindActive("UserNameChangePanel/InputField"))
            field->Get<InputField>()->SetText("ハルカ");
}

bool NeedsThePatientPlayer() {
    const bool isTold = Shown("CommonDialogOk") && PlayerMayAct();
    return isTold || LayerController::ErrorDialogCount() > 0 || Scene("TitleScene") || TutorialIsOver();
}

bool LearnOn() {
    if (NeedsThePatientPlayer()) return false;
    const StepHook cutFightsShort([](double) {
        const Handle<Node> pause = BattleIsRunning() ? World::Current().FindActive("PauseBtn") : nullptr;
        if (!pause || !pause->Get<TapArea>()->IsInteractable()) return; // The lessons are not over.
        for (EnemyUnit* enemy : PresentBattle().units.GetEnemyUnit()) enemy->status.nowHp = 0;
    });
    FollowTutorial({"the tutorial has no more to say", NeedsThePatientPlayer});
    return true;
}

void ExpectCompletion(Journey& journey) {
    EXPECT_EQ(std::ranges::count(journey.OnServer().clearedTutorials, CommonConstant::TUTORIAL_ID::INITIAL_END), 1);
    EXPECT_LE(journey.OnServer().quests.back().clear_count, 1);
}

Errand Lesson(Errand errand) {
    errand.disturbs = [asks = errand.asks](std::string_view path) { return std::ranges::count(asks, path) > 0; };
    errand.wayHome.act = LearnOn;
    errand.check = ExpectCompletion;
    return errand;
}

const Errands errands{
    Lesson({.name = "NameTheNewcomer",
            .start = Lacking({1}),
            .setOut = [](Journey&) { World::Current().Overlays().Start(FillInTheName()); },
            .walk = [](Journey&) { FollowTutorial(Reads("いい名前だ")); },
            .asks = {"gacha/get", "player/get", "player/change_name"}}),
    Lesson({.name = "StartTheTutorialQuest",
            .start = Lacking({5, 6}),
            .walk = [](Journey&) { RunUntil(Scene("QuestMapScene")); },
            .asks = {"quest/helper/get", "quest/get", "map/start"}}),
    Lesson({.name = "ResumeTheTutorialQuest",
            .start = Lacking({5, 6}),
            .setOut =
                [](Journey& journey) {
                    FollowTutorial(Scene("QuestBattleScene"));
                    journey.Restart("InitLoadScene");
                },
            .walk = [](Journey&) { RunUntil(Scene("QuestBattleScene")); },
            .asks = {"mypage/get", "map/resume", "battle/resume"}}),
};

} // namespace
} // namespace orvane::test
