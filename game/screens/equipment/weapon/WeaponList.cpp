/*
 * Runs the list of all weapons, its sell mode and the dialogs that confirm a sale. Outside sell
 * mode a tap leads to the detail; in it, taps fill `picks`, whose order gives the numbers on the
 * cells. Sell passes the picks through an optional warning and a final question, which sends the
 * request and updates the stored coins and weapons. Changes to the weapons lead to Rebuild, and
 * OnArranged then drops the picks that no longer qualify.
 */
#include "game/screens/equipment/weapon/WeaponList.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/WeaponData.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/equipment/weapon/WeaponDetail.h"
#include "game/screens/equipment/weapon/WeaponSimple.h"
#include "game/screens/equipment/weapon/WeaponSqueeze.h"
#include "game/server/Send.h"
#include "game/server/requests/WeaponRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/WaitingIndicator.h"
#include "game/ui/list/CellGrid.h"

namespace orvane {

namespace {

// Lists the weapons that are about to be sold. By itself it is the warning that rare ones are among them.
class WeaponSellDialog : public CommonDialogBase {
public:
    using Weapons = std::vector<Shared<WeaponData>>;

    // The whole sale: the warning if it is due, the question, and the call. True when the weapons are gone.
    static Task<bool> Sell(Weapons weapons);

    explicit WeaponSellDialog(Weapons weapons) : weapons(std::move(weapons)) {}

    struct Parts {
        Part<Node> content{"Content"};
        Part<Button> ok{"OkButton"};
        Part<Button> cancel{"NoButton"};
        // Both dialog templates share these parts. The price may be absent from a template, so
        // Initialize tests it before use.
        Part<Text> price{"SalePrice", Presence::Optional};
    };

protected:
    void Initialize() override;
    // Closes at once with Ok. WeaponSellCheck overrides it to hold the answer back until the sale
    // has gone through.
    virtual void OnOk() { FadeOut(DialogAnswer::Ok); }

