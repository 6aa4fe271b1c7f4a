#include "game/waiting/storage/FileStorage.h"

#include "engine/base/Routine.h"
#include "engine/base/Services.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "game/waiting/storage/File.h"

namespace orvane {
namespace {

class JobWatcher : public Owner {
public:
    FileJob Watch(FileJob job, FileStorage::Completion onDone) {
        if (onDone) Start(Report(job, std::move(onDone)));
        return job;
    }

private:
    Routine Report(FileJob job, FileStorage::Completion onDone) {
        co_await NextFrame();
        co_await Until([&] { return job.IsDone(); });
        onDone(job.Wait());
    }
};

std::filesystem::path FullPath(std::string_view path) {
    return fmt::format("{}/{}", Service<Folders>().persistent.string(), path);
}

std::unexpected<std::string> NoCipher(std::string_view path) {
    return std::unexpected(fmt::format("{}: no cipher was given", path));
}

} // namespace

FileStorage::Written FileStorage::WriteFile(std::string_view path, std::string_view bytes) {
    return Files::Write(FullPath(path), bytes);
}

FileStorage::Content FileStorage::ReadFile(std::string_view path) {
    return Files::Read(FullPath(path));
}

FileStorage::Written FileStorage::WriteFile(std::string_view path, std::string bytes, const CryptFunction& crypt) {
    return crypt ? WriteFile(path, crypt(std::move(bytes))) : NoCipher(path);
}

FileStorage::Content FileStorage::ReadFile(std::string_view path, const CryptFunction& crypt) {
    if (!crypt) return NoCipher(path);
    Content bytes = ReadFile(path);
    return bytes ? crypt(std::move(*bytes)) : bytes;
}

FileJob FileStorage::WriteFileAsync(std::string_view path, std::string bytes, Completion onDone) {
    return Service<JobWatcher>().Watch(FileJob::Write(FullPath(path), std::move(bytes)), std::move(onDone));
}

FileJob FileStorage::ReadFileAsync(std::string_view path, Completion onDone) {
    return Service<JobWatcher>().Watch(FileJob::Read(FullPath(path)), std::move(onDone));
}

bool FileStorage::DeleteFile(std::string_view path) {
    return kernel::File::DeleteFile(FullPath(path));
}

} // namespace orvane
