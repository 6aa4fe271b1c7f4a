#pragma once

#include <string>
#include <vector>

namespace orvane {

// A purchase that the store has taken money for and the game server has not booked yet. Two places remember it across
// restarts: the device's settings hold the latest, and the store holds each until it is consumed. The server books a
// receipt once, however often it is sent, so it is forgotten only after the server's "ok".
struct PaidReceipt {
    // The one in the settings first. The same may come twice.
    static std::vector<PaidReceipt> Unbooked();

    void Keep() const;
    // Consumes its product, and clears the settings unless they hold another by now.
    void Forget() const;
    // Empty when the store does not have it, or has not answered yet.
    std::string StoreProductId() const;

    std::string transactionId; // The game server's.
    std::string receipt;
};

} // namespace orvane
