/*
 * Runs the eight icons of the skill tab and the explanation below them. A tap sets `selected`, and
 * Show redraws every icon and explains the selected one from `character`. Give and Enhance work on
 * the selected place: they fetch the stored character, wait for the growth, fetch it again, redraw
 * and then fire the signals.
 */
#include "game/screens/character/skills/CharacterSkill.h"

#include "game/data/character/CharacterData.h"
#include "game/data/user/UserContainer.h"
#include "game/screens/character/skills/SkillExplanation.h"
#include "game/screens/character/skills/SkillGrowth.h"
#include "game/ui/icon/SkillIconFrame.h"

namespace orvane {

namespace {

using CommonConstant::BATTLE_MODE;

enum class Kind { Leader, SpecialAttack, Support, Skill };

// `mode` counts only for special attacks and `slot` only for skills; the other kinds leave them at
// their defaults.
struct Place {
    const char* part;
    Kind kind;
    BATTLE_MODE mode{};
    int slot = 0;
};

// The index here is also the index into `icons` and the value of `selected`, so both arrays need
// the same length. The leader skill must stay first, because Initialize selects 0.
constexpr std::array<Place, 8> places{{
    {"LeaderSkillPanel", Kind::Leader},
    {"SpecialAttackPanel1", Kind::SpecialAttack, BATTLE_MODE::ACCEL},
    {"SpecialAttackPanel2", Kind::SpecialAttack, BATTLE_MODE::CHARGE},
    {"SpecialAttackPanel3", Kind::SpecialAttack, BATTLE_MODE::BULLET_TIME},
    {"SupportActionPanel", Kind::Support},
    {"SkillPanel1", Kind::Skill, {}, 0},
    {"SkillPanel2", Kind::Skill, {}, 1},
    {"SkillPanel3", Kind::Skill, {}, 2},
}};

} // namespace

void CharacterSkill::Initialize(Shared<CharacterData> shown, bool isOwn) {
    character = std::move(shown);
    isMine = isOwn;
    selected = 0;
    Show();
}

void CharacterSkill::OnCreate() {
    for (int place = 0; place < std::ssize(places); ++place) {
        Icon& icon = icons[place];
        icon.button = Part<Button>(GetNode(), places[place].part);
        icon.frame = icon.button.GetNode().GetBelow<SkillIconFrame>();
        icon.button->Clicked.Connect(this, [this, place] { Select(place); });
    }
    explanation = Part<Node>(GetNode(), "ExplanationPanel")->Add<SkillExplanation>();
    explanation->LevelUpButton().Clicked.Connect(this, [this] { Start(Enhance()); });
    explanation->GiveButton().Clicked.Connect(this, [this] { Start(Give()); });
}

void CharacterSkill::Select(int place) {
    selected = place;
    Show();
    // Tapping an empty slot of one's own character goes straight to giving. `selected` is already
    // set by then, and Give reads its slot from it.
    if (isMine && places[place].kind == Kind::Skill && !character->GetCharacterSkill(places[place].slot)) Start(Give());
}

void CharacterSkill::Show(bool celebrates) {
    // Only the selected place can have just risen, so it alone celebrates.
    for (int place = 0; place < std::ssize(places); ++place) ShowIcon(place, celebrates && place == selected);
    Explain();
}

void CharacterSkill::ShowIcon(int place, bool celebrates) {
    const auto [part, kind, mode, slot] = places[place];
    SkillIconFrame& frame = *icons[place].frame;
    const bool on = place == selected;

    switch (kind) {
    case Kind::Leader: return frame.Initialize(*character, on);
    case Kind::Support: return frame.InitializeSupportAction(*character, on);
    case Kind::SpecialAttack: {
        const auto attack = character->GetSpecialAttack(mode);
        // A missing special attack cannot be tapped and so never becomes the selected place by a
        // tap. Explain relies on this when it dereferences the attack without a check.
        icons[place].button->SetInteractable(attack != nullptr);
        if (!attack) return frame.InitializeNonSpecialAttack(mode);
        if (mode == BATTLE_MODE::BULLET_TIME) return frame.InitializeBulletTime(attack.Get(), on, celebrates);
        return frame.InitializeSpecialAttack(attack.Get(), on, celebrates);
    }
    case Kind::Skill: {
        const auto skill = character->GetCharacterSkill(slot);
        // An empty slot can still be tapped on the player's own character, since that is how a
        // first skill is given.
        icons[place].button->SetInteractable(skill || isMine);
        if (skill) return frame.InitializeSkill(skill.Get(), on, celebrates);
        // The empty frame is not told whether it is selected, so the selection is marked in a
        // separate step.
        frame.InitializeNonSkill(isMine);
        if (on) frame.SelectChangeFrame();
    }
    }
}

void CharacterSkill::Explain() {
    const auto explainPlain = [this](const auto& ability) {
        // Both the ability and its master data may be absent; name and text are then blank.
        const bool exists = ability && ability->MasterData();
        explanation->Show(exists ? ability->Name() : "", exists ? ability->FlavorText() : "");
    };
    const Place& place = places[selected];
    switch (place.kind) {
    case Kind::Leader: return explainPlain(character->LeaderSkill());
    case Kind::Support: return explainPlain(character->SupportAction());
    case Kind::SpecialAttack: return explanation->Show(*character->GetSpecialAttack(place.mode), isMine);
    case Kind::Skill: return explanation->Show(character->GetCharacterSkill(place.slot).Get(), isMine);
    }
}

Routine CharacterSkill::Give() {
    Refetch();
    // A false result means that nothing was given, so the view stays as it is and no signal fires.
    if (!co_await GiveSkill(character, places[selected].slot)) co_return;
    Refetch();
    Show();
    Changed.Fire();
}

Routine CharacterSkill::Enhance() {
    Refetch();
    const Place place = places[selected];
    // The level-up button is shown only for skills and special attacks, so whatever is not a skill
    // here is a special attack.
    auto enhancing =
        place.kind == Kind::Skill ? EnhanceSkill(character, place.slot) : EnhanceSpecialAttack(character, place.mode);
    if (!co_await enhancing) co_return;
    // The growth has changed the stored character, so the new level shows only after another
    // fetch.
    Refetch();
    Show(true);
    Changed.Fire();
    Enhanced.Fire();
}

// Any other growth has replaced the stored character.
void CharacterSkill::Refetch() {
    character = UserContainer::GetCharacter(character->UserCharacterId());
}

} // namespace orvane
