/*
 * Keeps a book of what each server call did to the player's belongings, and finds what moved by
 * itself, twice, or through a call that should only read. The server's threads turn bookings into
 * entries and queue them in `news`; OnStep takes them out on the test's side and passes those of
 * the current user to Read. Read holds each entry against the balance that the one before left, so
 * their order must be kept.
 */
#include "tests/journeys/playthrough/Ledger.h"

#include "engine/input/Input.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/ui/layers/LayerController.h"
#include "sample/server/Call.h"
#include "sample/server/JapanTime.h"
#include "sample/server/LoginBonusCalendar.h"
#include "sample/server/coop/CoopBattle.h"
#include "sample/server/maps/MapRun.h"
#include "sample/server/rewards/MissionBook.h"

#include <fmt/format.h>

#include <regex>

namespace orvane::test {

namespace {

// Without the cleared tutorials, which every call repeats, and the server's random keys, which no seed decides.
std::string Parameters(std::string_view question) {
    static const std::regex noise(R"re("tutorial_ids":\[[^\]]*\],?|"pvp_matching_key":"[^"]*",?)re");
    // The result becomes part of the key under which a call counts as done, so anything that
    // varies between equal calls would hide a repetition.
    return std::regex_replace(std::string(question), noise, "");
}

// Nothing is given twice for one of these. What is earned over time, such as by the defence map, has none.
std::vector<std::string> OccasionsOf(const sample::Booking& booking, const std::string& call) {
    if (booking.path == "battle/end") return {"the quest " + booking.before.Area<sample::MapRun>().openMap->token};
    if (booking.path == "multi/end")
        return {fmt::format("the co-op battle {}", booking.before.Area<sample::CoopLog>().resultId)};
    if (booking.path.starts_with("bonus/"))
        return {
            // The time of the last bonus is taken from before the call. Two bonuses given on the
            // same earlier one get the same text, and the second is found.
            fmt::format("{} after the one at {}", booking.path, booking.before.Area<sample::BonusLog>().lastBonusTime)};
    if (booking.path == "novel/update" || booking.path == "gacha/select_character") return {call};
    if (booking.path != "challenge/receive_reward") return {};

    const std::int64_t day = sample::StartOfDay(booking.now);
    std::vector<std::string> missions;
    const auto& known = booking.before.Area<sample::MissionLog>().history;
    const auto& received = booking.after.Area<sample::MissionLog>().history;
    // The history grows at its end: with three missions known before and five after, those at 3
    // and 4 are the new ones. The day is part of the text, so a daily mission may pay again
    // tomorrow.
    for (std::size_t index = known.size(); index < received.size(); ++index)
        missions.push_back(fmt::format("the mission {} on the day {}", received[index].challengeId, day));
    return missions;
}

Ledger::Amounts Difference(Ledger::Amounts before, Ledger::Amounts after) {
    // What is gone altogether comes out negative, since the missing entry starts at 0: 100 coins
    // before and none listed after give -100.
    for (const auto& [what, amount] : before) after[what] -= amount;
    std::erase_if(after, [](const auto& moved) { return moved.second == 0; });
    return after;
}

std::string Describe(const Ledger::Amounts& change) {
    std::string text;
    for (const auto& [what, amount] : change) text += fmt::format(", {} {:+}", what, amount);
    return text;
}

} // namespace

Ledger::Entry Ledger::EntryOf(const sample::Booking& booking) {
    Entry entry{.playerId = booking.after.id,
                .call = fmt::format("{} {}", booking.path, Parameters(booking.question)),
                .before = Count(booking.before),
                .after = Count(booking.after)};
    entry.occasions = OccasionsOf(booking, entry.call);
    entry.losesAQuest = booking.path == "map/start" && booking.before.Area<sample::MapRun>().openMap;
    entry.shouldOnlyRead = sample::Routes::Find(booking.path)->onlyReads;
    entry.staminaChange = booking.staminaAfter.stamina - booking.staminaBefore.stamina;
    return entry;
}

Ledger::Amounts Ledger::Count(const sample::Player& player) {
    Amounts all{{"coins", player.coin},
                {"free quartz", player.freeQuartz},
                {"paid quartz", player.paidQuartz},
                {"room for weapons", player.weaponLimit},
                {"presents", std::ssize(player.presents)}};
    // Adds up instead of overwriting, so that two weapons with the same id count as 2.
    const auto add = [&](std::string_view kind, int id, int number) { all[fmt::format("{} {}", kind, id)] += number; };
    for (const api::UserItem& item : player.items) add("item", item.item_id, item.number);
    for (const api::UserMaterial& material : player.materials) add("material", material.material_id, material.number);
    for (const api::UserGoods& goods : player.goods) add("goods", goods.goods_id, goods.number);
    for (const api::UserWeapon& weapon : player.weapons) add("weapon", weapon.weapon_id, 1);
    // Counted by level, so a guardian that rises from 3 to 4 shows as +1.
    for (const api::UserGuardian& guardian : player.guardians) add("guardian", guardian.guardian_id, guardian.level);
    for (const api::UserCharacter& character : player.characters) {
        add("character", character.character_id, 1);
        add("exp of", character.character_id, character.exp);
    }
    return all;
}

void Ledger::OnStep() {
    ++steps;
    std::unique_lock lock(mutex);
    const std::vector<Entry> entries = std::exchange(news, {});
    // The queue is swapped out and the lock released before the reading, so that the server's
    // threads need not wait for it.
    lock.unlock();
    for (const Entry& entry : entries)
        if (entry.playerId == AppLocalSettings::UserId()) Read(entry);

    const bool asksAgain = LayerController::ErrorDialogCount() > 0;
    // Touches are counted after the entries are read, so a call that has come in by now belongs to
    // the touch before.
    for (const Touch& touch : Input::Touches()) touches += touch.phase == TouchPhase::Began && !asksAgain;
}

void Ledger::Read(const Entry& entry) {
    // The first entry has no balance to be held against. Stamina is not among the amounts, so its
    // coming back by itself is no fault here.
    if (!balance.empty() && entry.before != balance)
        faults.push_back("Something moved by itself before " + entry.call +
                         Describe(Difference(balance, entry.before)));
    balance = entry.after;
    if (entry.shouldOnlyRead) faults.push_back("The player was changed by a mere look: " + entry.call);
    if (entry.losesAQuest) faults.push_back("A quest was under way before " + entry.call);

    Amounts change = Difference(entry.before, entry.after);
    if (entry.staminaChange != 0) change["stamina"] = entry.staminaChange;
    lines.push_back(fmt::format("step {}, touch {}: {}{}", steps, touches, entry.call, Describe(change)));
    // A call that moved nothing still gets its line, but may be repeated freely.
    if (change.empty()) return;

    const auto happensOnce = [&](const std::string& what) {
        if (!done.insert(what).second) faults.push_back("Twice for " + what + Describe(change));
    };
    happensOnce(fmt::format("the touch {}: {}", touches, entry.call));
    // A negative amount means that the player gave something for it, be it coins or the stamina
    // added above. Only pure gifts are held against their occasions, while the check by touch
    // covers both.
    const bool isPaidFor = std::ranges::any_of(change, [](const auto& moved) { return moved.second < 0; });
    if (!isPaidFor) std::ranges::for_each(entry.occasions, happensOnce);
}

} // namespace orvane::test
