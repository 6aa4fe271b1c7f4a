#pragma once

#include <expected>
#include <memory>
#include <string>
#include <vector>

struct zip;

namespace orvane {

// A zip file in memory. Its entries are unpacked, and their checksums checked, when they are asked for.
class Zip {
public:
    static std::expected<Zip, std::string> Open(std::string bytes);

    // In the order of the file.
    const std::vector<std::string>& Entries() const { return entries; }
    std::expected<std::string, std::string> Unpack(std::size_t entry) const;

private:
    struct Discard {
        void operator()(zip* archive) const;
    };

    std::unique_ptr<const std::string> bytes; // The library reads from them, so they must not move.
    std::unique_ptr<zip, Discard> archive;
    std::vector<std::string> entries;
};

} // namespace orvane
