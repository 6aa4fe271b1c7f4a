/*
 * Turns each route between two stages into a hidden way with a sampled path and a row of chips,
 * and keeps these roads under the ids of their two ends. Create does the building; the methods
 * that show, hide or colour a single road then look it up by the same pair. Hiding switches off
 * the whole way, while showing switches it on and leaves the chips to the road itself.
 */
#include "game/map/CommonMapRouteController.h"

#include "engine/scene/ElementType.h"
#include "game/map/CommonMapStage.h"
#include "game/map/RoadPathRenderer.h"

#include <fmt/format.h>

namespace orvane {

namespace {

using Reveal = CommonMapRoadChipController::Reveal;

const auto commonMapRouteElement = ElementType::Behaviour<CommonMapRouteController>("CommonMapRouteController");

void Show(const Handle<CommonMapRoadChipController>& road, Reveal reveal) {
    if (!road) return;
    // HideRoad may have switched the way off, and chips under it would stay unseen.
    road->GetNode().SetActive(true);
    road->ShowRoad(reveal);
}

} // namespace

// An attribute that is left out keeps the value the field already has.
void CommonMapRouteController::Read(const Attributes& attributes) {
    wayOrigin = attributes.Part("wayOrigin");
    disabledColor = attributes.GetColor("disabledColor", disabledColor);
    chipDistance = attributes.Int("chipDistance", chipDistance);
    chipShowIntervalSec = attributes.Float("chipShowIntervalSec", chipShowIntervalSec);
}

void CommonMapRouteController::Create(const CommonMapStage& start, const api::StageRoute& route,
                                      const CommonMapStage& end, std::shared_ptr<const Template> chip) {
    std::vector<Vec2> points{start.Position()};
    // Bends are turned over just as CommonMapStage::Position does with stages: a bend at (40, 25)
    // goes to (40, -25). Both must use the same sign, or the road would miss its stages.
    for (const api::RoutePoint& bend : route.point_list) points.push_back({float(bend.x), -float(bend.y)});
    points.push_back(end.Position());

    Node& way = wayOrigin->Copy(GetNode());
    way.SetName(fmt::format("Route_{}_{}", start.Id(), end.Id()));
    auto& path = way.GetOrAdd<RoadPathRenderer>();
    // The renderer is switched off but still supplies the samples on which the chips lie.
    path.SetEnabled(false);
    path.Initialize(std::move(points));
    // Has to come before the road's Initialize, which reads the samples at once to place its
    // chips.
    path.RefreshPath();

    Road& road = way.Add<Road>();
    road.Initialize(std::move(chip), chipDistance, chipShowIntervalSec);
    // A second route between the same two stages is kept beside the first, so ShowAllRoad and
    // ClearRouteAll reach both.
    roads.emplace(std::pair(start.Id(), end.Id()), road);
    way.SetActive(true);
}

void CommonMapRouteController::ClearRouteAll() {
    // The table is emptied first, so no lookup can find a road that is being destroyed.
    for (const auto& [ends, road] : std::exchange(roads, {})) road->GetNode().Destroy();
}

Handle<CommonMapRoadChipController> CommonMapRouteController::Find(const CommonMapStage& start,
                                                                   const CommonMapStage& end) const {
    // The order of the ends matters: a road stored as (1, 2) is not found as (2, 1).
    const auto found = roads.find({start.Id(), end.Id()});
    return found == roads.end() ? nullptr : found->second;
}

void CommonMapRouteController::ShowAllRoad() {
    for (const auto& [ends, road] : roads) Show(road, Reveal::AtOnce);
}

void CommonMapRouteController::ShowRoadNoAnim(const CommonMapStage& start, const CommonMapStage& end) {
    Show(Find(start, end), Reveal::AtOnce);
}

Handle<CommonMapRoadChipController> CommonMapRouteController::ShowRoadAnim(const CommonMapStage& start,
                                                                           const CommonMapStage& end, bool isForward) {
    const Handle<Road> road = Find(start, end);
    Show(road, isForward ? Reveal::Forward : Reveal::Backward);
    // Empty when there is no such road, so the caller has to test it before asking whether the
    // reveal is over.
    return road;
}

void CommonMapRouteController::HideRoad(const CommonMapStage& start, const CommonMapStage& end) {
    if (const Handle<Road> road = Find(start, end)) road->GetNode().SetActive(false);
}

void CommonMapRouteController::SetDisableColor(const CommonMapStage& start, const CommonMapStage& end) {
    // The renderer needs no test, since Create puts one on the node of every road.
    if (const Handle<Road> road = Find(start, end)) road->GetNode().Get<RoadPathRenderer>()->SetColor(disabledColor);
}

void CommonMapRouteController::PvpBaseScale(float scale) {
    for (const auto& [ends, road] : roads) road->PvpBaseScale(scale);
}

} // namespace orvane
