/*
 * Loads a cue sheet and its clips from one archive: the text is kept in `data` first, then read
 * into `sheet`, and only a complete load reaches FinishToLoad().
 */
#include "game/framework/sound/ResourceSoundCue.h"

#include "engine/audio/AudioClip.h"
#include "engine/data/TextAsset.h"

namespace orvane {

static const Resource::Class<ResourceSoundCue> soundCueResource(Resource::TypeName::SoundCue);

Task<> ResourceSoundCue::Setup(std::string bytes) {
    if (!OpenAssetBundle(std::move(bytes))) co_return;
    const auto text = AssetBundle()->Get<TextAsset>(AssetName());
    if (!text) co_return;
    data = text->text;
    sheet =
        CueSheet::Read(text->path, data, [&](std::string_view clip) { return AssetBundle()->Get<AudioClip>(clip); });
    FinishToLoad();
}

Task<> ResourceSoundCue::Setup(NamedAsset) {
    FinishToLoad();
    co_return;
}

void ResourceSoundCue::Dispose() {
    // Only the sheet is emptied; `data` keeps its text.
    sheet = {};
    FinalDispose();
}

} // namespace orvane
