/*
 * Shows the player's characters as sorted, filtered cells, either to open a character's detail or
 * to pick a member for a party slot. CharacterSimple draws one cell, CharacterSqueeze decides who
 * is admitted, and CharacterList supplies the records, ranks, cells and reactions to input through
 * the hooks that it overrides from SortedList. The list's use steers the saved filter, the look of
 * a cell and what a tap does, so InitializeParty sets it before it calls Initialize. When a detail
 * opened from here reports back, Initialize runs again and rebuilds the list.
 */
#include "game/screens/character/list/CharacterList.h"

#include "engine/ui/ScrollArea.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/growth/CharacterStatusCalculator.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/character/detail/CharacterDetail.h"
#include "game/server/Send.h"
#include "game/server/requests/CharacterRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/CharacterIconFrame.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

const auto characterSimpleCheck = PartsCheck::Of<CharacterSimple::Parts>(Archives::strength, "CharacterSimple");

// Codes without a case, 1 among them, get the last sprite, so the sign is never left without one.
std::string_view SupportActionSprite(int supportActionId) {
    switch (supportActionId) {
    case 2: return "cmnicn_sup_buff_s";
    case 3: return "cmnicn_sup_debuff_s";
    case 4: return "cmnicn_sup_heal_s";
    default: return "cmnicn_sup_atk_s";
    }
}

} // namespace

void CharacterSimple::Show(const CharacterData& character, Value value) {
    ShowTexts(character, value);
    icon->InitializeList(character);
}

void CharacterSimple::ShowInPicker(const CharacterData& character, int partyIndex) {
    ShowTexts(character, Value::Attack);
    icon->InitializeParty(character, partyIndex, false);
}

void CharacterSimple::ShowRemoveEntry(std::int64_t userCharacterId) {
    GetNode().SetName(fmt::format("CharacterSimple_select_{}", userCharacterId));
    parts.background.SetActive(false);
    parts.removeBackground.SetActive(true);
}

void CharacterSimple::ShowSupportAction(const CharacterData* character) {
    parts.supportAction.SetActive(character != nullptr);
    if (character) parts.supportAction->SetSprite(SupportActionSprite(character->DefaultSupportActionId()));
}

void CharacterSimple::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    const Handle<CommonIconFrameCharacter> own = parts.iconHolder->GetBelow<CommonIconFrameCharacter>();
    icon = own ? own->GetNode().Add<CharacterIconFrame>() : CharacterIconFrame::Create(*parts.iconHolder);
}

// Undoes ShowRemoveEntry, as a node that showed the removal entry may be filled with a character
// later.
void CharacterSimple::ShowTexts(const CharacterData& character, Value value) {
    GetNode().SetName(fmt::format("CharacterSimple_{}", character.UserCharacterId()));
    parts.background.SetActive(true);
    parts.removeBackground.SetActive(false);
    ShowSupportAction(nullptr);
    parts.name->SetText(character.Name());
    parts.level->SetText(std::to_string(character.Level()));
    parts.frames.Show(character.Rarity());
    if (parts.cardPicture)
        ArchivePicture::Show(*parts.cardPicture, UserContainer::GetCharacterKeyIcon(character.CharacterId()),
                             SpriteConstant::CharIcon::Card);

    const auto show = [this](std::string_view name, int number) {
        parts.valueName->SetText(name);
        parts.value->SetText(std::to_string(number));
    };
    switch (value) {
    case Value::Attack: return show("ATK", CharacterStatusCalculator::GetCharacterAttack(character));
    case Value::Speed: return show("SPD", CharacterStatusCalculator::GetCharacterSpeed(character));
    case Value::Hp: return show("HP", CharacterStatusCalculator::GetCharacterHp(character));
    }
}

namespace {

// The character filter: rarity, attribute and kind of weapon. A row never ends up admitting nobody.
class CharacterSqueeze : public FilterOf<CharacterData> {
public:
    explicit CharacterSqueeze(ListUse use);

