#pragma once

#include "engine/base/Handle.h"
#include "game/data/gacha/MasterGachaContainer.h"

namespace orvane {

class SceneBaseController;

// Opens the dialogs that lead to one offer's draw, and send it. Their archive must be loaded.
class LotteryDialogs {
public:
    LotteryDialogs(SceneBaseController& scene, MasterGachaContainer::Offer gacha);

    // By what the player can pay with: the choice, one of the two confirmations, or the way to the shop.
    void OpenPayment() const;
    // The same, but tickets do not count.
    void OpenQuartzPayment() const;
    // The free draw if one is due, else the payment.
    void OpenBonusOrPayment() const;

    void OpenItemSelectDialog() const;
    void OpenQuartzUseDialog() const;
    void OpenTicketUseDialog() const;
    void OpenBonusDialog() const;
    void OpenCharacterSelectDialog() const;
    void OpenShopDialog() const;

private:
    Handle<SceneBaseController> scene;
    MasterGachaContainer::Offer gacha;
};

} // namespace orvane
