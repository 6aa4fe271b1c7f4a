#pragma once

#include "engine/scene/Part.h"

namespace orvane {

class Image;

// The party's treasure in the HUD, on the template "Treasure": a count of wooden boxes, or one step box whose rarity
// rises. After a win, sparks fly into it from the fallen enemies.
class DropBoxView : public Component {
public:
    struct Parts {
        Part<Image> box{"BoxImage"};
        Part<Node> count{"BoxNum"};
        Part<Node> plate{"Plate", Presence::Optional};
        Part<Image> ones{"BoxNumOne"};
        Part<Image> tens{"BoxNumTen"};
    };

    void InitializeNormal(int num);
    // By `TREASURE_BOX_RARITY`.
    void InitializeRare(int rarity);

    // Draws the eye with its tweens "Appear".
    Task<> Appear();
    // `num` is the new total. The sparks start at `from`, a point of the canvas. Both end when the box has changed; a
    // rarity that does not rise shows nothing.
    Task<> DropNormal(int num, Vec2 from);
    Task<> DropRare(int rarity, Vec2 from);

    void OnCreate() override;

private:
    Task<> FlyIn(Vec2 from);
    void ShowBox(int rarity);
    void ShowCount(int num);

    Parts parts;
    int boxRarity = 0;
};

} // namespace orvane
