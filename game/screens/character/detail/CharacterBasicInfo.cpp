/*
 * Fills the five texts of the tab from one master record. Both entry points only find that record
 * and leave the rest to Show.
 */
#include "game/screens/character/detail/CharacterBasicInfo.h"

#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/media/assets/Archives.h"

namespace orvane {

namespace {
const auto characterBasicInfoCheck =
    PartsCheck::Of<CharacterBasicInfo::Parts>(Archives::characterDetail, "BasicInfoItemPanel");
} // namespace

void CharacterBasicInfo::Initialize(const CharacterData& character) {
    // Dereferenced without a check, so the character must have master data.
    Show(*character.MasterData());
}

void CharacterBasicInfo::InitializeOther(const api::UserCharacter& record) {
    const auto master = MasterContainer::GetCharacterMaster(record.character_id);
    // An unknown id becomes a default record, which spares Show a null case.
    Show(master ? *master : api::CacheMasterCharacter());
}

void CharacterBasicInfo::Show(const api::CacheMasterCharacter& master) {
    const auto world = MasterContainer::GetWorldMaster(master.world_id);
    parts.nickname->SetText(master.nickname);
    // The world is a separate lookup and can be missing by itself.
    parts.world->SetText(world ? world->name : "");
    parts.story->SetText(master.flavor_text);
    parts.illustrator->SetText(master.illustrator);
    parts.voiceActor->SetText(master.voice_actor);
}

} // namespace orvane
