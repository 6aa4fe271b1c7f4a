/*
 * Lets game code handle a user interface through widgets, without knowing which engine components
 * a node carries. A loaded template becomes a handle that owns no more than a reference to its
 * copy in the scene, and widgets are made from nodes on demand. A widget keeps no state besides
 * its node, so two widgets on one node see each other's changes. Lookups by name give null when
 * nothing is found.
 */
#include "game/waiting/resources/UI.h"

#include "engine/base/Log.h"
#include "engine/draw/Layer.h"
#include "engine/scene/Tag.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/TapArea.h"
#include "engine/ui/Text.h"
#include "game/framework/Boot.h"

namespace orvane::kernel {

Shared<UIHandle> UI::Create(const Resource& resource) {
    return UIEngine::Driver().Create(resource);
}

Shared<UIWidget> UI::FindRoot(std::string_view name) {
    return UIEngine::Driver().FindRoot(name);
}

Shared<UIWidget> UI::FindRoot(std::string_view name, std::string_view tag) {
    return UIEngine::Driver().FindRoot(name, tag);
}

} // namespace orvane::kernel

namespace orvane {

static const Resource::Class<ResourceUIEngine> uiResource(Resource::TypeName::UIEngine);
static const Boot::Step uiDriver([] { kernel::UI::RegisterDriver(std::make_unique<UIEngine::Driver>()); });

Task<> ResourceUIEngine::Setup(NamedAsset asset) {
    // Loading is finished only with a template in hand; otherwise the failure has already been
    // logged.
    if (TakeTemplate(asset)) FinishToLoad();
    co_return;
}

void ResourceUIEngine::Dispose() {
    Log::Warn("{}: disposal is not implemented; the template stays loaded", Name());
}

// The order of the tests decides for nodes that carry several components. A node with both a
// TapArea and an Image becomes a button, and one with a Layer is a canvas whatever else it has.
Shared<kernel::UIWidget> UIEngineWidget::Create(const Handle<Node>& node) {
    if (!node) {
        Log::Error("a widget was requested for a missing object");
        return nullptr;
    }
    if (node->Get<Layer>()) return MakeShared<UIEngineCanvas>(*node);
    if (node->Get<TapArea>()) return MakeShared<UIEngineButton>(*node);
    if (const Handle<Image> image = node->Get<Image>()) {
        // The rectangle from 0, 0 to 1, 1 covers the whole picture. Any other, such as one of half
        // the width, makes it a raw image.
        if (image->TextureRect() != Rect{{0, 0}, {1, 1}}) return MakeShared<UIEngineRawImage>(*node);
        return MakeShared<UIEngineImage>(*node);
    }
    // The type is qualified because inside this class the plain name means the method Text.
    if (node->Get<orvane::Text>()) return MakeShared<UIEngineText>(*node);
    return MakeShared<UIEngineWidget>(*node);
}

void UIEngineWidget::Dispose() {
    if (engineObject) engineObject->Destroy();
}

void UIEngineWidget::AddChild(UIWidget& child) {
    child.Transform()->SetParent(*engineObject);
    // Set after the move, so the child ends with a scale of 1 under its new parent, whatever it
    // had before.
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

UIEngineHandle::UIEngineHandle(const ResourceUIEngine& resource) : uiObject(resource.Instantiate()) {}

Shared<kernel::UIWidget> UIEngineHandle::Widget() {
    // The kind is chosen anew at each call, from what the node carries at that moment.
    return UIEngineWidget::Create(uiObject);
}

Shared<kernel::UIWidget> UIEngineHandle::operator[](std::string_view objectName) {
    const Handle<Node> child = GetChild(objectName);
    // GetChild has logged a missing child already; passing it on to Create would log a second
    // error.
    return child ? UIEngineWidget::Create(child) : nullptr;
}

Handle<Node> UIEngineHandle::GetChild(std::string_view path) const {
    const Handle<Node> child = uiObject->Child(path);
    if (!child) Log::Error("{} がないよ。", path);
    return child;
}

} // namespace orvane

namespace orvane::UIEngine {

Shared<kernel::UIHandle> Driver::Create(const Resource& resource) {
    // Casting to a reference makes a resource of another class throw `std::bad_cast` rather than
    // give null.
    return MakeShared<UIEngineHandle>(dynamic_cast<const ResourceUIEngine&>(resource));
}

Shared<kernel::UIWidget> Driver::FindRoot(std::string_view name) {
    const Handle<Node> node = World::Current().FindActive(name);
    // A root that is not found is an ordinary answer here, so it returns null without the error
    // that Create logs.
    return node ? UIEngineWidget::Create(node) : nullptr;
}

Shared<kernel::UIWidget> Driver::FindRoot(std::string_view name, std::string_view tag) {
    // Nodes with the tag but another name are passed over, and the first match in the order of the
    // tag's list wins.
    for (const Handle<Node>& node : Tag::FindActive(tag))
        if (node->Name() == name) return UIEngineWidget::Create(node);
    return nullptr;
}

} // namespace orvane::UIEngine
