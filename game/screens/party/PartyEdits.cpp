/*
 * Applies the edits of a party to `data` and carries the outcome over to `UserContainer`. `Judge`
 * changes nothing and only names what a pick would mean; the methods that edit do not ask it
 * again. They end in `Store`, which clears the party numbers of the parties concerned and then
 * writes them anew. `SaveRequest` reads the edited party for the server, while `wasExchange` keeps
 * until the next stored edit whether a second party was touched.
 */
#include "game/screens/party/PartyEdits.h"

#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/user/UserContainer.h"

namespace orvane {

namespace {

constexpr int mainSlots = CommonConstant::PARTY_MAIN_CHARACTER_MAX;
// Slots count through both lists: those below `mainSlots` are main members, the rest supports.
constexpr int allSlots = mainSlots + CommonConstant::PARTY_SUPPORT_CHARACTER_MAX;

// An empty slot yields 0, which is also what the save request carries for it.
std::int64_t IdOf(const Shared<CharacterData>& member) {
    return member ? member->UserCharacterId() : 0;
}

int PartyNoOf(const auto& member, bool quest) {
    return quest ? member.QuestPartyNo() : member.PvpPartyNo();
}

} // namespace

void PartyEdits::Reload() {
    data.InitializeParty();
    data.SetServerPartyData();
}

Shared<CharacterData> PartyEdits::MemberAt(int index, int slot) const {
    return slot < mainSlots ? At(index).mainParty.at(slot) : At(index).subParty.at(slot - mainSlots);
}

// The order of the tests matters, as the later ones rely on the earlier having failed. For
// example, a character at index 1, slot 0, with slots 1 and 2 empty, gives `AskToDissolve` when
// picked for index 2; with slot 1 filled it gives `AskToLeave`.
PartyEdits::Verdict PartyEdits::Judge(int index, int slot, std::int64_t pickedId) const {
    const std::int64_t presentId = IdOf(MemberAt(index, slot));
    if (pickedId == presentId) return index == 0 && slot == 0 ? Verdict::RefuseRemovingFirstLeader : Verdict::Remove;

    const Place from = PlaceOf(pickedId);
    if (from.index == -1) return Verdict::Place;
    const bool isLoneLeader = from.slot == 0 && HasLoneLeader(from.index);
    if (from.index == 0 && from.slot == 0) {
        // If the target slot is filled, its member comes back in exchange and the first party
        // keeps a leader, so a lone leader is refused only for an empty slot.
        if (isLoneLeader && presentId == 0) return Verdict::RefuseMovingFirstLeader;
        return index == 0 ? Verdict::Place : Verdict::AskToLeave;
    }
    if (from.index == index) return isLoneLeader ? Verdict::RefuseMovingLoneLeader : Verdict::Place;
    return isLoneLeader ? Verdict::AskToDissolve : Verdict::AskToLeave;
}

// The id must be a real one, as 0 would match the first empty slot.
PartyEdits::Place PartyEdits::PlaceOf(std::int64_t userCharacterId) const {
    for (int index = 0; index < PartyCount(); ++index)
        for (int slot = 0; slot < allSlots; ++slot)
            if (IdOf(MemberAt(index, slot)) == userCharacterId) return {index, slot};
    return {};
}

void PartyEdits::SetCharacter(int index, int slot, std::int64_t pickedId) {
    // Looked up before the replacement, which moves the character and so loses its former place.
    const Place from = PlaceOf(pickedId);
    data.ReplaceMember(index, from.index, slot, UserContainer::GetCharacter(pickedId), from.slot);
    Store(index, from.index);
}

void PartyEdits::RemoveCharacter(int index, int slot) {
    data.RemoveMember(index, slot);
    Store(index);
}

bool PartyEdits::IsGuardianTaken(int index, std::int64_t pickedId) const {
    const int holder = data.GetPartyIndexUserGuardian(pickedId, IsQuestMode());
    return holder != -1 && holder != index;
}

void PartyEdits::SetGuardian(int index, std::int64_t pickedId) {
    const int holder = data.GetPartyIndexUserGuardian(pickedId, IsQuestMode());
    if (holder == index)
        data.RemoveGuardian(index);
    else if (holder == -1)
        data.SetGuardian(index, UserContainer::GetGuardian(pickedId));
    else
        data.ReplaceGuardian(index, holder);
    // For the party's own guardian `holder` equals `index`, which `Store` does not count as an
    // exchange; at -1 a single party is stored.
    Store(index, holder);
}

void PartyEdits::Dissolve(int index) {
    if (data.DeleteParty(index)) Store(index);
}

// Number 0 means that a character stands in no party of this mode. A party with a leader qualifies
// even if nobody is free.
bool PartyEdits::CheckAutoOrderPermission(int index) const {
    const auto isFree = [this](const auto& character) { return PartyNoOf(*character, IsQuestMode()) == 0; };
    return HasLeader(index) || std::ranges::any_of(UserContainer::GetCharacterList(), isFree);
}

Party PartyEdits::Propose(int index, PartyData::OrderType order, PartyData::Attribute attribute) {
    return data.GetAutoOrderParty(order, attribute, index);
}

void PartyEdits::Adopt(int index, const Party& proposal) {
    data.SetPartyData(proposal, index);
    Store(index);
}

// Party numbers are the index plus 1, so index 0 is sent as party 1.
api::PartyUpdateRequest PartyEdits::SaveRequest(int index) const {
    const auto id = [&](int slot) { return IdOf(MemberAt(index, slot)); };
    const Shared<GuardianData>& guardian = At(index).guardian;
    return {{.type = std::to_underlying(IsQuestMode() ? PartyType::Quest : PartyType::Pvp),
             .party_no = index + 1,
             .member = {.main1_user_character_id = id(0),
                        .main2_user_character_id = id(1),
                        .main3_user_character_id = id(2),
                        .support1_user_character_id = id(3),
                        .support2_user_character_id = id(4),
                        .support3_user_character_id = id(5),
                        .user_guardian_id = guardian ? guardian->UserGuardianId() : 0}}};
}

// All numbers go before any is given, as members may have changed places between the two.
void PartyEdits::Store(int index, int otherIndex) {
    wasExchange = otherIndex != -1 && otherIndex != index;
    ClearNumbers(index);
    if (otherIndex != -1) ClearNumbers(otherIndex);
    WriteParty(index);
    if (otherIndex != -1) WriteParty(otherIndex);
}

void PartyEdits::ClearNumbers(int index) const {
    const bool quest = IsQuestMode();
    // The search goes through the player's characters and not the party's slots, as a member just
    // removed is in no slot but still bears the number.
    for (const auto& character : UserContainer::GetCharacterList())
        if (PartyNoOf(*character, quest) == index + 1)
            UserContainer::SetCharacterParty(character->UserCharacterId(), 0, quest);
    for (const auto& guardian : UserContainer::GetGuardianList())
        if (PartyNoOf(*guardian, quest) == index + 1)
            UserContainer::SetGuardianParty(guardian->UserGuardianId(), 0, quest);
}

void PartyEdits::WriteParty(int index) const {
    const bool quest = IsQuestMode();
    for (int slot = 0; slot < allSlots; ++slot)
        if (const auto member = MemberAt(index, slot))
            UserContainer::SetCharacterParty(member->UserCharacterId(), index + 1, quest);
    if (const auto& guardian = At(index).guardian)
        UserContainer::SetGuardianParty(guardian->UserGuardianId(), index + 1, quest);

    if (quest)
        UserContainer::SetParty(data.GetUserPartyQuest(index));
    else
        UserContainer::SetPvpParty(data.GetUserPartyPvp(index));
}

} // namespace orvane
