#pragma once

namespace orvane {

// Which button ended a dialog.
enum class DialogAnswer { Closed, Ok, Yes, No, Other };

// 880 x 560, 1144 x 604 and 1285 x 705 units.
enum class DialogSizeType { SMALL, MEDIUM, LARGE };

// Error dialogs lie above the loading cover.
enum class DialogLayer { Ordinary, Error };

} // namespace orvane
