/*
 * Reads, writes and seeks in one binary stream. Each operation ends in Check, which turns a failed
 * stream into a system_error and clears the stream's state first, so that the handle can be used
 * after the exception is caught.
 */
#include "game/framework/file/FileStorageHandle.h"

#include <limits>

namespace orvane {

FileStorageHandle::FileStorageHandle(std::filesystem::path path, std::ios::openmode mode)
    : file(std::move(path)), stream(file, mode | std::ios::binary) {
    Check("open");
}

std::string FileStorageHandle::ReadAll() {
    return ReadUpTo(GetLength());
}

std::string FileStorageHandle::Read(int count) {
    std::string bytes = ReadUpTo(count);
    seekPointer += static_cast<int>(bytes.size());
    return bytes;
}

int FileStorageHandle::Write(std::string_view bytes) {
    stream.write(bytes.data(), std::ssize(bytes)).flush();
    Check("write");
    return static_cast<int>(bytes.size());
}

int FileStorageHandle::SeekHead(int offset) {
    stream.seekg(offset);
    Check("seek in");
    return seekPointer = offset;
}

int FileStorageHandle::GetLength() const {
    const auto length = std::filesystem::file_size(file);
    // Lengths and offsets are int here, so a larger file is refused before the cast could wrap.
    if (length > std::numeric_limits<int>::max())
        throw std::system_error(std::make_error_code(std::errc::file_too_large), file.string());
    return static_cast<int>(length);
}

std::string FileStorageHandle::ReadUpTo(int count) {
    std::string bytes(count, '\0');
    // Asking for 10 bytes with 4 left returns those 4.
    bytes.resize(stream.read(bytes.data(), count).gcount());
    // A short read sets both eof and fail; without the clear, Check would throw at every end of
    // file.
    if (stream.eof()) stream.clear();
    Check("read");
    return bytes;
}

void FileStorageHandle::Check(std::string_view action) {
    if (stream) return;
    // Saved first, because later calls may change errno.
    const int error = errno;
    stream.clear();
    throw std::system_error(error, std::generic_category(), fmt::format("Cannot {} {}", action, file.string()));
}

} // namespace orvane
