#include "game/battle/field/gear/BulletTimeShow.h"

#include "engine/draw/Camera.h"
#include "engine/scene/Pace.h"
#include "engine/scene/Template.h"
#include "engine/ui/Animator.h"
#include "engine/ui/Image.h"
#include "game/battle/field/Portrait.h"
#include "game/battle/field/effects/EffectManager.h"
#include "game/battle/field/gear/BulletTimeBgEffect.h"
#include "game/battle/field/numbers/BulletTotalDamage.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/PlayerUnit.h"
#include "game/data/settings/OptionSetting.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {

void BulletTimeShow::OnCreate() {
    backgroundFilter = Part<BulletTimeBgEffect>(field, "Background");
    total = Instantiate("BulletTotalDamage", effects.LayerNode(EffectLayer::Canvas)).Get<BulletTotalDamage>();

    battle.view.BulletTimeStarted.Connect(this, [this] { ignition = Start(Ignite()); });
    battle.view.BulletTimeEnded.Connect(this, [this] { Cooldown(); });
    battle.view.BulletDamageAdded.Connect(this, [this](int damage) { total->AddNum(damage); });
}

Routine BulletTimeShow::Ignite() {
    const Vec2 clock = LocalToCanvas(*Part<Node>(canvas, "LimitTime"));
    during.push_back(effects.AddEffect("BulletStartLight", EffectLayer::Front, {clock.x, clock.y}));
    backgroundFilter->StartEffect();
    total->StartNum();

    co_await PacedSeconds(field, 0.5f);
    PlaySe(AppSound::se_battle_btime);
    during.push_back(effects.AddEffect("BulletBg", EffectLayer::Back));
    if (OptionSetting::GetCutInSetting().ShowCutIn) ShowCutIn();
}

void BulletTimeShow::ShowCutIn() {
    const Handle<Node> cutIn = during.emplace_back(effects.AddEffect("ModeChangeBulletCutin", EffectLayer::Canvas));
    if (!cutIn) return;
    cutIn->GetOrAdd<Animator>().SetSpeed(battle.gear.GetCutInAcceleration());
    const std::vector<PlayerUnit*>& heroes = battle.units.GetPlayerUnits();
    for (std::size_t index = 0; index < 3; ++index) {
        const SpritePtr face =
            index < heroes.size() ? Portrait(heroes[index]->Character(), SpriteConstant::CharImage::CutIn) : nullptr;
        Part<Node>(*cutIn, fmt::format("Cutin{}Obj", index + 1)).SetActive(face != nullptr);
        Part<Image>(*cutIn, fmt::format("CutIn{}", index + 1))->SetSprite(face);
    }
}

void BulletTimeShow::Cooldown() {
    ignition.Stop();
    for (const Handle<Node>& effect : std::exchange(during, {})) effects.DestroyEffect(effect);
    effects.AddEffect("BulletBgEnd", EffectLayer::Front);
    backgroundFilter->EndEffect();
    total->NumBreak();
}

} // namespace orvane
