/*
 * Loads and drops the voice cue sheets of characters by id, and opens the detail for a character
 * that the player need not own. The voice pair keeps no state: both functions work out the sheet
 * name from the id.
 */
#include "game/screens/gacha/GachaCharacters.h"

#include "engine/data/TextAsset.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/character/detail/CharacterDetail.h"

namespace orvane {

namespace GachaVoices {

void Add(int characterId) {
    const std::string path = UserContainer::GetCharacterKeyVoice(characterId);
    if (const auto sheet = AppAssetManager::GetAsset<TextAsset>(path, "main"))
        AppSound::AddSound(UserContainer::GetCharacterVoiceCueSheetName(path), sheet->text);
}

void Remove(int characterId) {
    AppSound::RemoveSound(
        UserContainer::GetCharacterVoiceCueSheetName(UserContainer::GetCharacterKeyVoice(characterId)));
}

} // namespace GachaVoices

bool ShowCharacterPreview(Node& canvas, int characterId, Callback<> closed) {
    const auto master = MasterContainer::GetCharacterMaster(characterId);
    // Leaves before anything opens, and `closed` is then not called.
    if (!master) return false;
    // Built from the master record alone, without looking at what the player owns.
    const auto character = MakeShared<CharacterData>(master);
    CharacterDetail& detail = CharacterDetail::Open(canvas, {character});
    detail.SetCharacterDataMax(character);
    detail.SetOnCloseCallBack(std::move(closed));
    return true;
}

} // namespace orvane
