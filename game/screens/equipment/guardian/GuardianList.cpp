#include "game/screens/equipment/guardian/GuardianList.h"

#include "game/data/equipment/GuardianData.h"
#include "game/data/user/UserContainer.h"
#include "game/screens/equipment/guardian/GuardianDetail.h"
#include "game/screens/equipment/guardian/GuardianSimple.h"
#include "game/screens/equipment/guardian/GuardianSqueeze.h"
#include "game/server/Send.h"
#include "game/server/requests/GuardianRequests.h"
#include "game/ui/InputLock.h"

namespace orvane {

namespace {

enum SortType { Rarity, Attribute, Kind, Lv, Atk, Speed, Hp };
constexpr SortBar::Key keys[] = {{"Rarity", "並び替え/レアリティ"},
                                 {"Attribute", "並び替え/キャラ属性"},
                                 {"Kind", "並び替え/装備武器種類"},
                                 {"Lv", "並び替え/キャラレベル"},
                                 {"Atk", "並び替え/攻撃力"},
                                 {"Speed", "並び替え/スピード"},
                                 {"Hp", "並び替え/HP"}};

} // namespace

GuardianList::GuardianList() : SortedList({.keys = keys}) {}

void GuardianList::Initialize(Node& detailParent) {
    canvas = detailParent;
    Rebuild();
}

void GuardianList::InitializeParty(Node& detailParent, std::int64_t userGuardianId, Callback<std::int64_t> onPicked) {
    use = ListUse::PartyPicker;
    partyGuardianId = userGuardianId;
    picked = std::move(onPicked);
    SetHasHead(userGuardianId != 0);
    Initialize(detailParent);
}

GuardianList::Records GuardianList::Owned() const {
    return UserContainer::GetGuardianList();
}

std::unique_ptr<FilterOf<GuardianData>> GuardianList::SavedFilter() const {
    return std::make_unique<GuardianSqueeze>(use);
}

// A guardian has no rarity, weapon, attack or speed: those keys leave the order in which they were got.
std::optional<GuardianList::Rank> GuardianList::RankOf(const GuardianData& guardian) const {
    if (guardian.UserGuardianId() == partyGuardianId) return std::nullopt;
    switch (KeyIndex()) {
    case Attribute: return Rank{guardian.Attribute(), guardian.UserGuardianId()};
    case Lv: return Rank{Direction() * guardian.GetLevel(), guardian.UserGuardianId()};
    case Hp: return Rank{Direction() * guardian.GetShield(), guardian.UserGuardianId()};
    default: return Rank{};
    }
}

void GuardianList::Fill(Node& node, int place) {
    auto& cell = node.GetOrAdd<GuardianSimple>();
    if (place == head)
        cell.ShowRemoveEntry(partyGuardianId);
    else
        cell.Show(*Shown()[place], use);
}

void GuardianList::OnTap(int place) {
    if (use == ListUse::Strengthen)
        Start(Inspect(place));
    else if (place != head)
        picked(Shown()[place]->UserGuardianId());
    else
        picked(UserContainer::GetGuardian(partyGuardianId) ? partyGuardianId : 0);
}

void GuardianList::OnHold(int place) {
    if (use == ListUse::PartyPicker && place != head) OpenDetail(place);
}

Routine GuardianList::Inspect(int place) {
    const InputHold hold;
    if (const auto record = Shown()[place]->GetGuardianData(); record->new_flag == 1) {
        const auto clear = [record](const auto&) { record->new_flag = 0; };
        if (!co_await Send(api::GuardianRemoveNewFlagRequest{{record->user_guardian_id}}, clear)) co_return;
    }
    OpenDetail(place);
}

// A guardian can be raised there, also from the picker.
void GuardianList::OpenDetail(int place) {
    GuardianDetail::Open(*canvas, ShownFrom(place), {this, [this](std::int64_t) { Rebuild(); }});
}

} // namespace orvane