    bool Admits(const CharacterData& character) const override;
    void Save() const override;

private:
    ListUse use;
    CharacterSqueezeConditionData flags;
};

enum Row { RarityRow, AttributeRow, CategoryRow };

// The rows are tied to the fields of `flags`, so a change in a row is what Save later writes. They
// must be pushed in the order of the Row enum, which Admits uses as indices.
CharacterSqueeze::CharacterSqueeze(ListUse use) : FilterOf("CharacterSqueezePanel", EmptyRow::AdmitsAll), use(use) {
    using enum CommonConstant::ATTRIBUTE;
    auto& f = flags;
    // clang-format off
    rows.push_back({"Reality", 3, f.isRarityAll, {{3, f.isRarity3}, {4, f.isRarity4}, {5, f.isRarity5}}});
    rows.push_back({"Attribute", 1, f.isAttributeAll,
                    {{FIRE, f.isAttribute1}, {WATER, f.isAttribute2}, {WIND, f.isAttribute3}, {LIGHT, f.isAttribute4},
                     {DARK, f.isAttribute5}}});
    rows.push_back({"WeaponType", 1, f.isWeaponTypeAll,
                    {{1, f.isWeaponType1}, {2, f.isWeaponType2}, {3, f.isWeaponType3}, {4, f.isWeaponType4},
                     {5, f.isWeaponType5}, {6, f.isWeaponType6}, {7, f.isWeaponType7}}});
    // clang-format on
    Reset();
    // The saved condition is loaded after Reset, which would otherwise undo it. With none saved,
    // value_or keeps the flags as Reset left them.
    flags = (use == ListUse::Strengthen ? AppLocalSettings::GetCharacterSqueezeCondition()
                                        : AppLocalSettings::GetCharacterPartySqueezeCondition())
                .value_or(flags);
}

bool CharacterSqueeze::Admits(const CharacterData& character) const {
    return rows[RarityRow].Admits(character.Rarity()) && rows[AttributeRow].Admits(character.Attribute()) &&
           rows[CategoryRow].Admits(character.WeaponCategory());
}

// Writes to the same store that the constructor read for this use, so the two uses keep separate
// filters.
void CharacterSqueeze::Save() const {
    if (use == ListUse::Strengthen)
        AppLocalSettings::SaveCharacterSqueezeCondition(flags);
    else
        AppLocalSettings::SaveCharacterPartySqueezeCondition(flags);
}

// Must stand in the order of SortType, because GetCharacterSortType casts the index of the chosen
// key: index 4 is "Atk" here and SortType::Atk there.
constexpr SortBar::Key keys[] = {
    {"Rarity", "並び替え/レア"}, {"Attribute", "並び替え/属性"}, {"Kind", "並び替え/装備種"}, {"Lv", "並び替え/Lv"},
    {"Atk", "並び替え/ATK"},     {"Speed", "並び替え/SPD"},      {"Hp", "並び替え/HP"}};

// Both are 0 for a code that is none of the known ones.
int AttributeGroup(const CharacterData& character) {
    using enum CommonConstant::ATTRIBUTE;
    for (const int known : {FIRE, WATER, WIND, LIGHT, DARK})
        if (character.Attribute() == known) return known;
    return 0;
}

// Relies on the known categories having unbroken codes from SWORD to GUN; the code itself serves
// as the group.
int WeaponGroup(const CharacterData& character) {
    using CommonConstant::WEAPON_CATEGORY;
    const int category = character.WeaponCategory();
    return category >= WEAPON_CATEGORY::SWORD && category <= WEAPON_CATEGORY::GUN ? category : 0;
}

} // namespace

CharacterList::CharacterList()
    : SortedList(
          {.keys = keys,
           .savedKey = {AppLocalSettings::CharacterSortCondition, AppLocalSettings::SetCharacterSortCondition},
           .savedOrder = {AppLocalSettings::CharacterOrderCondition, AppLocalSettings::SetCharacterOrderCondition}}) {}

// Runs again when the detail reports back, so it leaves the party fields alone and a picker stays
// a picker.
void CharacterList::Initialize(Node& detailParent) {
    canvas = detailParent;
    Rebuild();

    if (!IsInitialTutorialRunning()) return;
    GlobalMemoryData::TutorialManager()->SetTutorialStep(Tutorial::Step::StrengthCharacterIconSelect,
                                                         GetNode().GetBelow<ScrollArea>()->GetNode());
}

void CharacterList::InitializeParty(Node& detailParent, int party, std::int64_t userCharacterId,
                                    Callback<std::int64_t> onPicked) {
    // These must be set before Initialize rebuilds the list: the filter is chosen by `use`, and
    // RankOf leaves out `slotMemberId`.
    use = ListUse::PartyPicker;
    partyIndex = party;
    slotMemberId = userCharacterId;
    picked = std::move(onPicked);
    // An empty slot has nobody to take out, so it gets no head cell.
    SetHasHead(userCharacterId != 0);
    Initialize(detailParent);
}

CharacterList::Records CharacterList::Owned() const {
    return UserContainer::GetCharacterList();
}

