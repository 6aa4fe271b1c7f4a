/*
 * Takes a quest from its start, through the feats of its battles, to the rewards at its end.
 * BeginQuest makes its checks, takes the stamina and stores an attempt in the player's progress;
 * NoteFeats adds to that attempt, and FinishQuest removes it and has it settled. The settlement
 * marks the quest cleared first, because missions, first-time rewards and story news depend on the
 * new state. What it gives is handed to the player and written into one result as it goes along.
 */
#include "sample/server/quests/QuestRun.h"

#include "engine/data/Record.h"
#include "sample/server/Amount.h"
#include "sample/server/Friendships.h"
#include "sample/server/quests/Experience.h"
#include "sample/server/quests/QuestBook.h"
#include "sample/server/rewards/Deeds.h"

#include <fmt/format.h>

namespace orvane::sample {

// What a cleared quest gives beside its boxes.
struct QuestRewardRow {
    int quest_id = 0;
    // Not 0: given only when the quest is cleared for the first time.
    int first_only = 0;
    int type = 0; // RESOURCE_TYPE
    int id = 0;
    int number = 0;
};

// One of the things that may lie in a treasure box.
struct QuestDropRow {
    int quest_id = 0; // 0: of every quest that has no rows of its own for that rarity.
    int rarity = 0;   // TREASURE_BOX_RARITY
    // Relative to the other rows in the same draw: weights 1 and 3 give chances of 25 and 75
    // percent.
    int weight = 0;
    int type = 0; // RESOURCE_TYPE
    int id = 0;
    int number = 0;
};

// What whoever tries a quest again is told on the way.
struct AdviceRow {
    // Rows are used in table order, one for each further try, and start over after the last.
    int synopsis_id = 0;
};

namespace {

using namespace api;
using CommonConstant::MISSION_TYPE;
using Attempt = QuestProgress::Attempt;

const Table<QuestRewardRow> questRewards("quest_reward");
const Table<QuestDropRow> questDrops("quest_drop");
const Table<AdviceRow> defeatAdvice("defeat_advice");

constexpr int quartzPerMission = 1;
// A step box is one entry in the result with three things in it, whatever its number says.
constexpr int drawsPerStepBox = 3;
constexpr int coinsPerPassage = 100;
constexpr int guardianShare = 2; // A guardian gets this fraction of a character's experience.
// A mission's `clear_flag` in a result. Everywhere else it is 0 or 1.
constexpr int clearedNow = 1;
// Tells the result screen that a mission was cleared in an earlier play. It stays in the result
// and is not written to the player's record.
constexpr int clearedEarlier = 2;

// Works out and hands over all that one finished quest gives.
class Settlement {
public:
    // The members are set in the order of their declaration, and master and dice both read the
    // quest, so it must stay declared before them. A missing side or quest rejects the call before
    // anything is given. The text for the dice names the quest and its play, such as quest/12/3
    // for the third play of quest 12, so another play has another text.
    Settlement(Call& call, const Map& map, Attempt attempt)
        : call(call),
          map(map),
          attempt(attempt),
          side(RequireRow(map.player_list, &MapPlayer::user_id, call.player.id)),
          quest(RequireRow(call.player.quests, &OpenQuest::user_quest_id, attempt.userQuestId)),
          master(QuestBook(call).MasterOf(quest)),
          dice(DiceFor(call, fmt::format("quest/{}/{}", quest.user_quest_id, quest.play_count))) {}

    QuestResult Settle() {
        // Flag and count change before the quest is described, so the result shows this clear as
        // well. The description still holds the missions as they were before, which is what
        // JudgeMissions needs to tell new ones from old.
        quest.clear_flag = 1;
        ++quest.clear_count;
        result.user_quest = QuestBook(call).Describe(quest);
        JudgeMissions();
        NoteDeeds();
        GiveExperience();
        GiveRewards();
        for (const TreasureBox& box : map.treasure_box_list) Open(box);
        TellOfTheStory();
        DescribeHelper();
        return result;
    }

private:
    bool IsAchieved(const CacheMasterQuestMission& mission) const {
        const auto isTaken = [](const Stage& stage) {
            // The start counts as taken without being cleared, as it does for the reach of a
            // party. Otherwise a start without the flag would keep the whole map from counting as
            // taken.
            return stage.clear_flag || stage.stage_type == CommonConstant::STAGE_TYPE::START;
        };
        switch (mission.mission_type) {
        case MISSION_TYPE::QUEST_CLEAR: return true;
        // Any time left is enough, even one millisecond.
        case MISSION_TYPE::CLEAR_IN_INVINCIBLE_TIME: return side.invincible_time > 0;
        case MISSION_TYPE::CLOCK_BREAK_ACTIVATION: return attempt.clockBreaks >= mission.norm;
        case MISSION_TYPE::BULLET_TIME_ACTIVATION: return attempt.bulletTimes >= mission.norm;
        case MISSION_TYPE::ALL_STAGE_DOMINATION: return std::ranges::all_of(map.stage_list, isTaken);
        // A type not listed here is never achieved, so it also holds back the bonus for completing
        // the quest.
        default: return false;
        }
    }

