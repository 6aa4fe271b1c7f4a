#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "game/ui/view/DigitRow.h"

#include <optional>

namespace orvane {

// The plate at a stage's foot that tells of an item and, on a defence map, of a bonus. It has room for one of them, so
// two take turns.
class CommonMapStageBadge : public Component {
public:
    // In seconds: each fades in, stays, fades out, and leaves the plate empty for a moment.
    struct Rhythm {
        float fade;
        float show;
        float pause;
    };

    void ShowItem(SpritePtr typeIcon, int count);
    void ShowBonus(int count); // Without a number for 0.
    void HideItem() { Show(parts.item, false); }
    void HideBonus() { Show(parts.bonus, false); }
    void Alternate(Rhythm value) { rhythm = value; }
    Node& Item() const { return *parts.item; }

    void OnCreate() override;
    void OnUpdate() override;

    struct Parts {
        Part<Node> plate{"Bg"};
        Part<Node> item{"BuffItem"};
        Part<Image> itemIcon{"BuffItem/TypeIcon"};
        Part<DigitRow> itemCount{"BuffItem/Count"};
        Part<Node> bonus{"BuffBonus"};
        Part<DigitRow> bonusCount{"BuffBonus/Count"};
    };

private:
    void Show(const Part<Node>& content, bool isShown);
    float OpacityAt(float seconds) const;

    Parts parts;
    std::optional<Rhythm> rhythm;
    float elapsed = 0; // Since the item's turn began.
};

} // namespace orvane
