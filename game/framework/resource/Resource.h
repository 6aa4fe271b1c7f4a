#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Shared.h"
#include "engine/data/AssetArchive.h"

#include <map>

namespace orvane {

// One asset of an open archive, before anyone has said of which type it is.
struct NamedAsset {
    // Null when it is no `T`.
    template <class T> std::shared_ptr<const T> Get() const { return archive ? archive->Get<T>(name) : nullptr; }

    std::shared_ptr<const AssetArchive> archive;
    std::string name;
};

// Something the resource loader can load. It is made by the name of its type, which is also the name of the driver
// that turns it into a handle, and sets itself up from a file's bytes or from an asset.
class Resource : public Owner {
public:
    enum class TypeName { ModelEngine, MovieClip, SoundCue, SoundClip, SpriteEngine, TextPlane, UIEngine, AssetBundle };
    static std::string_view ToString(TypeName type);

    // Makes `T` known to `Create`. One constant at the top of its source file does it:
    //
    //     const Resource::Class<ResourceSoundCue> soundCueResource(Resource::TypeName::SoundCue);
    template <class T> struct Class {
        explicit Class(TypeName type) { Makers()[type] = &Make<T>; }
    };
    // Absent, with a warning, when no class serves that type.
    static Shared<Resource> Create(std::string name, std::string assetName, std::string_view typeName);

    Resource(std::string name, std::string assetName, std::string typeName);

    const std::string& Name() const { return name; }
    const std::string& AssetName() const { return assetName; }
    const std::string& Type() const { return typeName; }

    // Stepped once a frame by the caller; they wait for nothing but the next frame. A set-up that ends while the
    // resource is not available has failed, and may be tried again with other bytes.
    virtual Task<> Setup(std::string bytes);
    virtual Task<> Setup(NamedAsset asset);
    // The same, to the end at once.
    void Load(std::string bytes);
    void Load(NamedAsset asset);
    // No caller yet.
    virtual void LoadAsync(std::string bytes);

    virtual bool IsAvailable() const { return loaded; }
    virtual void Dispose() = 0;

    bool HasAssetBundle() const { return assetBundle != nullptr; }
    const std::shared_ptr<const AssetArchive>& AssetBundle() const { return assetBundle; }
    void SetAssetBundle(std::shared_ptr<const AssetArchive> archive) { assetBundle = std::move(archive); }

protected:
    void FinishToLoad() { loaded = true; }
    void FinalDispose();
    // Opens the bytes as the resource's `AssetBundle`. False, with a warning, when they are no archive.
    bool OpenAssetBundle(std::string bytes);

private:
    using Maker = Shared<Resource> (*)(std::string name, std::string assetName, std::string typeName);
    static std::map<TypeName, Maker>& Makers();
    template <class T> static Shared<Resource> Make(std::string name, std::string assetName, std::string typeName) {
        return MakeShared<T>(std::move(name), std::move(assetName), std::move(typeName));
    }

    std::string name;
    std::string assetName;
    std::string typeName;
    bool loaded = false;
    std::shared_ptr<const AssetArchive> assetBundle;
};

// The assets that are there from the start and never need loading, by their path in "ab/builtin/resources.ab", such as
// "ConnectConfig/connect".
class BuiltinAssets {
public:
    static constexpr std::string_view archivePath = "ab/builtin/resources.ab";

    // Without an archive when there is none of that path.
    static NamedAsset Find(std::string_view path);
    template <class T> static std::shared_ptr<const T> Get(std::string_view path) { return Find(path).Get<T>(); }
};

} // namespace orvane
