/*
 * Switches numbered star parts on or off to show a rarity.
 */
#include "game/ui/icon/RarityImageController.h"

#include "engine/scene/ElementType.h"

namespace orvane {

namespace {
const auto rarityImageElement = ElementType::Behaviour<RarityImageController>("RarityImageController");
} // namespace

void RarityImageController::ShowStars(const Node& root, std::string_view prefix, int count) {
    // The first missing number ends the walk, so numbering must have no gap.
    for (int number = 1; const Handle<Node> star = root.Find(fmt::format("{}{}", prefix, number)); ++number)
        star->SetActive(number <= count);
}

} // namespace orvane
