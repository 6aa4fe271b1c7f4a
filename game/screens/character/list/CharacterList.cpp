#include "game/screens/character/list/CharacterList.h"

#include "engine/ui/ScrollArea.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/growth/CharacterStatusCalculator.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/data/user/UserContainer.h"
#include "game/screens/character/detail/CharacterDetail.h"
#include "game/screens/character/list/CharacterSimple.h"
#include "game/screens/character/list/CharacterSqueeze.h"
#include "game/server/Send.h"
#include "game/server/requests/CharacterRequests.h"
#include "game/ui/InputLock.h"

namespace orvane {

namespace {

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

void CharacterList::Initialize(Node& detailParent) {
    canvas = detailParent;
    Rebuild();

    if (!IsInitialTutorialRunning()) return;
    GlobalMemoryData::TutorialManager()->SetTutorialStep(Tutorial::Step::StrengthCharacterIconSelect,
                                                         GetNode().GetBelow<ScrollArea>()->GetNode());
}

void CharacterList::InitializeParty(Node& detailParent, int party, std::int64_t userCharacterId,
                                    Callback<std::int64_t> onPicked) {
    use = ListUse::PartyPicker;
    partyIndex = party;
    slotMemberId = userCharacterId;
    picked = std::move(onPicked);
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
        if (std::ranges::any_of(Owned(), [&](const auto& other) { return groupOf(*other) != 0; })) return std::nullopt;
        return Rank{};
    };
    const auto byValue = [&](int value) {
        return Rank{Direction() * value, -Direction() * character.Rarity(), -Direction() * character.CharacterId(), id};
    };
    switch (GetCharacterSortType()) {
    case SortType::Attribute: return byGroup(AttributeGroup);
    case SortType::Kind: return byGroup(WeaponGroup);
    case SortType::Lv: return byValue(character.Level());
    case SortType::Atk: return byValue(CharacterStatusCalculator::GetCharacterAttack(character));
    case SortType::Speed: return byValue(CharacterStatusCalculator::GetCharacterSpeed(character));
    case SortType::Hp: return byValue(CharacterStatusCalculator::GetCharacterHp(character));
    default: return Rank{Direction() * character.Rarity(), character.No(), id};
    }
}

void CharacterList::Fill(Node& node, int place) {
    using enum CharacterSimple::Value;
    auto& cell = node.GetOrAdd<CharacterSimple>();
    const SortType key = GetCharacterSortType();
    if (place == head)
        cell.ShowRemoveEntry(slotMemberId);
    else if (use == ListUse::PartyPicker)
        cell.ShowInPicker(*Shown()[place], partyIndex);
    else
        cell.Show(*Shown()[place], key == SortType::Hp ? Hp : key == SortType::Speed ? Speed : Attack);
}

void CharacterList::OnTap(int place) {
    if (use == ListUse::Strengthen)
        Start(Inspect(place));
    else
        picked(place == head ? slotMemberId : Shown()[place]->UserCharacterId());
}

void CharacterList::OnHold(int place) {
    if (use == ListUse::PartyPicker)
        OpenDetail(place == head ? Records{UserContainer::GetCharacter(slotMemberId)} : ShownFrom(place));
}

Routine CharacterList::Inspect(int place) {
    const InputHold hold;
    if (const Shared<CharacterData> character = Shown()[place]; character->NewFlag()) {
        const auto clear = [character](const auto&) { character->SetNewFlag(0); };
        if (!co_await Send(api::CharacterRemoveNewFlagRequest{{character->UserCharacterId()}}, clear)) co_return;
    }
    OpenDetail(ShownFrom(place));
}

// A character can be raised there, also from the picker.
void CharacterList::OpenDetail(Records characters) {
    CharacterDetail::Open(*canvas, std::move(characters), {this, [this](std::int64_t) { Initialize(*canvas); }});
}

} // namespace orvane
