/*
 * Keeps the gear's auras and both shield domes in step with the battle. Follow compares the
 * present state with what is shown and acts only on a difference. A shield-breaking hit takes a
 * shorter way and ends its dome at once. Both ways go through Dome::isUp, so once the shield is
 * down Follow does not end a broken dome again.
 */
#include "game/battle/field/gear/GearAuras.h"

#include "game/battle/field/EffectManager.h"
#include "game/battle/field/units/BoneChaser.h"
#include "game/battle/field/units/FieldUnits.h"
#include "game/battle/field/units/UnitFigure.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleView.h"
#include "game/battle/rules/units/PlayerUnit.h"
#include "game/media/sound/AppSound.h"

namespace orvane {

static constexpr Vec3 stageCentre{0, 0, -10};

void GearAuras::OnCreate() {
    battle.view.HitLanded.Connect(this, [this](const BattleHit& hit) {
        if (hit.kind != BattleHit::Kind::ShieldBreak) return;
        EndDome(hit.target.IsEnemy() ? enemyDome : partyDome, "ShieldBreak");
        Jolt(10);
    });
}

void GearAuras::Follow() {
    // Outside a running battle there is no mode, so the end of the battle counts as a change and
    // clears the auras.
    const auto mode = battle.run.IsRun() ? std::optional(battle.gear.GetMode()) : std::nullopt;
    if (std::exchange(shownMode, mode) != mode) ShowAuras(mode);
    // The party's dome needs Shield mode as well as shield left; the enemy's needs only the
    // shield.
    SetDome(partyDome, mode == GearMode::Shield && battle.party.NowShield() > 0);
    SetDome(enemyDome, battle.run.IsRun() && battle.pvpEnemyParty.NowShield() > 0);
}

void GearAuras::ShowAuras(std::optional<GearMode> mode) {
    // The old auras go whatever comes next; Shield adds none here, because its dome is handled
    // apart.
    for (const Handle<Node>& aura : std::exchange(auras, {})) effects.DestroyEffect(aura);
    if (mode == GearMode::Charge) auras.push_back(effects.AddEffect("ChargeAura", EffectLayer::Back, stageCentre));
    if (mode != GearMode::Accel) return;
    for (const PlayerUnit* hero : battle.units.GetPlayerUnits())
        if (const Handle<Node> aura = auras.emplace_back(effects.AddEffect("AccelAura", EffectLayer::Back)))
            units.FigureOf(*hero).Chaser().AddChaser(*aura, "target");
}

// It stands for long, so it stays behind the HUD.
void GearAuras::SetDome(Dome& dome, bool isUp) {
    if (dome.isUp == isUp) return;
    if (!isUp) return EndDome(dome, "ShieldEnd");
    dome.isUp = true;
    PlaySe(AppSound::se_battle_g_sld);
    // Called when the opening effect ends, to put the lasting dome in its place. The dome may have
    // fallen by then, hence the check.
    const auto stand = [this, &dome] {
        if (dome.isUp)
            dome.effect = effects.AddEffect("ShieldActive", EffectLayer::Front, stageCentre, nullptr, dome.isFlip);
    };
    dome.effect = effects.AddEffect("ShieldStart", EffectLayer::Front, stageCentre, {this, stand}, dome.isFlip);
}

void GearAuras::EndDome(Dome& dome, std::string_view effect) {
    // Cleared first, so that a late call of `stand` raises nothing.
    dome.isUp = false;
    effects.DestroyEffect(dome.effect);
    effects.AddEffect(effect, EffectLayer::Front, stageCentre, nullptr, dome.isFlip);
}

} // namespace orvane