    Weapons weapons;
};

std::int64_t SaleAmountOf(const WeaponSellDialog::Weapons& weapons) {
    std::int64_t sum = 0;
    for (const auto& weapon : weapons) sum += weapon->SaleAmount();
    return sum;
}

constexpr char warningTemplate[] = "WeaponSellWarningPanel";
constexpr char checkTemplate[] = "WeaponSellCheckPanel";
// The warning starts above this value: rarities 2, 3 and 3 go straight to the question, while a
// single 4 brings the warning first.
constexpr int highestCommonRarity = 3;

const auto warningCheck = PartsCheck::Of<WeaponSellDialog::Parts>(Archives::weaponDialogs, warningTemplate);
const auto checkCheck = PartsCheck::Of<WeaponSellDialog::Parts>(Archives::weaponDialogs, checkTemplate);

// The last question, with the price. Its answer is "Ok" only once the server has bought the weapons; after a refusal
// it stays open.
class WeaponSellCheck : public WeaponSellDialog {
public:
    using WeaponSellDialog::WeaponSellDialog;

private:
    void OnOk() override { Start(SendSale()); }
    Routine SendSale();
};

Routine WeaponSellCheck::SendSale() {
    api::WeaponSaleRequest request;
    for (const auto& weapon : weapons) request.param.user_weapon_id.push_back(weapon->UserWeaponId());
    // The handler takes its own copy of the list, so it does not depend on the dialog's member.
    // The answer's coin value replaces the player's amount instead of being added to it.
    const auto store = [sold = weapons](const api::WeaponSaleRequest::ResponseParam& answer) {
        GlobalMemoryData::Player().SetCoin(answer.coin);
        for (const auto& weapon : sold) UserContainer::DeleteWeapon(*weapon);
    };

    const InputHold hold;
    // Without an answer there is no fade, so the player can try again or cancel.
    if (co_await ShowWaitingFor(Send(request, store))) FadeOut(DialogAnswer::Ok);
}

template <class Dialog> Task<bool> Confirm(std::string content, Labels title, WeaponSellDialog::Weapons weapons) {
    auto& dialog = OpenDialog<Dialog>(content, DialogSizeType::LARGE, std::move(weapons));
    dialog.SetText(Localization::GetText(title));
    co_return co_await dialog.Answer() == DialogAnswer::Ok;
}

// Each dialog gets its own copy of the list. Declining the warning ends the sale before the
// question is opened, and nothing is sent.
Task<bool> WeaponSellDialog::Sell(Weapons weapons) {
    const auto isRare = [](const auto& weapon) { return weapon->Rarity() > highestCommonRarity; };
    if (std::ranges::any_of(weapons, isRare))
        if (!co_await Confirm<WeaponSellDialog>(warningTemplate, Labels::KEY_WEAPON_30, weapons)) co_return false;
    co_return co_await Confirm<WeaponSellCheck>(checkTemplate, Labels::KEY_WEAPON_32, weapons);
}

void WeaponSellDialog::Initialize() {
    const auto parts = BindParts<Parts>(Front());
    // The call goes through the virtual OnOk, so this one setup serves both dialogs.
    SetButtonEvent(*parts.ok, {this, [this] { OnOk(); }});
    SetAnswerButton(*parts.cancel, DialogAnswer::No);
    if (parts.price) parts.price->SetText(Format(Localization::GetText(Labels::KEY_WEAPON_35), SaleAmountOf(weapons)));

    const auto fill = [this](int index, Node& node) {
        auto& cell = node.GetOrAdd<WeaponSimple>();
        cell.Show(*weapons[index]);
        cell.MarkReadOnly();
    };
    parts.content->Get<CellGrid>()->Show(static_cast<int>(weapons.size()), {this, fill});
}

// The order must match `keys`, because RankOf compares KeyIndex() with these values.
enum SortType { Rarity, Atk, GetDay };
constexpr SortBar::Key keys[] = {{"Rarity", "レアリティ"}, {"Atk", "ATK"}, {"Getday", "入手日"}};

constexpr float viewHeight = 482;
// The view gives up 90 units of height, 482 - 392, while the sell panel is active.
constexpr float viewHeightWhileSelling = 392;

const auto weaponListCheck =
    PartsCheck::Of<WeaponList::Parts>(Archives::strength, "StrengthMainPanel", "WeaponListPanel");

// A locked weapon or one held by a character cannot be sold. Picking and the later check of the
// picks both use this rule.
bool CanBeSold(const WeaponData& weapon) {
    return weapon.LockFlag() != 1 && weapon.UserCharacterId() == 0;
}

} // namespace

WeaponList::WeaponList()
    : SortedList({.keys = keys,
                  .savedKey = {AppLocalSettings::WeaponSortCondition, AppLocalSettings::SetWeaponSortCondition},
                  .savedOrder = {AppLocalSettings::WeaponOrderCondition, AppLocalSettings::SetWeaponOrderCondition}}) {}

// The new ids are collected before SetSellMode rebuilds the list, because Fill takes its marks
// from them. They therefore outlast RemoveNewFlags, which clears the flags on the weapons.
// OnCreate must have run, since SetSellMode uses the bound parts.
void WeaponList::Initialize() {
    newIds.clear();
    for (const auto& weapon : Owned())
        if (weapon->NewFlag() == 1) newIds.insert(weapon->UserWeaponId());
    SetSellMode(false);
}

void WeaponList::RemoveNewFlags() {
    // The list decides what is sent: nothing when empty, the id itself for one weapon, and 0 for
    // two or more.
    std::vector<std::int64_t> ids;
    for (const auto& weapon : UserContainer::GetWeaponList()) {
        if (weapon->NewFlag() != 1) continue;
        ids.push_back(weapon->UserWeaponId());
        // The local flag is cleared without waiting for the server's answer.
        weapon->SetNewFlag(0);
        // The holder's record has a copy, which would bring the mark back when the holder is next stored.
        if (const auto holder = UserContainer::GetCharacter(weapon->UserCharacterId()))
            if (const auto held = holder->GetWeapons(0)) held->SetNewFlag(0);
    }
    // The id 0 stands for all.
    if (!ids.empty()) Send(api::WeaponRemoveNewFlagRequest{{ids.size() == 1 ? ids.front() : 0}});
}

void WeaponList::OnCreate() {
    SortedList::OnCreate();
    parts = BindParts<Parts>(GetNode());
    parts.sellMode->Clicked.Connect(this, [this] { SetSellMode(!sellMode); });
    // Cancel drops the picks but stays in sell mode, because SetSellMode clears them whichever
    // mode it enters.
    parts.cancel->Clicked.Connect(this, [this] { SetSellMode(true); });
    parts.ok->Clicked.Connect(this, [this] { Start(Sell()); });
}

WeaponList::Records WeaponList::Owned() const {
    return UserContainer::GetWeaponList();
}

std::unique_ptr<FilterOf<WeaponData>> WeaponList::SavedFilter() const {
    return std::make_unique<WeaponSqueeze>(WeaponSqueeze::SkillRule::FirstSkill);
}

std::optional<WeaponList::Rank> WeaponList::RankOf(const WeaponData& weapon) const {
    const auto rank = [&](std::int64_t first, std::int64_t second) {
        // Later values break ties among earlier ones. With direction -1, rarity 4, attack 120,
        // weapon id 7 and user weapon id 31 give {-4, -120, -7, 31}. The last value ignores the
        // direction, so copies that tie on the rest keep the same order both ways.
        return Rank{Direction() * first, Direction() * second, Direction() * weapon.WeaponId(), weapon.UserWeaponId()};
    };
    switch (KeyIndex()) {
    case Atk: return rank(weapon.Attack(), weapon.Rarity());
    case GetDay: return rank(weapon.GetTime(), 0);
    default: return rank(weapon.Rarity(), weapon.Attack());
    }
}

// A pick may have been sold, locked or filtered away meanwhile.
void WeaponList::OnArranged() {
    // Picks are matched by id, and the sale rule is checked on the shown record, which may be
    // newer than the picked one. The remaining picks keep their order, so their numbers close up.
    std::erase_if(picks, [this](const auto& pick) {
        const auto found = std::ranges::find(Shown(), pick->UserWeaponId(), &WeaponData::UserWeaponId);
        return found == Shown().end() || !CanBeSold(**found);
    });
    // Counts all owned weapons, including those that the filter hides.
    parts.owned->SetText(std::to_string(Owned().size()));
    parts.limit->SetText(std::to_string(UserContainer::WeaponUpperLimit()));
    ShowSellPanel();
}

void WeaponList::Fill(Node& node, int place) {
    const WeaponData& weapon = *Shown()[place];
    auto& cell = node.GetOrAdd<WeaponSimple>();
    cell.Show(weapon);
    cell.MarkNew(newIds.contains(weapon.UserWeaponId()));
    // A pick number of 0 means not picked. The last argument turns false once mostPicks is
    // reached, so it affects cells other than the tapped one.
    if (sellMode) cell.MarkForSale(weapon, PickNumberOf(weapon), picks.size() < mostPicks);
}

void WeaponList::OnTap(int place) {
    if (!sellMode) return OpenDetail(place);

    const Shared<WeaponData>& weapon = Shown()[place];
    // Tapping a picked weapon removes it, and later picks move up: without number 2 of three, the
    // third becomes number 2. A weapon that cannot be sold, or one beyond the limit, is not added.
    if (const int number = PickNumberOf(*weapon))
        picks.erase(picks.begin() + (number - 1));
    else if (CanBeSold(*weapon) && picks.size() < mostPicks)
        picks.push_back(weapon);
    ShowSellPanel();
    // Every visible cell may change, as numbers shift and the limit is reached or left.
    Redraw();
}

void WeaponList::OnHold(int place) {
    if (sellMode) OpenDetail(place);
}

void WeaponList::OpenDetail(int place) {
    // The dialog receives the weapons in the order shown and can page through them. After a lock
    // change the rebuild also removes a pick that has just been locked.
    WeaponDetail::Open(Shown(), place, {this, [this](Shared<WeaponData>) { Rebuild(); }});
}

// The mode and the picks are set before Rebuild, because Fill reads both. OnArranged then
// refreshes the count, the price and the buttons.
void WeaponList::SetSellMode(bool on) {
    sellMode = on;
    picks.clear();
    parts.sellModeLabel->SetText(Localization::GetText(on ? Labels::KEY_WEAPON_14 : Labels::KEY_WEAPON_81));
    parts.sellPanel.SetActive(on);
    parts.scrollView->SetSize({parts.scrollView->Size().x, on ? viewHeightWhileSelling : viewHeight});
    Rebuild();
}

// Numbers start at 1, which leaves 0 for a weapon not picked and lets OnTap use the result as a
// condition.
int WeaponList::PickNumberOf(const WeaponData& weapon) const {
    const auto found = std::ranges::find(picks, weapon.UserWeaponId(), &WeaponData::UserWeaponId);
    return found == picks.end() ? 0 : static_cast<int>(found - picks.begin()) + 1;
}

void WeaponList::ShowSellPanel() {
    parts.pickCount->SetText(std::to_string(picks.size()));
    parts.price->SetText(std::to_string(SaleAmountOf(picks)));
    // With no picks both buttons are disabled, so an empty sale cannot be started from the panel.
    parts.cancel->SetInteractable(!picks.empty());
    parts.ok->SetInteractable(!picks.empty());
}

Routine WeaponList::Sell() {
    // The picks need no clearing here: after a sale the rebuild drops them, as the weapons are no
    // longer in the list. After a refusal or a "No" they remain.
    if (co_await WeaponSellDialog::Sell(picks)) Rebuild();
}

} // namespace orvane
