#include "engine/data/Zip.h"

#include "engine/data/Buffer.h"

#include <zip.h>

namespace orvane {
namespace {

// A damaged size must not take all memory.
constexpr zip_uint64_t largestEntry = 512 << 20;

} // namespace

void Zip::Discard::operator()(zip* archive) const {
    zip_discard(archive);
}

std::expected<Zip, std::string> Zip::Open(std::string bytes) {
    if (bytes.empty()) return std::unexpected("the file is empty");
    Zip opened;
    opened.bytes = std::make_unique<const std::string>(std::move(bytes));

    zip_error_t error;
    zip_error_init(&error);
    zip_source_t* source = zip_source_buffer_create(opened.bytes->data(), opened.bytes->size(), 0, &error);
    if (source) opened.archive.reset(zip_open_from_source(source, ZIP_RDONLY, &error));
    std::string message = zip_error_strerror(&error);
    zip_error_fini(&error);
    if (!opened.archive) {
        zip_source_free(source);
        return std::unexpected(std::move(message));
    }

    for (zip_int64_t entry = 0, count = zip_get_num_entries(opened.archive.get(), 0); entry < count; ++entry) {
        const char* name = zip_get_name(opened.archive.get(), entry, ZIP_FL_ENC_RAW);
        opened.entries.emplace_back(name ? name : "");
    }
    return opened;
}

std::expected<std::string, std::string> Zip::Unpack(std::size_t entry) const {
    zip_stat_t facts;
    const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen_index(archive.get(), entry, 0), zip_fclose);
    if (!file || zip_stat_index(archive.get(), entry, 0, &facts) != 0)
        return std::unexpected(zip_strerror(archive.get()));
    if (facts.size > largestEntry) return std::unexpected("the entry is too large");

    std::string content = BufferOf(facts.size);
    char beyond; // Only a read past the end compares the checksum.
    if (zip_fread(file.get(), content.data(), facts.size) != zip_int64_t(facts.size) ||
        zip_fread(file.get(), &beyond, 1) != 0)
        return std::unexpected(std::string("the entry is damaged: ") + zip_file_strerror(file.get()));
    return content;
}

} // namespace orvane