    void JudgeMissions() {
        // Stays true while every mission seen was cleared either earlier or just now.
        bool isComplete = true;
        for (UserQuestMission& mission : result.user_quest.user_quest_mission) {
            const int id = mission.quest_mission_id;
            if (mission.clear_flag) {
                mission.clear_flag = clearedEarlier;
            } else if (IsAchieved(RequireRow(call.master.master_quest_mission,
                                             &CacheMasterQuestMission::quest_mission_id, id))) {
                mission.clear_flag = clearedNow;
                mission.clear_time = call.now;
                // A record of this mission that is not marked as cleared may exist already.
                // Removing it first leaves one record for each mission.
                std::erase_if(quest.user_quest_mission, [id](const auto& kept) { return kept.quest_mission_id == id; });
                quest.user_quest_mission.push_back({id, mission.clear_flag, mission.clear_time});
                result.reward_mission_list.push_back({.mission_id = id, .reward_list = {GiveQuartz(quartzPerMission)}});
            } else {
                isComplete = false;
            }
        }
        // The bonus needs a mission cleared in this very play, so repeating a completed quest does
        // not pay it again. With two of three missions cleared earlier and the third now, the
        // player gets 1 Quartz for the third and then the bonus. The entry with mission 0 stands
        // for the bonus.
        if (isComplete && !result.reward_mission_list.empty() && master.mission_complete_gem_free > 0)
            result.reward_mission_list.push_back(
                {.mission_id = 0, .reward_list = {GiveQuartz(master.mission_complete_gem_free)}});
    }

    void NoteDeeds() {
        NoteDeed(call, {CHALLENGE_TYPE::CLEAR_QUEST, quest.quest_id});
        for (const SortieParty& party : side.party_list)
            for (const auto* members : {&party.main_character_list, &party.support_character_list})
                for (const PartyCharacter& member : *members)
                    if (party.sortie_flag && member.user_character_id != 0)
                        NoteDeed(call, {CHARACTER_CHALLENGE_TYPE::CLEAR_QUEST, member.character_id});
    }

    void GiveExperience() {
        result.levelup_user = AwardRankExperience(call, master.reward_exp_user);
        // Each member gets the full amount; it is not divided among the party.
        const int exp = master.reward_exp_character;
        for (const SortieParty& party : side.party_list) {
            if (!party.sortie_flag) continue;
            for (const auto* members : {&party.main_character_list, &party.support_character_list})
                for (const PartyCharacter& member : *members)
                    if (member.user_character_id != 0)
                        result.levelup_character.push_back(
                            AwardCharacterExperience(call, member.user_character_id, exp));
            // Half of a character's experience, rounded down: 25 gives 12.
            for (const PartyGuardian& guardian : party.guardian_list)
                if (guardian.user_guardian_id != 0)
                    result.levelup_guardian.push_back(
                        AwardGuardianExperience(call, guardian.user_guardian_id, exp / guardianShare));
        }
    }

    // Coins and Quartz have places of their own on the result screen, so they are not among its items.
    void GiveRewards() {
        for (const QuestRewardRow& row : call.tables[questRewards]) {
            // The count was raised before this runs, so it is 1 at the first clear.
            if (row.quest_id != quest.quest_id || (row.first_only && quest.clear_count != 1)) continue;
            if (row.type == RESOURCE_TYPE::CURRENCY)
                GiveQuartz(row.number);
            else if (const RewardArray reward = Give({.type = row.type, .id = row.id, .number = row.number});
                     row.type != RESOURCE_TYPE::MONEY)
                result.reward_list.push_back(reward);
        }
    }

