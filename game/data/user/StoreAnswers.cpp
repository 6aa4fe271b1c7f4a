/*
 * Feeds whole-list answers into `UserContainer` record by record. Only parties are cleared first;
 * characters, guardians and weapons replace those of the same id, and held ones that the answer
 * lacks stay.
 */
#include "game/data/user/StoreAnswers.h"

#include "game/data/user/UserContainer.h"

namespace orvane {

void StoreCharacters(const api::CharacterGetRequest::ResponseParam& answer) {
    for (const api::UserCharacter& character : answer.characters) {
        UserContainer::SetCharacter(character);
        // True forgets the voices held for this character, so that only those of the answer
        // remain.
        UserContainer::SetUserCharacterVoices(character.user_character_id, character.voice_list, true);
    }
}

void StoreGuardians(const api::GuardianGetRequest::ResponseParam& answer) {
    for (const auto& guardian : answer.user_guardian) UserContainer::SetGuardian(guardian);
    for (const auto& ability : answer.user_guardian_ability) UserContainer::SetGuardianAbility(ability);
}

void StoreParties(const api::PartyGetRequest::ResponseParam& answer) {
    // This also sets both maxima to 0, so they must be stored after it.
    UserContainer::ClearParties();
    for (const auto& party : answer.user_party_quest) UserContainer::SetParty(party);
    for (const auto& party : answer.user_party_pvp) UserContainer::SetPvpParty(party);
    UserContainer::SetQuestPartyMax(answer.quest_party_max);
    UserContainer::SetPvpPartyMax(answer.pvp_party_max);
}

void StoreWeapons(const api::WeaponGetRequest::ResponseParam& answer) {
    for (const auto& weapon : answer.user_weapon) UserContainer::SetWeapon(weapon);
    UserContainer::SetWeaponUpperLimit(answer.upper_limit);
}

} // namespace orvane
