#pragma once

#include <cstdint>
#include <vector>

namespace orvane::sample {

// What has become of a co-op battle since it began, as far as its members have reported it.
struct CoopProgress {
    struct Member {
        std::int64_t userId = 0;
        int damage = 0; // The most that anybody has reported of them.
        int rightsUsed = 0;
        bool isRewarded = false;
    };

    // Made when it is first asked for.
    Member& Of(std::int64_t userId) {
        for (Member& member : members)
            if (member.userId == userId) return member;
        return members.emplace_back(userId);
    }
    bool IsRewarded(std::int64_t userId) const {
        for (const Member& member : members)
            if (member.userId == userId) return member.isRewarded;
        return false;
    }

    bool isDecided = false; // By the first report of its end.
    bool isWon = false;
    std::vector<Member> members;
};

} // namespace orvane::sample
