/*
 * Makes the template's copy together with the handle and wraps its nodes in widgets on demand.
 * Both kinds of lookup run through GetChild, which reports a missing path.
 */
#include "game/framework/ui/UIEngineHandle.h"

#include "engine/base/Log.h"
#include "game/framework/ui/ResourceUIEngine.h"
#include "game/framework/ui/UIEngineWidget.h"

namespace orvane {

UIEngineHandle::UIEngineHandle(const ResourceUIEngine& resource) : uiObject(resource.Instantiate()) {}

Shared<kernel::UIWidget> UIEngineHandle::Widget() {
    return UIEngineWidget::Create(uiObject);
}

Shared<kernel::UIWidget> UIEngineHandle::operator[](std::string_view objectName) {
    const Handle<Node> child = GetChild(objectName);
    // GetChild has already logged a miss; passing null on to Create would log it a second time.
    return child ? UIEngineWidget::Create(child) : nullptr;
}

Handle<Node> UIEngineHandle::GetChild(std::string_view path) const {
    const Handle<Node> child = uiObject->Child(path);
    if (!child) Log::Error("{} がないよ。", path);
    return child;
}

} // namespace orvane
