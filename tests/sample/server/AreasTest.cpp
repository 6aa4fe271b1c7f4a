/*
 * Checks how Accounts stores the parts of a player that are opened by type through Area. One test
 * changes an area and loads it again, going by Save's answer whether anything differed. The other
 * loads a player whose stored JSON has the area's fields at the top level.
 */
#include "engine/data/Folders.h"
#include "sample/server/Accounts.h"
#include "sample/server/LoginBonusCalendar.h"

#include <gtest/gtest.h>

namespace orvane::sample {
namespace {

TEST(SampleAreas, AChangeIsSavedAndALookChangesNothing) {
    Database database({});
    const Tables tables = Tables::Load(Folders::Content() / "tables").value();
    Accounts accounts(database, tables);
    Player player = accounts.Create();
    accounts.Save(player);
    // Opening an area to read it must not count as a change, or a mere look would cause a write.
    EXPECT_EQ(player.Area<BonusLog>().bonusDays, 0);
    EXPECT_FALSE(accounts.Save(player));

    player.Area<BonusLog>().bonusDays = 3;
    EXPECT_TRUE(accounts.Save(player));
    EXPECT_FALSE(accounts.Save(*accounts.Find(player.id))); // An area that nobody opened is kept.
    EXPECT_EQ(accounts.Find(player.id)->Area<BonusLog>().bonusDays, 3);
}

TEST(SampleAreas, APlayerStoredBeforeThereWereAreasKeepsTheirBonuses) {
    Database database({});
    const Tables tables = Tables::Load(Folders::Content() / "tables").value();
    Accounts accounts(database, tables);
    const std::int64_t id = accounts.Create().id;
    // There is no WHERE, which will do while the table holds this one player.
    database.Run("UPDATE players SET state = ?", {R"({"id":1,"coin":70,"bonusDays":5,"comeback":"limited"})"});

    const Player player = accounts.Find(id).value();
    EXPECT_EQ(player.coin, 70);
    EXPECT_EQ(player.Area<BonusLog>().bonusDays, 5);
    EXPECT_EQ(player.Area<BonusLog>().comeback, "limited");
}

} // namespace
} // namespace orvane::sample
