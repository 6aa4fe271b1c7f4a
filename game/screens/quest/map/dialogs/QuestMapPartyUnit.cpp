/*
 * Fills one cell of a party's card, for a character, a guardian or a monster. `OnCreate` puts the
 * cell into its empty state, and each `Initialize` then switches on only what its kind of member
 * has. For an empty slot they return early and rely on that first state, so a cell is meant to be
 * filled once: passing null later would not clear it.
 */
#include "game/screens/quest/map/dialogs/QuestMapPartyUnit.h"

#include "game/data/character/CharacterData.h"
#include "game/data/growth/CharacterStatusCalculator.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/server/records/PartyRecords.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {

namespace {

using Role = CommonIconFrameCharacter::Role;

const auto questMapPartyUnitCheck =
    PartsCheck::Of<QuestMapPartyUnit::Parts>(Archives::questMap, "QuestMapPartyContent", "Unit");

SpritePtr IconIn(const std::string& archive) {
    return AppAssetManager::GetAsset<Sprite>(archive, SpriteConstant::CharIcon::Square);
}

} // namespace

// Has to run before any `Initialize`, since those use `parts` and `frame` unchecked.
void QuestMapPartyUnit::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    frame = CommonIconFrameCharacter::Create(*parts.slot);
    frame->SetEmpty();
    parts.level.SetActive(false);
    parts.attack.SetActive(false);
    parts.speed.SetActive(false);
}

void QuestMapPartyUnit::Initialize(const api::UserCharacter* character, Role role) {
    // The order matters: the null test guards the access to `character_id`. An unknown character
    // gets an empty frame from `ShowCharacter` and no level.
    if (!character || !ShowCharacter(*frame, character->character_id, role)) return;
    ShowLevel(character->level);

    const int attack = CharacterData::GetUserCharacterAttack(*character);
    // Attack decides for both values: at 0 the speed is hidden too, although its text is still
    // set.
    parts.attack.SetActive(attack > 0);
    parts.speed.SetActive(attack > 0);
    parts.attackText->SetText(std::to_string(attack));
    // The nodes for this are named after HP, but what they show is the speed.
    parts.speedText->SetText(std::to_string(CharacterStatusCalculator::GetCharacterSpeed(*character)));
}

void QuestMapPartyUnit::Initialize(const api::UserGuardian* guardian) {
    const auto master = guardian ? MasterContainer::GetGuardianMaster(guardian->guardian_id) : nullptr;
    // Covers both a null guardian and one that the master data does not know. Attack and speed
    // stay hidden for guardians, as `OnCreate` left them.
    if (!master) return;
    frame->SetDefault(*master, IconIn(UserContainer::GetGuardianKey(guardian->guardian_id)), Role::Guardian);
    ShowLevel(guardian->level);
}

void QuestMapPartyUnit::Initialize(const api::BattleEnemy* monster) {
    // An `enemy_id` of 0 or less marks an empty slot, just as null does.
    if (!monster || monster->enemy_id <= 0) return;
    frame->SetEnemy();
    ShowLevel(monster->level);
}

// Static and given its frame, so that it also serves frames outside a cell.
bool QuestMapPartyUnit::ShowCharacter(CommonIconFrameCharacter& frame, int characterId, Role role) {
    const auto master = MasterContainer::GetCharacterMaster(characterId);
    if (master)
        frame.SetDefault(*master, IconIn(UserContainer::GetCharacterKeyIcon(characterId)), role);
    else
        frame.SetEmpty();
    return bool(master);
}

void QuestMapPartyUnit::ShowLevel(int level) {
    parts.level.SetActive(true);
    parts.levelText->SetText(std::to_string(level));
}

} // namespace orvane
