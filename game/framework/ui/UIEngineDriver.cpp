/*
 * Turns resources into live handles and active scene nodes into widgets. The driver keeps no
 * state, so a temporary one serves as well as a lasting one.
 */
#include "game/framework/ui/UIEngineDriver.h"

#include "engine/scene/Tag.h"
#include "engine/scene/World.h"
#include "game/framework/ui/ResourceUIEngine.h"
#include "game/framework/ui/UIEngineHandle.h"
#include "game/framework/ui/UIEngineWidget.h"

namespace orvane::UIEngine {

Shared<kernel::UIHandle> Driver::Create(const Resource& resource) {
    // The cast to a reference throws std::bad_cast for any other resource type, before a copy is
    // made.
    return MakeShared<UIEngineHandle>(dynamic_cast<const ResourceUIEngine&>(resource));
}

Shared<kernel::UIWidget> Driver::FindRoot(std::string_view name) {
    const Handle<Node> node = World::Current().FindActive(name);
    // Create logs an error for a null node; the test here keeps an unsuccessful search quiet.
    return node ? UIEngineWidget::Create(node) : nullptr;
}

Shared<kernel::UIWidget> Driver::FindRoot(std::string_view name, std::string_view tag) {
    for (const Handle<Node>& node : Tag::FindActive(tag))
        if (node->Name() == name) return UIEngineWidget::Create(node);
    return nullptr;
}

} // namespace orvane::UIEngine
