#pragma once

namespace orvane {

// The editor's templates.
inline constexpr char defenceArchive[] = "ab/ui/pvpedit/pvpedit.ab";
inline constexpr char defenceUiTemplate[] = "PvpMapMake";

} // namespace orvane
