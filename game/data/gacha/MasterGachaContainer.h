#pragma once

#include "engine/base/OrderedMap.h"
#include "game/server/records/GachaRecords.h"

namespace orvane {

// The gacha offers of the last "gacha/get", in the server's order, with their prices and terms.
// Types are `CommonConstant::GACHA_TYPE`s, payment types `CommonConstant::GACHA_PAYMENT_TYPE`s.
class MasterGachaContainer {
public:
    using Offer = Shared<const api::MasterGacha>;

    static void ClearGachaContainer();
    static void SetGacha(api::MasterGacha gacha);

    static Offer GetGacha(std::int64_t gachaId);
    static const OrderedMap<const api::MasterGacha>& GetGachaAll();
    // The first offer of that type with that many draws a play.
    static Offer GetGachaGachaTypeAndNumber(int type, int number);
    // The resource of every offer.
    static std::vector<std::string> ResourcePathList();

    // 0 also when it cannot be paid that way. A step-up offer's paid price is that of the player's step.
    static int Price(const api::MasterGacha& gacha, int paymentType);
    static bool ExistsPaymentType(const api::MasterGacha& gacha, int paymentType);
    // The higher of the two prices in Quartz, and in tickets.
    static int QuartzPrice(const api::MasterGacha& gacha);
    static int TicketPrice(const api::MasterGacha& gacha);

    static bool InTerm(const api::MasterGacha& gacha);
    // Empty for an offer without a term.
    static std::string TermToString(const api::MasterGacha& gacha);

    // Lists the offers in the debug log.
    static void Print();

    // No caller yet.
    static bool ExistsGachaType(int type);
    static std::vector<int> GetSortOrder(); // The type of every offer.
    // The offers whose id, not group, is `gachaId`.
    static std::vector<Offer> GetGachaGroup(int gachaId);
    // The first resource that an offer of that type names; else empty.
    static std::string GetResourcePath(int type);
    // The type to show first: by priority, then by sort order.
    static int PriorityType();
};

} // namespace orvane
