#pragma once

#include "game/framework/ui/UI.h"

namespace orvane {

class ResourceUIEngine;

// One copy of a template, drawn once it is given a parent. The copy outlives the handle; disposing of `Widget` ends it.
class UIEngineHandle final : public kernel::UIHandle {
public:
    explicit UIEngineHandle(const ResourceUIEngine& resource);

    void AddListener(std::string_view, std::string_view, EventListener) override {}
    void Show() override { uiObject->SetActive(true); }
    void Hide() override { uiObject->SetActive(false); }
    Shared<kernel::UIWidget> Widget() override;
    void SetParent(kernel::UIWidget& parent) override { parent.AddChild(*Widget()); }
    Handle<Node> Transform() const override { return uiObject; }

    // A path that leads nowhere is logged.
    Shared<kernel::UIWidget> operator[](std::string_view objectName) override;
    Handle<Node> GetChild(std::string_view path) const override;

private:
    Handle<Node> uiObject;
};

} // namespace orvane
