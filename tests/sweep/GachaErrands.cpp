// Each kind of draw, from its dialog to its result.

#include "game/screens/gacha/presentation/LotteryProductionStates.h"
#include "sample/server/gacha/GachaOffer.h"
#include "tests/support/Gacha.h"
#include "tests/support/Road.h"
#include "tests/sweep/Errand.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// Taps only while the show waits for a tap, "Status" is on screen or the show is in its run state.
// In any other state it touches nothing and returns false, so the caller can tell that no tap was
// made.
const PatientPlayer::WayHome wayHomeFromDraw{.act = [] {
    if (!ShowAwaitsTheTap() && !Shown("Status") && !ShowIsIn<LotteryProductionRunState>()) return false;
    TapScreen();
    return true;
}};

// Paths are compared whole, so "gacha/get" does not match and the reading of the offers stays
// outside the errands that disturb by this test.
bool IsDraw(std::string_view path) {
    return path == "gacha/play" || path == "gacha/select_character";
}

// A new player has four characters and no presents; a draw adds a character, or presents in its place.
bool HasDrawn(const sample::Player& player) {
    // Either sign is enough: a fifth character makes 5 > 4, and a draw that adds no character
    // still shows in the presents. This works only from a start that leaves both as a new player
    // has them.
    return player.characters.size() > 4 || !player.presents.empty();
}

// Replaces the whole list of offers with this single entry, which is why ProgressOf can read it
// back at index 0. The lambda holds its own copy of the progress, since it runs after this
// function has returned.
Start WithProgress(sample::GachaProgress progress) {
    return AtGachaTop({.freeQuartz = 100},
                      [progress](sample::Player& player) { player.Area<sample::GachaLog>().offers = {progress}; });
}

// Reads the entry that WithProgress put first, so it belongs in errands that start that way.
sample::GachaProgress ProgressOf(const sample::Player& player) {
    return player.Area<sample::GachaLog>().offers.at(0);
}

// Constructing this constant registers a test for each entry, before main runs, so no other code
// has to refer to it. The sweep walks an errand undisturbed first and fails if a path in asks is
// never requested. It then repeats the walk once per mishap, which may leave the draw done or not
// done, so the checks accept both outcomes but nothing in between.
const Errands gachaErrands{{.name = "LookAtTheGacha",
                            .walk =
                                [](Journey&) {
                                    Tap("LotteryButton");
                                    ArriveAt("LotteryScene");
                                    Tap("LotteryDetailButton");
                                    // No new scene follows the detail button, so there is no
                                    // arrival to wait for; the second gives the rates page time to
                                    // be asked for.
                                    StepSeconds(1);
                                },
                            .asks = {"gacha/get", "pages/gacha_rates_601.html"}},
                           {.name = "DrawOnce",
                            .start = AtGachaTop({.freeQuartz = 100}),
                            .walk =
                                [](Journey&) {
                                    ChooseGroup(GachaGroup::Limited);
                                    Tap("GachaButton");
                                    TapLabel("召喚する！");
                                    HurryToResult();
                                },
                            .asks = {"gacha/play", "gacha/get"},
                            .endsTheClient = true,
                            .wayHome = wayHomeFromDraw,
                            .check =
                                [](Journey& journey) {
                                    const sample::Player player = journey.OnServer();
                                    // A draw costs 5, and payment and result must go together: 100
                                    // - 5 = 95 with something drawn, 100 with nothing drawn. A
                                    // retry that paid twice would leave 90 and fail.
                                    EXPECT_EQ(player.freeQuartz, HasDrawn(player) ? 95 : 100);
                                }},
                           {.name = "TakeTheBonusDraw",
                            .start = WithProgress({.gachaId = 202, .bonusCount = 5}),
                            .walk =
                                [](Journey&) {
                                    ChooseGroup(GachaGroup::Limited);
                                    Tap("MultiGachaButton");
                                    Tap("YesButton");
                                    HurryToResult();
                                },
                            .asks = {"gacha/play"},
                            .disturbs = IsDraw,
                            .wayHome = wayHomeFromDraw,
                            .check =
                                [](Journey& journey) {
                                    const sample::Player player = journey.OnServer();
                                    // The start grants a bonus count of 5, and the draw uses it up
                                    // whole. A draw that reached the server leaves 0 even if its
                                    // answer was lost; one that did not leaves 5.
                                    EXPECT_EQ(ProgressOf(player).bonusCount, HasDrawn(player) ? 0 : 5);
                                    // The bonus draw is free, so the quartz stays at 100 whether
                                    // or not the draw went through.
                                    EXPECT_EQ(player.freeQuartz, 100);
                                }},
                           {.name = "PickACharacter",
                            .start = WithProgress({.gachaId = 501, .mayPick = true}),
                            .setOut = [](Journey&) { ChooseGroup(GachaGroup::Select); },
                            .walk =
                                [](Journey&) {
                                    // The order follows the dialogs: open the offer, choose the
                                    // card, select it on the front, then confirm. A button can be
                                    // tapped only once the one before it has brought it up.
                                    for (const char* button :
                                         {"ReceiveButton", "Card1032", "Front/SelectButton", "YesButton"})
                                        Tap(button);
                                    HurryToResult();
                                },
                            .asks = {"gacha/select_character"},
                            .disturbs = IsDraw,
                            .endsTheClient = true,
                            .wayHome = wayHomeFromDraw,
                            .check =
                                [](Journey& journey) {
                                    const sample::Player player = journey.OnServer();
                                    // The pick uses up the permission: while mayPick is still true
                                    // there must be the 4 characters of the start, and once it is
                                    // false there must be 5. A second character from a retry would
                                    // make 6 and fail.
                                    EXPECT_EQ(player.characters.size(), ProgressOf(player).mayPick ? 4 : 5);
                                }}};

} // namespace
} // namespace orvane::test
