#pragma once

namespace orvane {

// The tabs of the friends screen. The first two are also the `mode` of a list's request.
enum class FriendTabType { Follow, Follower, Search };

inline constexpr char friendTemplate[] = "Friend";

} // namespace orvane
