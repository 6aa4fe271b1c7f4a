/*
 * Builds the marks of one figure and keeps them at its slot. `OnCreate` makes the parts and leaves
 * them hidden, `Show` brings them out, and `Follow` then updates position, buff counts and an
 * enemy's own marks each frame. The parts hang below one root node, whose active state decides
 * whether `Follow` does anything. Whether there is an HP bar also settles where the icon and buff
 * panel sit and whether the marks fade.
 */
#include "game/battle/field/units/UnitMarks.h"

#include "engine/scene/Template.h"
#include "game/battle/field/units/UnitFigure.h"
#include "game/battle/hud/BuffIcons.h"
#include "game/battle/hud/Gauges.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/EnemyUnit.h"
#include "game/data/character/CharacterData.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {
namespace {

// From the feet.
constexpr Vec2 iconUnderFeet{0, -25};
constexpr Vec2 iconBesideBar{112, -40};
constexpr Vec2 panelShift{76, 41}; // Brings a hero's panel beside the icon; under it the HUD would cover it.
constexpr Vec2 signOffset{50, 150};

constexpr float farAway = 150;

constexpr float highestSign = 180; // On the field; the HUD begins above.

} // namespace

// The cast sorts heroes from enemies once; later code only asks whether `enemy` is null.
UnitMarks::UnitMarks(const BattleContainer& battle, UnitFigure& figure)
    : battle(battle), figure(figure), enemy(dynamic_cast<const EnemyUnit*>(&figure.Unit())) {}

void UnitMarks::OnCreate() {
    Hide();
    Node& root = GetNode();
    // Enemies of a PvP party get no bar, so `hpBar` may be null even where `enemy` is set. It has
    // to exist before the icon is placed, because the icon's position depends on it.
    if (enemy && !battle.IsPvPParty()) hpBar = Instantiate("Hpbar", root).Get<EnemyHPBar>();
    buffInfo = Instantiate("status", root).Get<BuffInfo>();

    const int attribute = figure->Unit().Character().Attribute();
    elementIcon = Instantiate("elementBase", root);
    elementIcon->SetLocalPosition(hpBar ? iconBesideBar : iconUnderFeet);
    elementIcon->SetActive(!SpriteConstant::GetAttrBaseSpriteName(attribute).empty());
    Part<Image>(*elementIcon, "Base")->SetSprite(SpriteConstant::GetAttrBaseSpriteName(attribute));
    Part<Image>(*elementIcon, "Picture")->SetSprite(SpriteConstant::GetAttrPictSpriteName(attribute));

    if (!enemy) return;
    targetSite = Instantiate("Target", root);
    attackSign = Instantiate("enemyActionSign", root);
}

void UnitMarks::Show() {
    // Marks that are out already stay as they are, so the entry tween and the bar don't start
    // again. A figure that is fading out gets none.
    if (GetNode().IsActive() || !figure->IsShown()) return;
    GetNode().SetActive(true);
    PlayNamed(*elementIcon, "In");
    if (hpBar) {
        hpBar->StartHp({});
        hpBar->InitHp(enemy->ShownHp(), enemy->status.characterHp);
        hpBar->SetLevel(enemy->Character().Level());
    }
    // Places and fills the marks at once, so that they don't appear for a frame where they stood
    // before.
    Follow();
}

void UnitMarks::Follow() {
    if (!GetNode().IsActive()) return;
    const Vec2 home = figure->Slot().WorldPosition();
    GetNode().SetWorldPosition(home);
    // A bar can be read by itself, but a mere sign on empty ground looks lost.
    if (!hpBar) GetNode().SetOpacity(1 - 0.8f * std::min((figure->Feet() - home).Length() / farAway, 1.f));
    CountBuffs();
    if (enemy) FollowEnemy();
}

void UnitMarks::CountBuffs() {
    const EnhanceList& enhances = figure->Unit().enhances;
    // The panel is recounted only when the list's revision has changed. The exchange stores the
    // new revision while it compares the old one. With five held buffs, two of them debuffs, the
    // panel gets 3 and 2.
    if (!buffInfo || std::exchange(buffRevision, enhances.Revision()) == enhances.Revision()) return;
    const std::vector<Enhance> held = enhances.GetBattleBuff();
    const auto debuffs = std::ranges::count(held, true, &Enhance::isDebuff);
    buffInfo->SetCounts(static_cast<int>(std::ssize(held) - debuffs), static_cast<int>(debuffs),
                        hpBar ? Vec2{} : panelShift);
}

void UnitMarks::FollowEnemy() {
    if (hpBar) hpBar->SetHp(enemy->ShownHp(), enemy->status.characterHp);

    targetSite->SetActive(battle.units.MarkedTarget() == enemy);
    if (targetSite->IsActive()) targetSite->SetWorldPosition(figure->Middle());

    attackSign->SetActive(enemy->IsSignVisible());
    // The figure's warning flash lasts no longer than the sign.
    if (!attackSign->IsActive()) return figure->EndUnitFlush();
    // Over the head of one that is taller than the usual place, so that its face stays free.
    const float head = figure->RestBounds().max.y * figure->Slot().Scale().y;
    const Vec2 place = figure->Feet() + Vec2{signOffset.x, std::max(signOffset.y, head)};
    // With the feet at height 0 and a head at 220, the sign would stand at 220 and is held at 180;
    // with the feet at -100 it stands at 120.
    attackSign->SetWorldPosition({place.x, std::min(place.y, highestSign)});
}

} // namespace orvane
