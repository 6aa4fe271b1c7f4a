#include "game/framework/purchase/InAppPurchase.h"

#include "engine/base/Services.h"
#include "engine/platform/LocalBilling.h"
#include "engine/scene/Node.h"

namespace orvane::kernel {
namespace {

struct Instance {
    Handle<InAppPurchasing> purchasing;
};

} // namespace

void InAppPurchase::Create() {
    Create(std::make_unique<LocalBilling>());
}

void InAppPurchase::Create(std::unique_ptr<Billing> store) {
    if (const auto earlier = GetPurchasingInstance()) earlier->GetNode().Destroy();
    Node& node = Node::Create("InAppPurchase");
    node.KeepAcrossScenes();
    Service<Instance>().purchasing = node.Add<InAppPurchasing>(std::move(store));
}

Handle<InAppPurchasing> InAppPurchase::GetPurchasingInstance() {
    return Service<Instance>().purchasing;
}

} // namespace orvane::kernel
