/*
 * Builds number badges from a template. Create moves the template's parts under the target node,
 * adds the component, whose OnCreate binds those parts, and then sets the text. The template has
 * to be loaded beforehand through LoadResource; otherwise Create logs an error and returns null.
 */
#include "game/ui/CommonBadgeBase.h"

#include "engine/base/Log.h"
#include "engine/base/Utf8.h"
#include "engine/data/AssetLibrary.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/media/assets/AppAssetManager.h"

namespace orvane {
namespace {

const auto commonBadgeBaseCheck = PartsCheck::Of<CommonBadgeBase::Parts>(
    std::string(CommonBadgeBase::BADGE_TEMPLATE_PATH), std::string(CommonBadgeBase::BADGE_TEMPLATE_NAME));

constexpr float widthForThree = 62;
constexpr float widthForFour = 72;

const auto commonNewIconElement = ElementType::Part<CommonNewIcon>("NewIcon");

} // namespace

Task<> CommonBadgeBase::LoadResource() {
    AppAssetManager::Keep(co_await AppAssetManager::Load(BADGE_TEMPLATE_PATH));
}

Handle<CommonBadgeBase> CommonBadgeBase::Create(Node& target, std::string_view text) {
    // The child "Bg" shows that the node already has its parts, so a further call changes only the
    // text.
    if (!target.Child("Bg")) {
        const auto look = AssetLibrary::Find<Template>(BADGE_TEMPLATE_NAME);
        if (!look) {
            Log::Error("The badge template has not been loaded; {} shows no badge.", target.Path());
            return nullptr;
        }
        // The target takes the place of the template's root, so only the children are wanted. Each
        // move shortens the list, which is why the loop takes the first child until none is left.
        Node& parts = look->Instantiate();
        while (parts.ChildCount() > 0) parts.ChildAt(0).SetParent(target);
        parts.Destroy();
    }
    // Comes after the parts have moved, because OnCreate binds them by name.
    CommonBadgeBase& badge = target.GetOrAdd<CommonBadgeBase>();
    badge.SetBadgeText(text);
    return badge;
}

std::string CommonBadgeBase::CountText(int count) {
    return count < 1 ? "" : count > 99 ? "99+" : std::to_string(count);
}

void CommonBadgeBase::SetBadgeText(std::string_view text) {
    parts.text->SetText(text);
    parts.text.SetActive(!text.empty());
    parts.bubble.SetActive(!text.empty());

    const std::size_t length = utf8::Utf16Length(text);
    // "99+" has length 3 and sets the width to 62; the height stays as it is.
    if (length == 3 || length == 4) GetNode().SetSize({length == 3 ? widthForThree : widthForFour, GetNode().Size().y});
}

void CommonBadgeBase::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.text->SetWrap(false);
}

Task<> CommonNewIcon::LoadResource() {
    AppAssetManager::Keep(co_await AppAssetManager::Load(Archives::newIcon));
}

void CommonNewIcon::OnCreate() {
    if (const auto look = AssetLibrary::Find<Template>("CommonNewIcon"))
        look->Instantiate(GetNode());
    else
        Log::ErrorOnce("The template of the NEW mark has not been loaded.");
}

} // namespace orvane