std::unique_ptr<FilterOf<CharacterData>> CharacterList::SavedFilter() const {
    return std::make_unique<CharacterSqueeze>(use);
}

std::optional<CharacterList::Rank> CharacterList::RankOf(const CharacterData& character) const {
    const std::int64_t id = character.UserCharacterId();
    if (id == slotMemberId) return std::nullopt;

    // Groups stand in the order of their codes, whichever order is chosen. Who belongs to none is left out, unless
    // that is everybody.
    const auto byGroup = [&](int (*groupOf)(const CharacterData&)) -> std::optional<Rank> {
        if (const int group = groupOf(character)) return Rank{group, character.Rarity(), character.No(), id};
        // If some owned character is in group 3, one in group 0 gets no rank; if all are in group
        // 0, each gets the same empty rank and stays. The test covers everything owned, not just
        // what the filter admits.
        if (std::ranges::any_of(Owned(), [&](const auto& other) { return groupOf(*other) != 0; })) return std::nullopt;
        return Rank{};
    };
    const auto byValue = [&](int value) {
        // The tie-breakers run against the value: level 30 and rarity 5 give {30, -5, ...} with
        // Direction() 1 and {-30, 5, ...} with -1. The id comes last and is never turned, so it
        // settles remaining ties the same way in both directions.
        return Rank{Direction() * value, -Direction() * character.Rarity(), -Direction() * character.CharacterId(), id};
    };
    switch (GetCharacterSortType()) {
    case SortType::Attribute: return byGroup(AttributeGroup);
    case SortType::Kind: return byGroup(WeaponGroup);
    case SortType::Lv: return byValue(character.Level());
    case SortType::Atk: return byValue(CharacterStatusCalculator::GetCharacterAttack(character));
    case SortType::Speed: return byValue(CharacterStatusCalculator::GetCharacterSpeed(character));
    case SortType::Hp: return byValue(CharacterStatusCalculator::GetCharacterHp(character));
    // Here only the rarity turns with the direction; No() and the id do not.
    default: return Rank{Direction() * character.Rarity(), character.No(), id};
    }
}

// Sorting by HP or speed shows that value; every other key shows attack, as does the picker under
// any key.
void CharacterList::Fill(Node& node, int place) {
    using enum CharacterSimple::Value;
    auto& cell = node.GetOrAdd<CharacterSimple>();
    const SortType key = GetCharacterSortType();
    // The head is not an index into Shown(), so it must be tested first.
    if (place == head)
        cell.ShowRemoveEntry(slotMemberId);
    else if (use == ListUse::PartyPicker)
        cell.ShowInPicker(*Shown()[place], partyIndex);
    else
        cell.Show(*Shown()[place], key == SortType::Hp ? Hp : key == SortType::Speed ? Speed : Attack);
}

// For the head the receiver gets back the id that it passed in for the slot, which is how it can
// tell a removal from a new pick.
void CharacterList::OnTap(int place) {
    if (use == ListUse::Strengthen)
        Start(Inspect(place));
    else
        picked(place == head ? slotMemberId : Shown()[place]->UserCharacterId());
}

// On the strengthening screen a hold does nothing, as a tap already opens the detail. The head's
// member is not taken from Shown() but fetched by its id.
void CharacterList::OnHold(int place) {
    if (use == ListUse::PartyPicker)
        OpenDetail(place == head ? Records{UserContainer::GetCharacter(slotMemberId)} : ShownFrom(place));
}

Routine CharacterList::Inspect(int place) {
    // Lives until the routine ends, so it also spans the wait for the server.
    const InputHold hold;
    // A new character's flag is removed on the server first; if that fails, the detail does not
    // open. `clear` keeps its own share of the character, so it does not depend on the list during
    // the wait.
    if (const Shared<CharacterData> character = Shown()[place]; character->NewFlag()) {
        const auto clear = [character](const auto&) { character->SetNewFlag(0); };
        const api::CharacterRemoveNewFlagRequest request{{character->UserCharacterId()}};
        if (!co_await ShowWaitingFor(Send(request, clear))) co_return;
    }
    OpenDetail(ShownFrom(place));
}

// A character can be raised there, also from the picker.
void CharacterList::OpenDetail(Records characters) {
    // The reported id is ignored and the whole list is rebuilt, since raising a character can
    // change its rank as well as its cell.
    CharacterDetail::Open(*canvas, std::move(characters), {this, [this](std::int64_t) { Initialize(*canvas); }});
}

} // namespace orvane
