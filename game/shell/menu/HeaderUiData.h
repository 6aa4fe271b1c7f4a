#pragma once

#include "game/server/records/CommonRecords.h"

#include <chrono>

namespace orvane {

// The values behind the header, and the stamina clock. The server never sends a running stamina: it sends the points at
// one moment, and the client adds one for every tick that has ended since. Ticks are counted from the record's base
// time.
class HeaderUiData {
public:
    // The record is the player's own, not a copy. It must outlive this object.
    explicit HeaderUiData(const api::HeaderUi& record) : header(record) {}

    const api::HeaderUi& GetHeaderUi() const { return header; }

    // The points now, at most the maximum.
    int StaminaNum() const;
    int MaxStaminaNum() const { return header.stamina.stamina_max; }
    // A whole tick right after a point was gained. Zero for a record without a tick, which never recovers.
    std::chrono::seconds GetNextStaminaRecoveryTimeSpan() const;
    // Zero when it is full, or never will be.
    std::chrono::seconds GetFullRecoveryTimeSpan() const;

    // No caller yet. The ticks that had ended at `criterionTime`, and that the stored points therefore include.
    int CalcRecoveredStamina() const;

    std::int64_t criterionTime = 0; // When the stored points were right, on the server's clock.
    bool isLockMultiAndPvp = false; // Takes the co-op and PvP buttons off the scene menu at the next full refresh.

private:
    std::int64_t SecondsSinceBase(std::int64_t time) const;
    std::int64_t TicksAt(std::int64_t time) const;

    const api::HeaderUi& header;
};

} // namespace orvane
