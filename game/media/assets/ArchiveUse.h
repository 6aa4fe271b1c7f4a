#pragma once

#include "engine/base/Handle.h"
#include "game/framework/resource/ResourceAssetBundle.h"

namespace orvane {

// One archive, for as long as somebody holds this: first its load, then its place in the asset library.
class ArchiveUse {
public:
    enum class State { Loading, Loaded, Failed, Dropped };

    // The one that all users of that path share. It begins the load, also anew after one that came to nothing.
    static std::shared_ptr<ArchiveUse> Of(const std::string& path);
    // Null while nobody uses that path.
    static std::shared_ptr<ArchiveUse> Find(std::string_view path);
    static std::vector<std::shared_ptr<ArchiveUse>> All();

    // Of a bundle that is loading or loaded; an absent one has failed.
    ArchiveUse(std::string path, Shared<ResourceAssetBundle> bundle);
    ~ArchiveUse();
    ArchiveUse(const ArchiveUse&) = delete;
    ArchiveUse& operator=(const ArchiveUse&) = delete;

    // Looks how the load stands; at its end the archive enters the library.
    State Poll();
    bool IsDropped() const { return state == State::Dropped; }
    bool CameToNothing() { return Poll() == State::Failed || IsDropped(); }

    const std::string& Path() const { return path; }
    const Shared<ResourceAssetBundle>& Bundle() const { return bundle; }
    // Null unless it is loaded.
    std::shared_ptr<const AssetArchive> Archive() { return Poll() == State::Loaded ? bundle->Assets() : nullptr; }

private:
    class Registry;

    std::string path;
    Shared<ResourceAssetBundle> bundle;
    State state = State::Loading;
    Handle<Owner> run; // Empty once the services are being taken down.
};

} // namespace orvane
