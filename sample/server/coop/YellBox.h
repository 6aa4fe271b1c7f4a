#pragma once

#include "game/server/records/MultiRecords.h"

namespace orvane::sample {

struct Call;

// A player's yell treasure box. It grows by the yells that they send and get, and opens once a week.
struct YellBox {
    static constexpr std::string_view area = "yell_box";
    static constexpr int powerOfASentYell = 10;

    // The caller's: last week's has been opened by now, and its rewards put into the present box.
    static YellBox& Of(Call& call);
    // A box that has grown is due to be opened.
    static bool IsDue(const Call& call);

    void Receive(int yells);
    // What has happened since the last report is told once.
    api::MultiYellTreasure Report(const Call& call);

    std::int64_t openTime = 0;
    int power = 0;
    int received = 0;

    int toldRarity = 1;
    int untoldYells = 0;
    std::vector<api::RewardArray> untoldRewards;

private:
    bool IsClosed(std::int64_t now) const;
};

} // namespace orvane::sample
