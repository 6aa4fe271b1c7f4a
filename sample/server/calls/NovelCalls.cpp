/*
 * Lists novels, sells them for quartz and records which have been read. The player's NovelLog area
 * holds the ids bought and read, and StateOf gives the state of a novel for the player. Buying and
 * reading both fetch the novel through ListedNovel, change the log and then answer through
 * Changed, which must come last to show the new state.
 */
#include "game/server/requests/NovelRequests.h"
#include "sample/server/Novels.h"
#include "sample/server/rewards/Deeds.h"

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::NOVEL_TYPE;

// The id that the client calls a user novel id is looked up as the master's novel_id. Novels that
// GetNovels would not list are refused here too, so they can be neither bought nor read.
const CacheMasterNovel& ListedNovel(const Call& call, std::int64_t userNovelId) {
    const auto& novel = RequireRow(call.master.master_novel, &CacheMasterNovel::novel_id, userNovelId);
    RequireSense(IsListed(call, novel));
    return novel;
}

template <class Request> Reply<Request> Changed(const Player& player, const CacheMasterNovel& novel) {
    return {.user_novel = {StateOf(player, novel)},
            .quartz = {.quartz_charge = player.paidQuartz, .quartz_free = player.freeQuartz}};
}

Reply<NovelGetRequest> GetNovels(Call& call, const NovelGetRequest&) {
    // A copy, because sorting must not reorder the shared master data.
    std::vector<CacheMasterNovel> novels = call.master.master_novel;
    // Part counts first, then chapter, then volume: (1, 2, 9) comes before (1, 3, 1). Rows that
    // tie keep their order in the master data.
    std::ranges::stable_sort(novels, {}, [](const auto& row) { return std::tuple(row.part, row.chapter, row.volume); });

    Reply<NovelGetRequest> reply;
    for (const CacheMasterNovel& novel : novels) {
        if (!IsListed(call, novel)) continue;
        const UserNovel state = StateOf(call.player, novel);
        if (novel.novel_type != NOVEL_TYPE::CHARACTER) {
            reply.user_novel.push_back(state);
            continue;
        }
        // Character novels are grouped by character, and the groups follow the order of their
        // first listed novel. The pointer is looked up anew for each novel, because adding a group
        // may move the others in memory.
        CharacterNovel* story = FindRow(reply.character_novel, &CharacterNovel::character_id, novel.character_id);
        if (!story) story = &reply.character_novel.emplace_back(CharacterNovel{.character_id = novel.character_id});
        story->user_novel.push_back(state);
        // One unlocked but unread novel is enough to mark the whole character as new.
        if (state.unlock_flag && !state.read_flag) story->new_flag = 1;
    }
    return reply;
}

Reply<NovelBuyRequest> BuyNovel(Call& call, const NovelBuyRequest& request) {
    const CacheMasterNovel& novel = ListedNovel(call, request.param.user_novel_id);
    // A novel must be for sale and still locked, so one that is already open cannot be paid for
    // again.
    RequireSense(novel.purchase_flag && !StateOf(call.player, novel).unlock_flag);
    // Paying comes first, so that if it is refused the novel does not get into the log.
    call.Owned().SpendQuartz(novel.price);
    call.player.Area<NovelLog>().bought.push_back(novel.novel_id);
    return Changed<NovelBuyRequest>(call.player, novel);
}

// Only the first reading is rewarded.
Reply<NovelUpdateRequest> MarkRead(Call& call, const NovelUpdateRequest& request) {
    const CacheMasterNovel& novel = ListedNovel(call, request.param.user_novel_id);
    // Taken before the log is changed, so it tells whether the novel had been read before this
    // call.
    const UserNovel state = StateOf(call.player, novel);
    RequireSense(state.unlock_flag);
    if (!state.read_flag) {
        call.player.Area<NovelLog>().read.push_back(novel.novel_id);
        // A novel without a reward, or with one that the master data does not know, still counts
        // as read.
        if (novel.number > 0 && IsKnown(call.master, novel.resource_type, novel.resource_id))
            call.Owned().HandOver({.type = novel.resource_type, .id = novel.resource_id, .number = novel.number},
                                  "ノベルの報酬です。");
        if (novel.novel_type == NOVEL_TYPE::CHARACTER)
            NoteDeed(call, {CHARACTER_CHALLENGE_TYPE::READ_CHARACTER_NOVEL, novel.character_id});
    }
    return Changed<NovelUpdateRequest>(call.player, novel);
}

const Routes novelRoutes{Reads(GetNovels), BuyNovel, MarkRead};

} // namespace
} // namespace orvane::sample
