/*
 * Adds won experience to a player's rank, characters and guardians and fills the reports that show
 * the state before and after. Stored rank experience starts again at 0 with each rank, while
 * character and guardian experience is a running total, so the two take different paths to the
 * same kind of report. A span holds the totals at which a level begins and ends. The old values
 * have to be recorded before the gain, since the same object is then changed in place.
 */
#include "sample/server/quests/Experience.h"

#include "engine/data/Record.h"
#include "sample/server/Amount.h"
#include "sample/server/Growth.h"
#include "sample/server/Shelf.h"

#include <limits>

namespace orvane::sample {

struct SupportUpgradeRow {
    int support_action_id = 0;
    int level = 0;
    int upgraded_id = 0;
};

namespace {

using namespace api;

const Table<SupportUpgradeRow> supportUpgrades("support_upgrade");

// Where a level begins and where it ends.
struct Span {
    int min;
    int max;
};

// What the support action has become at that level.
int Upgraded(const Tables& tables, int supportActionId, int level) {
    // One pass follows a whole chain, because each match changes the ID that later rows are
    // compared with. With rows 1 to 2 at level 10 and 2 to 3 at level 20, a level 20 character
    // with action 1 gets 3. The rows of a chain must therefore stand in order: with the second one
    // first, the result would be 2.
    for (const SupportUpgradeRow& upgrade : tables[supportUpgrades])
        if (upgrade.support_action_id == supportActionId && upgrade.level <= level)
            supportActionId = upgrade.upgraded_id;
    return supportActionId;
}

// A character whose row names another one than before has that one now.
void FollowSupportActions(Player& player, const Tables& tables) {
    for (UserCharacter& character : player.characters) {
        // A character on the first or the last step of its chain is left as it is; the highest
        // possible level finds that last step. Whatever else it holds is worked out anew from the
        // first step and its present level.
        const int first = MasterOf(tables.master, character).support_action_id;
        if (character.support_action_id != first &&
            character.support_action_id != Upgraded(tables, first, std::numeric_limits<int>::max()))
            character.support_action_id = Upgraded(tables, first, character.level);
    }
}

const Fitting supportActions(FollowSupportActions);

// Here exp_max is what one rank takes by itself, so the ranks below are added up. If ranks 1 and 2
// take 100 and 200, rank 2 spans 100 to 300.
Span SpanOfRank(const Tables& tables, int rank) {
    int below = 0;
    for (const RankRow& row : tables[ranks])
        if (row.rank < rank) AddTo(below, row.exp_max);
    return {below, below + RowAtLevel(tables[ranks], &RankRow::rank, rank).exp_max};
}

// Unlike the rank table, required_exp is already a total. The last level has no next row, so its
// span begins and ends at the same number.
template <class Row> Span SpanOfLevel(const std::vector<Row>& growth, int level) {
    const int min = RowAtLevel(growth, &Row::level, level).required_exp;
    const Row* next = FindRow(growth, &Row::level, level + 1);
    return {min, next ? next->required_exp : min};
}

template <class Report> void RecordAfter(Report& report, int level, int exp, Span span) {
    report.level = level;
    report.exp = exp;
    report.exp_min = span.min;
    report.exp_max = span.max;
}

template <class Report> void RecordBefore(Report& report, int level, int exp, Span span) {
    report.old_level = level;
    report.old_exp = exp;
    report.old_exp_min = span.min;
    report.old_exp_max = span.max;
}

// The report must already carry get_exp, which is the amount added here. A unit at its highest
// level gains nothing, but its report is still filled, with equal values before and after.
template <class Report, class Unit, class Row>
void Grow(Report& report, Unit& unit, const std::vector<Row>& growth, int levelMax) {
    RecordBefore(report, unit.level, unit.exp, SpanOfLevel(growth, unit.level));
    if (unit.level < levelMax) GainExperience(unit, report.get_exp, growth, levelMax);
    RecordAfter(report, unit.level, unit.exp, SpanOfLevel(growth, unit.level));
}

} // namespace

LevelUpUser AwardRankExperience(Call& call, int exp) {
    Player& player = call.player;
    LevelUpUser report{.user_id = player.id, .get_exp = exp};
    Span span = SpanOfRank(call.tables, player.rank);
    // The player's experience counts from the start of the rank, the report from the first rank.
    // With a span of 100 to 300, a stored 50 is reported as 150.
    RecordBefore(report, player.rank, span.min + player.exp, span);

    int total = report.old_exp;
    AddTo(total, exp);
    // One award can pass several ranks. From a total of 150, a gain of 200 makes 350, which passes
    // 300; the next rank then begins at 300 and 50 is stored.
    while (total >= span.max && FindRow(call.tables[ranks], &RankRow::rank, player.rank + 1))
        span = SpanOfRank(call.tables, ++player.rank);
    // This matters at the last rank, where the loop stops although the total may be past the end.
    // What lies beyond is dropped.
    total = std::min(total, span.max);
    player.exp = total - span.min;
    RecordAfter(report, player.rank, total, span);

    if (report.level != report.old_level) call.Owned().FillStamina();
    return report;
}

LevelUpCharacter AwardCharacterExperience(Call& call, std::int64_t userCharacterId, int exp) {
    UserCharacter& character = RequireRow(call.player.characters, &UserCharacter::user_character_id, userCharacterId);
    const auto& master = MasterOf(call.master, character);
    LevelUpCharacter report{.user_character_id = userCharacterId,
                            .character_id = character.character_id,
                            .get_exp = exp,
                            .old_support_action_id = character.support_action_id};
    Grow(report, character,
         RowsWith(call.master.master_character_growth, &CacheMasterCharacterGrowth::growth_group_id,
                  master.growth_group_id),
         master.level_max);

    // The search starts from the action the character has now, so steps already taken no longer
    // match. It has to follow Grow, which sets the new level.
    report.support_action_id = character.support_action_id =
        Upgraded(call.tables, character.support_action_id, character.level);
    return report;
}

LevelUpGuardian AwardGuardianExperience(Call& call, std::int64_t userGuardianId, int exp) {
    UserGuardian& guardian = RequireRow(call.player.guardians, &UserGuardian::user_guardian_id, userGuardianId);
    const auto& master = MasterOf(call.master, guardian);
    LevelUpGuardian report{.user_guardian_id = userGuardianId, .guardian_id = guardian.guardian_id, .get_exp = exp};
    Grow(report, guardian,
         RowsWith(call.master.master_guardian_growth, &CacheMasterGuardianGrowth::growth_group_id,
                  master.growth_group_id),
         LevelMaxOf(guardian, call.master));
    // Comes after Grow, so that the guardian already has its new level.
    call.Owned().ApplyLevel(guardian);
    return report;
}

// The earlier state must be a copy made before the changes; a reference to the same player would
// show no difference.
Shared<api::ChangeResult> ChangeSince(Call& call, const Player& before) {
    const Player& player = call.player;
    return MakeShared<api::ChangeResult>(
        MakeShared<api::ChangeCoin>(player.coin, before.coin),
        MakeShared<api::ChangeCurrency>(CommonConstant::CURRENCY_TYPE::FREE, player.freeQuartz, before.freeQuartz),
        MakeShared<api::Stamina>(call.Owned().Stamina()));
}

} // namespace orvane::sample