    void Open(const TreasureBox& box) {
        std::vector<QuestDropRow> drops;
        // The quest's own rows are tried first, then those with quest 0. This is decided for each
        // rarity: a quest with rows for one rarity still uses the common ones for another. Without
        // either, the box gives nothing and does not appear in the result.
        for (const int questId : {quest.quest_id, 0})
            if (drops.empty())
                drops = RowsWith(RowsWith(call.tables[questDrops], &QuestDropRow::quest_id, questId),
                                 &QuestDropRow::rarity, box.treasure_box_rarity);
        if (drops.empty()) return;

        const bool isStep = box.treasure_box_type == CommonConstant::TREASURE_BOX_TYPE::STEP;
        // An ordinary box entry with number 3 becomes three boxes in the result with one thing
        // each. A step box becomes one with three draws, and the same thing can be drawn more than
        // once.
        for (int opened = 0; opened < (isStep ? 1 : box.number); ++opened) {
            auto& contents = result.reward_treasure_list.emplace_back(box.treasure_box_type, box.treasure_box_rarity);
            for (int drawn = 0; drawn < (isStep ? drawsPerStepBox : 1); ++drawn)
                contents.reward_list.push_back(Give(Draw(drops)));
        }
    }

    // Needs at least one row, which Open makes sure of. Every draw moves the dice on, so the order
    // in which boxes are opened affects what they hold.
    Gift Draw(const std::vector<QuestDropRow>& drops) {
        std::vector<int> weights;
        for (const QuestDropRow& drop : drops) weights.push_back(drop.weight);
        const QuestDropRow& drop = drops[std::discrete_distribution<std::size_t>(weights.begin(), weights.end())(dice)];
        return {.type = drop.type, .id = drop.id, .number = drop.number};
    }

    RewardArray Give(const Gift& gift) { return call.Owned().HandOver(gift, "クエストの報酬です。"); }

    // Passages open without a word, so a small present brings the news.
    void TellOfTheStory() {
        // Later clears bring no second present for the same passages.
        if (quest.clear_count != 1) return;
        for (const CacheMasterNovel& novel : call.master.master_novel)
            if (novel.quest_id == quest.quest_id && novel.novel_type == CommonConstant::NOVEL_TYPE::MAIN)
                call.Owned().PutInPresentBox({.type = RESOURCE_TYPE::MONEY, .number = coinsPerPassage},
                                             fmt::format("ノベル「{}」が読めます。", novel.novel_name));
    }

    // The result screen announces `reward_clear_gem` as all the Quartz won, so it carries the sum.
    RewardArray GiveQuartz(int number) {
        // Only the new part is handed over and returned, while the result keeps the sum. After 1
        // for a mission and 5 for the bonus it shows 6, and the player received 1 and then 5.
        int sum = result.reward_clear_gem.number;
        AddTo(sum, number);
        result.reward_clear_gem = call.Owned().Describe({.type = RESOURCE_TYPE::CURRENCY, .number = sum});
        return Give({.type = RESOURCE_TYPE::CURRENCY, .number = number});
    }

    // The client offers to follow whom it finds here.
    void DescribeHelper() {
        const std::optional<Player> owner = call.accounts.Find(attempt.helperOwnerId);
        // Nothing is offered when the owner cannot be found or the caller already follows as many
        // players as allowed. The fields then keep their defaults.
        if (!owner || call.player.follows.size() >= mostFollows) return;
        result.helper_friend = {.user_id = call.player.id,
                                .follow_user_id = owner->id,
                                .follow_condition = FollowCondition(call.tables, call.player, *owner),
                                .user_name = owner->name,
                                .rank = owner->rank,
                                .character_id = attempt.helperCharacterId,
                                .level = attempt.helperLevel};
    }

