/*
 * Plays the tutorial by answering what is on the screen. DoAsTold picks one action from the
 * tutorial layer or, failing that, from the scene. FollowTutorial repeats it while the world
 * steps, until a condition holds. LearnOn wraps this for a PatientPlayer and hands back where
 * plain buttons are enough.
 */
#include "tests/support/Pupil.h"

#include "engine/base/Clock.h"
#include "engine/ui/InputField.h"
#include "engine/ui/TapArea.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/EnemyUnit.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/ui/layers/LayerController.h"
#include "sample/server/Player.h"
#include "sample/server/Schooling.h"
#include "tests/support/Battles.h"

namespace orvane::test {

namespace {

constexpr double longestTutorial = 400; // Seconds.
constexpr Vec2 anywhere{0, 90};

Handle<Node> OnTutorialLayer(std::string_view name) {
    return LayerController::GetTutorialCanvas().Child(name);
}

bool TapIfOffered(std::string_view path) {
    const Handle<Node> part = World::Current().FindActive(path);
    if (!part || !PlayerMayAct() || !IsWithinReach(*part)) return false;
    Tap(*part);
    return true;
}

// On the map it may point at a stage that has been dragged out of sight.
void FollowFinger(Vec2 place) {
    const bool isStage = Scene("QuestMapScene") && Gone("YesButton") && !Reads("出撃可能ボタンをタップ");
    // A finger at (600, 0) is out of reach, so the map is dragged from the middle to (-180, 0).
    // That brings the stage nearer, and later calls drag again or tap, as its new place demands.
    const bool isHidden = isStage && (std::abs(place.x) > 480 || std::abs(place.y) > 250);
    isHidden ? Drag(Vec2{}, place * -0.3f, 20) : Tap(place);
}

// Takes several calls: one taps the empty field and types, and a later one finds the text and
// presses OK. False when the panel is missing or cannot be touched yet.
bool GiveName() {
    const Handle<Node> field = World::Current().FindActive("UserNameChangePanel/InputField");
    if (!field) return false;
    if (!field->Get<InputField>()->GetText().empty()) return TapIfOffered("UserNameChangePanel/OkButton");
    if (!TapIfOffered("UserNameChangePanel/InputField")) return false;
    Type("ハルカ");
    return true;
}

// Beyond the lessons the fight is left to itself.
bool Fight() {
    // In a running battle it acts only while the clock is stopped for input. Before and after
    // that, PlayOn is always tried.
    const bool isAsked = BattleIsRunning() ? PresentBattle().clockBreak.Status() == ClockBreakStatus::Input : true;
    return isAsked && PlayOn();
}

bool NeedsThePatientPlayer() {
    const bool isTold = Shown("CommonDialogOk") && PlayerMayAct();
    return isTold || LayerController::ErrorDialogCount() > 0 || Scene("TitleScene") || TutorialIsOver();
}

Task<> FillInTheName() {
    // Never ends by itself; it looks every 0.2 seconds, so a panel that opens later is filled in
    // as well.
    for (;; co_await Seconds(0.2))
        if (const Handle<Node> field = World::Current().FindActive("UserNameChangePanel/InputField"))
            field->Get<InputField>()->SetText("ハルカ");
}

} // namespace

Start InTutorial(Section section, std::string scene) {
    const auto enrol = [section](sample::Player& player, sample::Possessions owned) {
        player.Area<sample::Schooling>().isPupil = true;
        // The section's number is the last id cleared: Growth marks 1 to 6, and Draw, being 0,
        // marks none.
        for (int id = 1; id <= std::to_underlying(section); ++id) player.clearedTutorials.push_back(id);
        owned.OpenDueQuests();
    };
    return {.scene = std::move(scene), .prepare = enrol, .waitsForPlayer = false};
}

// The order is the priority. An error dialog stops everything, then the marks on the tutorial
// layer come before the scene beneath, because they say what is wanted there. At most one branch
// runs in a call, so the screen can change before the next.
bool DoAsTold() {
    if (LayerController::ErrorDialogCount() > 0) return false;
    if (const Handle<Node> finger = OnTutorialLayer("TutorialTap"))
        FollowFinger(finger->LocalPosition());
    else if (OnTutorialLayer("TutorialFlickHorizontal"))
        Drag(Vec2{100, 0}, Vec2{-100, 0}, 3);
    else if (OnTutorialLayer("TutorialPanel") || Scene("LotteryProductionScene"))
        Tap(anywhere);
    else if (Scene("QuestBattleScene"))
        return Fight();
    else if (Scene("NovelScene"))
        return TapIfOffered("OkButton") || TapIfOffered("OptionMenu/BackButton") || TapIfOffered("UpperTapArea");
    else if (Scene("QuestResultScene") || Scene("LoginBonusScene")) {
        if (!TapIfOffered("Front/NoButton") && !TapIfOffered("OkButton")) Tap(anywhere);
    } else
        return GiveName();
    return true;
}

void FollowTutorial(const Condition& until) {
    const auto holds = [&] {
        // Checks the condition before acting, so that no tap goes beyond the goal, and acts only
        // on every fourth frame.
        if (!until && Clock::FrameCount() % 4 == 0) DoAsTold();
        return bool(until);
    };
    RunUntil({until.description, holds}, longestTutorial);
}

void FillInNames() {
    World::Current().Overlays().Start(FillInTheName());
}

Condition TutorialIsOver() {
    return {"the tutorial is over",
            [] { return Scene("MyPageScene") && !IsInitialTutorialRunning() && PlayerMayAct(); }};
}

bool LearnOn() {
    // The same test ends the run below. Asked first, it tells the caller at once that there is
    // nothing to follow here.
    if (NeedsThePatientPlayer()) return false;
    // Lives until this function returns, so fights are cut short only while the tutorial is being
    // followed.
    const StepHook cutFightsShort([](double) {
        const Handle<Node> pause = BattleIsRunning() ? World::Current().FindActive("PauseBtn") : nullptr;
        if (!pause || !pause->Get<TapArea>()->IsInteractable()) return; // The lessons are not over.
        // Without HP the enemies are beaten, and the fight ends without being played out.
        for (EnemyUnit* enemy : PresentBattle().units.GetEnemyUnit()) enemy->status.nowHp = 0;
    });
    FollowTutorial({"the tutorial has no more to say", NeedsThePatientPlayer});
    return true;
}

} // namespace orvane::test
