/*
 * Checks a route search over small hand-made graphs. Search builds one: nodes first, then links in
 * both directions, then Execute from node 1, after which the result is only read. WayFrom follows
 * PrevNode from the goal back to the start, so the expected ways end in 1.
 */
#include "game/map/CommonMapAutoShortestRoute.h"

#include "engine/base/Log.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;

struct Road {
    int from;
    int to;
    int cost = 1;
};

// The nodes are numbered from 1, and the search starts at the first.
CommonMapAutoShortestRoute Search(std::vector<int> nodeCosts, std::vector<Road> roads) {
    CommonMapAutoShortestRoute search;
    for (int id = 1; const int cost : nodeCosts) search.CreateNode(id++, cost);
    for (const Road& road : roads) {
        search.SetNodeLink(road.from, road.to, road.cost);
        search.SetNodeLink(road.to, road.from, road.cost);
    }
    search.Execute(1);
    return search;
}

std::vector<int> WayFrom(const CommonMapAutoShortestRoute& search, int id) {
    std::vector<int> way;
    for (const auto* node = &search.GetNode(id); node; node = node->PrevNode) way.push_back(node->NodeId);
    return way;
}

TEST(ShortestRoute, LengthCountsFirstThenNodeCostsThenTheLargerId) {
    const std::vector<Road> diamond{{1, 2}, {1, 3}, {2, 4}, {3, 4}};
    // The direct link costs 100 and the detour over 2 and 3 costs 1 + 1 + 1 = 3, so the detour
    // wins although its nodes cost 18.
    EXPECT_THAT(WayFrom(Search({0, 9, 9, 0}, {{1, 4, 100}, {1, 2}, {2, 3}, {3, 4}}), 4), ElementsAre(4, 3, 2, 1));
    EXPECT_THAT(WayFrom(Search({0, 1, 5, 0}, diamond), 4), ElementsAre(4, 2, 1));
    EXPECT_THAT(WayFrom(Search({0, 5, 5, 0}, diamond), 4), ElementsAre(4, 3, 1));

    EXPECT_EQ(Search({0, 9, 9, 0}, diamond).GetBestRoute(std::array{4, 2}), 2);
    EXPECT_EQ(Search({0, 1, 5, 0}, diamond).GetBestRoute(std::array{3, 2}), 2);
    EXPECT_EQ(Search({0, 5, 5, 0}, diamond).GetBestRoute(std::array{3, 2}), 3);
}

TEST(ShortestRoute, WhatIsNotConnectedIsNeverChosen) {
    // Nodes 2 and 3 are linked to each other but not to the start, so neither can be reached. The
    // start itself counts as reachable.
    const auto search = Search({0, 0, 0}, {{2, 3}});
    EXPECT_EQ(search.GetBestRoute(std::array{2, 3}), -1);
    EXPECT_EQ(search.GetBestRoute(std::array{2, 1}), 1);
    EXPECT_EQ(search.GetBestRoute({}), -1);
}

TEST(ShortestRoute, AWayCanBeReadInTheLog) {
    std::string log;
    const LogSink sink([&](LogLevel, std::string_view text) { log += text; });
    Search({0, 0, 0}, {{1, 2}, {2, 3}}).ShowResultRoute(3);
    EXPECT_EQ(log, "最短距離 : 3-> 2-> 1");
}

TEST(ShortestRoute, MistakesOfTheCallerThrow) {
    // Node 1 exists and node 2 does not, so the calls fail on a duplicate id, an unknown link end
    // and an unknown start.
    auto search = Search({0}, {});
    EXPECT_THROW(search.CreateNode(1, 0), std::logic_error);
    EXPECT_THROW(search.SetNodeLink(1, 2, 1), std::logic_error);
    EXPECT_THROW(search.Execute(2), std::logic_error);
}

} // namespace
} // namespace orvane::test
