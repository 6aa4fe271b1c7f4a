/*
 * Loads, builds and drives the panel of three lists, in one of two modes. With tabs, Initialize
 * adds a list to each of the three panels, and OpenTab then sets the header title, shows one panel
 * and initialises its list on every change of tab. As a picker, the tabs are hidden and only the
 * one list is added, which gets the caller's callback directly. Create has to come first, and its
 * templates need what LoadResources returns.
 */
#include "game/screens/character/list/StrengthMainController.h"

#include "engine/scene/Template.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/equipment/WeaponData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/character/detail/CharacterDetail.h"
#include "game/screens/character/list/CharacterList.h"
#include "game/screens/equipment/guardian/GuardianDetail.h"
#include "game/screens/equipment/guardian/GuardianList.h"
#include "game/screens/equipment/weapon/WeaponList.h"
#include "game/shell/menu/CommonHeader.h"

#include <set>

namespace orvane {

namespace {

constexpr char templateName[] = "StrengthMainPanel";

struct TabTexts {
    Labels title;
    Labels noneOwned;
    Labels noneShown;
};

// A new StrengthType needs its case here as well: a value that matches none reaches
// std::unreachable, which is undefined behaviour.
TabTexts TextsOf(StrengthType tab) {
    using enum Labels;
    switch (tab) {
    case StrengthType::Character: return {KEY_STRENGTH_TITLE, KEY_CHARA_182, KEY_CHARA_183};
    case StrengthType::Guardian: return {KEY_GUARDIAN_INFO_TITLE, KEY_GUARD_41, KEY_GUARD_42};
    case StrengthType::Weapon: return {KEY_WEAPON_82, KEY_WEAPON_83, KEY_WEAPON_84};
    }
    std::unreachable();
}

const auto strengthMainCheck = PartsCheck::Of<StrengthMainController::Parts>(Archives::strength, templateName);

} // namespace

// The icons are held too, or a cell would have to wait for its picture each time it scrolls into view.
Task<LoadedAssets> StrengthMainController::LoadResources() {
    // A set, so that a path shared by several entries, such as two copies of one weapon, is asked
    // for once.
    std::set<std::string> paths{Archives::strength, Archives::weaponDialogs, PathConstant::Common::UI::IconFrame::Path};
    for (const auto& character : UserContainer::GetCharacterList())
        paths.insert(UserContainer::GetCharacterKeyIcon(character->CharacterId()));
    for (const auto& guardian : UserContainer::GetGuardianList()) paths.insert(guardian->ResourcePath());
    for (const auto& weapon : UserContainer::GetWeaponList()) paths.insert(weapon->ResourcePath());

    LoadedAssets assets = co_await AppAssetManager::Load(std::vector(paths.begin(), paths.end()));
    assets.Add(co_await CharacterDetail::LoadResources());
    assets.Add(co_await GuardianDetail::LoadResources());
    co_return assets;
}

StrengthMainController& StrengthMainController::Create(Node& parent) {
    Node& panel = Instantiate(templateName, parent);
    // The backdrop is added after the panel's own children, so it has to be moved behind them.
    Instantiate(PathConstant::Common::UI::AssetBG, panel).MoveToBack();
    return panel.Add<StrengthMainController>();
}

void StrengthMainController::Initialize(Node& detailParent, StrengthType tab) {
    // Kept because later changes of tab initialise their lists on the same node.
    canvas = detailParent;
    characters = AddList<CharacterList>(*parts.characters, StrengthType::Character);
    guardians = AddList<GuardianList>(*parts.guardians, StrengthType::Guardian);
    weapons = AddList<WeaponList>(*parts.weapons, StrengthType::Weapon);

    // The handler is connected only after Select, so the first tab is opened once, by the call at
    // the end. The tab index is cast straight to StrengthType, so the order of the tabs must match
    // the enum's values.
    parts.tabs->Select(std::to_underlying(tab));
    parts.tabs->Changed.Connect(this, [this](int index) { OpenTab(static_cast<StrengthType>(index)); });
    OpenTab(tab);
}

void StrengthMainController::InitializeCharacter(Node& detailParent, int partyIndex, std::int64_t userCharacterId,
                                                 Callback<std::int64_t> picked) {
    // The list is added directly and not through AddList, so `characters` stays unset and nothing
    // here listens to its counts.
    ShowAsPicker(StrengthType::Character);
    parts.characters->Add<CharacterList>().InitializeParty(detailParent, partyIndex, userCharacterId,
                                                           std::move(picked));
}

void StrengthMainController::InitializeGuardian(Node& detailParent, std::int64_t userGuardianId,
                                                Callback<std::int64_t> picked) {
    ShowAsPicker(StrengthType::Guardian);
    parts.pickerHint->SetText(Localization::GetText(Labels::KEY_GUARD_01));
    parts.guardians->Add<GuardianList>().InitializeParty(detailParent, userGuardianId, std::move(picked));
}

bool StrengthMainController::TabLock(int number) {
    // The lock starts as 1, so a first TabLock(2) is refused. After TabLock(0) it is accepted, and
    // TabLock(3) is then refused until 0 comes again.
    if (number != 0 && tabLock != 0) return false;
    tabLock = number;
    const auto& tabs = parts.tabs->TabList();
    // With three tabs, 2 enables only index 1, while 0, -1 or 4 enables all of them. An accepted 4
    // is still stored and blocks later numbers other than 0.
    const bool freesAll = number < 1 || number > std::ssize(tabs);
    for (int index = 0; index < std::ssize(tabs); ++index) tabs[index]->SetEnabled(freesAll || index + 1 == number);
    return true;
}

Color StrengthMainController::GetRgbColor(std::uint32_t packed) {
    // Size alone tells the two forms apart: 0xE6003E80 is above 0xFFFFFF and splits into 0xE6003E
    // and alpha 0x80. A number with alpha whose red byte is 0 is therefore read as 0xRRGGBB.
    return packed <= 0xFFFFFF ? Color::FromHex(packed) : Color::FromHex(packed >> 8, packed & 0xFF);
}

template <class List> List& StrengthMainController::AddList(Node& panel, StrengthType tab) {
    List& list = panel.Add<List>();
    // Each list reports with its own tab captured, so the notice speaks of the right kind. With 12
    // owned and 0 shown it says that none is shown; with 0 owned, that none is owned.
    list.Counted.Connect(this, [this, tab](int owned, int shown) {
        parts.emptyNotice.SetActive(shown == 0);
        parts.emptyText->SetText(Localization::GetText(owned == 0 ? TextsOf(tab).noneOwned : TextsOf(tab).noneShown));
    });
    return list;
}

void StrengthMainController::OpenTab(StrengthType tab) {
    if (const Handle<CommonHeader> header = CommonHeader::Instance())
        header->SetSceneName(Localization::GetText(TextsOf(tab).title));
    ShowPanel(tab);
    // The list is initialised anew each time its tab opens. For weapons the new flags go only
    // after that, so the list is set up while they still stand.
    switch (tab) {
    case StrengthType::Character: return characters->Initialize(*canvas);
    case StrengthType::Guardian: return guardians->Initialize(*canvas);
    case StrengthType::Weapon: weapons->Initialize(); return WeaponList::RemoveNewFlags();
    }
}

void StrengthMainController::ShowPanel(StrengthType tab) {
    parts.characters.SetActive(tab == StrengthType::Character);
    parts.guardians.SetActive(tab == StrengthType::Guardian);
    parts.weapons.SetActive(tab == StrengthType::Weapon);
}

void StrengthMainController::ShowAsPicker(StrengthType tab) {
    parts.tabs.SetActive(false);
    parts.pickerHint.SetActive(true);
    ShowPanel(tab);
}

} // namespace orvane
