#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/data/master/MasterRow.h"
#include "game/server/records/AccountRecords.h"

namespace orvane {

namespace api {
struct CacheMasterGuardian;
}

// A player's party as the server reports it: the totals, six members and the guardian, and each member's weapon. It is
// bound to the part "PartyInfo".
struct PlayerDetailViewParty {
    // Once for an instance. The icon frames and the guardian's archive must be loaded.
    void Show(const api::PlayerParty& party) const;
    // The viewer's own, instead: the totals are worked out here, the members move up into empty places, weapons come
    // without their figures, and there is no empty place for a guardian.
    void ShowOwn(const api::PlayerParty& party, std::int64_t userId) const;

    // Null when nobody stands in that slot, which counts from 1.
    static const api::PlayerPartyCharacter* GetPlayerPartyCharacter(int slotNo,
                                                                    const std::vector<api::PlayerPartyCharacter>& list);
    static MasterRow<api::CacheMasterGuardian> GuardianOf(const api::PlayerParty& party);
    // The sprite of the kind of a member's weapon skill, from 0; that of an empty slot where it has none.
    static std::string_view WeaponSkillSprite(const api::PlayerPartyCharacter& member, std::size_t index);

    Part<Text> attack{"PartyParam/AttackValue"};
    Part<Text> hp{"PartyParam/HpValue"};
    Part<Text> leaderSkill{"PartyParam/SkillInfoText"};
    Part<Node> unitSlot{"Member/UnitList/UnitContent"};
    Part<Node> weaponSlot{"Weapon/WeaponList/WeaponContent"};
};

} // namespace orvane
