/*
 * Takes an audio clip from an asset bundle or a named asset, and reports the load as finished only
 * once it has one.
 */
#include "game/drivers/sound/ResourceSoundMirel.h"

#include "engine/audio/AudioClip.h"

namespace orvane {

Task<> ResourceSoundMirel::Setup(std::string bytes) {
    if (!OpenAssetBundle(std::move(bytes))) co_return;
    clip = AssetBundle()->Get<AudioClip>(AssetName());
    if (clip) FinishToLoad();
}

Task<> ResourceSoundMirel::Setup(NamedAsset asset) {
    clip = asset.Get<AudioClip>();
    // Throwing here keeps `FinishToLoad` from running without a clip.
    if (!clip) throw std::bad_cast();
    FinishToLoad();
    co_return;
}

void ResourceSoundMirel::Dispose() {
    clip = nullptr;
    FinalDispose();
}

} // namespace orvane
