/*
 * Builds the tables, database, accounts and a single call that the sample server's rules work on,
 * so that a test can run a rule directly.
 */
#pragma once

#include "engine/data/Folders.h"
#include "sample/server/Call.h"
#include "sample/server/Neighbours.h"
#include "tests/support/TestDate.h"

#include <gmock/gmock.h>

namespace orvane::test {

// Calls the sample server's rules as a new player, without a server.
class SampleCallTest : public testing::Test {
protected:
    SampleCallTest() {
        // The neighbours settle first, so the player's account is created after theirs.
        sample::SettleNeighbours(accounts, tables, call.now);
        call.player = accounts.Create();
        call.Owned().SetUpNewPlayer();
    }

    // The order counts: accounts refers to the database and the tables, and call to all of these.
    sample::Tables tables = sample::Tables::Load(Folders::Content() / "tables").value();
    sample::Database database{{}};
    sample::Accounts accounts{database, tables};
    sample::Operation operation;
    sample::Call call{
        .tables = tables, .master = tables.master, .operation = operation, .accounts = accounts, .now = testDate};
};

} // namespace orvane::test
