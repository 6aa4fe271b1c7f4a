/*
 * Turns a total of yells into a number of stamps, shows that many together at random places and
 * then takes its node away. The count is fixed in the constructor, before OnCreate starts Burst.
 */
#include "game/screens/coop/battle/social/YellStampEffect.h"

#include "engine/base/Random.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/screens/coop/battle/social/MultiStampManager.h"

namespace orvane {
namespace {

constexpr double duration = 15;
constexpr int placeCount = 10;

struct Level {
    int leastYells;
    int stamps;
};
// Highest threshold first, since StampCountFor takes the first match: 60 yells miss 100 and stop
// at 50, which gives 7. No entry may exceed placeCount, or Burst runs out of places.
constexpr Level levels[] = {{100, 10}, {50, 7}, {20, 5}, {5, 3}, {1, 1}};

} // namespace

int YellStampEffect::StampCountFor(int yellTotal) {
    for (const Level& level : levels)
        if (yellTotal >= level.leastYells) return level.stamps;
    return 0;
}

Routine YellStampEffect::Burst() {
    std::vector<Part<Image>> free;
    for (int place = 0; place < placeCount; ++place) free.emplace_back(GetNode(), fmt::format("stamp{}", place));
    for (int shown = 0; shown < count; ++shown) {
        const int stampId = Random::Range(1, MultiStampManager::stampCount); // The last one says good-bye.
        const auto image = free.begin() + Random::Range(0, static_cast<int>(free.size()));
        (*image)->SetSprite(MultiStampManager::SpriteOf(stampId));
        image->SetActive(true);
        PlayNamed(image->GetNode(), "");
        // A used place leaves the list, so no two stamps share one.
        free.erase(image);
    }
    co_await Seconds(duration);
    GetNode().Destroy();
}

} // namespace orvane
