#pragma once

#include "engine/base/Shared.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

class WeaponData;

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
        Part<Text> price{"SalePrice", Presence::Optional};
    };

protected:
    void Initialize() override;
    virtual void OnOk() { FadeOut(DialogAnswer::Ok); }

    Weapons weapons;
};

std::int64_t SaleAmountOf(const WeaponSellDialog::Weapons& weapons);

} // namespace orvane
