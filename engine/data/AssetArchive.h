#pragma once

#include <expected>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace orvane {

class AssetArchive;
struct SharedBytes;

// One file of an archive, as an asset type gets it to decode.
struct AssetFile {
    std::string_view bytes;
    std::string path;                    // For messages: "ab/builtin/atlas.ab/panel.png".
    std::string name;                    // "panel"
    std::shared_ptr<const void> storage; // Keep this to keep `bytes`.
    const AssetArchive* archive;
};

// What an archive needs to know of an asset type. The type says which files are its own and how to read one:
//
//     static constexpr std::string_view extension = ".xml";        // or several: ".txt .json"
//     static std::expected<std::shared_ptr<const Template>, std::string> Decode(const AssetFile& file);
struct AssetType {
    using Decoded = std::expected<std::shared_ptr<const void>, std::string>;

    std::string_view extensions;
    Decoded (*decode)(const AssetFile& file);
};

template <class T>
inline constexpr AssetType assetType{T::extension, [](const AssetFile& file) -> AssetType::Decoded {
                                         auto asset = T::Decode(file);
                                         if (!asset) return std::unexpected(std::move(asset.error()));
                                         return std::move(*asset);
                                     }};

// A zip file of assets. An asset's name is its file's name without folders and extension; one in a folder is also
// found as "folder/name". It is decoded when it is first asked for, and stays valid after the archive is gone.
// Main thread only.
class AssetArchive : public std::enable_shared_from_this<AssetArchive> {
public:
    using Opened = std::expected<std::shared_ptr<const AssetArchive>, std::string>;

    // `path` is for messages; an error begins with it.
    static Opened Open(std::string bytes, std::string path);
    // Reads only what is asked of it.
    static Opened OpenFile(const std::filesystem::path& file, std::string path);
    // One that comes with the program, such as "ab/builtin/atlas.ab".
    static Opened OpenPackaged(std::string_view path);
    ~AssetArchive();

    const std::string& Path() const;
    // Each name once, in the order of the archive.
    const std::vector<std::string>& Names() const;

    // Null when there is no asset of that name and type, or when it is damaged, which is logged once.
    template <class T> std::shared_ptr<const T> Get(std::string_view name) const {
        return std::static_pointer_cast<const T>(Get(name, assetType<T>));
    }
    // Decodes nothing.
    template <class T> bool Has(std::string_view name) const { return Has(name, assetType<T>); }
    bool Has(std::string_view name) const;

    std::shared_ptr<const void> Get(std::string_view name, const AssetType& type) const;
    bool Has(std::string_view name, const AssetType& type) const;

    // The files as they are, with folders and extensions.
    const std::vector<std::string>& FileNames() const;
    // Nothing when it is missing, or when it is damaged, which is logged.
    std::optional<AssetFile> File(std::string_view fileName) const;
    // Unpacks every file once, to learn whether a download is whole.
    std::expected<void, std::string> Verify() const;

private:
    struct Contents;
    static Opened Open(SharedBytes bytes, std::string path);
    explicit AssetArchive(std::unique_ptr<Contents> contents);

    std::optional<std::size_t> FindEntry(std::string_view name, const AssetType& type) const;
    std::optional<AssetFile> Unpack(std::size_t entry) const;
    std::shared_ptr<const void> Decode(std::size_t entry, const AssetType& type) const;

    std::unique_ptr<Contents> contents;
};

} // namespace orvane
