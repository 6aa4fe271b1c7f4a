/*
 * Lays the ground as copies of one hidden tile, placed under this component's node. A tile's name
 * is built from its column and row and is the only record of it: Create sets the name, and Replace
 * finds the tile by it.
 */
#include "game/map/CommonMapBgController.h"

#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "engine/ui/Collider.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

const auto commonMapBgElement = ElementType::Behaviour<CommonMapBgController>("CommonMapBgController");

std::string TileName(int column, int row) {
    // The row comes first: column 3, row 12 gives "Town_12_03".
    return fmt::format("Town_{:02}_{:02}", row, column);
}

} // namespace

void CommonMapBgController::Read(const Attributes& attributes) {
    townOrigin = attributes.Part("townOrigin");
}

void CommonMapBgController::Create(int column, int row, SpritePtr sprite, int scale) {
    Node& tile = townOrigin->Copy(GetNode());
    tile.SetName(TileName(column, row));
    // Rows grow downwards, hence the minus. Column 2, row 1 at scale 2 lies at 512, -256.
    tile.SetLocalPosition({float(column * BlockSize / scale), float(-row * BlockSize / scale)});
    ShowSprite(Part<Image>(tile, "Image"), std::move(sprite));
    // The copy comes from a hidden part and has to be switched on.
    tile.SetActive(true);
}

void CommonMapBgController::Replace(int column, int row, SpritePtr sprite) {
    const Handle<Node> tile = GetNode().Child(TileName(column, row));
    if (!tile) return Log::Error("The ground has no tile {}", TileName(column, row));
    ShowSprite(Part<Image>(*tile, "Image"), std::move(sprite));
}

void CommonMapBgController::SetCollider(int width, int height) {
    const Vec2 size = Vec2{float(width), float(height)} * BlockSize;
    // The box is set by its centre: 3 by 2 tiles make 1536 by 1024 around 768, -512, which puts
    // its upper left corner on the origin.
    GetNode().GetOrAdd<Collider>().SetBox({size.x / 2, -size.y / 2}, size);
}

} // namespace orvane
