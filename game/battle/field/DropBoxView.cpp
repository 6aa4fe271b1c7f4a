/*
 * Shows the treasure gained so far: either a wooden box with a count, or a single box of some
 * rarity without one. The Initialize calls set a state at once, while the Drop tasks first let
 * sparks fly from the given point to the box and change the picture when they have arrived. The
 * rarity on show is remembered, because a rare drop is played only if it is better than that.
 */
#include "game/battle/field/DropBoxView.h"

#include "engine/draw/Camera.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "game/battle/field/FieldLooks.h"
#include "game/battle/field/numbers/Digits.h"
#include "game/data/quest/TreasureSummary.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/Particles.h"

namespace orvane {
namespace {

const auto dropBoxViewElement = ElementType::Behaviour<DropBoxView>("DropBoxView");
const auto dropBoxViewCheck = PartsCheck::Of<DropBoxView::Parts>(Archives::battleUi, "Treasure");

using Rarity = CommonConstant::TREASURE_BOX_RARITY;

// The order is the ranking: StepOf turns a box's position into its step, so a new box belongs at
// its rank.
constexpr int boxes[] = {Rarity::WOOD, Rarity::SILVER, Rarity::GOLD, Rarity::RAINBOW};
constexpr int mostShown = 99;

// From 1 for wood; 0 for what is no box.
int StepOf(int rarity) {
    const auto* box = std::ranges::find(boxes, rarity);
    // Silver is at index 1 and gives 2; a rarity that is not in the list gives 0, below wood.
    return box == std::end(boxes) ? 0 : static_cast<int>(box - boxes) + 1;
}

void Sound(std::string_view cue) {
    using enum AppSound::OverlapType;
    AppSound::Play({.sheet = AppSound::CueSheetNameCommonSe,
                    .cue = cue,
                    .group = "QuestBattle",
                    .overlap = OTHER,
                    .channelOverlap = AFTER});
}

} // namespace

void DropBoxView::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    // Begins with no box and no count until it is told otherwise.
    InitializeNormal(0);
}

void DropBoxView::InitializeNormal(int num) {
    ShowBox(num > 0 ? Rarity::WOOD : Rarity::NONE);
    ShowCount(num);
}

void DropBoxView::InitializeRare(int rarity) {
    ShowBox(rarity);
    // A rare box has no number; zero hides the count and its plate.
    ShowCount(0);
}

Task<> DropBoxView::Appear() {
    co_await PlayNamed(GetNode(), "Appear");
}

Task<> DropBoxView::DropNormal(int num, Vec2 from) {
    co_await FlyIn(from);
    // `num` is the new total to show, not an amount to add, and it appears when the sparks have
    // landed.
    InitializeNormal(num);
    SetViewPriority(Instantiate("TreasureBoxDrop", parts.box.GetNode()), ViewPriorityType::FRONT_EFFECT);
    // Not awaited: the task is done while the box is still moving.
    PlayNamed(parts.box.GetNode(), "Get");
    Sound(AppSound::se_map_takara);
}

Task<> DropBoxView::DropRare(int rarity, Vec2 from) {
    // From silver to gold is 3 - 2 = 1 step, from no box to gold 3 - 0 = 3. An equal or lesser box
    // gives zero or less and returns before any sparks fly.
    const int steps = StepOf(rarity) - StepOf(boxRarity);
    if (steps <= 0) co_return;
    co_await FlyIn(from);

    // Two steps or more share the stronger show.
    const std::string level = steps == 1 ? "UpgradeLv1" : "UpgradeLv2";
    // Hangs beside the box rather than on it, so that the box's own animation does not carry it
    // along. With the same parent, the box's local position can be copied as it is.
    Node& upgrade = Instantiate("TreasureBoxRareUpgrade", *parts.box.GetNode().Parent());
    upgrade.SetLocalPosition(parts.box.GetNode().LocalPosition());
    SetViewPriority(upgrade, ViewPriorityType::UI_EFFECT);
    Part<Node>(upgrade, level).SetActive(true);
    PlayNamed(parts.box.GetNode(), "Upgrade");
    Sound(AppSound::se_map_takarahennka);
    // This wait covers the change: the old box stays visible until the upgrade has played, and the
    // new one is set afterwards.
    co_await PlayNamed(upgrade, level, nullptr, TweenScope::Node);

    ShowBox(rarity);
    PlayNamed(parts.box.GetNode(), "Get");
    Sound(AppSound::se_map_takara);
}

Task<> DropBoxView::FlyIn(Vec2 from) {
    const Handle<Node> sparks = Instantiate("TreasureBoxGet", GetNode());
    // `from` is a point on the canvas and has to be converted, because the sparks hang below this
    // node.
    sparks->SetLocalPosition(CanvasToLocal(GetNode(), from));
    SetViewPriority(*sparks, ViewPriorityType::FRONT_EFFECT);
    sparks->Add<ParticleOrbitalTracking>().SetMoveToPos(parts.box.GetNode());
    const Handle<ParticleSystem> system = sparks->Find<ParticleSystem>("GetEffect");
    // Ends when the particles have died out, and at once if the template has no such system.
    co_await Until([system] { return !system || !system->IsAlive(); });
    sparks->Destroy();
}

// Its node stays, because the sparks aim at it.
void DropBoxView::ShowBox(int rarity) {
    // Kept for DropRare, which compares the next box with it.
    boxRarity = rarity;
    const std::string_view sprite = TreasureBoxSpriteName(rarity);
    parts.box->SetEnabled(!sprite.empty());
    if (!sprite.empty()) parts.box->SetSprite(sprite);
}

// A single digit stands in the place of the tens, next to the sign.
void DropBoxView::ShowCount(int num) {
    // Counts above 99 are shown as 99, since there is room for two digits.
    const std::vector<int> digits = DigitsOf(std::clamp(num, 0, mostShown));
    parts.count.SetActive(num > 0);
    parts.plate.SetActive(num > 0);
    // The digits come with the ones first: 42 puts 4 here and 2 in the ones. For a 7 both ends of
    // the list are the same digit, and the ones are hidden below.
    parts.tens->SetSprite(DigitSprite("questinfo_ire_num", digits.back()));
    parts.ones->SetSprite(DigitSprite("questinfo_ire_num", digits.front()));
    parts.ones.SetActive(digits.size() > 1);
}

} // namespace orvane
