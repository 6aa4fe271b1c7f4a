/*
 * Gives a player enough to fill several parties and picks members, guardians and answers by
 * touches. Each picker ends by running until the player may act, so that calls can follow one
 * another directly.
 */
#include "tests/journeys/party/Parties.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/user/UserContainer.h"
#include "game/server/CommonConstant.h"
#include "game/ui/layers/LayerController.h"

namespace orvane::test {

void PrepareForParties(sample::Player&, sample::Possessions owned) {
    using CommonConstant::RESOURCE_TYPE;
    for (const int id : {1032, 1052, 1061, 1062})
        owned.Receive({.type = RESOURCE_TYPE::CHARACTER, .id = id, .number = 1});
    owned.Receive({.type = RESOURCE_TYPE::GUARDIAN, .id = 2, .number = 1});
}

void PickMember(std::string_view slot, int characterId) {
    Tap(slot);
    // The cells carry the player's own character id, so the master id has to be translated first.
    const std::int64_t id = UserContainer::GetUserCharacterId(characterId);
    const std::string cell = fmt::format("CharacterSimple_{}", id);
    Step(2);
    // The same cell can go by a second name, so what is shown two steps after the tap decides.
    Tap(Shown(cell) ? cell : fmt::format("CharacterSimple_select_{}", id));
    RunUntil(PlayerMayAct());
}

void PickGuardian(int guardianId) {
    Tap("GuardianFrame");
    for (const auto& guardian : UserContainer::GetGuardianList())
        if (guardian->GuardianId() == guardianId) Tap(fmt::format("GuardianSimple_{}", guardian->UserGuardianId()));
    RunUntil(PlayerMayAct());
}

void AnswerWith(std::string_view label) {
    TapLabel(label);
    RunUntil({"the dialog is gone", [] { return LayerController::DialogCount() == 0; }});
    RunUntil(PlayerMayAct());
}

} // namespace orvane::test
