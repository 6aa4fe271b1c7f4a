#pragma once

#include "sample/server/Call.h"

namespace orvane::sample {

// The ids of passages. Those that a cleared quest has opened need no entry.
struct NovelLog {
    static constexpr std::string_view area = "novels";
    std::vector<int> bought;
    std::vector<int> read;
};

// A character's story comes with the character, of any rarity.
bool IsListed(const Call& call, const api::CacheMasterNovel& novel);
api::UserNovel StateOf(const Player& player, const api::CacheMasterNovel& novel);
// The passages that the caller may read and has not read yet.
std::vector<api::CacheMasterNovel> UnreadNovels(const Call& call);

} // namespace orvane::sample
