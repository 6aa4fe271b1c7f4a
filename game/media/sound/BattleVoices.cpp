/*
 * Decides whether a battle line may sound, and where between left and right. Say sweeps out
 * finished voices, lets MakeRoom refuse the line or stop an earlier voice, then starts the sound
 * through the caller's function and records it with its place. Each side has its own list, in
 * starting order because new voices are added at the end.
 */
#include "game/media/sound/BattleVoices.h"

#include "engine/base/Log.h"

#include <algorithm>
#include <climits>

namespace orvane {
namespace {

using Situation = AppSound::Situation;
using VoiceTarget = AppSound::VoiceTarget;
using PhraseState = kernel::SoundHandle::PhraseState;

struct Side {
    AppSound::VoiceGroup group;
    std::string_view name;
    int limit;
};

Side SideOf(VoiceTarget target) {
    if (target == VoiceTarget::enemy || target == VoiceTarget::enemySupport)
        return {AppSound::VoiceGroup::enemy, "enemy", AppSound::MAX_PLAYING_ENEMY_VOICE_OVERLAP_NUM};
    return {AppSound::VoiceGroup::player, "player", AppSound::MAX_PLAYING_PLAYER_VOICE_OVERLAP_NUM};
}

struct Rank {
    Situation situation;
    std::string_view name;
    int priority; // The smaller, the more important.
};

// RankOf falls back on the first entry, so NONE must stay there. With INT_MAX an unlisted
// situation never interrupts a voice by rank, and the others in the table outrank it.
constexpr Rank ranks[] = {
    {Situation::NONE, "NONE", INT_MAX},
    {Situation::FIRST_LOGIN, "FIRST_LOGIN", 5},
    {Situation::PARTY, "PARTY", 5},
    {Situation::LEVELUP, "LEVELUP", 5},
    {Situation::LIMIT_BREAK, "LIMIT_BREAK", 5},
    {Situation::SP_ATTACK_LEVELUP, "SP_ATTACK_LEVELUP", 5},
    {Situation::GACHA, "GACHA", 5},
    {Situation::HOME, "HOME", 10},
    {Situation::BIRTH_DAY, "BIRTH_DAY", 10},
    {Situation::BATTLE_WIN, "BATTLE_WIN", 10},
    {Situation::VALENTINE, "VALENTINE", 10},
    {Situation::CHRISTMAS, "CHRISTMAS", 10},
    {Situation::KNOCK_OUT, "KNOCK_OUT", 10},
    {Situation::NEW_YEAR, "NEW_YEAR", 10},
    {Situation::FINISH, "FINISH", 20},
    {Situation::BATTLE_START, "BATTLE_START", 30},
    {Situation::END_INVINCIBLE, "END_INVINCIBLE", 40},
    {Situation::ENEMY_SP_ATTACK, "ENEMY_SP_ATTACK", 40},
    {Situation::SUPPORT_ACTION, "SUPPORT_ACTION", 50},
    {Situation::NORMAL_ATTACK, "NORMAL_ATTACK", 60},
    {Situation::GEAR_1_SP_ATTACK, "GEAR_1_SP_ATTACK", 60},
    {Situation::GEAR_2_SP_ATTACK, "GEAR_2_SP_ATTACK", 60},
    {Situation::GEAR_3_SP_ATTACK, "GEAR_3_SP_ATTACK", 60},
    {Situation::DAMAGE, "DAMAGE", 70},
};

// From -1, the left, to 1: the enemies stand on the left. A speaker of the device stands at 0.33.
constexpr float enemysPlace = -0.3f;
// One place for each voice that the player's side may have at once; a higher limit needs more of
// them.
constexpr float partysPlaces[] = {0, 0.3f};

const Rank& RankOf(Situation situation) {
    const Rank* const found = std::ranges::find(ranks, situation, &Rank::situation);
    return found == std::end(ranks) ? ranks[0] : *found;
}

} // namespace

AppSound::Playing BattleVoices::Say(const Line& line, const std::function<AppSound::Playing()>& play) {
    // Both lists are swept before the limit is checked, as an ended voice would still take up
    // room.
    for (std::vector<Voice>& voices : sides)
        std::erase_if(voices, [](const Voice& voice) {
            return voice.handle->GetState() == PhraseState::END || voice.handle->GetState() == PhraseState::STOP;
        });
    if (!MakeRoom(line)) return nullptr;

    const Side side = SideOf(line.target);
    std::vector<Voice>& voices = sides[std::to_underlying(side.group)];
    const AppSound::Playing handle = play();
    if (handle) {
        // The second place is used only while the first is taken. With voices at 0 and 0.3, when
        // the one at 0 ends, the next gets 0 again.
        const bool isFirstTaken = std::ranges::count(voices, partysPlaces[0], &Voice::place) > 0;
        const float place = side.group == AppSound::VoiceGroup::enemy ? enemysPlace : partysPlaces[isFirstTaken];
        handle->SetPan(0, place);
        handle->Update(); // It has begun: the next frame would be too late.
        voices.push_back({line, handle, place});
    }
    Log::Debug("[VOICE]{}{} : {} : {}", handle ? "再生" : "再生したけどHandleがnullだよ", side.name,
               RankOf(line.situation).name, voices.size());
    return handle;
}

bool BattleVoices::MakeRoom(const Line& line) {
    const Side side = SideOf(line.target);
    const Rank& rank = RankOf(line.situation);
    std::vector<Voice>& voices = sides[std::to_underlying(side.group)];

    // Stays at the oldest voice if the side is full. The limits are at least 1, so a full list is
    // never empty.
    auto yielding = voices.begin();
    if (std::ssize(voices) < side.limit) {
        // With a limit of 1 the enemy's list is empty here, so a unit can interrupt itself only on
        // the player's side.
        yielding = std::ranges::find_if(voices, [&](const Voice& voice) {
            return voice.line.characterId == line.characterId && voice.line.target == line.target;
        });
        if (yielding == voices.end()) return true;
        // The smaller number wins and a tie is refused: GEAR_1_SP_ATTACK (60) cuts off the same
        // unit's DAMAGE (70), but not its NORMAL_ATTACK (60).
        if (rank.priority >= RankOf(yielding->line.situation).priority) {
            Log::Debug("[VOICE]優先度が同じor低いボイスを流そうとしているよ {} : {}", side.name, rank.name);
            return false;
        }
    } else if (line.situation != Situation::SUPPORT_ACTION) {
        Log::Debug("[VOICE]同時再生数を超えているよ {} : {}", side.name, rank.name);
        return false;
    }
    // Erasing invalidates the iterator, so the stop comes first.
    yielding->handle->Stop();
    voices.erase(yielding);
    return true;
}

} // namespace orvane
