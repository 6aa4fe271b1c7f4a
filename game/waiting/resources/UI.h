#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Color.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Node.h"
#include "game/framework/resource/SystemCall.h"
#include "game/waiting/resources/TemplateResource.h"

#include <any>
#include <vector>

// The screens take templates from archives instead; see docs/code/waiting.md.
namespace orvane::kernel {

// One part of a user interface, whatever kind of widget it is.
class UIWidget {
public:
    using EventListener = Callback<const std::vector<std::any>&>;

    virtual ~UIWidget() = default;

    virtual void Dispose() = 0;
    virtual bool IsDisposed() const = 0;
    virtual std::string Name() const = 0;

    virtual std::string Text() const = 0;
    virtual void SetText(std::string text) = 0;
    virtual bool BoolValue() const = 0;
    virtual void SetBoolValue(bool value) = 0;
    virtual int IntValue() const = 0;
    virtual void SetIntValue(int value) = 0;
    virtual float FloatValue() const = 0;
    virtual void SetFloatValue(float value) = 0;
    virtual void SetColor(Color color) = 0;

    virtual void AddListener(std::string_view event, EventListener listener) = 0;
    virtual void RemoveAllListeners() = 0;

    virtual void Hide() = 0;
    virtual void Show() = 0;
    virtual void AddChild(UIWidget& child) = 0;
    virtual Shared<UIWidget> operator[](std::string_view name) = 0;
    virtual void SetTopPriority() = 0;
    virtual Handle<Node> Transform() const = 0;
    virtual void SetNativeSize() = 0;
};

// A live copy of a user interface's template.
class UIHandle {
public:
    using EventListener = UIWidget::EventListener;

    virtual ~UIHandle() = default;

    virtual void AddListener(std::string_view objectName, std::string_view event, EventListener listener) = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual Shared<UIWidget> operator[](std::string_view objectName) = 0;
    virtual Shared<UIWidget> Widget() = 0;
    virtual void SetParent(UIWidget& parent) = 0;
    virtual Handle<Node> GetChild(std::string_view path) const = 0;
    virtual Handle<Node> Transform() const = 0;
};

class UIDriver : public IDriver {
public:
    virtual Shared<UIHandle> Create(const Resource& resource) = 0;
    virtual Shared<UIWidget> FindRoot(std::string_view name) = 0;
    virtual Shared<UIWidget> FindRoot(std::string_view name, std::string_view tag) = 0;
};

// The way to user interfaces. Each call makes a driver of its own; the registered one is not asked.
class UI : public SystemCall<UIDriver> {
public:
    static Shared<UIHandle> Create(const Resource& resource);
    static Shared<UIWidget> FindRoot(std::string_view name);
    static Shared<UIWidget> FindRoot(std::string_view name, std::string_view tag);
};

} // namespace orvane::kernel

namespace orvane {

// The resource type "UIEngine": the template of a user interface.
class ResourceUIEngine final : public TemplateResource {
public:
    using TemplateResource::Setup;
    using TemplateResource::TemplateResource;

    Task<> Setup(NamedAsset asset) override;
    void Dispose() override;
};

// A thin view of a node; several may look at one. What its kind does not have reads as nothing and ignores writing.
class UIEngineWidget : public kernel::UIWidget {
public:
    explicit UIEngineWidget(Node& node) : engineObject(node) {}
    // The kind that suits what the node carries. A node that is gone is logged and gives none.
    static Shared<kernel::UIWidget> Create(const Handle<Node>& node);

    void Dispose() override;
    bool IsDisposed() const override { return !engineObject; }
    std::string Name() const override { return engineObject->Name(); }

    std::string Text() const override { return {}; }
    void SetText(std::string) override {}
    bool BoolValue() const override { return false; }
    void SetBoolValue(bool) override {}
    int IntValue() const override { return 0; }
    void SetIntValue(int) override {}
    float FloatValue() const override { return 0; }
    void SetFloatValue(float) override {}
    void SetColor(Color) override {}
    void SetNativeSize() override {}
    void AddListener(std::string_view, EventListener) override {}
    void RemoveAllListeners() override {}

    void Hide() override { engineObject->SetActive(false); }
    void Show() override { engineObject->SetActive(true); }
    void AddChild(UIWidget& child) override;
    Shared<UIWidget> operator[](std::string_view name) override;
    void SetTopPriority() override { engineObject->MoveToFront(); }
    Handle<Node> Transform() const override { return engineObject; }

private:
    Handle<Node> engineObject;
};

// Of a layer.
class UIEngineCanvas final : public UIEngineWidget {
public:
    using UIEngineWidget::UIEngineWidget;
};

// Its text is that of its child "Text".
class UIEngineButton final : public UIEngineWidget {
public:
    using UIEngineWidget::UIEngineWidget;
    std::string Text() const override;
    void SetText(std::string text) override;
};

class UIEngineText final : public UIEngineWidget {
public:
    using UIEngineWidget::UIEngineWidget;
    std::string Text() const override;
    void SetText(std::string text) override;
};

class UIEngineImage final : public UIEngineWidget {
public:
    using UIEngineWidget::UIEngineWidget;
    void SetColor(Color color) override;
    void SetNativeSize() override;
    void SetSprite(SpritePtr sprite);
};

// Of an image that shows a stretch of its picture, chosen by a texture rectangle; it has no native size.
class UIEngineRawImage final : public UIEngineWidget {
public:
    using UIEngineWidget::UIEngineWidget;
    void SetColor(Color color) override;
    SpritePtr Texture() const;
    void SetTexture(SpritePtr texture);
};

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

namespace orvane::UIEngine {

// Serves the kernel's user interfaces with the engine's templates and widgets.
class Driver final : public kernel::UIDriver {
public:
    std::string_view Name() const override { return "UIEngine"; }

    // The resource is a loaded `ResourceUIEngine`.
    Shared<kernel::UIHandle> Create(const Resource& resource) override;
    // The first active node of that name; in the second form one that also carries that `Tag`.
    Shared<kernel::UIWidget> FindRoot(std::string_view name) override;
    Shared<kernel::UIWidget> FindRoot(std::string_view name, std::string_view tag) override;
};

} // namespace orvane::UIEngine