    Call& call;
    const Map& map;
    // A copy, since FinishQuest has already emptied the attempt in the player's progress.
    const Attempt attempt;
    const MapPlayer& side;
    // Refers into the player's own list, which must not be rebuilt while this object lives. That
    // is one reason to open further quests only after the settlement is done.
    OpenQuest& quest;
    const CacheMasterQuest& master;
    std::mt19937 dice;
    QuestResult result;
};

std::optional<LentHelper> Borrow(Call& call, std::int64_t helperCharacterId) {
    // 0 means that the player goes without a helper. Another ID must be among the present offers,
    // so a helper who is no longer offered is rejected.
    if (helperCharacterId == 0) return std::nullopt;
    for (LentHelper& offer : OfferedHelpers(call))
        if (offer.helper.helper_character_id == helperCharacterId) return std::move(offer);
    throw Rejection{ERROR_CODE::NOT_FOUND_USER, "このヘルパーは連れていけません。\nほかのヘルパーを選んでください。"};
}

// Advice after a defeat, and the story so far for those who come back to it. Whoever plays on wants no stories.
int ChooseSynopsis(const Call& call, const OpenQuest& quest, const CacheMasterQuest& master, std::int64_t lastStart) {
    constexpr int longBreak = 4 * 60 * 60;
    const std::vector<AdviceRow>& advice = call.tables[defeatAdvice];
    // The current try is not yet counted here, so the first retry finds a count of 1 and takes row
    // 0. With three rows, a count of 4 gives (4 - 1) % 3 = 0 and begins again.
    if (quest.clear_count == 0 && quest.play_count > 0 && !advice.empty())
        return advice[(quest.play_count - 1) % advice.size()].synopsis_id;
    // The story is told after a break of four hours or more since the last start of any quest. A
    // player who has never started one has 0 there and gets none.
    return lastStart != 0 && call.now - lastStart >= longBreak ? master.synopsis_id : 0;
}

} // namespace

BegunQuest BeginQuest(Call& call, const MapStartRequest::RequestParam& asked) {
    QuestBook book(call);
    // Quest, helper and stamina are checked before the attempt is changed or the stamina is taken,
    // so a rejected start costs nothing.
    OpenQuest& quest = book.Playable(asked.user_quest_id);
    BegunQuest begun{book.MasterOf(quest), Borrow(call, asked.helper_character_id)};
    Require(call.Owned().Stamina().stamina >= begun.master.stamina, ERROR_CODE::SHORT_ACTION_POINT,
            "スタミナが足りません。");
    call.Owned().AddStamina(-begun.master.stamina);
    QuestProgress& progress = call.player.Area<QuestProgress>();
    // The exchange stores the new start and passes on the old one, from which the break is
    // measured. The play count must rise after this, or a first try would be taken for a retry.
    begun.synopsisId = ChooseSynopsis(call, quest, begun.master, std::exchange(progress.lastStart, call.now));
    ++quest.play_count;

    // Without a helper the default values go into the attempt.
    const HelperUserCharacter helper = begun.lent ? begun.lent->helper : HelperUserCharacter();
    // The whole attempt is replaced, so feats of a quest that was given up do not count for this
    // one.
    progress.attempt = {.userQuestId = quest.user_quest_id,
                        .helperOwnerId = helper.user_id,
                        .helperCharacterId = helper.character_id,
                        .helperLevel = helper.level};
    return begun;
}

void NoteFeats(Call& call, int clockBreaks, int bulletTimes) {
    constexpr int mostInABattle = 1000;
    Attempt& attempt = call.player.Area<QuestProgress>().attempt;
    // A battle adds between 0 and 1000 to each counter: -5 adds nothing and 5000 adds 1000.
    // Negative numbers thus cannot undo earlier feats, and the sums grow over the battles of the
    // attempt.
    attempt.clockBreaks += std::clamp(clockBreaks, 0, mostInABattle);
    attempt.bulletTimes += std::clamp(bulletTimes, 0, mostInABattle);
}

QuestEnd FinishQuest(Call& call, const Map& map) {
    Player& player = call.player;
    // Taking the attempt out first means that it is settled once. A second call finds quest 0 in
    // its place.
    const Attempt attempt = std::exchange(player.Area<QuestProgress>().attempt, {});
    // This copy must be made before the settlement, since both reports at the end compare the
    // player with it.
    const Player before = player;
    QuestEnd end{.quest_result = MakeShared<QuestResult>(Settlement(call, map, attempt).Settle())};
    // The quest now counts as cleared, so those that depend on it can open. Doing this before the
    // reports lets them compare the player's final state.
    call.Owned().OpenDueQuests();

    end.change_result = ChangeSince(call, before);
    end.update_user = call.Owned().GainsSince(before);
    return end;
}

} // namespace orvane::sample
