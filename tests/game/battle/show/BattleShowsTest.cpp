/*
 * Plays the battle result shows and the battle start show in a simulated world and checks what is
 * visible, how long a show lasts and which sounds it makes. The fixture mounts the archives, a
 * test starts a show under the scene root, and stepping the world brings it to the moment to be
 * checked. Visibility is looked up by name with no show given, so a show is removed before the
 * next one is played and checked.
 */
#include "engine/base/Clock.h"
#include "engine/data/TextAsset.h"
#include "engine/scene/Template.h"
#include "game/battle/show/ResultAnimation.h"
#include "game/battle/show/StartProduction.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/FieldBattle.h"
#include "tests/support/Journey.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

using enum ResultAnimationQuestClear::MissionClearSituation;

class BattleShows : public testing::Test {
protected:
    BattleShows() {
        MountBuiltinArchives();
        MountArchive(Archives::battleResult);
        MountArchive("ab/ui/battle/start/normal.ab");
    }

    static Node& Canvas() { return World::Current().Scene(); }

    // Measures on the game clock, not in real time. A show that is over from the start gives
    // exactly 0, which the check for the missing banner relies on.
    static double SecondsUntilEnded(const ResultAnimation& show) {
        const double start = Clock::Time();
        RunUntil({"the show has ended", [&] { return show.Ended().IsOver(); }});
        return Clock::Time() - start;
    }

    static std::string LitStars() {
        std::string stars;
        for (const char* place : {"StarPosition_1/IconOn", "StarPosition_2/IconOn", "StarPosition_3/IconOn"})
            stars += Shown(place) ? '*' : '-';
        return stars;
    }
};

TEST_F(BattleShows, TheBoardComesOnlyForANewStarAndFireworksOnlyForAllThree) {
    // Old stars alone bring no board, so {Cleared, None, None} reads "---". One new star brings it
    // with the old ones lit too, hence "**-". The last row gives a single mission, and its one
    // star already counts as the complete set.
    const std::tuple<ResultAnimationQuestClear::Missions, std::string, bool> cases[] = {
        {{Cleared, None, None}, "---", false},
        {{}, "---", false},
        {{Cleared, Clear, None}, "**-", false},
        {{Cleared, Clear, Clear}, "***", true},
        {{Clear}, "*--", true}};
    for (const auto& [missions, stars, isComplete] : cases) {
        ResultAnimation& show = ResultAnimationQuestClear::Play(Canvas(), missions);
        SecondsUntilEnded(show);
        EXPECT_EQ(LitStars(), stars);
        EXPECT_EQ(bool(Shown("FireWorksParticle")), isComplete);
        EXPECT_EQ(bool(Shown("CompleteAnim")), isComplete);
        show.Remove();
    }
}

TEST_F(BattleShows, ATapLightsTheRemainingStarsAtOnce) {
    const ResultAnimation& show = ResultAnimationQuestClear::Play(Canvas(), {Clear, Clear, Clear});
    // The tap has to fall in the middle of the show, with one star lit and two still to come.
    RunUntil(Shown("StarPosition_1/IconOn"));
    Tap(Vec2{});
    EXPECT_LT(SecondsUntilEnded(show), 0.1);
    EXPECT_EQ(LitStars(), "***");
}

TEST_F(BattleShows, EachNewStarAndTheEndOfTheGameAreHeard) {
    const auto effects = MountArchive(AppSound::CueSheetPathCommonSe);
    AppSound::AddSound(AppSound::CueSheetNameCommonSe, effects->Get<TextAsset>("se_cue_sheet")->text);
    ResultAnimation& clear = ResultAnimationQuestClear::Play(Canvas(), {Cleared, Clear, None});
    RunUntil(Shown("StarPosition_1/IconOn"));
    // A star from an earlier clear lights silently; the sound belongs to the new one in second
    // place.
    EXPECT_FALSE(FieldBattle::IsSounding(AppSound::se_ui_star));
    RunUntil(Shown("StarPosition_2/IconOn"));
    EXPECT_TRUE(StepUntil([] { return FieldBattle::IsSounding(AppSound::se_ui_star); }, 0.1));
    clear.Remove();

    // No step follows, so the sound must start within Play itself.
    ResultAnimation::Play(Canvas(), ResultAnimation::Banner::GameOver);
    EXPECT_TRUE(FieldBattle::IsSounding(AppSound::se_map_haiboku));
}

TEST_F(BattleShows, OnlyTheTimeOverBannerSaysSoAndAMissingOneHoldsNobodyUp) {
    using enum ResultAnimation::Banner;
    for (const auto banner : {GameOver, TimeOver}) {
        ResultAnimation& show = ResultAnimation::Play(Canvas(), banner);
        EXPECT_NEAR(SecondsUntilEnded(show), 3, 0.1);
        EXPECT_EQ(bool(Shown("TimeUp")), banner == TimeOver);
        show.Remove();
    }

    RestartWorld();
    // The missing banner must be reported, yet its show has to be over before a single step, or
    // whoever waits for the end would be stuck.
    const ExpectedError missing("CanvasAnimLose");
    EXPECT_EQ(SecondsUntilEnded(ResultAnimation::Play(Canvas(), Lose)), 0);
}

TEST_F(BattleShows, VictoryStandsForAsLongAsTheBattleDoes) {
    const ResultAnimation& show = ResultAnimation::Play(Canvas(), ResultAnimation::Banner::Win);
    StepSeconds(5);
    // Ended only releases those who wait; the picture itself stays at full opacity.
    EXPECT_TRUE(show.Ended().IsOver());
    EXPECT_EQ(World::Current().FindActive("CanvasAnimWin/All")->Opacity(), 1);
}

TEST_F(BattleShows, DefendersEnterToTheirFixedPlacesAndAFourthIsLeftAlone) {
    std::vector<StartProduction::Entrant> enemies;
    // There are places for three, so the fourth entrant shows what happens to a surplus one: its
    // slot keeps its position.
    for (int index = 0; index < 4; ++index) enemies.push_back({Canvas().AddChild("Slot"), "ティカ", {9, 9}, 2});
    Node& production = Instantiate("CanvasNormalAnim", Canvas());
    production.Add<StartProduction>(enemies, StartProduction::Kind{.isPvP = true});
    // The slots are moved out to the left as soon as the component is added, before any step.
    EXPECT_LT(enemies[0].slot->LocalPosition().x, -700);

    StepSeconds(1.5);
    EXPECT_TRUE(Reads("ティカ"));
    EXPECT_EQ(enemies[0].slot->LocalPosition(), (Vec2{-195, -125}));
    EXPECT_EQ(enemies[2].slot->Scale().x, 0.87f);
    EXPECT_FLOAT_EQ(enemies[1].slot->Z(), -2038.9f);
    EXPECT_EQ(enemies[3].slot->LocalPosition(), Vec2{});

    // The slots are children of the canvas and outlive the production, whose end brings their
    // depth back from the value used during the show.
    production.Destroy();
    EXPECT_FLOAT_EQ(enemies[1].slot->Z(), -3.65f);
}

} // namespace
} // namespace orvane::test
