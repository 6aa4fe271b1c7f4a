#include "game/battle/rules/units/Enhance.h"

namespace orvane {

std::optional<EnhanceParameter::ElementTypes> EnhanceParameter::Of(BattleElement element) {
    using enum ParameterType;
    switch (element) {
    case BattleElement::Fire:
        return ElementTypes{ElementDamageFire, ElementAlleviateFire, ElementFixedDamageFire, ElementFixedAlleviateFire};
    case BattleElement::Water:
        return ElementTypes{ElementDamageWater, ElementAlleviateWater, ElementFixedDamageWater,
                            ElementFixedAlleviateWater};
    case BattleElement::Wind:
        return ElementTypes{ElementDamageWind, ElementAlleviateWind, ElementFixedDamageWind, ElementFixedAlleviateWind};
    case BattleElement::Light:
        return ElementTypes{ElementDamageLight, ElementAlleviateLight, ElementFixedDamageLight,
                            ElementFixedAlleviateLight};
    case BattleElement::Dark:
        return ElementTypes{ElementDamageDark, ElementAlleviateDark, ElementFixedDamageDark, ElementFixedAlleviateDark};
    default: return std::nullopt;
    }
}

} // namespace orvane
