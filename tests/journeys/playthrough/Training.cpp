/*
 * Strengthens the first party through its screens. TrainTheParty lets the game propose the
 * members, then opens each fighter's detail panel for a better weapon, a limit break and levels,
 * and finally raises the guardian. What to choose is read from the client's data, while the
 * changes themselves are made by touches. Each step looks whether its button works and passes on
 * if it does not, so a poor player gets through as well.
 */
#include "tests/journeys/playthrough/Training.h"

#include "game/data/character/CharacterData.h"
#include "game/data/items/Materials.h"
#include "game/data/party/PartyData.h"
#include "game/data/user/UserContainer.h"
#include "tests/journeys/playthrough/Ways.h"
#include "tests/support/Growth.h"

#include <ranges>

namespace orvane::test {

namespace {

constexpr int fighters = 3;

// Fire, water and wind beat each other in a ring, and light and dark beat one another. Any other
// element leaves the choice open to all.
const char* ButtonOfTheStrongAgainst(BattleElement foe) {
    switch (foe) {
    case BattleElement::Fire: return "AttributeWaterPanel";
    case BattleElement::Water: return "AttributeWindPanel";
    case BattleElement::Wind: return "AttributeFirePanel";
    case BattleElement::Light: return "AttributeDarknessPanel";
    case BattleElement::Dark: return "AttributeLightPanel";
    default: return "AttributeAll";
    }
}

void TakeTheProposedParty(std::optional<BattleElement> foe) {
    Tap("RecommendButton");
    // Without a foe the filter stays as the panel shows it.
    if (foe) Tap(ButtonOfTheStrongAgainst(*foe));
    Tap("PartySqueezePanel/OkButton");
    RunUntil(Reads("自動編成確認"));
    Tap("DecisionButton");
    RunUntil(PlayerMayAct());
}

// The given share of each kind, on an open panel with the rows of the materials.
void FeedAShare(std::string_view panel, int eatersLeft) {
    for (int row = 1; row <= 4; ++row) {
        const std::string plus = fmt::format("{}/PlusButton{}", panel, row);
        // Rounds down, and the later eaters divide what is left. Ten phials among three give 10 /
        // 3 = 3, then 7 / 2 = 3, then 4 / 1 = 4, so the last one takes the remainder.
        const int share = std::stoi(TextOf(fmt::format("{}/NumberMaX{}", panel, row))) / eatersLeft;
        // Stops early when the button no longer works, even if the share is not used up.
        for (int piece = 0; piece < share && Works(plus); ++piece) Tap(plus);
    }
    const std::string ok = fmt::format("{}/OkButton", panel);
    if (Works(ok)) Tap(ok);
}

void RaiseLevel(int eatersLeft) {
    if (!Works("ExpValueUpButton")) return;
    Tap("ExpValueUpButton");
    FeedAShare("CharacterLevelUpPanel", eatersLeft);
    Tap("CharacterLevelUpPanel/CloseButton");
}

// The strongest that fits and that no other fighter holds.
Shared<WeaponData> BestWeaponFor(const CharacterData& character, const Party& party) {
    // Looks at the main party only. A weapon held by any other character counts as free and may be
    // taken from them.
    const auto isTaken = [&](const WeaponData& weapon) {
        return std::ranges::any_of(party.mainParty, [&](const Shared<CharacterData>& other) {
            return other && other->UserCharacterId() != character.UserCharacterId() &&
                   other->UserCharacterId() == weapon.UserCharacterId();
        });
    };
    // Starts from the weapon in hand, and another must have strictly more attack to replace it.
    // Equal weapons therefore cause no swap, and among equal better ones the first in the list's
    // order wins. Null comes back if there is neither a weapon in hand nor a fitting one.
    Shared<WeaponData> best = character.GetWeapons(0);
    for (const Shared<WeaponData>& weapon :
         UserContainer::GetWeaponList() | std::views::reverse) // As the list shows them.
        if (weapon->WeaponCategory() == character.WeaponCategory() && !isTaken(*weapon) &&
            weapon->Attack() > (best ? best->Attack() : 0))
            best = weapon;
    return best;
}

void TakeWeapon(const CharacterData& character, const Party& party) {
    const Shared<WeaponData> best = BestWeaponFor(character, party);
    // Nothing to do if no weapon fits or the best is already in this character's hands.
    if (!best || best->UserCharacterId() == character.UserCharacterId()) return;
    Tap("EquipmentChangeButton");
    while (!TextOf("CharacterWeaponListPanel/SortBar/SortButton/Text").contains("ATK")) Tap("SortBar/SortButton");
    Tap(fmt::format("WeaponSimple_{}", best->UserWeaponId()));
    Tap("EquipmentChangeButton");
    // An id of 0 means that nobody holds the weapon. Otherwise the game asks before taking it
    // away, and the answer is yes.
    if (best->UserCharacterId() != 0) TapLabel("はい");
    RunUntil(Gone("WeaponEquipmentParamPanel"));
    Tap("CharacterWeaponListPanel/Close");
}

void BreakLimit() {
    if (!Works("LimitBreakButton")) return;
    Tap("LimitBreakButton");
    RunUntil(Shown("ItemFrame1"));
    // Takes the first frame that is shown and works, then stops, so a visit makes one limit break
    // at most.
    for (int frame = 1; frame <= 3; ++frame) {
        const std::string name = fmt::format("ItemFrame{}", frame);
        if (!Shown(name) || !Works(name)) continue;
        Tap(name);
        Tap("LimitBreakExecutPanel/OkButton");
        // This tap puts away the panel that tells of the break.
        Tap("CharacterLimitBreakPanel");
        break;
    }
    RunUntil(PlayerMayAct());
}

void RaiseGuardian() {
    Hold("GuardianFrame");
    RunUntil(Shown("GuardianDetailPanel"));
    if (Works("ExpValueUpButton")) {
        Tap("ExpValueUpButton");
        if (Works("GuardianLevelUpPanel/AllSelectButton")) {
            Tap("GuardianLevelUpPanel/AllSelectButton");
            Tap("GuardianLevelUpPanel/OkButton");
            RunUntil(PlayerMayAct());
        }
        // The dialog about something learned may lie over the level panel, so it is pressed away
        // first. The wait ends at a look that presses nothing and finds the panel gone.
        RunUntil({"the guardian's panel is closed", [] {
                      const bool hasLearned = PressIfOffered("Front/OkButton"); // It tells so in a dialog.
                      return !hasLearned && !PressIfOffered("GuardianLevelUpPanel/CloseButton") &&
                             Gone("GuardianLevelUpPanel");
                  }});
    }
    Tap("DetailStage/BackButton");
    RunUntil(Gone("GuardianDetailPanel"));
}

} // namespace

void TrainTheParty(std::optional<BattleElement> foe) {
    GoTo("PartyScene", "PartyButton");
    TakeTheProposedParty(foe);
    for (int place = 0; place < fighters; ++place) {
        // Fetched anew for each place, since the fighter before may have changed weapons.
        const Shared<Party> party = UserContainer::GetParty(1);
        const Shared<CharacterData> fighter = party->mainParty.at(place);
        if (!fighter) continue;
        do Hold(fmt::format("CharacterFrame{}", place + 1)); // An error dialog may end the press.
        while (!StepUntil(Shown("CharacterDetailPanel").holds, 1));
        TakeWeapon(*fighter, *party);
        BreakLimit();
        // Counts down 3, 2, 1. If the second place is empty, the first fighter still gets a third,
        // and the last one gets all that is left.
        RaiseLevel(fighters - place);
        Tap("DetailStage/BackButton");
        RunUntil(Gone("CharacterDetailPanel"));
    }
    RaiseGuardian();
    GoHome();
}

} // namespace orvane::test
