/*
 * Makes resources by the name of their type and gives the base behaviour that concrete resources
 * override. `Resource::Class` constants fill the table of makers during static initialization, and
 * `Create` picks from it later. `Load` runs a `Setup` coroutine to its end within the call. The
 * base `Setup` versions only log an error and end without `FinishToLoad`, so the caller has to ask
 * `IsAvailable` whether a set-up went well.
 */
#include "game/framework/resource/Resource.h"

#include "engine/base/Log.h"
#include "engine/data/AssetLibrary.h"
#include "game/framework/resource/ResourceAssetBundle.h"

namespace orvane {

std::string_view Resource::ToString(TypeName type) {
    static constexpr std::pair<TypeName, std::string_view> names[] = {
        {TypeName::ModelEngine, "ModelEngine"},   {TypeName::MovieClip, "MovieClip"},
        {TypeName::SoundCue, "SoundCue"},         {TypeName::SoundClip, "SoundMirel"},
        {TypeName::SpriteEngine, "SpriteEngine"}, {TypeName::TextPlane, "TextPlane"},
        {TypeName::UIEngine, "UIEngine"},         {TypeName::AssetBundle, "AssetBundle"}};
    const auto* known = std::ranges::find(names, type, [](const auto& pair) { return pair.first; });
    return known != std::end(names) ? known->second : "";
}

Shared<Resource> Resource::Create(std::string name, std::string assetName, std::string_view typeName) {
    // The match goes through `ToString`, not through the enumerator's own name: "SoundMirel" finds
    // the maker registered for `SoundClip`.
    for (const auto& [type, make] : Makers())
        if (ToString(type) == typeName) return make(std::move(name), std::move(assetName), std::string(typeName));
    Log::Warn("Unknown resource type required. [{}]", typeName);
    return nullptr;
}

std::map<Resource::TypeName, Resource::Maker>& Resource::Makers() {
    // Local to the function, because `Class` constants in other source files register in no fixed
    // order; the first of them creates the map.
    static std::map<TypeName, Maker> makers;
    return makers;
}

Resource::Resource(std::string name, std::string assetName, std::string typeName)
    : name(std::move(name)), assetName(std::move(assetName)), typeName(std::move(typeName)) {}

Task<> Resource::Setup(std::string) {
    Log::Error("{}はバイナリデータからの読み込みをサポートしていません", orvane::TypeName(typeid(*this)));
    co_return;
}

Task<> Resource::Setup(NamedAsset) {
    Log::Error("{}はアセットからの読み込みをサポートしていません", orvane::TypeName(typeid(*this)));
    co_return;
}

void Resource::Load(std::string bytes) {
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
    // The operator is a temporary, but the archive lives on through the shared pointer. Bytes that
    // do not open replace an earlier archive with null.
    assetBundle = AssetBundleOperator(std::move(bytes), name).Assets();
    return HasAssetBundle();
}

NamedAsset BuiltinAssets::Find(std::string_view path) {
    if (path.empty()) return {};
    auto archive = AssetLibrary::MountPackaged(archivePath);
    return archive && archive->Has(path) ? NamedAsset{std::move(archive), std::string(path)} : NamedAsset{};
}

} // namespace orvane
