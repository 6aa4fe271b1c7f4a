/*
 * Holds two asset archive paths as constants shared by all includers.
 */
#pragma once

namespace orvane::MultiTopArchives {

inline constexpr char top[] = "ab/ui/multi/top.ab";
inline constexpr char stamps[] = "ab/ui/multi/stamp.ab";

} // namespace orvane::MultiTopArchives
