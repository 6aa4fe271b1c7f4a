#pragma once

#include "sample/server/Player.h"
#include "sample/server/Tables.h"

namespace orvane::sample {

// The rules of getting and spending, for one player at one moment. Whatever cannot be done rejects the call.
class Possessions {
public:
    Possessions(Player& player, const Tables& tables, std::int64_t now) : player(player), tables(tables), now(now) {}

    // The starter gifts, a party, a name and the first quest.
    void SetUpNewPlayer();

    // Every quest that follows on a cleared one, or on none.
    void OpenDueQuests();

    // Gives what the player really gets: a character or guardian that they already have becomes material for its limit
    // break.
    Gift Receive(const Gift& gift);
    // For what was won, which a full weapon box must not undo: then it waits among the presents.
    api::RewardArray HandOver(const Gift& gift, std::string occasion);
    // The `ERROR_CODE` of the limit that it would pass; 0 when there is room.
    int ObstacleTo(const Gift& gift) const;
    // It waits there for thirty days. In a full box it joins a present of the same thing, and nothing makes room for
    // it: so a box shows at most its limit and one present of each thing, and hides as many whose time is over.
    void PutInPresentBox(const Gift& gift, std::string description);
    // Those whose time is not over.
    std::vector<api::UserPresent> Presents() const;
    api::RewardArray Describe(const Gift& gift) const;
    // What a client must add that knew the player as `before`: new and changed units, new weapons, and counts.
    api::UpdateUser GainsSince(const Player& before) const;

    // Gives what is left of the material.
    api::UserMaterial SpendMaterial(int materialId, int number);
    // The free ones first.
    void SpendQuartz(int price);
    std::vector<api::Currency> QuartzBalances() const;

    // With what has come back since it was last counted.
    api::Stamina Stamina() const;
    void AddStamina(int points);
    // Up to that share of the maximum; it never lowers.
    void FillStamina(int percent = 100);

    // As the client wants it, with its weapon.
    api::UserCharacter Equipped(api::UserCharacter character) const;
    // Sets the shield and teaches the abilities of the guardian's level.
    void ApplyLevel(api::UserGuardian& guardian);
    // What the tables say of the player's characters, guardians and weapons is kept with each, and they may have
    // changed since. What players have chosen and raised stays theirs.
    void FollowTables();
    // Takes the members out of the other parties of that `PARTY_TYPE`.
    const api::UserPartyQuest& FormParty(int type, int number, const api::PartyMember& members);

private:
    bool HasExpired(const api::UserPresent& present) const;
    void JoinAnother(api::UserPresent& present);
    Gift ReceiveCharacter(Gift gift);
    Gift ReceiveGuardian(Gift gift);
    Gift ReceiveInstead(const Gift& unit, int materialId, int number);
    void ReceiveWeapon(int weaponId);
    void ReceiveVoice(int voiceId);
    void ReceiveEarlyVoices();
    void Follow(api::UserCharacter& character);
    void Follow(api::UserWeapon& weapon);
    void Learn(int guardianId, int abilityId);

    Player& player;
    const Tables& tables;
    std::int64_t now;
};

} // namespace orvane::sample
