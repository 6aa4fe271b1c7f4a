/*
 * Answers each hit that the rules report with a number, effects, a sound and a flinch, all within
 * the handler of one signal. `Show` first asks for the number and then branches by the kind of
 * hit; damage takes the longest way, through marks on the body, the flinch and the camera. Effects
 * at the feet hang on the figure, while those on the body stand at a fixed point of the front
 * layer. Buffs go to a component on the target's node, which gathers those of the same frame into
 * one pop-up.
 */
#include "game/battle/field/HitShow.h"

#include "engine/base/Clock.h"
#include "engine/scene/Pace.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "game/battle/field/EffectManager.h"
#include "game/battle/field/FieldLooks.h"
#include "game/battle/field/numbers/DamageManager.h"
#include "game/battle/field/units/FieldUnits.h"
#include "game/battle/field/units/SkeletonEventLinkerParam.h"
#include "game/battle/field/units/UnitFigure.h"
#include "game/battle/hud/BuffIcons.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleView.h"
#include "game/battle/rules/units/Enhance.h"
#include "game/battle/rules/units/UnitBase.h"
#include "game/media/sound/AppSound.h"
#include "game/server/CommonConstant.h"

namespace orvane {
namespace {

using Kind = BattleHit::Kind;
using Option = DamageNum::DamageOption;
using namespace CommonConstant;

constexpr float bodyHeight = 125; // Where the templates of hits expect the middle of their target.

// `NoEffect` means that no number appears. Late damage, buffs and removals end there by way of the
// default.
Option OptionOf(Kind kind) {
    switch (kind) {
    case Kind::Damage: return Option::None;
    case Kind::Invincible: return Option::Invincible;
    case Kind::Shield: return Option::Shield;
    case Kind::ShieldBreak: return Option::ShieldBreak;
    case Kind::Heal:
    case Kind::ItemHeal: return Option::Heal;
    case Kind::Miss: return Option::Miss;
    default: return Option::NoEffect;
    }
}

// A change of one value is told from that of another; all other changes sound alike.
std::string_view CueOf(const Enhance& enhance) {
    switch (enhance.type) {
    case BUFF_TYPE::UP_PERCENT_ATK:
    case BUFF_TYPE::UP_VALUE_ATK: return AppSound::se_battle_at_atk_up;
    case BUFF_TYPE::UP_PERCENT_DEF:
    case BUFF_TYPE::UP_VALUE_DEF: return AppSound::se_battle_at_def_up;
    case BUFF_TYPE::UP_PERCENT_SPD:
    case BUFF_TYPE::UP_VALUE_SPD: return AppSound::se_battle_at_spd_up;
    case DEBUFF_TYPE::DOWN_PERCENT_ATK: return AppSound::se_battle_at_atk_down;
    case DEBUFF_TYPE::DOWN_PERCENT_DEF: return AppSound::se_battle_at_def__down;
    case DEBUFF_TYPE::DOWN_PERCENT_SPD: return AppSound::se_battle_at_spd_down;
    default: return enhance.isDebuff ? AppSound::se_battle_at_verse_down : AppSound::se_battle_at_verse_up;
    }
}

} // namespace

// Holds one pop-up for buffs and one for debuffs, each with the frame it was made in and the
// number of signs it has so far. The first sign of a pop-up is the icon that the template brings
// along; later ones are copies of it, switched on by a routine after a delay that grows with their
// place in the row.
BuffEffect::BuffEffect(EffectManager& effects) : effects(effects) {}

void BuffEffect::AddBuff(int buffType, bool isDebuff) {
    constexpr float secondsBetweenSigns = 0.3f;
    constexpr float depthBetweenSigns = 5;

    PopUp& popUp = isDebuff ? debuffs : buffs;
    // A new pop-up also sets `signs` back to 0, since the braces leave that member out. If the
    // effect is missing, the handle stays empty and the next call tries again.
    if (!popUp.effect || popUp.frame != Clock::FrameCount())
        popUp = {effects->AddEffect(isDebuff ? "DebuffAll" : "BuffAll", GetNode(), {0, 0, -10}), Clock::FrameCount()};
    if (!popUp.effect) return;

    const int earlier = popUp.signs++;
    const Part<Node> first(*popUp.effect, "IconAll");
    // Copied while the first sign is in place, so a copy starts with the picture of the first and
    // gets its own on the next line.
    Node& sign = earlier == 0 ? *first : first->Copy();
    Part<Image>(sign, "icon")->SetSprite(BuffIcons::GetBuffIcon(buffType));
    if (earlier == 0) return;

    // The third sign has two before it: it lies 10 nearer than the first and appears after 0.6
    // seconds.
    sign.SetZ(sign.Z() - depthBetweenSigns * earlier);
    sign.SetActive(false);
    Start(ShowLater(sign, secondsBetweenSigns * earlier));
}

// Takes a handle and tests it after the wait, because the sign may be destroyed together with its
// pop-up in the meantime.
Routine BuffEffect::ShowLater(Handle<Node> sign, float seconds) {
    co_await PacedSeconds(*sign, seconds);
    if (sign) sign->SetActive(true);
}

void HitShow::OnCreate() {
    numbers = Part<DamageManager>(field, "Damage");
    battle.view.HitLanded.Connect(this, [this](const BattleHit& hit) { Show(hit); });
    battle.view.Overkilled.Connect(this, [] {
        using enum AppSound::OverlapType;
        AppSound::Play(
            {.sheet = AppSound::bgm_overkill, .cue = AppSound::bgm_overkill, .group = "QuestBattle", .overlap = OTHER});
    });
}

// The number comes first for all kinds, and `ShowNumber` itself drops those that have none. Late
// damage is merely heard: it has neither number, mark nor flinch.
void HitShow::Show(const BattleHit& hit) {
    UnitFigure& target = units.FigureOf(hit.target);
    ShowNumber(hit, target);
    switch (hit.kind) {
    case Kind::Damage: return ShowDamage(hit, target);
    case Kind::LateDamage: return PlayBlow(hit);
    case Kind::Invincible:
        effects.AddEffect("Invincible77DamageParticle", EffectLayer::Front, {target.Middle().x, target.Middle().y});
        return PlaySe(AppSound::se_battle_nodamage1);
    case Kind::Shield: AddOnBody("HitShield", target); return PlaySe(AppSound::se_battle_nodamage3);
    case Kind::Miss: AddOnBody("EvasionAttack", target); return PlaySe(AppSound::se_battle_nodamage2);
    case Kind::Heal: AddAtFeet("Heal", target); return PlaySe(AppSound::se_battle_at_heal);
    case Kind::RemovalBuff:
        AddAtFeet("BuffEvasionUp", target, hit.target.IsEnemy());
        return PlaySe(AppSound::se_battle_at_verse_down);
    case Kind::RemovalDebuff:
        AddAtFeet("BuffAttributeDamageUp", target, hit.target.IsEnemy());
        return PlaySe(AppSound::se_battle_at_verse_up);
    case Kind::Buff: {
        // The component is made at the first buff and then stays on the figure's node. It has to
        // be the same one for all buffs of a frame, or each would open its own pop-up. A hit of
        // this kind must carry its `enhance`.
        const Handle<BuffEffect> popUps = target.GetNode().Get<BuffEffect>();
        (popUps ? *popUps : target.GetNode().Add<BuffEffect>(effects))
            .AddBuff(hit.enhance->type, hit.enhance->isDebuff);
        return PlaySe(CueOf(*hit.enhance));
    }
    // An item's healing shows its number but no effect on the figure.
    case Kind::ItemHeal: return PlaySe(AppSound::se_battle_at_heal);
    case Kind::ShieldBreak: return; // The dome shows that.
    }
}

// A normal attack leaves the mark of its weapon, and a special one that of its element.
void HitShow::ShowDamage(const BattleHit& hit, UnitFigure& target) {
    PlayBlow(hit);
    AddOnBody(hit.isCritical ? "HitCriticalAttack" : hit.isSmash ? "HitSmashAttack" : "HitNormalAttack", target);

    // Without an attacker there is no motion to ask, and the damage counts as special.
    const bool isSpecial = !hit.attacker || hit.attacker->motion.Name() != "attack";
    const std::string_view elementWord = ElementLook::Of(hit.element).word;
    // One second mark at most, in this order: the element of a special attack, the weakness, the
    // weapon. A plain "attack" on a weak target thus shows "HitWeak" and not its weapon's mark,
    // and a special one without an element word can still fall through to the other two.
    if (isSpecial && !elementWord.empty())
        AddOnBody(fmt::format("Hit{}", elementWord), target);
    else if (hit.relation == ElementRelation::Weak)
        AddOnBody("HitWeak", target);
    else if (hit.attacker && !units.FigureOf(*hit.attacker).Links().hit.empty())
        AddOnBody(units.FigureOf(*hit.attacker).Links().hit, target);

    const bool isHeavy = hit.isCritical || !hit.attacker;
    // A critical hit flinches by 2 and jolts by 12, even from a plain attack; a special one that
    // is not critical gives 1.4 and 5; a plain one gives 1 and leaves the camera still.
    target.Flinch(isHeavy ? 2 : isSpecial ? 1.4f : 1);
    if (isHeavy || isSpecial) Jolt(isHeavy ? 12 : 5);
}

void HitShow::PlayBlow(const BattleHit& hit) {
    PlaySe(hit.isCritical ? AppSound::se_battle_hit2 : AppSound::se_battle_hit1);
}

void HitShow::ShowNumber(const BattleHit& hit, const UnitFigure& target) {
    const Option option = OptionOf(hit.kind);
    // Once the battle has stopped running, hits keep their effects and sounds but bring no more
    // numbers.
    if (!battle.run.IsRun() || option == Option::NoEffect) return;
    numbers->AddDamage({hit.value, option, hit.isCritical, hit.relation}, target.Feet(),
                       battle.gear.GetDamageDispSpeedAcceleration());
}

// Hung below the target's own node, so that it moves with the figure, and 10 nearer than that
// node.
void HitShow::AddAtFeet(std::string_view effect, const UnitFigure& target, bool isFlip) {
    effects.AddEffect(effect, target.GetNode(), {0, 0, -10}, nullptr, isFlip);
}

// Before all figures, because the attacker may stand close. The templates are drawn for a blow from the right.
void HitShow::AddOnBody(std::string_view effect, const UnitFigure& target) {
    const Vec2 middle = target.Middle();
    // The template is set lower by the height at which it expects the middle: for a middle at y =
    // 200 it stands at 75, and its hit falls on 200 again.
    effects.AddEffect(effect, EffectLayer::Front, {middle.x, middle.y - bodyHeight}, nullptr, !target.Unit().IsEnemy());
}

} // namespace orvane
