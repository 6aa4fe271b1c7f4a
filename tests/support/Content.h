#pragma once

// The packed sample content, for tests that do without the game's loader and the server.

#include "engine/data/AssetArchive.h"

#include <utility>
#include <vector>

namespace orvane::test {

// Built-in or served, such as "ab/ui/mypage/mypage.ab". Throws when there is none.
std::shared_ptr<const AssetArchive> OpenArchive(std::string_view path);
std::shared_ptr<const AssetArchive> MountArchive(std::string_view path);
// All of ab/builtin: fonts, the atlas, scenes, dialogs.
void MountBuiltinArchives();

// The paths of all archives.
std::vector<std::string> AllArchives();

// Name and content.
using NamedFiles = std::vector<std::pair<std::string, std::string>>;
// The bytes of an archive that holds these files.
std::string MakeZip(const NamedFiles& files);
// Mounts such an archive as "test.ab".
std::shared_ptr<const AssetArchive> MountFiles(const NamedFiles& files);

} // namespace orvane::test
