#pragma once

namespace orvane {

class Node;

// Shows a character's framed icon in a slot of a list's row, in the place of whoever was there. The picture comes when
// its archive is loaded; an unknown character gives the empty frame.
void ShowFace(Node& slot, int characterId);

} // namespace orvane
