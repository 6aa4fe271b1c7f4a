#include "engine/data/AssetArchive.h"

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Parsing.h"
#include "engine/base/Services.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/data/Zip.h"

#include <algorithm>
#include <map>
#include <unordered_map>
#include <unordered_set>

namespace orvane {
namespace {

std::string_view WithoutFolders(std::string_view path) {
    return path.substr(path.rfind('/') + 1);
}

std::string_view Extension(std::string_view path) {
    const std::string_view fileName = WithoutFolders(path);
    return fileName.substr(std::min(fileName.rfind('.'), fileName.size()));
}

std::string_view WithoutExtension(std::string_view path) {
    return path.substr(0, path.size() - Extension(path).size());
}

bool IsListed(std::string_view extension, std::string_view extensions) {
    return std::ranges::count(SplitAt(extensions, ' '), extension) > 0;
}

// Of all that is taken out of an archive, once it is decoded. A file of some kilobytes can name gigabytes, and so can a
// thousand files that are each within their limits. The sample's largest archive comes to 67 MB, a battle's to 150.
constexpr std::size_t mostDecodedMegabytes = 96, mostInAllMegabytes = 384;

// Of the open archives, in bytes. One may be closed after the services have gone.
struct DecodedInAll {
    std::shared_ptr<std::size_t> size = std::make_shared<std::size_t>(0);
};

// In bytes: a picture's pixels, and the parts, bones or rows that a text can become. Sounds, films and fonts stay as
// they are.
std::size_t DecodedSize(std::string_view extension, std::string_view bytes) {
    constexpr std::size_t bytesForALetter = 200, pngSizeAt = 16;
    if (IsListed(extension, ".ogg .webm .otf .ttf")) return 0;
    if (extension != ".png" || bytes.size() < pngSizeAt + 8) return bytesForALetter * bytes.size();
    const auto side = [&](std::size_t at) { return std::min<std::uint64_t>(BigEndian(bytes.substr(at, 4)), 1 << 20); };
    return 4 * side(pngSizeAt) * side(pngSizeAt + 4);
}

} // namespace

struct AssetArchive::Contents {
    Contents(Zip opened, std::string path) : zip(std::move(opened)), path(std::move(path)) {
        for (std::size_t entry = 0; entry < zip.Entries().size(); ++entry) {
            const std::string_view file = zip.Entries()[entry];
            const std::string_view longName = WithoutExtension(file);
            const std::string_view name = WithoutFolders(longName);
            if (name.empty()) continue; // A folder.
            if (allNames.insert(name).second) names.emplace_back(name);
            allNames.insert(longName);
            entryByFile.try_emplace(file, entry);
            entryByShortFile.try_emplace(WithoutFolders(file), entry);
        }
    }

    ~Contents() { *decodedInAll -= decodedSize; }

    bool HasRoomFor(std::size_t size) const {
        return decodedSize + size <= mostDecodedMegabytes << 20 && *decodedInAll + size <= mostInAllMegabytes << 20;
    }

    using Key = std::pair<std::size_t, const AssetType*>;

