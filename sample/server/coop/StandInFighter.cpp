#include "sample/server/coop/StandIn.h"

namespace orvane::sample {
namespace {

// Leaves at once, so that a player becomes the master.
struct Deserter final : StandIn::Role {
    bool Update() override { return false; }
    void Hear(const CoopRoom::Event&) override {}
};

} // namespace

std::unique_ptr<StandIn::Role> FightIn(StandIn&, api::MultiBattleStage) {
    return std::make_unique<Deserter>();
}

} // namespace orvane::sample
