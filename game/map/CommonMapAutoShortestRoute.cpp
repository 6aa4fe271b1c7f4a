/*
 * Runs Dijkstra's algorithm on a graph built node by node. Both ends of a link must exist before
 * SetNodeLink, and the results mean something only after Execute. The search writes its costs and
 * marks into the nodes and does not clear earlier ones, so another start needs Initialize and a
 * newly built graph.
 */
#include "game/map/CommonMapAutoShortestRoute.h"

#include "engine/base/Log.h"

#include <stdexcept>
#include <tuple>

namespace orvane {

namespace {

using RouteNode = CommonMapAutoShortestRoute::AutoShortestNode;

bool IsBetter(const RouteNode& node, const RouteNode* best) {
    const auto rank = [](const RouteNode& each) {
        // The id is negated so that the larger one ranks first: with equal costs, 7 beats 3
        // because -7 < -3. It is widened before that, as the smallest int has no positive
        // counterpart.
        return std::tuple(each.EdgeCost, each.TotalNodeCost, -std::int64_t{each.NodeId});
    };
    return node.IsReached() && (!best || rank(node) < rank(*best));
}

} // namespace

void CommonMapAutoShortestRoute::CreateNode(int nodeId, int nodeCost) {
    if (nodes.contains(nodeId)) throw std::logic_error(fmt::format("Same Node {}", nodeId));
    // The total begins with the node's own cost, which is how the start's cost gets into every
    // way's sum.
    nodes[nodeId] = {.NodeId = nodeId, .NodeCost = nodeCost, .TotalNodeCost = nodeCost};
}

void CommonMapAutoShortestRoute::SetNodeLink(int nodeId, int linkedNodeId, int cost) {
    if (!nodes.contains(nodeId) || !nodes.contains(linkedNodeId))
        throw std::logic_error(fmt::format("Not Found Node {} or {}", nodeId, linkedNodeId));
    nodes[nodeId].links.push_back({linkedNodeId, cost});
}

void CommonMapAutoShortestRoute::Execute(int startNodeId) {
    if (!nodes.contains(startNodeId)) throw std::logic_error(fmt::format("Not Found Start Node {}", startNodeId));
    // A cost of 0 makes the start count as reached, so it is the first node picked.
    nodes[startNodeId].EdgeCost = 0;

    while (RouteNode* node = NearestOpenNode()) {
        // Links cost more than 0, so no way found later can be as short as this one, and the node
        // is final.
        node->IsDone = true;
        for (const RouteNode::Link& link : node->links) {
            RouteNode& target = nodes.at(link.nodeId);
            const std::pair way(node->EdgeCost + link.cost, node->TotalNodeCost + target.NodeCost);
            // A target at length 5 and total 9 is replaced by a way of 5 and 8 or of 4 and 20; an
            // equal way leaves the earlier predecessor in place.
            if (target.IsReached() && way >= std::pair(target.EdgeCost, target.TotalNodeCost)) continue;
            std::tie(target.EdgeCost, target.TotalNodeCost) = way;
            // The pointer stays valid because std::map does not move its elements when others are
            // added.
            target.PrevNode = node;
        }
    }
}

// Scans all nodes at each call. Null means that those still open cannot be reached, which ends
// Execute.
RouteNode* CommonMapAutoShortestRoute::NearestOpenNode() {
    RouteNode* best = nullptr;
    for (auto& [id, node] : nodes)
        if (!node.IsDone && IsBetter(node, best)) best = &node;
    return best;
}

int CommonMapAutoShortestRoute::GetBestRoute(std::span<const int> candidates) const {
    const RouteNode* best = nullptr;
    for (const int id : candidates)
        if (IsBetter(GetNode(id), best)) best = &GetNode(id);
    return best ? best->NodeId : -1;
}

// Follows PrevNode back to the start, so a way from 1 over 4 to 9 is logged as "9-> 4-> 1".
void CommonMapAutoShortestRoute::ShowResultRoute(int nodeId) const {
    std::string way = std::to_string(nodeId);
    for (const RouteNode* step = GetNode(nodeId).PrevNode; step; step = step->PrevNode)
        way += fmt::format("-> {}", step->NodeId);
    Log::Debug("最短距離 : {}", way);
}

} // namespace orvane
