/*
 * Puts each incoming stamp on the battle screen for a few seconds and settles which picture
 * belongs to a stamp id. AddStamp starts a Show routine for each call, so several stamps can be up
 * at once.
 */
#include "game/screens/coop/battle/social/MultiStampManager.h"

#include "engine/base/Random.h"
#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "game/data/master/MasterContainer.h"

namespace orvane {
namespace {

constexpr double shownSeconds = 3;
constexpr Vec2 middle{330, 217};
constexpr int spread = 280;

} // namespace

std::vector<int> MultiStampManager::OfferedStamps() {
    std::vector<int> ids;
    for (int id = 1; id <= stampCount; ++id) {
        if (!MasterContainer::GetStampMaster(id))
            MasterContainer::SetStampMaster({.stamp_id = id, .resource_path = SpriteOf(id)});
        ids.push_back(id);
    }
    return ids;
}

std::string MultiStampManager::SpriteOf(int stampId) {
    const auto master = MasterContainer::GetStampMaster(stampId);
    // Id 7 without master data gives "stamp_img_007", and OfferedStamps stores that same name when
    // it fills a gap.
    return master ? master->resource_path : fmt::format("stamp_img_{:03}", stampId);
}

Routine MultiStampManager::Show(int stampId) {
    const Handle<Node> stamp = Instantiate("Stamp", GetNode());
    Part<Image>(*stamp, "Picture")->SetSprite(SpriteOf(stampId));
    // Only x varies: 330 give or take 280 lies between 50 and 610.
    stamp->SetLocalPosition(middle + Vec2{static_cast<float>(Random::Range(-spread, spread)), 0});
    co_await Seconds(shownSeconds);
    stamp->Destroy();
}

} // namespace orvane
