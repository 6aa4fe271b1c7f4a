#pragma once

namespace orvane {

// Who chooses the next stage on a map: the player, or the game, either straight towards the boss or through every
// stage.
enum class MapAutoType { Manual, AutoShortest, AutoComplete };

} // namespace orvane
