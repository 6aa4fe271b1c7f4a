#include "game/screens/party/editor/CharaIconPanelController.h"

#include "game/data/equipment/GuardianData.h"
#include "game/data/user/Party.h"
#include "game/media/assets/Archives.h"
#include "game/screens/equipment/guardian/GuardianInfoController.h"
#include "game/screens/party/editor/CharacterInfoController.h"
#include "game/server/CommonConstant.h"

namespace orvane {

namespace {

constexpr int mainSlots = CommonConstant::PARTY_MAIN_CHARACTER_MAX;

const auto guardianCheck = PartsCheck::Of<GuardianInfoController::Parts>(Archives::party, "PartyGuardianCard");

} // namespace

void CharaIconPanelController::Show(const Party& party, int partyIndex) {
    const bool hasLeader = party.mainParty.at(0) != nullptr;
    for (int slot = 0; slot < mainSlots; ++slot) {
        cards[slot]->Initialize(party.mainParty.at(slot), slot == 0);
        cards[mainSlots + slot]->InitializeSmall(party.subParty.at(slot), partyIndex, hasLeader);
    }

    const Shared<GuardianData>& guardian = party.guardian;
    if (!guardian) return guardianCard->Initialize(0, "", "", "", !hasLeader);
    guardianCard->Initialize(guardian->UserGuardianId(), guardian->ResourcePath(), std::to_string(guardian->GetLevel()),
                             std::to_string(guardian->GetShield()), !hasLeader);
}

void CharaIconPanelController::InputActive(bool active) {
    for (const Handle<Button>& button : GetNode().GetAllBelow<Button>()) button->SetEnabled(active);
}

void CharaIconPanelController::OnCreate() {
    for (int slot = 0; slot < guardianSlot; ++slot) {
        const std::string name = slot < mainSlots ? fmt::format("CharacterFrame{}", slot + 1)
                                                  : fmt::format("CharacterSmallFrame{}", slot - mainSlots + 1);
        cards[slot] = Part<Node>(GetNode(), name)->Add<CharacterInfoController>();
        cards[slot]->Tapped.Connect(this, [this, slot] { Tapped.Fire(slot); });
        cards[slot]->Held.Connect(this, [this, slot] { Held.Fire(slot); });
    }
    guardianCard = Part<Node>(GetNode(), "GuardianFrame")->Add<GuardianInfoController>();
    guardianCard->InitializeOnClick({this, [this] { Tapped.Fire(guardianSlot); }},
                                    {this, [this] { Held.Fire(guardianSlot); }});
}

} // namespace orvane
