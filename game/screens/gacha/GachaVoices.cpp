/*
 * Registers a character's voice cue sheet with the sound system and removes it again.
 */
#include "game/screens/gacha/GachaVoices.h"

#include "engine/data/TextAsset.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/sound/AppSound.h"

namespace orvane::GachaVoices {

void Add(int characterId) {
    const std::string path = UserContainer::GetCharacterKeyVoice(characterId);
    // The name comes from the path, which Remove derives again from the id, so no handle is kept
    // between the two calls.
    if (const auto sheet = AppAssetManager::GetAsset<TextAsset>(path, "main"))
        AppSound::AddSound(UserContainer::GetCharacterVoiceCueSheetName(path), sheet->text);
}

void Remove(int characterId) {
    AppSound::RemoveSound(
        UserContainer::GetCharacterVoiceCueSheetName(UserContainer::GetCharacterKeyVoice(characterId)));
}

} // namespace orvane::GachaVoices
