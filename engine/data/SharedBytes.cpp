/*
 * Pairs a view of bytes with a shared owner that frees the string or unmaps the file once the last
 * copy is gone.
 */
#include "engine/data/SharedBytes.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <unistd.h>

namespace orvane {

SharedBytes SharedBytes::Of(std::string bytes) {
    const auto kept = std::make_shared<const std::string>(std::move(bytes));
    return {*kept, kept};
}

std::expected<SharedBytes, std::string> SharedBytes::MapFile(const std::filesystem::path& file) {
    std::error_code error;
    const std::size_t size = std::filesystem::file_size(file, error);
    if (error) return std::unexpected(file.string() + ": " + error.message());
    // mmap refuses a length of zero, so an empty file becomes an empty view without a keeper.
    if (size == 0) return SharedBytes();

    const int descriptor = open(file.c_str(), O_RDONLY | O_CLOEXEC);
    void* start = descriptor < 0 ? MAP_FAILED : mmap(nullptr, size, PROT_READ, MAP_PRIVATE, descriptor, 0);
    // Read before close, which may change errno. The mapping itself outlasts the descriptor.
    error = {errno, std::generic_category()};
    if (descriptor >= 0) close(descriptor);
    if (start == MAP_FAILED) return std::unexpected(file.string() + ": " + error.message());
    return SharedBytes{{static_cast<const char*>(start), size},
                       std::shared_ptr<void>(start, [size](void* mapped) { munmap(mapped, size); })};
}

} // namespace orvane
