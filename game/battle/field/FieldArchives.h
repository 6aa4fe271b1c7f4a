#pragma once

// Where the battlefield's templates lie.
namespace orvane::FieldArchives {

inline constexpr const char* ui = "ab/ui/common/battleui.ab";
inline constexpr const char* effects = "ab/effect/effects.ab";

} // namespace orvane::FieldArchives
