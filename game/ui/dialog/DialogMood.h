#pragma once

namespace orvane {

// Of the bell that tells a dialog's text while it is short. It worries with players who may lose something, or go
// without.
enum class DialogMood { Cheerful, Worried, Hurt };

} // namespace orvane
