#pragma once

// The presentation's timings, in seconds, and the reach of its shakes, in units. They follow the movies and the cues.
namespace orvane::GachaConfig {

inline constexpr float LoadingAfterWait = 4.0f; // From all being ready to the end of the loading movie.

// From the player's tap.
inline constexpr float CharaCutinDelay = 1.833f;
inline constexpr float GekiatuCutinDelay = 1.0f;
inline constexpr float ArrivalGateSEDelay = 4.0f;

inline constexpr float ReverseAfterGateOpenDelay = 7.16f; // From the start of the reversal.

// From the moment a character is shown.
inline constexpr float ResultJingleDelay = 1.3f;
inline constexpr float ResultStarOffset = 1.3f;
inline constexpr float ResultStarInterval = 0.166f;

inline constexpr float ResultViveRange3 = 5;
inline constexpr float ResultViveRange4 = 7;
inline constexpr float ResultViveRange5 = 12;

} // namespace orvane::GachaConfig
