/*
 * Puts the picture of the quest's area on the node, at its own size and at the place that the
 * quest's data gives. The blur is added whether or not a picture was found.
 */
#include "game/screens/home/parts/MyPageBgController.h"

#include "engine/data/Json.h"
#include "engine/ui/Image.h"
#include "game/screens/home/MyPageSceneController.h"
#include "game/screens/home/parts/MapTextureBlur.h"

#include <filesystem>

namespace orvane {

namespace {

constexpr float depth = 500;
constexpr float blurSize = 3;
constexpr Vec2 blurTarget{388, -51};
constexpr float blurRadius = 170;

// Written as {"x":0,"y":0}. A text that says nothing leaves the picture in the middle.
Vec2 ReadCoordinate(std::string_view json) {
    int x = 0;
    int y = 0;
    // A failed read drops both numbers, so a coordinate of which only x was read is not used by
    // half.
    if (!ReadJsonMembers(json, {{"x", &x, &shapeOf<int>}, {"y", &y, &shapeOf<int>}})) return {};
    return {float(x), float(y)};
}

void ShowArea(Node& node, const api::CacheMasterQuest& quest, const LoadedAssets& assets) {
    const auto archive = assets.Archive(quest.mypage_resource_path);
    // The sprite bears the archive's file name without folder and extension: "a/b/town.x" would
    // give "town".
    const std::string name = std::filesystem::path(quest.mypage_resource_path).stem();
    const SpritePtr picture = archive ? archive->Get<Sprite>(name) : nullptr;
    // Leaves before anything on the node is changed, so sprite, size, place and depth stay
    // together as they were.
    if (!picture) return;

    Image& image = *node.Get<Image>();
    image.SetSprite(picture);
    image.SetNativeSize();
    node.SetWorldPosition(ReadCoordinate(quest.mypage_coordinate));
    node.SetZ(depth);
}

} // namespace

void MyPageBgController::Initialize(MyPageSceneController& home) {
    if (const auto quest = home.AreaQuest()) ShowArea(GetNode(), *quest, home.Assets());
    // Comes after ShowArea, because Initialize at once computes the focus from the node's
    // position, which ShowArea may have moved.
    GetNode().Add<MapTextureBlur>().Initialize(blurSize, blurTarget, blurRadius);
}

} // namespace orvane
