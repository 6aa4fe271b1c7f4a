#include "game/battle/field/numbers/DamageManager.h"

#include "engine/base/Random.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"

namespace orvane {

static const auto element = ElementType::Behaviour<DamageManager>("DamageManager");

DamageNum& DamageManager::AddDamage(const DamageNum::Look& look, Vec2 position, float timeScale) {
    Node& node = Instantiate("Damage", GetNode());
    node.SetLocalPosition(position + Vec2{0, static_cast<float>(Random::Range(50, 250))});
    DamageNum& number = node.Add<DamageNum>();
    number.Initialize(look, timeScale);
    return number;
}

} // namespace orvane
