/*
 * Joins the receipt kept in the settings with the products that the store still lists as owned.
 * Keep writes the settings before a receipt is sent, and Unbooked reads both places on a later
 * opening. Forget clears both once the booking has succeeded.
 */
#include "game/waiting/quartz/PaidReceipt.h"

#include "game/data/settings/AppLocalSettings.h"
#include "game/framework/purchase/InAppPurchase.h"

namespace orvane {
namespace {

const std::vector<Product>& OwnedProducts() {
    return kernel::InAppPurchase::GetPurchasingInstance()->GetBillingController().GetOwnedProducts();
}

Product OwnedWith(const std::string& receipt) {
    const auto found = std::ranges::find(OwnedProducts(), receipt, &Product::receipt);
    return found == OwnedProducts().end() ? Product() : *found;
}

} // namespace

std::vector<PaidReceipt> PaidReceipt::Unbooked() {
    std::vector<PaidReceipt> unbooked;
    // Only the receipt decides whether something is kept. A transaction id left alone by a Keep
    // that was cut short is passed over.
    if (const std::string kept = AppLocalSettings::GetPurchaseReceipt(); !kept.empty())
        unbooked.push_back({AppLocalSettings::GetPurchaseTransactionId(), kept});
    for (const Product& owned : OwnedProducts()) unbooked.push_back({owned.gameTransactionId, owned.receipt});
    return unbooked;
}

// The receipt is written last and cleared first, so that it never stands beside another's transaction.
void PaidReceipt::Keep() const {
    AppLocalSettings::ClearPurchaseReceipt();
    AppLocalSettings::SavePurchaseTransactionId(transactionId);
    AppLocalSettings::SavePurchaseReceipt(receipt);
}

void PaidReceipt::Forget() const {
    kernel::InAppPurchase::GetPurchasingInstance()->ConsumeProduct(OwnedWith(receipt));
    // A purchase made since then may have replaced the kept receipt, and that one still has to be
    // booked.
    if (AppLocalSettings::GetPurchaseReceipt() != receipt) return;
    AppLocalSettings::ClearPurchaseReceipt();
    AppLocalSettings::ClearPurchaseTransactionId();
}

std::string PaidReceipt::StoreProductId() const {
    return OwnedWith(receipt).definition.id;
}

} // namespace orvane
