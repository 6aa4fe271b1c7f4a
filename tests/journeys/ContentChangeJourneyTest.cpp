/*
 * Takes rows out of the server's tables after a veteran has fought and collected, and checks that
 * the screens still open. It makes two rounds on one journey, one for the first row and one for
 * the last row of the tables in `things`. Each round changes the tables, restarts the game, walks
 * home and visits fifteen scenes, then opens the record of past fights.
 */
#include "tests/support/ExpectedError.h"
#include "tests/support/History.h"
#include "tests/support/MapPlay.h"
#include "tests/support/Road.h"
#include "tests/support/Veteran.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// What players own and choose.
const std::set<std::string_view> things{
    "master_character",        "master_guardian",     "master_weapon", "master_item",
    "master_material",         "master_goods",        "master_medal",  "master_comment",
    "master_map_bg",           "master_map_vignette", "master_skill",  "master_novel",
    "master_guardian_ability", "coop_quest",          "challenge",     "gacha"};

TEST(ContentChange, LeavesEveryScreenOpenToWhoHasWhatIsGone) {
    Journey journey(Start{.prepare = MakeVeteran});
    // The attacks come before any row goes, so that the record can name fighters that the tables
    // then lack.
    SufferAttacks(journey);
    for (const bool first : {true, false}) {
        SCOPED_TRACE(first ? "the first rows" : "the last rows");
        journey.Server().ChangeTables([&](sample::Tables& tables) {
            LoseRows(tables, [&](auto table, std::size_t row, std::size_t rows) {
                // Of ten rows, the first round picks row 0 and the second row 9; in a table of one
                // row both rounds pick the same.
                return things.contains(table) && row == (first ? 0 : rows - 1);
            });
        });
        journey.Restart();
        WalkHome();
        for (const char* scene :
             {"QuestScene", "PartyScene", "StrengthScene", "LotteryScene", "ItemScene", "FriendScene",
              "PlayerInfoScene", "PresentBoxScene", "ChallengeScene", "PvpScene", "PvpMapEditScene", "MultiTopScene",
              "MultiYellTreasureBoxScene", "NovelSelectScene", "PvpLogScene"}) {
            SCOPED_TRACE(scene);
            JumpTo(scene);
            StepSeconds(1);
            Picture(fmt::format("aged_{}_{}", first ? "first" : "last", scene));
        }
        // What was fought then shows whoever fought, and says that the game has them no more.
        const ExpectedError character("haracter", ExpectedError::Need::MayCome);
        // Declared after the loop over the scenes, so neither error is excused there. `MayCome`
        // lets a round pass without them.
        const ExpectedError guardian("Find Not Guardian", ExpectedError::Need::MayCome);
        OpenRecord(HistoryTab::Defences);
        OpenPartyLog();
        Picture(fmt::format("aged_{}_record", first ? "first" : "last"));
        JumpTo("MyPageScene");
    }
}

} // namespace
} // namespace orvane::test
