#pragma once

#include "engine/data/SharedBytes.h"

#include <vector>

struct zip;

namespace orvane {

// A zip file in memory. Its entries are unpacked, and their checksums checked, when they are asked for.
class Zip {
public:
    static std::expected<Zip, std::string> Open(SharedBytes bytes);

    // In the order of the file.
    const std::vector<std::string>& Entries() const { return entries; }
    // One that is stored as it is, as pictures, sounds and fonts are, is not copied.
    std::expected<SharedBytes, std::string> Unpack(std::size_t entry) const;

private:
    struct Discard {
        void operator()(zip* archive) const;
    };

    SharedBytes bytes;
    std::unique_ptr<zip, Discard> archive;
    std::vector<std::string> entries;
    std::vector<std::string_view> packed; // Where each entry seems to lie; only its checksum tells.
};

} // namespace orvane
