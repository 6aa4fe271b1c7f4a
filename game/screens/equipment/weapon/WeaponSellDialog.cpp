/*
 * Sells a list of weapons through one or two dialogs that share a class. `Sell` opens the warning
 * panel first if a weapon is rare enough, then the panel with the price, and any answer but "Ok"
 * to either ends the sale with false. Only the second panel sends the request; the callback that
 * goes with it writes the new coin total and removes the sold weapons from the local data.
 */
#include "game/screens/equipment/weapon/WeaponSellDialog.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/equipment/WeaponData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/equipment/weapon/WeaponDetail.h"
#include "game/screens/equipment/weapon/WeaponSimple.h"
#include "game/server/Send.h"
#include "game/server/requests/WeaponRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/list/CellGrid.h"

namespace orvane {

namespace {

constexpr char warningTemplate[] = "WeaponSellWarningPanel";
constexpr char checkTemplate[] = "WeaponSellCheckPanel";
// The warning starts above this value: rarities 1, 2 and 3 go straight to the question, while 1, 3
// and 4 bring the warning because of the 4.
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
    // The callback holds its own copy of the list, so it does not depend on the dialog's member.
    // The coin total is the server's figure, not a local sum.
    const auto store = [sold = weapons](const api::WeaponSaleRequest::ResponseParam& answer) {
        GlobalMemoryData::Player().SetCoin(answer.coin);
        for (const auto& weapon : sold) UserContainer::DeleteWeapon(*weapon);
    };

    const InputHold hold;
    Lock();
    const auto answer = co_await Send(request, store);
    // Lifted before the answer is checked, or a refusal would leave the open dialog locked.
    UnLock();
    if (!answer) co_return;
    FadeOut(DialogAnswer::Ok);
}

template <class Dialog> Task<bool> Confirm(std::string content, Labels title, WeaponSellDialog::Weapons weapons) {
    auto& dialog = OpenDialog<Dialog>(content, DialogSizeType::LARGE, std::move(weapons));
    dialog.SetText(Localization::GetText(title));
    co_return co_await dialog.Answer() == DialogAnswer::Ok;
}

} // namespace

Task<bool> WeaponSellDialog::Sell(Weapons weapons) {
    const auto isRare = [](const auto& weapon) { return weapon->Rarity() > highestCommonRarity; };
    // An empty list has no rare weapon and skips the warning. The list is copied into each dialog,
    // as the second one needs it too.
    if (std::ranges::any_of(weapons, isRare))
        if (!co_await Confirm<WeaponSellDialog>(warningTemplate, Labels::KEY_WEAPON_30, weapons)) co_return false;
    co_return co_await Confirm<WeaponSellCheck>(checkTemplate, Labels::KEY_WEAPON_32, weapons);
}

void WeaponSellDialog::Initialize() {
    const auto parts = BindParts<Parts>(Front());
    SetButtonEvent(*parts.ok, {this, [this] { OnOk(); }});
    SetAnswerButton(*parts.cancel, DialogAnswer::No);
    if (parts.price) parts.price->SetText(Format(Localization::GetText(Labels::KEY_WEAPON_35), SaleAmountOf(weapons)));

    // `MarkReadOnly` has to follow `Show`, which makes the cell's button interactable again.
    const auto fill = [this](int index, Node& node) {
        auto& cell = node.GetOrAdd<WeaponSimple>();
        cell.Show(*weapons[index]);
        cell.MarkReadOnly();
    };
    parts.content->Get<CellGrid>()->Show(static_cast<int>(weapons.size()), {this, fill});
}

std::int64_t SaleAmountOf(const WeaponSellDialog::Weapons& weapons) {
    // The sum is kept in 64 bits; amounts of 100 and 250 give 350, and an empty list gives 0.
    std::int64_t sum = 0;
    for (const auto& weapon : weapons) sum += weapon->SaleAmount();
    return sum;
}

} // namespace orvane
