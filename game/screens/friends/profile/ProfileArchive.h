#pragma once

namespace orvane {

// The look of the player's own profile and of its editors.
inline constexpr char profileArchive[] = "ab/ui/playerinfo/playerinfo.ab";

} // namespace orvane
