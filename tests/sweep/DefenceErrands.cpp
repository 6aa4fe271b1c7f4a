// The calls of the defence map's editor.

#include "tests/support/Defence.h"
#include "tests/sweep/Errand.h"

namespace orvane::test {
namespace {

// Answers a question with no before going back, so changes still open in the editor are not saved
// on the way home.
const PatientPlayer::WayHome unsaved{.buttons = {"いいえ", "BackButton"}};

// Takes the usual start and changes one setting in the copy, so the errand begins without waiting
// until the player may act.
Start BeforeTheEditor() {
    Start start = InDefenceEditor();
    start.waitsForPlayer = false;
    return start;
}

// Done as a `setOut`, so what the editor asks for when it opens is not disturbed; in the errand
// before, the same first tap is the walk itself.
void FillAnew(Journey&) {
    Tap("StageEditButton");
    Tap("EntrustButton");
    ReturnToEditorTop();
}

void SaveAndListBaseMaps(Journey&) {
    SaveDefenceMap();
    Tap("CreateButton");
    RunUntil(Reads("タイプA"));
    RunUntil(PlayerMayAct());
}

// Both conditions count: `pvp/save_map` and `pvp/get_map_list` match, while `pvp/top` lacks the
// second part and `map/start` the first.
bool IsAboutTheMap(std::string_view path) {
    return path.starts_with("pvp/") && path.contains("_map");
}

const Errands defenceErrands{{.name = "GetAFirstDefenceMap",
                              .start = BeforeTheEditor(),
                              .walk = [](Journey&) { Tap("StageEditButton"); },
                              .asks = {"pvp/load_map", "pvp/save_map"},
                              .disturbs = IsAboutTheMap,
                              .wayHome = unsaved},
                             {.name = "SaveADefenceMapAndListTheBases",
                              .start = InDefenceEditor(),
                              .setOut = FillAnew,
                              .walk = SaveAndListBaseMaps,
                              .asks = {"pvp/save_map", "pvp/get_map_list"},
                              .disturbs = IsAboutTheMap,
                              .wayHome = unsaved}};

} // namespace
} // namespace orvane::test
