/*
 * Holds the paths of the arena's three asset archives in one place.
 */
#pragma once

namespace orvane::ArenaArchives {

inline constexpr char top[] = "ab/ui/pvp/pvptop.ab";
inline constexpr char dialogs[] = "ab/ui/pvp/pvptopdialog.ab";
inline constexpr char result[] = "ab/ui/pvpresult/pvpresult.ab";

} // namespace orvane::ArenaArchives
