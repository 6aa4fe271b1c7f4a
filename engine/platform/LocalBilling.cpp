/*
 * Plays a store by queueing an answer to each request and keeping what is owned as signed receipts
 * in the KeyValueStore. `Update` runs the queued answers, which fire the signals. A purchase takes
 * one stop more: its answer puts the order at the till, and `Settle` ends it once there is a
 * decision. Buying and consuming save first and queue their success behind that, because `Update`
 * does nothing while a save is under way.
 */
#include "engine/platform/LocalBilling.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/data/Digest.h"
#include "engine/data/Record.h"
#include "engine/platform/KeyValueStore.h"

#include <fmt/format.h>
#include <openssl/crypto.h>

namespace orvane {
namespace {

using Receipt = LocalBilling::Receipt;

constexpr int paymentDeclined = 6;

// The signature field is emptied in a copy before signing, so a fresh receipt and one that already
// carries its signature give the same text to sign.
std::string Signature(Receipt receipt, std::string_view key) {
    receipt.signature.clear();
    return digest::Signature(key, ToJson(receipt));
}

std::string OwnedKey(std::string_view productId) {
    return fmt::format("billing.owned.{}", productId);
}

std::optional<Billing::Purchase> FindOwned(std::string_view productId) {
    const std::string json = KeyValueStore::Get(OwnedKey(productId)).value_or("");
    const auto receipt = FromJson<Receipt>(json);
    // A product whose stored receipt cannot be parsed counts as not owned, and can be bought
    // again.
    if (!receipt) return std::nullopt;
    return Billing::Purchase{.orderId = receipt->orderId,
                             .productId = receipt->productId,
                             .developerPayload = receipt->developerPayload,
                             .json = json};
}

} // namespace

std::optional<Receipt> LocalBilling::Verify(std::string_view text, std::string_view storeKey) {
    const auto receipt = FromJson<Receipt>(text);
    if (!receipt) return std::nullopt;
    const std::string expected = Signature(*receipt, storeKey);
    // The sizes must match first, because the comparison reads `expected.size()` bytes from both.
    // CRYPTO_memcmp takes the same time wherever the texts differ.
    const bool genuine = receipt->signature.size() == expected.size() &&
                         CRYPTO_memcmp(receipt->signature.data(), expected.data(), expected.size()) == 0;
    return genuine ? std::optional(*receipt) : std::nullopt;
}

void LocalBilling::Initialize(std::string storeKey) {
    key = std::move(storeKey);
    answers.push_back([this] { key.empty() ? NotSupported.Fire("there is no store key") : Supported.Fire(); });
}

void LocalBilling::QueryInventory(std::vector<std::string> productIds) {
    // Ownership is looked up when the answer runs, so requests queued earlier have already had
    // their effect.
    answers.push_back([this, productIds = std::move(productIds)] {
        std::vector<Purchase> owned;
        for (const std::string& productId : productIds)
            if (const auto purchase = FindOwned(productId)) owned.push_back(*purchase);
        InventorySucceeded.Fire(owned, productIds);
    });
}

void LocalBilling::PurchaseProduct(std::string productId, std::string developerPayload) {
    answers.push_back([this, order = Order{std::move(productId), std::move(developerPayload)}] {
        if (FindOwned(order.productId))
            PurchaseFailed.Fire(order, "the item is already owned", alreadyOwned);
        else
            atTheTill = order;
    });
}

void LocalBilling::ConsumeProduct(std::string productId) {
    answers.push_back([this, productId = std::move(productId)] {
        const auto purchase = FindOwned(productId);
        if (!purchase) return ConsumeFailed.Fire("the item is not owned");
        KeyValueStore::Delete(OwnedKey(productId));
        KeyValueStore::Save();
        // The receipt is gone from the store by now, so the event carries the copy taken before
        // the deletion. It is fired by a later `Update`, after the save has ended.
        answers.push_back([this, purchase = *purchase] { ConsumeSucceeded.Fire(purchase); });
    });
}

void LocalBilling::Update() {
    if (KeyValueStore::IsSaving()) return; // What it tells must still be so after a crash.
    // The queue is taken out before it is run: answers push further answers, which would upset a
    // loop over the same deque. Those wait for a later `Update`.
    if (!answers.empty())
        for (const auto& answer : std::exchange(answers, {})) answer();
    // The till is emptied before `Settle` fires anything. An order that reached it just above is
    // settled in this same call if the decision is already made.
    if (atTheTill && decision != Decision::Undecided) Settle(*std::exchange(atTheTill, std::nullopt));
}

void LocalBilling::Settle(const Order& order) {
    // Refusals change nothing in the store, so they are told at once, without a save.
    if (decision == Decision::Cancel) return PurchaseFailed.Fire(order, "cancelled by the user", userCancelled);
    if (decision == Decision::Decline) return PurchaseFailed.Fire(order, "the payment was declined", paymentDeclined);

    const auto now = static_cast<std::int64_t>(Clock::UnixTime() * 1000);
    // For example, at 5000 milliseconds a draw of 42 gives the order id "local.5000.000042".
    Receipt receipt{fmt::format("local.{}.{:06}", now, Random::Range(0, 1'000'000)), order.productId,
                    order.developerPayload, now};
    receipt.signature = Signature(receipt, key);
    KeyValueStore::Set(OwnedKey(order.productId), ToJson(receipt));
    KeyValueStore::Save();
    // The receipt has just been set, so there is a value. Reading it back gives the same purchase
    // that a later inventory will report.
    answers.push_back([this, purchase = FindOwned(order.productId).value()] { PurchaseSucceeded.Fire(purchase); });
}

} // namespace orvane
