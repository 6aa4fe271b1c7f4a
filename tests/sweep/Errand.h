#pragma once

// The refusal sweep. An errand is a short walk that asks the server for something. It is walked once undisturbed, and
// then once for each of its requests and each way in which that can fail. After a retry the walk must go on to its end;
// after anything else a `PatientPlayer` takes over, who presses only what the screen offers. Each case must end at home
// with the input lock free.
//
//     const Errands weaponErrands{{.name = "SellAWeapon",
//                                 .start = {.scene = "StrengthScene", .prepare = GiveWeapons},
//                                 .walk = [](Journey&) { Tap("Weapon1"); Tap("Sell"); Tap("YesButton"); },
//                                 .check = [](Journey& journey) { EXPECT_LE(journey.OnServer().coin, price); }}};
//
// Each becomes the test `RefusalSweep.<name>`. ORVANE_SWEEP_CASE="words" walks only the cases whose description has
// those words; ORVANE_SWEEP_JOBS sets the number of processes. A walk takes no pictures.

#include "tests/support/PatientPlayer.h"

namespace orvane::test {

struct Errand {
    using Stretch = std::function<void(Journey&)>;

    std::string name;
    Start start;
    // Instead of `start`, for the errands of the way into the game: the scene in which a new device is launched.
    std::string launch;
    // Undisturbed steps from the start to where the errand's own requests begin.
    Stretch setOut;
    Stretch walk;
    // Paths that the walk must ask for, so that it cannot shrink unnoticed.
    std::vector<std::string> asks;
    // Which of the walk's requests are this errand's to fail; all, unless given. It gets each one's path.
    std::function<bool(std::string_view)> disturbs;
    // Adds three cases for each call: the client is ended before the server has it, before the answer, and after it.
    bool endsTheClient = false;
    // Leaves out the cases of extreme numbers. On a map the first tutorial keeps the menu shut, so a pupil whom the
    // server sent numbers without sense can only start the client anew.
    bool sparesNumbers = false;
    PatientPlayer::WayHome wayHome;
    // What must hold at home after every case, such as that nothing was paid twice. Not asked after nonsense.
    Stretch check;
};

// For `disturbs`: everything but the files.
inline bool IsCall(std::string_view path) {
    return !path.contains(".ab");
}
// For `disturbs`: that call, or with a slash at the end ("pvp/") those below it.
inline auto Only(std::string_view wanted) {
    return
        [wanted](std::string_view path) { return wanted.ends_with('/') ? path.starts_with(wanted) : path == wanted; };
}

// Each file of errands has one of these.
struct Errands {
    Errands(std::initializer_list<Errand> errands);
};

} // namespace orvane::test
