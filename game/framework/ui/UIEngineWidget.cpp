/*
 * Chooses a widget class by the components a node carries and passes reads and writes on to them.
 * Create is the common way in: the handle, the driver and the subscript below all use it, so a
 * child gets the class that suits its own node. Widgets keep only the node's handle and look the
 * component up at each call.
 */
#include "game/framework/ui/UIEngineWidget.h"

#include "engine/base/Log.h"
#include "engine/draw/Layer.h"
#include "engine/ui/Image.h"
#include "engine/ui/TapArea.h"
#include "engine/ui/Text.h"

namespace orvane {

Shared<kernel::UIWidget> UIEngineWidget::Create(const Handle<Node>& node) {
    if (!node) {
        Log::Error("a widget was requested for a missing object");
        return nullptr;
    }
    // The order matters for nodes with several components: one with both a TapArea and an Image
    // has to become a button, or its label could not be reached through Text.
    if (node->Get<Layer>()) return MakeShared<UIEngineCanvas>(*node);
    if (node->Get<TapArea>()) return MakeShared<UIEngineButton>(*node);
    if (const Handle<Image> image = node->Get<Image>()) {
        // The rectangle from 0, 0 to 1, 1 covers the whole picture; one from 0, 0 to 0.5, 1 covers
        // half and leads to UIEngineRawImage.
        if (image->TextureRect() != Rect{{0, 0}, {1, 1}}) return MakeShared<UIEngineRawImage>(*node);
        return MakeShared<UIEngineImage>(*node);
    }
    // The qualifier is needed because a plain Text would name the member function here.
    if (node->Get<orvane::Text>()) return MakeShared<UIEngineText>(*node);
    return MakeShared<UIEngineWidget>(*node);
}

void UIEngineWidget::Dispose() {
    if (engineObject) engineObject->Destroy();
}

void UIEngineWidget::AddChild(UIWidget& child) {
    child.Transform()->SetParent(*engineObject);
    // Whatever scale the child had before, it now appears at its new parent's scale.
    child.Transform()->SetScale(1);
}

Shared<kernel::UIWidget> UIEngineWidget::operator[](std::string_view name) {
    if (const Handle<Node> child = engineObject->Child(name)) return Create(child);
    Log::Error("{}がないよ。", name);
    return nullptr;
}

std::string UIEngineButton::Text() const {
    return Transform()->Find<orvane::Text>("Text")->GetText();
}

void UIEngineButton::SetText(std::string text) {
    Transform()->Find<orvane::Text>("Text")->SetText(text);
}

std::string UIEngineText::Text() const {
    return Transform()->Get<orvane::Text>()->GetText();
}

void UIEngineText::SetText(std::string text) {
    Transform()->Get<orvane::Text>()->SetText(text);
}

void UIEngineImage::SetColor(Color color) {
    Transform()->Get<Image>()->SetColor(color);
}

void UIEngineImage::SetNativeSize() {
    Transform()->Get<Image>()->SetNativeSize();
}

void UIEngineImage::SetSprite(SpritePtr sprite) {
    Transform()->Get<Image>()->SetSprite(std::move(sprite));
}

void UIEngineRawImage::SetColor(Color color) {
    Transform()->Get<Image>()->SetColor(color);
}

SpritePtr UIEngineRawImage::Texture() const {
    return Transform()->Get<Image>()->GetSprite();
}

void UIEngineRawImage::SetTexture(SpritePtr texture) {
    Transform()->Get<Image>()->SetSprite(std::move(texture));
}

} // namespace orvane
