#include "engine/scene/Pace.h"

#include "engine/base/Clock.h"
#include "engine/base/Services.h"
#include "engine/scene/Node.h"

namespace orvane {
namespace {

// Those whose factor is not 1. Whatever moves asks in every frame, and as a rule there is none.
struct UnusualPaces {
    std::vector<const Pace*> all;
};

// Keeps a time that the steps add up to exactly from taking one step more by rounding.
constexpr float timeTolerance = 1e-4f;

} // namespace

void Pace::Set(Node& node, float factor) {
    node.GetOrAdd<Pace>().SetFactor(std::max(factor, 0.f));
}

float Pace::Of(const Node& node) {
    float product = 1;
    for (const Pace* pace : Service<UnusualPaces>().all)
        if (node.IsInside(pace->GetNode())) product *= pace->factor;
    return product;
}

float Pace::DeltaTime(const Node& node) {
    return Clock::DeltaTime() * Of(node);
}

void Pace::OnDestroy() {
    SetFactor(1);
}

void Pace::SetFactor(float value) {
    if (std::exchange(factor, value) == value) return;
    std::vector<const Pace*>& unusual = Service<UnusualPaces>().all;
    std::erase(unusual, this);
    if (factor != 1) unusual.push_back(this);
}

PacedSeconds::PacedSeconds(const Node& node, float seconds) : node(node), left(seconds - timeTolerance) {}

bool PacedSeconds::IsOver() {
    return !node || (left -= Pace::DeltaTime(*node)) <= 0;
}

} // namespace orvane
