/*
 * Makes resources by the name of their type and holds the loading defaults that they share. Create
 * looks the name up in a table of constructors, and Load then drives the matching Setup coroutine.
 * The versions of Setup and LoadAsync here load nothing and only log an error that names the
 * resource's own class.
 */
#include "game/framework/kernel/Resource.h"

#include "engine/base/Log.h"
#include "game/framework/drivers/model/ModelEngineHandle.h"
#include "game/framework/drivers/movie/MovieClipHandle.h"
#include "game/framework/drivers/sound/ResourceSoundClip.h"
#include "game/framework/drivers/sound/ResourceSoundCue.h"
#include "game/framework/drivers/sprite/SpriteEngineHandle.h"
#include "game/framework/drivers/text/ResourceTextPlane.h"
#include "game/framework/drivers/ui/ResourceUIEngine.h"
#include "game/framework/resource/ResourceAssetBundle.h"

namespace orvane {
namespace {

struct ResourceClass {
    Resource::TypeName type;
    Shared<Resource> (*create)(std::string name, std::string assetName, std::string typeName);
};

// Gives the constructors one common signature, so that the table can hold plain function pointers.
template <class T> Shared<Resource> Make(std::string name, std::string assetName, std::string typeName) {
    return MakeShared<T>(std::move(name), std::move(assetName), std::move(typeName));
}

constexpr ResourceClass resourceClasses[] = {
    {Resource::TypeName::ModelEngine, Make<ResourceModelEngine>},
    {Resource::TypeName::MovieClip, Make<ResourceMovieClip>},
    {Resource::TypeName::SoundCue, Make<ResourceSoundCue>},
    {Resource::TypeName::SoundClip, Make<ResourceSoundClip>},
    {Resource::TypeName::UIEngine, Make<ResourceUIEngine>},
    {Resource::TypeName::SpriteEngine, Make<ResourceSpriteEngine>},
    {Resource::TypeName::TextPlane, Make<ResourceTextPlane>},
    {Resource::TypeName::AssetBundle, Make<ResourceAssetBundle>},
};

} // namespace

std::string_view Resource::ToString(TypeName type) {
    // The enum's value is the index, so these must stand in the order of the enum; the order of
    // the table above is free. A value past the end gives an empty name.
    static constexpr std::array names{"ModelEngine",  "MovieClip", "SoundCue", "SoundMirel",
                                      "SpriteEngine", "TextPlane", "UIEngine", "AssetBundle"};
    const auto index = static_cast<std::size_t>(type);
    return index < names.size() ? names[index] : "";
}

// The type name must match exactly, case included. Callers have to expect null, as an unknown name
// only logs a warning.
Shared<Resource> Resource::Create(std::string name, std::string assetName, std::string_view typeName) {
    for (const auto& [type, create] : resourceClasses)
        if (ToString(type) == typeName) return create(std::move(name), std::move(assetName), std::string(typeName));
    Log::Warn("Unknown resource type required. [{}]", typeName);
    return nullptr;
}

Resource::Resource(std::string name, std::string assetName, std::string typeName)
    : name(std::move(name)), assetName(std::move(assetName)), typeName(std::move(typeName)) {}

Task<> Resource::Setup(std::string) {
    // Qualified, because inside the class the enum TypeName hides the function of that name.
    Log::Error("{}はバイナリデータからの読み込みをサポートしていません", orvane::TypeName(typeid(*this)));
    // Makes this a coroutine; without it the function would end without returning a Task.
    co_return;
}

Task<> Resource::Setup(NamedAsset) {
    Log::Error("{}はアセットからの読み込みをサポートしていません", orvane::TypeName(typeid(*this)));
    co_return;
}

void Resource::Load(std::string bytes) {
    // Steps the coroutine to its end on the spot, so the caller is held up for as long as the
    // loading takes.
    SteppedRoutine(Setup(std::move(bytes))).RunToEnd();
}

void Resource::Load(NamedAsset asset) {
    SteppedRoutine(Setup(std::move(asset))).RunToEnd();
}

void Resource::LoadAsync(std::string) {
    Log::Error("{}はバイナリデータからの非同期読み込みをサポートしていません", orvane::TypeName(typeid(*this)));
}

void Resource::FinalDispose() {
    name.clear();
    typeName.clear();
}

bool Resource::OpenAssetBundle(std::string bytes) {
    // The operator is a temporary: only the assets it yields are kept, and they replace those held
    // before.
    assetBundle = AssetBundleOperator(std::move(bytes), name).Assets();
    return HasAssetBundle();
}

} // namespace orvane
