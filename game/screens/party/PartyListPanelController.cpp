#include "game/screens/party/PartyListPanelController.h"

#include "engine/scene/Template.h"
#include "engine/ui/ScrollArea.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/growth/CharacterValues.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/screens/party/PartyEdits.h"
#include "game/ui/icon/CharacterIconFrame.h"

namespace orvane {

namespace {

struct Parts {
    Part<ScrollArea> area{"ScrollView"};
    Part<Node> rows{"Content"};
};

struct RowParts {
    Part<Text> name{"NameText"};
    Part<Text> attack{"Totals/AttackValue"};
    Part<Text> hp{"Totals/HpValue"};
    Part<Text> leaderSkill{"LeaderSkillText"};
    Part<Node> units{"UnitList"};
    Part<Node> placedNote{"SetEnd"};
};

struct UnitParts {
    Part<Node> icon{"Icon"};
    Part<Node> values{"Values"};
    Part<Text> level{"LevelValue"};
    Part<Text> first{"AttackValue"};
    Part<Text> speed{"HpValue", Presence::Optional};
};

constexpr char content[] = "PartylistPanel";
constexpr char rowTemplate[] = "PartyContent";
const auto partyListPanelCheck = PartsCheck::Of<Parts>(Archives::party, content);
const auto partyListPanelRowCheck = PartsCheck::Of<RowParts>(Archives::party, rowTemplate);
const auto unitCheck = PartsCheck::Of<UnitParts>(Archives::party, rowTemplate, "UnitInfo1");

constexpr int memberCells = 6;
constexpr float secondsBeforeScrolling = 0.1f;

UnitParts CellOf(const Node& units, int slot) {
    return BindParts<UnitParts>(*Part<Node>(units, fmt::format("UnitInfo{}", slot + 1)));
}

void ShowMember(const UnitParts& cell, const Shared<CharacterData>& member) {
    CharacterIconFrame& icon = CharacterIconFrame::Create(*cell.icon);
    member ? icon.Initialize(*member) : icon.InitializeEmpty();
    const CharacterValues values = member ? CharacterValues::Of(*member) : CharacterValues();
    cell.level->SetText(std::to_string(member ? member->Level() : 0));
    cell.first->SetText(std::to_string(values.attack));
    cell.speed->SetText(std::to_string(values.speed));
    cell.values.SetActive(member != nullptr);
}

void ShowGuardian(const UnitParts& cell, const Shared<GuardianData>& guardian) {
    CharacterIconFrame& icon = CharacterIconFrame::Create(*cell.icon);
    guardian ? icon.InitializeGuardian(*guardian) : icon.InitializeEmpty();
    cell.level->SetText(std::to_string(guardian ? guardian->GetLevel() : 0));
    cell.first->SetText(std::to_string(guardian ? guardian->GetShield() : 0));
    cell.values.SetActive(guardian != nullptr);
}

} // namespace

void PartyListPanelController::AddRow(Node& rows, const PartyEdits& parties, int index, bool isPlaced) {
    const auto row = BindParts<RowParts>(Instantiate(rowTemplate, rows));
    const PartyTotals totals(parties.At(index));
    row.name->SetText(Format(Localization::GetText(Labels::KEY_PARTY_TXT_01), index + 1));
    row.attack->SetText(std::to_string(totals.attack));
    row.hp->SetText(std::to_string(totals.hp));
    row.leaderSkill->SetText(totals.leaderSkillText);
    for (int slot = 0; slot < memberCells; ++slot) ShowMember(CellOf(*row.units, slot), parties.MemberAt(index, slot));
    ShowGuardian(CellOf(*row.units, memberCells), parties.At(index).guardian);
    row.placedNote.SetActive(isPlaced);
}

void PartyListPanelController::Open(const PartyEdits& parties) {
    auto& dialog = OpenDialog<PartyListPanelController>(content, DialogSizeType::LARGE);
    dialog.SetText(Localization::GetText(parties.IsQuestMode() ? Labels::KEY_PARTY_TXT_42 : Labels::KEY_PARTY_TXT_43));
    const auto parts = BindParts<Parts>(dialog.Front());
    for (int index = 0; index < parties.PartyCount(); ++index) AddRow(*parts.rows, parties, index);
    dialog.Start(dialog.AllowScrolling(parts.area));
}

Routine PartyListPanelController::AllowScrolling(Handle<ScrollArea> area) {
    area->SetVertical(false);
    co_await Seconds(secondsBeforeScrolling);
    area->SetVertical(true);
}

} // namespace orvane
