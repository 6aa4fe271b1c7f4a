/*
 * Holds the edits of the quest and PvP party lists and derives totals, records and proposals from
 * them. `SetServerPartyData` fills both lists from `UserContainer`; later edits reach a party
 * through `At`, which picks the list by `questMode`, so the mode has to be right before an edit.
 * `Padded` gives a stored party its full number of slots, null where empty, and `Slot` relies on
 * that to map one running slot number onto two member lists. Moving or removing a member ends in
 * `Settle`. Totals and the automatic proposal leave both lists alone.
 */
#include "game/data/party/PartyData.h"

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "game/data/character/CharacterData.h"
#include "game/data/character/CharacterGrowth.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/growth/CharacterStatusCalculator.h"
#include "game/data/user/UserContainer.h"

#include <algorithm>
#include <ranges>

namespace orvane {
namespace {

using Calculator = CharacterStatusCalculator;

constexpr int mainSlots = CommonConstant::PARTY_MAIN_CHARACTER_MAX;
constexpr int supportSlots = CommonConstant::PARTY_SUPPORT_CHARACTER_MAX;
constexpr int allSlots = mainSlots + supportSlots;

constexpr auto isPresent = [](const Shared<CharacterData>& member) { return member != nullptr; };

// `Slot` indexes the member lists directly, so a party from outside has to pass through here
// before it is stored. A short list gains null entries, a longer one loses its tail.
Party Padded(Party party) {
    party.mainParty.resize(mainSlots);
    party.subParty.resize(supportSlots);
    return party;
}

Party EmptyParty(int index) {
    return Padded({.partyNumber = index + 1});
}

// With three main slots, slot 1 is `mainParty[1]` and slot 4 is `subParty[1]`. `at` throws when
// the list is too short for the slot.
Shared<CharacterData>& Slot(Party& party, int slot) {
    return slot < mainSlots ? party.mainParty.at(slot) : party.subParty.at(slot - mainSlots);
}

// `usable` limits how many entries of `numbers` are read, not how high a number may be: with 2 and
// the list 4, 1, 5, parties 4 and 1 are taken over. `build` must not give null for a listed
// number, as its result is dereferenced at once.
void TakeOver(PartyData::Parties& parties, const std::vector<int>& numbers, int usable, Shared<Party> (&build)(int)) {
    for (const int number : numbers | std::views::take(usable)) {
        // Party numbers start at 1 and indexes at 0, so 0 or a number above the array's size would
        // write outside of it.
        if (number >= 1 && number <= std::ssize(parties))
            parties[number - 1] = Padded(*build(number));
        else
            Log::Warn("There is no room for party {}.", number);
    }
}

std::vector<api::UserPartyMember> ListMembers(const Party::Members& members, int firstPosition) {
    std::vector<api::UserPartyMember> list;
    for (int position = firstPosition; const auto& member : members) {
        if (member)
            list.push_back({.user_character_id = member->UserCharacterId(),
                            .character_id = member->CharacterId(),
                            .position = position});
        // Empty slots count too: members in the first and third main slots get positions 0 and 2.
        ++position;
    }
    return list;
}

// Adding up int values can leave the range of int, so the sum runs in 64 bits and is narrowed
// once, at the end.
int Sum(const Party::Members& members, int (&shownValue)(const CharacterData&)) {
    std::int64_t sum = 0;
    for (const auto& member : members)
        if (member) sum += shownValue(*member);
    return ClampToInt(sum);
}

bool HasMember(const Party& party, const auto& test) {
    const auto matches = [&](const Shared<CharacterData>& member) { return member && test(*member); };
    return std::ranges::any_of(party.mainParty, matches) || std::ranges::any_of(party.subParty, matches);
}

// Number 0 means that it stands in no party. For index 2 the numbers 0 and 3 pass, so what the
// party already has stays available to it.
bool IsFreeFor(const auto& member, bool quest, int index) {
    const int partyNo = quest ? member.QuestPartyNo() : member.PvpPartyNo();
    return partyNo == 0 || partyNo == index + 1;
}

// The member's own code has to go through `ChangeAttribute` first, because the two sets of codes
// differ for light and darkness.
bool IsWanted(const auto& member, PartyData::Attribute wanted) {
    return wanted == PartyData::Attribute::All || PartyData::ChangeAttribute(member.Attribute()) == wanted;
}

int OrderKey(const CharacterData& character, PartyData::OrderType order) {
    switch (order) {
    case PartyData::OrderType::Total: return character.GetTotal();
    case PartyData::OrderType::Atk: return character.Attack();
    case PartyData::OrderType::Hp: return character.Hp();
    case PartyData::OrderType::Spd: return character.Speed();
    }
    return 0;
}

// A kind with an empty list matches nobody. Elements are compared by the codes that characters
// carry, not by `PartyData::Attribute`.
bool Matches(const CharacterData& character, const PartyData::FilterKindData& kind) {
    const auto isChosen = [&](int value) { return std::ranges::count(kind.filterKind, value) > 0; };
    switch (kind.filterType) {
    case PartyData::FilterType::Birth: return isChosen(character.WorldId());
    case PartyData::FilterType::Weapon: return isChosen(character.WeaponCategory());
    case PartyData::FilterType::Rarity: return isChosen(character.Rarity());
    case PartyData::FilterType::Element: return isChosen(character.Attribute());
    }
    return false;
}

} // namespace

// Resets both lists whatever the mode is; the mode and the two maxima stay.
void PartyData::InitializeParty() {
    for (int index = 0; index < std::ssize(questParties); ++index)
        questParties[index] = pvpParties[index] = EmptyParty(index);
}

// The maxima are read first because they limit the takeover below.
void PartyData::SetServerPartyData() {
    questPartyMax = UserContainer::GetQuestPartyMax();
    pvpPartyMax = UserContainer::GetPvpPartyMax();
    TakeOver(questParties, UserContainer::GetUserQuestPartyNoList(), questPartyMax, UserContainer::GetParty);
    TakeOver(pvpParties, UserContainer::GetPvpUserQuestPartyNoList(), pvpPartyMax, UserContainer::GetPvpParty);
}

// `SetPartyData`, `SetGuardian` and `RemoveGuardian` ask this and do nothing on false. The other
// edits count on the caller for a valid index, as `at` throws otherwise.
bool PartyData::MayEdit(int index) const {
    return index >= 0 && index < std::ssize(GetParty()) && index <= GetPartyMax();
}

void PartyData::SetPartyData(Party party, int index) {
    if (MayEdit(index)) At(index) = Padded(std::move(party));
}

bool PartyData::DeleteParty(int index) {
    if (index == 0) return false;
    At(index) = EmptyParty(index);
    return true;
}

// Works within one party as well: with A in slot 0 and B in slot 4, choosing B for slot 0 writes B
// there first and then A into slot 4. Without a valid former slot the displaced member just leaves
// the party.
void PartyData::ReplaceMember(int index, int formerIndex, int slot, Shared<CharacterData> chosen, int formerSlot) {
    const bool comesFromParty = formerIndex != -1;
    auto displaced = std::exchange(Slot(At(index), slot), std::move(chosen));
    if (comesFromParty && formerSlot >= 0 && formerSlot < allSlots)
        Slot(At(formerIndex), formerSlot) = std::move(displaced);
    // Settling waits until both slots are written. Closing a gap earlier could shift members, and
    // `formerSlot` would then name the wrong place.
    Settle(index);
    if (comesFromParty) Settle(formerIndex);
}

void PartyData::RemoveMember(int index, int slot) {
    Slot(At(index), slot) = nullptr;
    Settle(index);
}

// Supports never replace a main member, so a party with only supports left is emptied along with
// its guardian. The first party keeps them, because `DeleteParty` refuses it.
void PartyData::Settle(int index) {
    if (PartyMainCharaEmptyCheck(PackParty(At(index)))) DeleteParty(index);
}

void PartyData::SetGuardian(int index, Shared<GuardianData> guardian) {
    if (!MayEdit(index)) return;
    // The number has to be set before the pointer is moved into the party. `guardian` must not be
    // null.
    questMode ? guardian->SetQuestPartyNo(index + 1) : guardian->SetPvpPartyNo(index + 1);
    At(index).guardian = std::move(guardian);
}

void PartyData::RemoveGuardian(int index) {
    if (MayEdit(index)) At(index).guardian = nullptr;
}

// Either guardian may be null, so this also moves one into a party that had none.
void PartyData::ReplaceGuardian(int index, int otherIndex) {
    std::swap(At(index).guardian, At(otherIndex).guardian);
}

// The partition is stable, so A, empty, B becomes A, B, empty, and the first member left is the
// new leader. The two lists are packed apart from each other.
Party& PartyData::PackParty(Party& party) {
    std::ranges::stable_partition(party.mainParty, isPresent);
    std::ranges::stable_partition(party.subParty, isPresent);
    return party;
}

bool PartyData::PartyMainCharaEmptyCheck(const Party& party) {
    return std::ranges::none_of(party.mainParty, isPresent);
}

// The supports' positions go on after the main slots, so the first support has position 3. Without
// a guardian both of its ids are 0.
api::UserPartyQuest PartyData::GetUserPartyQuest(const Party& party) {
    return {.party_no = party.partyNumber,
            .main_member_list = ListMembers(party.mainParty, 0),
            .support_member_list = ListMembers(party.subParty, mainSlots),
            .user_guardian_id = party.guardian ? party.guardian->UserGuardianId() : 0,
            .guardian_id = party.guardian ? party.guardian->GuardianId() : 0};
}

// The supports' share counts once for each main member present: 1000 attack among two main members
// and 300 among the supports give 1000 + 2 * 30 = 1060. `fighters` has 64 bits so that the product
// is not cut off before `ClampToInt`.
int PartyData::GetTotalAttack(const Party& party) {
    const std::int64_t fighters = std::ranges::count_if(party.mainParty, isPresent);
    return ClampToInt(Sum(party.mainParty, Calculator::GetCharacterAttack) + fighters * GetSupportATK(party));
}

// Here the share counts once, however many main members there are: 5000 and 2000 give 5000 + 200 =
// 5200.
int PartyData::GetTotalHP(const Party& party) {
    const std::int64_t main = Sum(party.mainParty, Calculator::GetCharacterHp);
    return ClampToInt(main + SupportShare(Sum(party.subParty, Calculator::GetCharacterHp)));
}

int PartyData::GetSupportATK(const Party& party) {
    return SupportShare(Sum(party.subParty, Calculator::GetCharacterAttack));
}

int PartyData::GetSupportSPD(const Party& party) {
    return SupportSpeedShare(Sum(party.subParty, Calculator::GetCharacterSpeed));
}

int PartyData::GetPartyIndexUserGuardian(std::int64_t userGuardianId, bool quest) const {
    for (int index = 0; const Party& party : GetParty(quest)) {
        if (party.guardian && party.guardian->UserGuardianId() == userGuardianId) return index;
        ++index;
    }
    return -1;
}

// The party at `endIndex` itself is not searched. With -1 the loop runs to the end of the list, so
// that asks about all parties.
bool PartyData::CheckMember(std::int64_t userCharacterId, int endIndex) const {
    const auto isIt = [&](const CharacterData& member) { return member.UserCharacterId() == userCharacterId; };
    for (int index = 0; index != endIndex && index < std::ssize(GetParty()); ++index)
        if (HasMember(GetParty()[index], isIt)) return true;
    return false;
}

// Compares addresses, so another object with the same ids does not count as this character.
bool PartyData::CheckMember(const CharacterData& character) const {
    const auto isIt = [&](const CharacterData& member) { return &member == &character; };
    return std::ranges::any_of(GetParty(), [&](const Party& party) { return HasMember(party, isIt); });
}

bool PartyData::CheckCharaAffiliatedParty(const CharacterData& character, int index) const {
    return IsFreeFor(character, questMode, index);
}

bool PartyData::CheckGuardianAffiliatedParty(const GuardianData& guardian, int index) const {
    return IsFreeFor(guardian, questMode, index);
}

PartyData::Characters PartyData::CheckAffiliationPartyChara(Characters characters, int index) const {
    std::erase_if(characters, [&](const auto& character) { return !CheckCharaAffiliatedParty(*character, index); });
    return characters;
}

PartyData::Guardians PartyData::CheckAffiliationPartyGuardian(Guardians guardians, int index) const {
    std::erase_if(guardians, [&](const auto& guardian) { return !CheckGuardianAffiliatedParty(*guardian, index); });
    return guardians;
}

// The result lives in `autoOrderParty`, so the next call overwrites what an earlier reference
// shows.
const Party& PartyData::GetAutoOrderParty(OrderType order, Attribute wanted, int index) {
    Characters candidates = CheckAffiliationPartyChara(UserContainer::GetCharacterList(), index);
    // Pairs compare the attribute before the value, both descending: with fire wanted, a fire
    // character of 300 comes before a water one of 900.
    std::ranges::stable_sort(candidates, std::greater(), [&](const Shared<CharacterData>& character) {
        return std::pair(IsWanted(*character, wanted), OrderKey(*character, order));
    });
    // Fewer than six candidates are filled up with null, which become empty slots. The best three
    // land in the main slots, as those have the lowest numbers.
    candidates.resize(allSlots);

    autoOrderParty = EmptyParty(index);
    for (int slot = 0; slot < allSlots; ++slot) Slot(autoOrderParty, slot) = candidates[slot];
    autoOrderParty.guardian = OrderGuardian(wanted, index);
    return autoOrderParty;
}

Shared<GuardianData> PartyData::OrderGuardian(Attribute wanted, int index) const {
    const Guardians candidates = CheckAffiliationPartyGuardian(UserContainer::GetGuardianList(), index);
    // For an empty list `max_element` would return the end, which must not be dereferenced.
    if (candidates.empty()) return nullptr;
    return *std::ranges::max_element(candidates, {}, [&](const Shared<GuardianData>& guardian) {
        return std::pair(IsWanted(*guardian, wanted), guardian->GetLevel());
    });
}

PartyData::Attribute PartyData::ChangeAttribute(int attribute) {
    switch (attribute) {
    case CommonConstant::ATTRIBUTE::FIRE: return Attribute::Fire;
    case CommonConstant::ATTRIBUTE::WATER: return Attribute::Water;
    case CommonConstant::ATTRIBUTE::WIND: return Attribute::Wind;
    case CommonConstant::ATTRIBUTE::LIGHT: return Attribute::Light;
    case CommonConstant::ATTRIBUTE::DARK: return Attribute::Darkness;
    default: return Attribute::All;
    }
}

// Each further kind widens the result, since one match is enough to stay. A filter without any
// kind matches nobody and gives an empty list.
PartyData::Characters PartyData::FilterCharaList(Characters characters, const FilterTypeData& filter) {
    std::erase_if(characters, [&](const Shared<CharacterData>& character) {
        return std::ranges::none_of(filter.filterData, [&](const auto& kind) { return Matches(*character, kind); });
    });
    return characters;
}

} // namespace orvane
