#pragma once

#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"

namespace orvane {

// The ground of a stage map: square tiles, counted from the upper left one, whose corner is the map's origin.
// `<CommonMapBgController townOrigin="Tile"/>`; the tile is a hidden part with a sprite "Image".
class CommonMapBgController : public Component {
public:
    static constexpr int BlockSize = 512;

    // A tile without a picture stays empty. `scale` divides the distance between tiles.
    void Create(int column, int row, SpritePtr sprite, int scale = 1);
    // A tile that was never laid is logged.
    void Replace(int column, int row, SpritePtr sprite);
    // Makes that many tiles the surface of the map's gestures.
    void SetCollider(int width, int height);

    void Read(const Attributes& attributes) override;

private:
    Handle<Node> townOrigin;
};

} // namespace orvane
