/*
 * Declares a file handle over one stream that serves both reading and writing. Relative seeks
 * start from a separately kept position, while the asynchronous read goes by path and leaves the
 * stream alone.
 */
#pragma once

#include "game/framework/file/File.h"

#include <fstream>

namespace orvane {

// An open file of the file system.
class FileStorageHandle final : public kernel::FileHandle {
public:
    FileStorageHandle(std::filesystem::path file, std::ios::openmode mode);

    std::string ReadAll() override;
    std::string Read(int count) override;
    FileJob ReadAsyncAll() override { return FileJob::Read(file); }

    using FileHandle::Write;
    int Write(std::string_view bytes) override;

    int SeekHead(int offset) override;
    // Counts back from the end: in a file of 100 bytes, an offset of 10 seeks to 90.
    int SeekTail(int offset) override { return SeekHead(GetLength() - offset); }
    int SeekMove(int offset) override { return SeekHead(seekPointer + offset); }

    void Close() override { stream.close(); }
    int GetLength() const override;

    std::ostream& GetBinaryWriter() { return stream; }
    std::istream& GetBinaryReader() { return stream; }

private:
    std::string ReadUpTo(int count);
    void Check(std::string_view action);

    // Must stay declared before the stream, whose initialiser opens this member.
    std::filesystem::path file;
    std::fstream stream;
    int seekPointer = 0; // Follows the seeks and `Read` alone.
};

} // namespace orvane
