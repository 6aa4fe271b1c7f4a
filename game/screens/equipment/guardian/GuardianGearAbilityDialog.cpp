/*
 * Builds lists of a guardian's gear abilities and shows them in a dialog with three views.
 * GearAbilityOffer joins the abilities that the player has with the rows of the guardian's growth
 * table, which supply the learning levels, then filters and sorts them. Each OpenTo function picks
 * the offer for its view, and the dialog keeps its own copy of the list, so a cell's index is an
 * index into that list. Only the view for changing a slot waits for an answer, the master id of
 * the tapped ability.
 */
#include "game/screens/equipment/guardian/GuardianGearAbilityDialog.h"

#include "game/data/text/Localization.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"
#include "game/ui/DataSort.h"
#include "game/ui/icon/SkillIconFrame.h"
#include "game/ui/list/CellGrid.h"
#include "game/ui/view/TextFieldScroll.h"

namespace orvane {

namespace {

using CommonConstant::BATTLE_MODE;
using Abilities = GearAbilityOffer::Abilities;

// Reads through the master data, so the ability must have some. WithLevels drops those without it
// before this is used to search or sort.
int IdOf(const GearAbilityData& ability) {
    return ability.MasterData()->guardian_ability_id;
}

Abilities Known(const GuardianData& guardian) {
    Abilities abilities;
    for (const auto& ability : UserContainer::GetGuardianAbilityList(guardian.GuardianId()))
        abilities.push_back(*ability);
    return abilities;
}

enum class Unlearned { Add, LeaveOut };

// Gives each ability the level of the growth row that names it. If several rows name the same one,
// the last row wins; an ability that no row names keeps the level it came with. Say ability 5 is
// known and the rows teach 5 at level 3 and 8 at level 10: Add returns 5 with level 3 and 8 with
// level 10, LeaveOut returns only 5 with level 3.
Abilities WithLevels(const GuardianData& guardian, Abilities abilities, Unlearned unlearned) {
    // Must come first, because the search below calls IdOf on each element.
    std::erase_if(abilities, [](const GearAbilityData& ability) { return !ability.MasterData(); });
    for (const auto& row : guardian.GrowthGroup()) {
        // A row with id 0 teaches no ability.
        if (row->guardian_ability_id == 0) continue;
        if (const auto known = std::ranges::find(abilities, row->guardian_ability_id, IdOf); known != abilities.end()) {
            known->SetLevel(row->level);
        } else if (GearAbilityData ability(row->guardian_ability_id);
                   unlearned == Unlearned::Add && ability.MasterData()) {
            ability.SetLevel(row->level);
            abilities.push_back(ability);
        }
    }
    return abilities;
}

// Level decides first, then the higher mode, then the lower id. Only the level follows
// `ascending`; the order among equals is the same both ways.
Abilities ByLevel(Abilities abilities, bool ascending) {
    DataSort::Sort(abilities, DataSort::By(&GearAbilityData::Level, ascending),
                   DataSort::Descending(&GearAbilityData::Mode), DataSort::Ascending(IdOf));
    return abilities;
}

} // namespace

Abilities GearAbilityOffer::ForSlot(const GuardianData& guardian, int mode) {
    if (mode == BATTLE_MODE::PVP) {
        // Starts from the known abilities and leaves the growth table's others out, so nothing
        // still to be learned is offered for defence.
        Abilities abilities = WithLevels(guardian, Known(guardian), Unlearned::LeaveOut);
        DataSort::Sort(abilities, DataSort::Ascending(&GearAbilityData::Mode), DataSort::Ascending(IdOf));
        return abilities;
    }
    Abilities abilities = All(guardian);
    // Abilities not yet learned stay in the list; Fill masks them and makes their rows untappable.
    std::erase_if(abilities, [mode](const GearAbilityData& ability) { return ability.Mode() != mode; });
    return abilities;
}

Abilities GearAbilityOffer::All(const GuardianData& guardian) {
    return ByLevel(WithLevels(guardian, Known(guardian), Unlearned::Add), true);
}

// The growth rows serve only to look up levels here. LeaveOut keeps the guardian's other abilities
// from being added to the new ones.
Abilities GearAbilityOffer::JustLearned(const GuardianData& guardian, Abilities learned) {
    return ByLevel(WithLevels(guardian, std::move(learned), Unlearned::LeaveOut), false);
}

namespace {

using Dialog = GuardianGearAbilityDialog;

constexpr char gearAbilityTemplate[] = "GuardianGearAbilityDialog";

constexpr Color textColor = Color::FromHex(0x323C46);
constexpr Color unlearnedNameColor = Color::FromHex(0xD5D9D9);
constexpr Color unlearnedLevelColor = Color::FromHex(0xE6003E);

struct RowParts {
    Part<Node> iconHolder{"IconPosition"};
    Part<Text> name{"NameText"};
    Part<TextFieldScroll> marquee{"Explanation"};
    Part<Text> explanation{"Explanation/Line"};
    Part<Text> levelLabel{"LearningLabelText"};
    Part<Text> level{"NumText"};
    Part<Node> mask{"UnownedMaskImage"};
    Part<Node> accel{"BgAccel"};
    Part<Node> charge{"BgCharge"};
    Part<Node> shield{"BgShield"};
};

const auto guardianGearAbilityDialogCheck =
    PartsCheck::Of<Dialog::Parts>(Archives::guardianDetail, gearAbilityTemplate);
const auto guardianGearAbilityDialogRowCheck =
    PartsCheck::Of<RowParts>(Archives::guardianDetail, "GuardianGearAbilityListItem");

Dialog& Open(Dialog::ViewType view, const GuardianData& guardian, Abilities abilities) {
    return OpenDialog<Dialog>(gearAbilityTemplate, DialogSizeType::MEDIUM, view, guardian, std::move(abilities));
}

} // namespace

// Not a coroutine itself: the list is built and the dialog opened during the call, and the task
// returned only waits for the choice.
Task<std::optional<int>> GuardianGearAbilityDialog::OpenToChange(const GuardianData& guardian, int mode) {
    return orvane::Open(ViewType::ChangeAbility, guardian, GearAbilityOffer::ForSlot(guardian, mode)).Choose();
}

void GuardianGearAbilityDialog::OpenToCheck(const GuardianData& guardian) {
    orvane::Open(ViewType::CheckAbility, guardian, GearAbilityOffer::All(guardian));
}

void GuardianGearAbilityDialog::OpenToTell(const GuardianData& guardian, Abilities learned) {
    orvane::Open(ViewType::GetAbility, guardian, GearAbilityOffer::JustLearned(guardian, std::move(learned)));
}

// Copies the name and level instead of keeping the guardian, so the dialog does not depend on the
// reference after construction. If the guardian changes while the dialog is open, the rows still
// go by the level at opening.
GuardianGearAbilityDialog::GuardianGearAbilityDialog(ViewType view, const GuardianData& guardian, Abilities abilities)
    : view(view),
      guardianName(guardian.MasterData()->name),
      guardianLevel(guardian.GetLevel()),
      abilities(std::move(abilities)) {}

// The template holds two scroll views, one of them leaving room for the OK button. Just one is
// active, and only its grid is filled and connected.
void GuardianGearAbilityDialog::Initialize() {
    const auto parts = BindParts<Parts>(Front());
    const bool hasButton = view == ViewType::GetAbility;
    SetTexts(*parts.explanation);
    parts.ok.SetActive(hasButton);
    parts.listOverButton.SetActive(hasButton);
    parts.list.SetActive(!hasButton);
    SetButtonEvent(*parts.ok, {this, [this] { AnswerAtOnce(DialogAnswer::Ok); }});

    CellGrid& grid = *(hasButton ? parts.listOverButton : parts.list)->GetBelow<CellGrid>();
    grid.Show(static_cast<int>(abilities.size()), {this, [this](int index, Node& row) { Fill(index, row); }});
    // Cells stand in the order of `abilities`, so the index of the tapped cell finds its ability.
    grid.Tapped.Connect(this, [this](int index) { Decide(abilities[index].MasterData()->guardian_ability_id); });
}

void GuardianGearAbilityDialog::SetTexts(Text& explanation) {
    // Sets the dialog's header and puts the guardian's name into the explanation text.
    const auto set = [&](Labels header, Labels text) {
        SetText(Localization::GetText(header));
        explanation.SetText(Format(Localization::GetText(text), guardianName));
    };
    switch (view) {
    case ViewType::ChangeAbility: return set(Labels::KEY_GUARD_22, Labels::KEY_GUARD_23);
    case ViewType::CheckAbility: return set(Labels::KEY_GUARD_19, Labels::KEY_GUARD_20);
    case ViewType::GetAbility: return set(Labels::KEY_GUARD_39, Labels::KEY_GUARD_40);
    }
}

void GuardianGearAbilityDialog::Fill(int index, Node& node) const {
    const GearAbilityData& ability = abilities[index];
    // New abilities count as learned whatever their level. Otherwise the guardian's level decides:
    // at level 12 an ability of level 10 or 12 is open, and one of level 15 is masked.
    const bool isLearned = view == ViewType::GetAbility || guardianLevel >= ability.Level();
    const auto row = BindParts<RowParts>(node);
    node.SetName(fmt::format("GearAbility_{}", ability.MasterData()->guardian_ability_id));
    // The other two views only inform, so their rows take no tap even when the ability is learned.
    node.Get<Button>()->SetInteractable(view == ViewType::ChangeAbility && isLearned);

    SkillIconFrame::In(*row.iconHolder).InitializeGearAbility(ability.Mode(), ability.ResourcePath());
    row.name->SetText(ability.Name());
    row.name->SetColor(isLearned ? textColor : unlearnedNameColor);
    row.explanation->SetText(ability.FlavorText());
    row.marquee->Init();
    row.level->SetText(std::to_string(ability.Level()));
    for (const auto* text : {&row.levelLabel, &row.level}) {
        // Level 0 means that there is no learning level to show, so the label and the number are
        // both hidden.
        text->SetActive(ability.Level() > 0);
        (*text)->SetColor(isLearned ? textColor : unlearnedLevelColor);
    }
    row.mask.SetActive(!isLearned);
    row.accel.SetActive(ability.Mode() == BATTLE_MODE::ACCEL);
    row.charge.SetActive(ability.Mode() == BATTLE_MODE::CHARGE);
    row.shield.SetActive(ability.Mode() == BATTLE_MODE::SHIELD);
}

} // namespace orvane
