#pragma once

#include "game/data/party/PartyData.h"
#include "game/server/requests/PartyRequests.h"

namespace orvane {

// The rules of the party editor, without a screen. Every edit is in `UserContainer` when it returns, with the party
// numbers of all whom it has moved. Parties are named by index in the current mode, slots count from 0 to 5.
class PartyEdits {
public:
    enum class Verdict {
        Remove, // The slot's own member was picked.
        Place,
        AskToLeave,    // It stands in another party.
        AskToDissolve, // It is the only main member of another party.
        RefuseRemovingFirstLeader,
        RefuseMovingFirstLeader,
        RefuseMovingLoneLeader,
    };

    // Where a character stands; both are -1 outside of all parties.
    struct Place {
        int index = -1;
        int slot = -1;
    };

    PartyEdits() { Reload(); }

    // Takes the parties from the store anew, and with them the latest records of their members.
    void Reload();
    bool IsQuestMode() const { return data.IsQuestMode(); }
    void SetQuestMode(bool quest) { data.SetQuestMode(quest); }
    int PartyCount() const { return std::max(data.GetPartyMax(), 1); }
    const Party& At(int index) const { return data.GetParty().at(index); }
    bool HasLeader(int index) const { return MemberAt(index, 0) != nullptr; }
    Shared<CharacterData> MemberAt(int index, int slot) const;

    // What picking that character for a slot means.
    Verdict Judge(int index, int slot, std::int64_t pickedId) const;
    Place PlaceOf(std::int64_t userCharacterId) const;
    // Whoever stood in the slot takes the picked one's former place.
    void SetCharacter(int index, int slot, std::int64_t pickedId);
    void RemoveCharacter(int index, int slot);

    bool IsGuardianTaken(int index, std::int64_t pickedId) const;
    // Picking the party's own guardian removes it; another party's is exchanged.
    void SetGuardian(int index, std::int64_t pickedId);

    bool CanDissolve(int index) const { return index != 0 && HasLeader(index); }
    void Dissolve(int index);

    // There is somebody to form the party of.
    bool CheckAutoOrderPermission(int index) const;
    // Changes nothing.
    Party Propose(int index, PartyData::OrderType order, PartyData::Attribute attribute);
    void Adopt(int index, const Party& proposal);

    api::PartyUpdateRequest SaveRequest(int index) const;
    // The latest edit has also changed another party, which the server works out from the saved one.
    bool WasExchange() const { return wasExchange; }

private:
    bool HasLoneLeader(int index) const { return !MemberAt(index, 1) && !MemberAt(index, 2); }
    void Store(int index, int otherIndex = -1);
    void ClearNumbers(int index) const;
    void WriteParty(int index) const;

    PartyData data;
    bool wasExchange = false;
};

} // namespace orvane
