#pragma once

#include "game/server/requests/CharacterRequests.h"
#include "game/server/requests/GuardianRequests.h"
#include "game/server/requests/PartyRequests.h"
#include "game/server/requests/WeaponRequests.h"

namespace orvane {

// Each takes the answer that lists all of a kind into `UserContainer`.
//
//     co_await Send(api::WeaponGetRequest{}, StoreWeapons);
void StoreCharacters(const api::CharacterGetRequest::ResponseParam& answer);
void StoreGuardians(const api::GuardianGetRequest::ResponseParam& answer);
void StoreParties(const api::PartyGetRequest::ResponseParam& answer);
void StoreWeapons(const api::WeaponGetRequest::ResponseParam& answer);

} // namespace orvane
