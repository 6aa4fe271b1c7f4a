// The way from the title to home, and back.

#include "tests/support/Road.h"
#include "tests/sweep/Errand.h"

namespace orvane::test {
namespace {

bool IsArchive(std::string_view path) {
    return path.ends_with(".ab");
}

const std::vector<std::string> callsOnTheWay{"title/get", "account/login",      "master/get",
                                             "party/get", "system/get_loading", "bonus/get_login"};

const Errands startErrands{{.name = "NewcomerWalksHome",
                            .launch = "TitleScene",
                            .setOut = [](Journey& journey) { journey.WarmDevice(); },
                            .walk = [](Journey&) { WalkHome(); },
                            .asks = callsOnTheWay},

                           {.name = "DownloadEveryArchive",
                            .launch = "InitLoadScene",
                            .setOut = [](Journey& journey) { journey.PrepareAccount(); },
                            .walk = [](Journey&) { RunUntil(FirstLoadIsOver()); },
                            .asks = {"android/ab/sound/bgm.ab"},
                            .disturbs = IsArchive},

                           {.name = "ReturnToTheTitleAndComeBack",
                            .launch = "TitleScene",
                            .setOut =
                                [](Journey& journey) {
                                    journey.WarmDevice();
                                    journey.PrepareAccount();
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
