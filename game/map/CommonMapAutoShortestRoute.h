#pragma once

#include <cstdint>
#include <map>
#include <span>
#include <vector>

namespace orvane {

// Finds the shortest ways from one node of a graph to all others. Of two ways of one length the one with the smaller
// sum of node costs wins, and then the larger id, so the same map always gives the same way. An id that is added twice,
// or that was never added, is the caller's mistake and throws.
class CommonMapAutoShortestRoute {
public:
    struct AutoShortestNode {
        struct Link {
            int nodeId;
            int cost;
        };

        bool IsReached() const { return EdgeCost >= 0; }

        int NodeId = 0;
        int NodeCost = 0;
        std::int64_t TotalNodeCost = 0;             // Along the best way, both ends included.
        int EdgeCost = -1;                          // The length of that way.
        const AutoShortestNode* PrevNode = nullptr; // One step towards the start.
        bool IsDone = false;
        std::vector<Link> links;
    };

    CommonMapAutoShortestRoute() = default;
    CommonMapAutoShortestRoute(CommonMapAutoShortestRoute&&) = default; // A copy's nodes would point into this one.

    void Initialize() { nodes.clear(); }
    void CreateNode(int nodeId, int nodeCost);
    // One way only. The cost is positive.
    void SetNodeLink(int nodeId, int linkedNodeId, int cost);

    void Execute(int startNodeId);

    // The candidate nearest to the start; -1 when the search reached none.
    int GetBestRoute(std::span<const int> candidates) const;
    const AutoShortestNode& GetNode(int nodeId) const { return nodes.at(nodeId); }

    // No caller yet. Logs the way from that node to the start.
    void ShowResultRoute(int nodeId) const;

private:
    AutoShortestNode* NearestOpenNode();

    std::map<int, AutoShortestNode> nodes;
};

} // namespace orvane
