#pragma once

// The archives that every visit of a map needs, whatever the map.
namespace orvane::QuestMapArchives {

inline constexpr char ui[] = "ab/ui/questmap/questmap.ab";
inline constexpr char roadChip[] = "ab/ui/questmap/roadchip.ab";
inline constexpr char battleUi[] = "ab/ui/common/battleui.ab";
inline constexpr char itemEffects[] = "ab/effect/map/itemgeteffect.ab";

} // namespace orvane::QuestMapArchives
