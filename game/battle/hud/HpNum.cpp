/*
 * Writes a value in as many places as its maximum has digits, so Initialize must come before
 * SetNum.
 */
#include "game/battle/hud/HpNum.h"

#include "engine/scene/ElementType.h"

#include <fmt/format.h>

namespace orvane {

namespace {

const auto hpNumElement = ElementType::Part<HpNum>("HpNum");

} // namespace

void HpNum::Read(const Attributes& attributes) {
    DigitRow::Read(attributes);
    showsMaximum = attributes.Bool("viewMax");
    SetPrefix("battle_HPnum_");
    SetSign('/', "battle_HPnum_slash");
}

void HpNum::Initialize(int value, int maximum) {
    maximumText = maximum > 0 ? std::to_string(maximum) : "";
    SetNum(value);
}

void HpNum::SetNum(int value) {
    const std::size_t places = maximumText.size();
    std::string digits = fmt::format("{:>{}}", std::max(value, 0), places);
    // With a maximum of 999, 1250 is cut to 250; with none, there are no places and every digit
    // goes.
    digits.erase(0, digits.size() - places);
    SetText(showsMaximum ? digits + "/" + maximumText : digits);
}

} // namespace orvane
