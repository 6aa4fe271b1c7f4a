#pragma once

#include "sample/server/Booking.h"
#include "tests/support/TestWorld.h"

#include <map>
#include <mutex>
#include <set>

namespace orvane::test {

// The player's account book, kept at the server: every call that moved what the player owns, and the touch it came
// from. It finds what the last balance cannot tell: that something was paid or given twice, or moved by itself.
class Ledger {
public:
    using Amounts = std::map<std::string, std::int64_t>; // By what they are of.

    // What is wrong with the book since the last time, a line each.
    std::vector<std::string> TakeFaults() { return std::exchange(faults, {}); }
    // The whole book, a line for each entry.
    const std::vector<std::string>& Lines() const { return lines; }

private:
    struct Entry {
        std::int64_t playerId = 0;
        std::string call; // With its parameters.
        Amounts before;
        Amounts after;
        int staminaChange = 0;              // Apart, because it also comes back by itself.
        std::vector<std::string> occasions; // What a reward was for.
        bool losesAQuest = false;           // One that was paid for, and not given up.
        bool shouldOnlyRead = false;        // So its route says.
    };

    static Entry EntryOf(const sample::Booking& booking);
    static Amounts Count(const sample::Player& player);
    void Read(const Entry& entry);
    void OnStep();

    std::mutex mutex; // Guards `news`, which the server's threads write.
    std::vector<Entry> news;

    int steps = 0;
    int touches = 0; // But for the answers to error dialogs, which ask for the same thing again.
    Amounts balance;
    std::set<std::string> done; // What must not happen again.
    std::vector<std::string> faults;
    std::vector<std::string> lines;
    const StepHook onStep{[this](double) { OnStep(); }};
    const sample::BookingWatch onBooking{[this](const sample::Booking& booking) {
        const std::lock_guard lock(mutex);
        news.push_back(EntryOf(booking));
    }};
};

} // namespace orvane::test
