// The lookups of `MasterContainer` that decide something: by schedule, by range or by chance.

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/data/Json.h"
#include "engine/data/JsonValue.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/master/MasterStore.h"
#include "game/server/AppTime.h"
#include "game/server/CommonConstant.h"

namespace orvane {
namespace {

using CommonConstant::CHARACTER_VOICE_SCHEDULE_TYPE;
using Voice = api::CacheMasterCharacterVoice;
using Schedule = api::CacheMasterCharacterVoiceSchedule;
using namespace std::chrono_literals;

constexpr std::string_view noVoices = "指定されたキャラクタIDのボイスリストが存在しません。";
constexpr std::int64_t secondsADay = 24 * 60 * 60;

// A schedule's times come with or without a date.
std::optional<DateTime> ParseScheduleTime(std::string_view text) {
    // The first form that fits wins. If none does, the result is empty and `IsInWindow` turns the
    // schedule down.
    if (const auto dated = DateTime::Parse(text)) return dated;
    if (const auto time = DateTime::Parse(text, "H:mm:ss")) return time;
    return DateTime::Parse(text, "H:mm");
}

std::int64_t SecondOfDay(DateTime time) {
    return std::chrono::duration_cast<std::chrono::seconds>(time.TimeOfDay()).count();
}

bool IsInWindow(const Schedule& schedule, DateTime gameTime) {
    const auto opening = ParseScheduleTime(schedule.start_time);
    const auto lastSecond = ParseScheduleTime(schedule.end_time);
    if (!opening || !lastSecond) {
        Log::Warn("The times of voice schedule {} are unreadable.", schedule.character_voice_schedule_id);
        return false;
    }
    // `end_time` names the last second that still counts. One second more makes the end exclusive,
    // so 23:59:59 closes at midnight.
    const DateTime closing = *lastSecond + 1s;
    const std::int64_t from = SecondOfDay(*opening);
    // An end before the opening belongs to the next day: 18:00:00 to 23:59:59 gives 64800 and 0,
    // which becomes 86400.
    const std::int64_t until = SecondOfDay(closing) + (SecondOfDay(closing) < from ? secondsADay : 0);

    if (schedule.character_voice_schedule_type != CHARACTER_VOICE_SCHEDULE_TYPE::EVENT) {
        // 0:00:00 to 23:59:59 comes to 0 and 0, which would be an empty range, so equal ends have
        // to mean the whole day.
        const bool isAllDay = from == until;
        return isAllDay || (from <= SecondOfDay(gameTime) && SecondOfDay(gameTime) < until);
    }
    // The UTC offset is taken off to compare with the schedule's unix times.
    const std::int64_t now = AppTime::FromDateTime(gameTime) - AppTime::GetUtcOffsetSecond();
    if (closing - *opening == 24h) return schedule.start_unixtime <= now && now < schedule.end_unixtime;
    // Other events are one unbroken stretch, from `from` seconds after the start to `until`
    // seconds after the end, rather than a window on each day. For 10:00:00 to 17:59:59 these are
    // 36000 and 64800.
    return schedule.start_unixtime <= now - from && now - until < schedule.end_unixtime;
}

bool IsBirthday(int characterId, DateTime gameTime) {
    const auto character = MasterContainer::GetCharacterMaster(characterId);
    // Either master may be absent; then it is no birthday.
    const auto type = character ? MasterContainer::GetCharacterTypeMaster(character->character_type_id) : nullptr;
    return type && type->birthday_month == gameTime.Month() && type->birthday_day == gameTime.Day();
}

bool MayPlay(const Voice& voice, DateTime gameTime) {
    // Id 0 means that the voice is not tied to a schedule.
    if (voice.character_voice_schedule_id == 0) return true;
    const auto schedule = MasterContainer::GetCharacterVoiceSchedule(voice.character_voice_schedule_id);
    if (!schedule) {
        Log::Error("指定したボイススケジュールIDのスケジュールが存在しません。追加せずに抜けます。");
        return false;
    }
    // For a birthday the schedule's weekday and times do not matter.
    if (schedule->character_voice_schedule_type == CHARACTER_VOICE_SCHEDULE_TYPE::CHARACTER_BIRTHDAY)
        return IsBirthday(voice.character_id, gameTime);
    // Moves the day into the numbering of `WEEK`, where a `DayOfWeek` of 0 becomes SUNDAY. NONE
    // lets any weekday through.
    const int weekday = gameTime.DayOfWeek() + CommonConstant::WEEK::SUNDAY;
    return (schedule->day_of_week == CommonConstant::WEEK::NONE || schedule->day_of_week == weekday) &&
           IsInWindow(*schedule, gameTime);
}

MasterRows<Voice> VoicesOf(int characterId, LogLevel levelForNone) {
    auto voices = Service<MasterStore>().characterVoices.Where<&Voice::character_id>(characterId);
    // The caller sets how loud a miss is: an error for the plain lookup, a debug line for the one
    // by situation.
    if (voices.empty()) Log::Write(levelForNone, noVoices);
    return voices;
}

const auto& PickOne(const auto& list) {
    // The list must not be empty, which both callers check first. The size is passed as the upper
    // end, so `Random::Range` has to leave that end out.
    return list[Random::Range(0, static_cast<int>(list.size()))];
}

} // namespace

bool MasterContainer::HasCharacterVoiceMasters(int characterId) {
    // Asks the table directly, since `VoicesOf` would log a character without voices.
    return !Service<MasterStore>().characterVoices.Where<&Voice::character_id>(characterId).empty();
}

MasterRows<Voice> MasterContainer::GetCharacterVoiceMasters(int characterId) {
    return VoicesOf(characterId, LogLevel::Error);
}

MasterRows<Voice> MasterContainer::GetCharacterVoiceMasters(int characterId, int situation, DateTime gameTime) {
    auto voices = VoicesOf(characterId, LogLevel::Debug);
    // The situation is compared first, so schedules are looked up, and their troubles logged, just
    // for the voices that were asked for.
    std::erase_if(voices,
                  [&](const auto& voice) { return voice->situation != situation || !MayPlay(*voice, gameTime); });
    return voices;
}

MasterRow<api::CacheMasterQuest> MasterContainer::GetOpenedEnableQuest(std::int64_t now) {
    using Quest = api::CacheMasterQuest;
    // When no quest is open, this blank row comes back instead of null.
    MasterRow<Quest> best = MakeShared<const Quest>();
    const auto mainQuests = Service<MasterStore>().quests.Where<&Quest::quest_type, &Quest::difficulty>(
        CommonConstant::QUEST_TYPE::MAIN, CommonConstant::QUEST_DIFFICULTY::NORMAL);
    // Both `start` and `end` still count as open, and the highest id wins.
    for (const auto& quest : mainQuests)
        if (quest->start <= now && now <= quest->end && best->quest_id <= quest->quest_id) best = quest;
    return best;
}

MasterRow<api::CacheMasterMultiBattleEnemyAiPattern>
MasterContainer::GetMultiBattleEnemyAiPatternMaster(int patternId, int playerNum) {
    // The lower limit lies outside and the upper one inside, so rows for 0 to 2 and 2 to 4 do not
    // overlap: 2 players take the first, 3 the second.
    for (const auto& row : GetMultiBattleEnemyAiPatternMasters(patternId))
        if (row->limit_min < playerNum && playerNum <= row->limit_max) return row;
    return nullptr;
}

MasterRows<api::CacheMasterTutorial> MasterContainer::GetTutorialMasters(int type, std::string_view sceneName) {
    return Service<MasterStore>().tutorials.Rows().Where([&](const api::CacheMasterTutorial& tutorial) {
        // Comparing the type first saves parsing the JSON of other tutorials. A row whose JSON is
        // unreadable or whose scene is no text is left out.
        if (tutorial.tutorial_type != type) return false;
        const auto options = FromJson<JsonValue>(tutorial.script_option_json);
        return options && (*options)["scene"].Is<std::string>() && (*options)["scene"].Text() == sceneName;
    });
}

MasterRow<api::CacheMasterLoadingTips> MasterContainer::GetTipsMasterRandom() {
    const auto& tips = Service<MasterStore>().loadingTips.Rows().Values();
    return tips.empty() ? nullptr : PickOne(tips);
}

Shared<const api::LoadingInformation> MasterContainer::GetLoadingInfo() {
    const auto& notices = Service<MasterStore>().loadingNotices;
    // Makes a copy, so a notice in use is not touched by the next `SetLoadingInfo`.
    return notices.empty() ? nullptr : MakeShared<const api::LoadingInformation>(PickOne(notices));
}

void MasterContainer::SetLoadingInfo(std::vector<api::LoadingInformation> notices) {
    Service<MasterStore>().loadingNotices = std::move(notices);
}

} // namespace orvane
