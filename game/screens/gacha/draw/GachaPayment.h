#pragma once

#include "game/server/records/GachaRecords.h"

#include <string_view>

namespace orvane {

// One way to pay for a draw, as the player's means stand. A dialog shows and sends the same one, so what it names is
// what is charged.
struct GachaPayment {
    // With all Quartz where the offer takes that and it is enough, else with bought Quartz. When neither is enough, the
    // first of the two that is offered.
    static GachaPayment InQuartz(const api::MasterGacha& gacha);
    // Likewise with single tickets, else with those for eleven draws.
    static GachaPayment InTickets(const api::MasterGacha& gacha);

    bool IsCovered() const { return IsOffered() && held >= price; }
    bool IsOffered() const { return type != 0; }
    // Of the tickets that it takes.
    std::string_view TicketSprite() const;

    int type = 0; // GACHA_PAYMENT_TYPE
    int price = 0;
    std::int64_t held = 0; // Of what counts for this type.
};

// What the player can pay draws with; nothing before the server has told.
api::UserGachaGoods HeldGachaGoods();

} // namespace orvane
