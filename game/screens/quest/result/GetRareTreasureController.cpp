/*
 * Plays a chest's opening on the node's Skeleton, with the rarity choosing the animation.
 * PlayTreasure suspends until the skeleton reports completion and then lingers briefly, so its
 * caller may remove the chest as soon as the task ends.
 */
#include "game/screens/quest/result/GetRareTreasureController.h"

#include "engine/draw/Skeleton.h"
#include "engine/scene/Node.h"
#include "game/media/sound/AppSound.h"
#include "game/server/CommonConstant.h"

namespace orvane {
namespace {

constexpr float lingerSeconds = 0.4f;

std::string_view AnimationOf(int rarity) {
    using enum CommonConstant::TREASURE_BOX_RARITY;
    switch (rarity) {
    case WOOD: return "Wooden";
    case SILVER: return "Silver";
    case GOLD: return "Golden";
    case RAINBOW: return "Rainbow";
    default: return {};
    }
}

} // namespace

Task<> GetRareTreasureController::PlayTreasure(int rarity) {
    const Handle<Skeleton> chest = GetNode().Get<Skeleton>();
    // Leaves before the node is activated, so a rarity without an animation shows nothing.
    if (!chest || !chest->HasAnimation(AnimationOf(rarity))) co_return;

    const Pending<bool> opened;
    // Connected before Play, so that the end of the animation cannot be missed.
    chest->Completed.Connect(this, [opened](std::string_view) { opened.Resolve(true); });
    GetNode().SetActive(true);
    chest->SetMixTime(0);
    chest->Play(AnimationOf(rarity), false);
    AppSound::PlaySe(AppSound::se_map_takarahennka, "QuestResult");
    co_await opened;
    co_await Seconds(lingerSeconds);
}

} // namespace orvane
