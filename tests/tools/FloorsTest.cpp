/*
 * Runs the script check_floors.py on small made-up source trees and compares its complaints with
 * what is expected. Each tree is written to the test folder from pairs of a file and the one it
 * includes, so a case states its includes and nothing else.
 */
#include "engine/data/Files.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane {
namespace {

// What the check says of a tree in which each of these files includes the other of its pair.
std::string Check(std::initializer_list<std::pair<const char*, const char*>> includes) {
    const std::filesystem::path root = test::TestFolder() / "tree";
    // Files left from an earlier call would add their includes to this tree.
    Files::Remove(root);
    // Each file holds a single include on its first line, which is why the expected complaints say
    // :1.
    for (const auto& [file, included] : includes)
        Files::Write(root / file, fmt::format("#include \"{}\"\n", included)).value();
    const int status = std::system(
        fmt::format("'{0}/tools/check_floors.py' '{1}' 2>'{1}/said'", ORVANE_SOURCE_DIR, root.string()).c_str());
    const std::string said = Files::Read(root / "said").value();
    // The exit status and the output have to agree: zero with silence, anything else with a
    // complaint.
    EXPECT_EQ(status == 0, said.empty());
    return said;
}

TEST(Floors, AnIncludeThatRunsUpwardOrClosesACircleIsNamed) {
    using testing::HasSubstr;
    // Ui may include data, and one screen folder another, as long as nothing leads back. The next
    // cases turn the first pair round and close a ring of three screen folders.
    EXPECT_EQ(Check({{"game/ui/A.h", "game/data/B.h"}, {"game/screens/party/C.h", "game/screens/character/D.h"}}), "");
    EXPECT_THAT(Check({{"game/data/B.h", "game/ui/A.h"}}), HasSubstr("game/data/B.h:1: includes game/ui/A.h"));
    EXPECT_THAT(Check({{"game/battle/rules/R.h", "engine/ui/Image.h"}}), HasSubstr("game/battle/rules/R.h:1"));
    EXPECT_THAT(Check({{"game/screens/a/A.h", "game/screens/b/B.h"},
                       {"game/screens/b/B.h", "game/screens/c/C.h"},
                       {"game/screens/c/C.h", "game/screens/a/A.h"}}),
                HasSubstr("game/screens/a -> game/screens/b -> game/screens/c -> game/screens/a"));
    EXPECT_THAT(Check({{"game/ui/A.h", "game/ui/list/B.h"}, {"game/ui/list/B.h", "game/ui/A.h"}}),
                HasSubstr("game/ui/list/B.h:1: includes game/ui/A.h"));
    // No file here reaches itself through its includes. The circle exists only between the
    // folders, since Bag.cpp includes arena and arena includes Call.h, and the complaint falls on
    // the include that leads into the subfolder.
    EXPECT_THAT(Check({{"sample/server/Call.h", "sample/server/Bag.h"},
                       {"sample/server/Bag.cpp", "sample/server/arena/A.h"},
                       {"sample/server/arena/A.h", "sample/server/Call.h"}}),
                HasSubstr("sample/server/Bag.cpp:1: includes sample/server/arena/A.h"));
}

} // namespace
} // namespace orvane
