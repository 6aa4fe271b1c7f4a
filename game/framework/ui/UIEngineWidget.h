#pragma once

#include "engine/draw/Sprite.h"
#include "game/framework/ui/UI.h"

namespace orvane {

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

} // namespace orvane
