/*
 * Loads one character's voice archive and keeps its cue sheet registered with AppSound until the
 * next character's replaces it. Prepare ends there, while Say goes on to play an unlocked line;
 * both first stop what is still running, so that only the latest request counts.
 */
#include "game/media/sound/CharacterVoice.h"

#include "engine/data/TextAsset.h"
#include "game/data/character/CharacterData.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/sound/AppSound.h"

namespace orvane {

void CharacterVoice::Prepare(const CharacterData& character) {
    StopRoutines();
    Start(Load(character.CharacterId()));
}

void CharacterVoice::Say(const CharacterData& character, AppSound::Situation situation) {
    StopRoutines();
    Start(LoadAndSay(character.CharacterId(), character.UserCharacterId(), situation));
}

Task<> CharacterVoice::Load(int characterId) {
    const std::string path = UserContainer::GetCharacterKeyVoice(characterId);
    archive = co_await AppAssetManager::Load(path);

    const std::string wanted = UserContainer::GetCharacterVoiceCueSheetName(path);
    // Comes before the new name is stored, as Release removes the sheet that `cueSheet` names.
    if (wanted != cueSheet) Release();
    // Also when it is the same as before: a screen on top of this one may have used and removed it.
    if (const auto sheet = archive.Get<TextAsset>("main")) {
        cueSheet = wanted;
        AppSound::AddSound(cueSheet, sheet->text);
    }
}

Routine CharacterVoice::LoadAndSay(int characterId, std::int64_t userCharacterId, AppSound::Situation situation) {
    co_await Load(characterId);
    AppSound::PlayVoiceUserCharacter(userCharacterId, AppSound::VoiceTarget::player, situation, "Chara");
}

void CharacterVoice::Release() {
    // The exchange leaves the name empty, so a second call removes nothing.
    if (!cueSheet.empty()) AppSound::RemoveSound(std::exchange(cueSheet, {}));
}

} // namespace orvane