    Zip zip;
    std::string path;
    std::vector<std::string> names;
    std::unordered_set<std::string_view> allNames; // With and without folders.
    // The first of each, with its extension. A thousand files may share a name, or differ in their folders alone.
    std::unordered_map<std::string_view, std::size_t> entryByFile, entryByShortFile;
    std::map<Key, std::shared_ptr<const void>> decoded; // Null where that failed.
    std::map<Key, std::size_t> refused;                 // Those for which there was no room, with what they take.
    std::size_t decodedSize = 0;                        // In bytes, of all that are decoded.
    const std::shared_ptr<std::size_t> decodedInAll = Service<DecodedInAll>().size;
};

AssetArchive::AssetArchive(std::unique_ptr<Contents> contents) : contents(std::move(contents)) {}

AssetArchive::~AssetArchive() = default;

AssetArchive::Opened AssetArchive::Open(std::string bytes, std::string path) {
    return Open(SharedBytes::Of(std::move(bytes)), std::move(path));
}

AssetArchive::Opened AssetArchive::OpenFile(const std::filesystem::path& file, std::string path) {
    auto bytes = SharedBytes::MapFile(file);
    if (!bytes) return std::unexpected(std::move(bytes.error()));
    return Open(std::move(*bytes), std::move(path));
}

AssetArchive::Opened AssetArchive::Open(SharedBytes bytes, std::string path) {
    auto zip = Zip::Open(std::move(bytes));
    if (!zip) return std::unexpected(fmt::format("{}: {}", path, zip.error()));
    return std::shared_ptr<const AssetArchive>(
        new AssetArchive(std::make_unique<Contents>(std::move(*zip), std::move(path))));
}

AssetArchive::Opened AssetArchive::OpenPackaged(std::string_view path) {
    const auto file = Files::Below(Service<Folders>().packaged, path);
    if (!file) return std::unexpected(fmt::format("{}: not a path inside the program's files", path));
    return OpenFile(*file, std::string(path));
}

const std::string& AssetArchive::Path() const {
    return contents->path;
}

const std::vector<std::string>& AssetArchive::Names() const {
    return contents->names;
}

const std::vector<std::string>& AssetArchive::FileNames() const {
    return contents->zip.Entries();
}

bool AssetArchive::Has(std::string_view name) const {
    return contents->allNames.contains(name);
}

bool AssetArchive::Has(std::string_view name, const AssetType& type) const {
    return FindEntry(name, type).has_value();
}

std::shared_ptr<const void> AssetArchive::Get(std::string_view name, const AssetType& type) const {
    const auto entry = FindEntry(name, type);
    if (!entry) return nullptr;
    const Contents::Key key{*entry, &type};
    // Other archives may have been closed since.
    const auto refused = contents->refused.find(key);
    if (refused != contents->refused.end() && contents->HasRoomFor(refused->second)) {
        contents->refused.erase(refused);
        contents->decoded.erase(key);
    }
    // The place is taken before decoding, so that an asset which asks for itself gets null instead of no end.
    const auto [place, isNew] = contents->decoded.try_emplace(key);
    if (isNew) place->second = Decode(*entry, type);
    return place->second;
}

std::optional<AssetFile> AssetArchive::File(std::string_view fileName) const {
    const auto found = contents->entryByFile.find(fileName);
    return found == contents->entryByFile.end() ? std::nullopt : Unpack(found->second);
}

std::expected<void, std::string> AssetArchive::Verify() const {
    const auto whole = contents->zip.Verify();
    return whole ? whole : std::unexpected(fmt::format("{}/{}", Path(), whole.error()));
}

std::optional<std::size_t> AssetArchive::FindEntry(std::string_view name, const AssetType& type) const {
    const auto& entries = name.contains('/') ? contents->entryByFile : contents->entryByShortFile;
    std::optional<std::size_t> first;
    for (const std::string_view extension : SplitAt(type.extensions, ' ')) {
        const auto found = entries.find(std::string(name).append(extension));
        if (found != entries.end() && (!first || found->second < *first)) first = found->second;
    }
    return first;
}

std::optional<AssetFile> AssetArchive::Unpack(std::size_t entry) const {
    const std::string& fileName = FileNames()[entry];
    std::string path = fmt::format("{}/{}", Path(), fileName);
    auto bytes = contents->zip.Unpack(entry);
    if (!bytes) {
        Log::Error("{}: {}", path, bytes.error());
        return std::nullopt;
    }
    return AssetFile{bytes->view, std::move(path), std::string(WithoutFolders(WithoutExtension(fileName))),
                     bytes->keeper, this};
}

std::shared_ptr<const void> AssetArchive::Decode(std::size_t entry, const AssetType& type) const {
    const auto file = Unpack(entry);
    if (!file) return nullptr;
    const std::size_t size = DecodedSize(Extension(FileNames()[entry]), file->bytes);
    if (!contents->HasRoomFor(size)) {
        contents->refused[{entry, &type}] = size;
        const bool isOwn = contents->decodedSize + size > mostDecodedMegabytes << 20;
        Log::Error("{}: {} more than {} MB, once decoded", file->path,
                   isOwn ? "the archive holds" : "the open archives hold",
                   isOwn ? mostDecodedMegabytes : mostInAllMegabytes);
        return nullptr;
    }
    contents->decodedSize += size;
    *contents->decodedInAll += size;
    auto asset = type.decode(*file);
    if (asset) return std::move(*asset);
    if (asset.error().contains(file->path))
        Log::Error("{}", asset.error());
    else
        Log::Error("{}: {}", file->path, asset.error());
    return nullptr;
}

} // namespace orvane
