/*
 * Works out which passages of the story a player finds listed, opened and read. `UnreadNovels`
 * passes each row of the novel table through `StateOf`, for the flags, and `IsListed`, for the
 * dates and the character. Nothing here changes the player.
 */
#include "sample/server/Novels.h"

#include "engine/data/Record.h"
#include "sample/server/Masters.h"

namespace orvane::sample {

using namespace api;
using CommonConstant::NOVEL_TYPE;

bool IsListed(const Call& call, const CacheMasterNovel& novel) {
    if (call.now < novel.start || call.now > novel.end) return false;
    if (novel.novel_type != NOVEL_TYPE::CHARACTER) return true;
    // Compares types and not ids, so an owned character with another id but the same type lists
    // the story too. A hero that the table lacks lists nothing.
    const auto* hero = FindRow(call.master.master_character, &CacheMasterCharacter::character_id, novel.character_id);
    return hero && std::ranges::any_of(call.player.characters, [&](const UserCharacter& owned) {
               return MasterOf(call.master, owned).character_type_id == hero->character_type_id;
           });
}

UserNovel StateOf(const Player& player, const CacheMasterNovel& novel) {
    const NovelLog& log = player.Area<NovelLog>();
    const OpenQuest* quest = FindRow(player.quests, &OpenQuest::quest_id, novel.quest_id);
    const bool isRead = std::ranges::count(log.read, novel.novel_id) > 0;
    // Without a quest a novel is open from the start; otherwise a cleared quest or a purchase
    // opens it.
    return {.user_novel_id = novel.novel_id,
            .user_id = player.id,
            .novel_id = novel.novel_id,
            .quest_id = novel.quest_id,
            .read_flag = isRead,
            .unlock_flag = novel.quest_id == 0 || (quest && quest->clear_flag) ||
                           std::ranges::count(log.bought, novel.novel_id) > 0,
            .reward_flag = isRead,
            .master_novel = ConvertRecord<MasterNovel>(novel)};
}

std::vector<CacheMasterNovel> UnreadNovels(const Call& call) {
    std::vector<CacheMasterNovel> unread;
    for (const CacheMasterNovel& novel : call.master.master_novel) {
        const UserNovel state = StateOf(call.player, novel);
        if (state.unlock_flag && !state.read_flag && IsListed(call, novel)) unread.push_back(novel);
    }
    return unread;
}

} // namespace orvane::sample
