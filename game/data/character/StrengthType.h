#pragma once

namespace orvane {

// A tab of the strengthening screen. As the scene parameter, it names the one to start on.
enum class StrengthType { Character, Guardian, Weapon };

} // namespace orvane
