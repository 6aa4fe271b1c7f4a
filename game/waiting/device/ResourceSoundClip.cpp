/*
 * Loads a single clip, either from the bytes of an asset bundle or from an asset at hand. Loading
 * is finished only once there is a clip.
 */
#include "game/waiting/device/ResourceSoundClip.h"

#include "engine/audio/AudioClip.h"

namespace orvane {

static const Resource::Class<ResourceSoundClip> soundClipResource(Resource::TypeName::SoundClip);

Task<> ResourceSoundClip::Setup(std::string bytes) {
    if (!OpenAssetBundle(std::move(bytes))) co_return;
    clip = AssetBundle()->Get<AudioClip>(AssetName());
    if (clip) FinishToLoad();
}

Task<> ResourceSoundClip::Setup(NamedAsset asset) {
    clip = asset.Get<AudioClip>();
    if (!clip) throw std::bad_cast();
    FinishToLoad();
    co_return;
}

void ResourceSoundClip::Dispose() {
    // Gives up only this resource's share; other owners keep the clip alive.
    clip = nullptr;
    FinalDispose();
}

} // namespace orvane
