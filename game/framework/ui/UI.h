/*
 * Sets out the interfaces through which game code builds and steers user interfaces without
 * touching the engine's own component classes. A loaded resource goes through UI to a UIDriver,
 * which answers with a UIHandle for a fresh copy; the handle or FindRoot then gives UIWidgets for
 * single nodes. Widgets can be nested: AddChild puts one under another, and the subscript looks
 * one up by name.
 */
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Color.h"
#include "engine/scene/Node.h"
#include "game/framework/resource/SystemCall.h"

#include <any>
#include <vector>

namespace orvane {
class Resource;
}

namespace orvane::kernel {

// One part of a user interface, whatever kind of widget it is.
class UIWidget {
public:
    using EventListener = Callback<const std::vector<std::any>&>;

    virtual ~UIWidget() = default;

    // UIEngineWidget destroys the node here, not just the view, so other widgets on that node lose
    // it as well.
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
    // Null when nothing has that name, so the result needs a test before use.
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
    // UIEngineHandle makes a new view of the copy's root at each call, so two results differ as
    // pointers though they stand for one node.
    virtual Shared<UIWidget> Widget() = 0;
    virtual void SetParent(UIWidget& parent) = 0;
    // The bare node, where the subscript wraps the same node in a widget.
    virtual Handle<Node> GetChild(std::string_view path) const = 0;
    virtual Handle<Node> Transform() const = 0;
};

class UIDriver : public IDriver {
public:
    virtual Shared<UIHandle> Create(const Resource& resource) = 0;
    // Both forms give null when no active node fits.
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
