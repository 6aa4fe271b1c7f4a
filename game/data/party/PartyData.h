#pragma once

#include "game/data/user/Party.h"
#include "game/server/CommonConstant.h"

#include <array>

namespace orvane {

// The model that the party screen edits: five parties for quests and five for PvP, of which one list is the current.
//
// Parties are named by index, from 0. Slots 0 to 2 are the main members, 3 to 5 the supports. After an edit the members
// have moved up to close any gap, and a party other than the first is dissolved when it has no main member left.
// `UserContainer` is the lasting copy: the editor writes each edit back there, with the members' party numbers.
class PartyData {
public:
    using Characters = std::vector<Shared<CharacterData>>;
    using Guardians = std::vector<Shared<GuardianData>>;
    using Parties = std::array<Party, CommonConstant::MAP_PARTY_MAX>;

    // What the automatic order goes by. Light and darkness do not have the codes that characters carry.
    enum class OrderType { Total, Atk, Hp, Spd };
    enum class Attribute { All, Fire, Water, Wind, Light, Darkness };

    enum class FilterType { Birth, Weapon, Rarity, Element };
    struct FilterKindData {
        FilterType filterType;
        std::vector<int> filterKind; // The values to let through.
    };
    struct FilterTypeData {
        std::vector<FilterKindData> filterData;
    };

    // Starts in quest mode, with empty parties.
    PartyData() { InitializeParty(); }
    void InitializeParty();
    // Takes over the parties that the player may use from `UserContainer`; the others stay as they are.
    void SetServerPartyData();

    bool IsQuestMode() const { return questMode; }
    void SetQuestMode(bool quest) { questMode = quest; }
    const Parties& GetParty() const { return GetParty(questMode); }
    const Parties& GetParty(bool quest) const { return quest ? questParties : pvpParties; }
    // How many of them the player may use.
    int GetPartyMax() const { return GetPartyMax(questMode); }
    int GetPartyMax(bool quest) const { return quest ? questPartyMax : pvpPartyMax; }

    // Edits of the current list.
    void SetPartyData(Party party, int index);
    // Empties all slots and the guardian's; false for the first party, which is never dissolved.
    bool DeleteParty(int index);
    // Puts `chosen` into a slot. If it stood in `formerSlot` of the party `formerIndex`, the displaced member goes
    // there; both are -1 for a character from outside of all parties.
    void ReplaceMember(int index, int formerIndex, int slot, Shared<CharacterData> chosen, int formerSlot);
    void RemoveMember(int index, int slot);
    // Also sets the guardian's party number; the other two leave the numbers to the caller.
    void SetGuardian(int index, Shared<GuardianData> guardian);
    void RemoveGuardian(int index);
    void ReplaceGuardian(int index, int otherIndex);

    static Party& PackParty(Party& party);
    static bool PartyMainCharaEmptyCheck(const Party& party);

    // The records to store and to send.
    api::UserPartyQuest GetUserPartyQuest(int index) const { return GetUserPartyQuest(questParties.at(index)); }
    api::UserPartyPvp GetUserPartyPvp(int index) const { return GetUserPartyPvp(pvpParties.at(index)); }
    static api::UserPartyQuest GetUserPartyQuest(const Party& party);
    static api::UserPartyPvp GetUserPartyPvp(const Party& party) { return GetUserPartyQuest(party); }

    // The totals that screens show. The supports lend a tenth of their attack to every main member, a tenth of their
    // HP once, and a twentieth of their speed.
    static int GetTotalAttack(const Party& party);
    static int GetTotalHP(const Party& party);
    static int GetSupportATK(const Party& party);
    static int GetSupportSPD(const Party& party);

    // Who stands where. The index is -1 when no party has that guardian.
    int GetPartyIndexUserGuardian(std::int64_t userGuardianId, bool quest) const;
    // Whether the party at `index` may take it without robbing another of the current list, and those of which it may.
    bool CheckCharaAffiliatedParty(const CharacterData& character, int index) const;
    bool CheckGuardianAffiliatedParty(const GuardianData& guardian, int index) const;
    Characters CheckAffiliationPartyChara(Characters characters, int index) const;
    Guardians CheckAffiliationPartyGuardian(Guardians guardians, int index) const;

    // Proposes the best free characters and guardian for the party at `index`, those of the wanted attribute first.
    // It goes by level values; equals keep the order of `UserContainer`. The lists stay as they are.
    const Party& GetAutoOrderParty(OrderType order, Attribute wanted, int index);
    // From a `CommonConstant::ATTRIBUTE`.
    static Attribute ChangeAttribute(int attribute);

    // No caller yet.
    void Initialize() { questMode = true; }
    const Party& AutoOrderParty() const { return autoOrderParty; }
    static int GetMainCharaMax() { return CommonConstant::PARTY_MAIN_CHARACTER_MAX; }
    static int GetSubCharaMax() { return CommonConstant::PARTY_SUPPORT_CHARACTER_MAX; }
    static int GetGuardianMax() { return CommonConstant::PARTY_GUARDIAN_MAX; }
    static int GetMakePartyNum() { return 1; }
    // The characters that match any kind of the filter.
    static Characters FilterCharaList(Characters characters, const FilterTypeData& filter);
    // Whether it stands in one of the parties before `endIndex`, or in any.
    bool CheckMember(std::int64_t userCharacterId, int endIndex) const;
    bool CheckMember(const CharacterData& character) const;

private:
    Party& At(int index) { return (questMode ? questParties : pvpParties).at(index); }
    bool MayEdit(int index) const;
    void Settle(int index);
    Shared<GuardianData> OrderGuardian(Attribute wanted, int index) const;

    Parties questParties;
    Parties pvpParties;
    int questPartyMax = 1;
    int pvpPartyMax = 1;
    bool questMode = true;
    Party autoOrderParty;
};

} // namespace orvane
