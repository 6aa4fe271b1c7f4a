#include "game/map/SpriteOutline.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/World.h"
#include "game/map/SpriteOutlineEffect.h"

namespace orvane {

static const auto element = ElementType::Behaviour<SpriteOutline>("SpriteOutline");

void SpriteOutline::OnEnable() {
    effect = World::Current().Scene().GetBelow<SpriteOutlineEffect>();
    if (effect) effect->AddOutline(*this);
}

void SpriteOutline::OnDisable() {
    if (effect) effect->RemoveOutline(*this);
}

} // namespace orvane
