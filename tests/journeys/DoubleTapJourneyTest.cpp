// A quick second tap at the same place must not work what came up after the first.

#include "tests/journeys/party/Parties.h"
#include "tests/support/Lists.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// `way` holds the buttons that are tapped once each to get from `start` to the screen with
// `button`, which is the one under test. It is empty where that button is on the first screen.
struct Case {
    const char* description;
    Start start;
    std::vector<std::string_view> way;
    const char* button;
};

std::vector<Case> Cases() {
    const Start party{.scene = "PartyScene", .prepare = PrepareForParties};
    const Start guardians = OnTab(StrengthType::Guardian);
    return {{"back from the party's skills", party, {"PartyInfoPanel/SkillButton"}, "PartySkillListPanel/SkillButton"},
            {"a member, whose list comes up", party, {}, "CharacterFrame2"},
            {"back from a hero's page", OnTab(StrengthType::Character), {"CharacterContent"}, "DetailStage/BackButton"},
            {"the header's way back", party, {"CharacterFrame2"}, "BackButtonArea/BackButton"},
            {"a guardian's card", guardians, {}, "GuardianSimple_1"},
            {"back from a guardian's feeding",
             guardians,
             {"GuardianSimple_1", "ExpValueUpButton"},
             "GuardianLevelUpPanel/CloseButton"}};
}

// Plays the case from its start and describes where it ends: the name of the scene, then the path
// of each button on offer, one to a line. Each call has its own journey, so two results differ
// only by the number of taps.
std::string ScreenAfter(const Case& test, int taps) {
    Journey journey(test.start);
    for (const std::string_view button : test.way) Tap(button);
    RunUntil(Shown(test.button));
    StepSeconds(1);
    // Read before the first tap, since the button may be gone when the second one lands.
    const Vec2 place = MiddleOf(*World::Current().FindActive(test.button));
    // For one tap, `--taps` gives 0 and the loop ends at once. For two it gives 1, so a tenth of a
    // second passes and one more tap lands, shifted by (6, -4) as a finger would shift.
    for (Tap(test.button); --taps > 0; Tap(place + Vec2{6, -4})) StepSeconds(0.1);
    // Gives a wrongly taken second tap the time to show its effect before the screen is described.
    StepSeconds(1.5);
    RunUntil(PlayerMayAct());
    std::string screen = World::Current().SceneName();
    for (const Handle<Node>& button : OfferedButtons()) screen += "\n" + button->Path();
    return screen;
}

TEST(DoubleTapJourney, DoesWhatOneTapDoes) {
    for (const Case& test : Cases()) {
        SCOPED_TRACE(test.description);
        EXPECT_EQ(ScreenAfter(test, 2), ScreenAfter(test, 1));
    }
}

} // namespace
} // namespace orvane::test
