#pragma once

#include "engine/data/SharedBytes.h"

#include <cstdint>
#include <vector>

namespace orvane {

// A zip file in memory. Its entries are unpacked, and their checksums checked, when they are asked for. For any thread.
class Zip {
public:
    static std::expected<Zip, std::string> Open(SharedBytes bytes);

    // In the order of the file.
    const std::vector<std::string>& Entries() const { return names; }
    // One that is stored as it is, as pictures, sounds and fonts are, is not copied.
    std::expected<SharedBytes, std::string> Unpack(std::size_t entry) const;

    // Unpacks every entry once, to learn whether a download is whole.
    std::expected<void, std::string> Verify() const;
    static std::expected<void, std::string> Verify(std::string_view file);

private:
    struct Entry {
        bool isPlain;
        std::uint32_t checksum;
        std::size_t size; // Unpacked.
        std::size_t headerAt, packedSize;
    };

    SharedBytes bytes;
    std::vector<std::string> names;
    std::vector<Entry> entries;
};

} // namespace orvane
