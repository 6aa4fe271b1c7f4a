#pragma once

#include "game/battle/rules/units/Enhance.h"

namespace orvane {

namespace api {
struct CacheMasterBuff;
}

// Makes enhances: it knows what each buff code stands for.
class SkillManager {
public:
    static constexpr int mapEnhanceType = 999;

    // Empty for an unknown code. A debuff's code negates the value.
    static std::vector<EnhanceParameter> GetTargetParameter(int code, int value);

    static Enhance CreateBuffEnhance(const api::CacheMasterBuff& buff, Enhance::SourceType source);
    static Enhance CreateCustomBuff(int code, int value, Enhance::SourceType source, bool isDebuff);
    // Of an item, a stamp or a yell.
    static Enhance CreateMapEnhance(EnhanceParameter::ParameterType type, int value, Enhance::SourceType source);
};

} // namespace orvane
