/*
 * Shows the signs of new buffs and debuffs in pop-ups. AddBuff opens one or joins that of the same
 * frame, and later signs are copies of the first that ShowLater reveals in turn.
 */
#include "game/battle/field/units/BuffEffect.h"

#include "engine/base/Clock.h"
#include "engine/scene/Pace.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "game/battle/field/effects/EffectManager.h"
#include "game/battle/hud/buffs/BuffIcons.h"

namespace orvane {

BuffEffect::BuffEffect(EffectManager& effects) : effects(effects) {}

void BuffEffect::AddBuff(int buffType, bool isDebuff) {
    constexpr float secondsBetweenSigns = 0.3f;
    constexpr float depthBetweenSigns = 5;

    PopUp& popUp = isDebuff ? debuffs : buffs;
    if (!popUp.effect || popUp.frame != Clock::FrameCount())
        popUp = {effects->AddEffect(isDebuff ? "DebuffAll" : "BuffAll", GetNode(), {0, 0, -10}), Clock::FrameCount()};
    if (!popUp.effect) return;

    const int earlier = popUp.signs++;
    const Part<Node> first(*popUp.effect, "IconAll");
    Node& sign = earlier == 0 ? *first : first->Copy();
    Part<Image>(sign, "icon")->SetSprite(BuffIcons::GetBuffIcon(buffType));
    if (earlier == 0) return;

    // The third sign has two before it, so its z is 10 lower and it appears after 0.6 seconds.
    sign.SetZ(sign.Z() - depthBetweenSigns * earlier);
    sign.SetActive(false);
    Start(ShowLater(sign, secondsBetweenSigns * earlier));
}

Routine BuffEffect::ShowLater(Handle<Node> sign, float seconds) {
    co_await PacedSeconds(*sign, seconds);
    // The sign may have gone with its pop-up during the wait.
    if (sign) sign->SetActive(true);
}

} // namespace orvane
