/*
 * Carries an alpha in the first of the four numbers, limits it to 0 to 1 when it is written, and
 * leaves to each kind what is faded.
 */
#include "game/framework/tween/TweenAlpha.h"

#include "engine/ui/AnimatedProperty.h"
#include "engine/ui/Image.h"

namespace orvane {

void TweenAlpha::Initialize(Node& target, float start, float end, const Tween::Param& parameters) {
    Configure(target, {start}, {end}, parameters);
}

Vec4 TweenAlpha::ReadValue(const Attributes& attributes, std::string_view name) const {
    return ReadProperty(attributes, name, AnimatedProperty::Opacity);
}

void TweenAlpha::Push(Node& target, Vec4 value) {
    if (IsPlaying()) Fade(target, std::clamp(value.x, 0.f, 1.f));
}

void TweenTransformSpriteAlphaChildren::Prepare(Node& target) {
    spriteGroup.clear();
    for (const Handle<Image>& sprite : target.GetAllBelow<Image>()) spriteGroup.push_back({sprite, sprite->Alpha()});
}

void TweenTransformSpriteAlphaChildren::Fade(Node&, float alpha) {
    // An image that had 0.5 at the start gets 0.2 when the fade stands at 0.4. Images gone since
    // then are skipped.
    for (const Member& member : spriteGroup)
        if (member.sprite) member.sprite->SetAlpha(member.alpha * alpha);
}

} // namespace orvane
