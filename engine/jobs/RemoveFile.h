#pragma once

#include <filesystem>

namespace orvane {

// Nobody finds the file any more when this returns. To give its room free takes the disk longer than a frame has.
void RemoveFile(const std::filesystem::path& file);

} // namespace orvane
