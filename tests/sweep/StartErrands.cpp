// The way from the title to home, and back.

#include "tests/support/Road.h"
#include "tests/sweep/Errand.h"

namespace orvane::test {
namespace {

// One queue fetches them all, so a few tell as much as the two hundred.
const std::vector<std::string> someArchives{"android/ab/sound/bgm.ab", "android/ab/unit/ch/garo_2.ab",
                                            "android/ab/ui/item/itembox.ab", "android/ab/gacha/gacha_step.ab"};

// The account is not prepared beforehand in the errand that uses this list, so the login is part
// of the way.
const std::vector<std::string> callsOnTheWay{"title/get", "account/login",      "master/get",
                                             "party/get", "system/get_loading", "bonus/get_login"};

// Where launch is set, Walk opens that scene instead of using start. The download errand does not
// warm the device itself, as its walk has to fetch the archives; its disturbs keeps Walk to exact
// matches with the four paths above.
const Errands startErrands{
    {.name = "NewcomerWalksHome",
     .launch = "TitleScene",
     .setOut = [](Journey& journey) { journey.WarmDevice(); },
     .walk = [](Journey&) { WalkHome(); },
     .asks = callsOnTheWay},

    {.name = "DownloadTheArchives",
     .launch = "InitLoadScene",
     .setOut = [](Journey& journey) { journey.PrepareAccount(); },
     .walk = [](Journey&) { RunUntil(FirstLoadIsOver()); },
     .asks = someArchives,
     .disturbs = [](std::string_view path) { return std::ranges::count(someArchives, path) > 0; }},

    {.name = "ReturnToTheTitleAndComeBack",
     .launch = "TitleScene",
     .setOut =
         [](Journey& journey) {
             journey.WarmDevice();
             journey.PrepareAccount();
             // Walk listens for requests only once setOut is done, so this first way home goes
             // unrecorded and the title/get that counts is the one of the return.
             WalkHome();
         },
     .walk =
         [](Journey&) {
             LeaveHomeForTitle();
             WalkHome();
         },
     .asks = {"title/get"}}};

} // namespace
} // namespace orvane::test
