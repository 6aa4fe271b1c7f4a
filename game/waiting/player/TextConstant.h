#pragma once

#include <string>

namespace orvane {

// The display names of codes.
class TextConstant {
public:
    // Empty for a code that is no `CommonConstant::GRADE_PVP`.
    static std::string GetGradeName(int pvpGrade);
};

} // namespace orvane
