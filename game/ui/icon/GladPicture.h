#pragma once

#include <string>
#include <string_view>

namespace orvane {

class Image;

// The name of the half-length picture on which a character beams, in their main archive. Who has none, as guardians do,
// keeps the everyday face. The archive must be loaded.
std::string_view GladPictureIn(std::string_view archive);

// Lets the character on that half-length picture beam for a moment.
void BeamIn(Image& picture, std::string archive);
// Shows the half-length picture as soon as its archive is loaded, and the character beams at first.
void ShowBeaming(Image& picture, std::string archive);

} // namespace orvane
