// The calls of the arena's history.

#include "tests/support/History.h"
#include "tests/support/Road.h"
#include "tests/sweep/Errand.h"

namespace orvane::test {
namespace {

// Needs a defence in the history, which SufferAttacks provides in the set-out. The party log is
// closed again before the MVP lists are opened.
void WalkTheNewestDefence(Journey&) {
    JumpTo("PvpLogScene");
    OpenRecord(HistoryTab::Defences);
    OpenPartyLog();
    Tap("CloseButton");
    OpenMvpLists();
}

// The prefix "pvp/get_" covers both calls in asks, the history and the record's detail.
const Errands historyErrands{{.name = "OpenARecord",
                              .setOut = SufferAttacks,
                              .walk = WalkTheNewestDefence,
                              .asks = {"pvp/get_history", "pvp/get_record_detail"},
                              .disturbs = [](std::string_view path) { return path.starts_with("pvp/get_"); },
                              .wayHome = {.buttons = {"BackButton"}}}};

} // namespace
} // namespace orvane::test
