/*
 * Translates short effect names into the cue names that the sheets use, by a lookup in a fixed
 * table; AppSound::Play sends the cue of each order through it.
 */
#include "game/media/sound/SoundNames.h"

#include <unordered_map>

namespace orvane {

// "se_ui_kettei" becomes "se_0000_010_ui_kettei", while "bgm_title" and full cue names come back
// unchanged, so a second translation changes nothing. A found name is a view of a constant, but an
// unknown one still points at the caller's characters and lives only as long as they do.
std::string_view SoundNames::CueName(Name soundName) {
    // Built once, on the first call. The views in it refer to string literals, so they stay valid
    // for the whole run. A constant gets a short name only by an entry here, and keys must differ,
    // since equal ones would leave just one entry.
    static const std::unordered_map<Name, Name> cueByShortName{
        {"se_ui_kettei", se_ui_kettei},
        {"se_ui_window", se_ui_window},
        {"se_ui_nyushu", se_ui_nyushu},
        {"se_gacha_nyushu", se_gacha_nyushu},
        {"se_chara_gearset", se_chara_gearset},
        {"se_chara_eqipset", se_chara_eqipset},
        {"se_chara_skillset", se_chara_skillset},
        {"se_map_partyset", se_map_partyset},
        {"se_map_idou", se_map_idou},
        {"se_map_battlestart", se_map_battlestart},
        {"se_map_masu", se_map_masu},
        {"se_map_haiboku", se_map_haiboku},
        {"se_map_takara", se_map_takara},
        {"se_map_takarahennka", se_map_takarahennka},
        {"se_map_alert1", se_map_alert1},
        {"se_map_alert2", se_map_alert2},
        {"se_novel_01", se_novel_01},
        {"se_novel_02", se_novel_02},
        {"se_novel_03", se_novel_03},
        {"se_novel_04", se_novel_04},
        {"se_novel_05", se_novel_05},
        {"se_novel_06", se_novel_06},
        {"se_novel_07", se_novel_07},
        {"se_novel_08", se_novel_08},
        {"se_novel_09", se_novel_09},
        {"se_battle_at_spd_up", se_battle_at_spd_up},
        {"se_battle_at_spd_down", se_battle_at_spd_down},
        {"se_battle_at_def_up", se_battle_at_def_up},
        {"se_battle_at_def__down", se_battle_at_def__down},
        {"se_battle_at_atk_up", se_battle_at_atk_up},
        {"se_battle_at_atk_down", se_battle_at_atk_down},
        {"se_battle_at_verse_up", se_battle_at_verse_up},
        {"se_battle_at_verse_down", se_battle_at_verse_down},
        {"se_battle_at_heal", se_battle_at_heal},
        {"se_battle_nodamage2", se_battle_nodamage2},
        {"se_battle_hit1", se_battle_hit1},
        {"se_battle_nodamage1", se_battle_nodamage1},
        {"se_battle_hit2", se_battle_hit2},
        {"se_battle_gear_up", se_battle_gear_up},
        {"se_battle_gear_down", se_battle_gear_down},
        {"se_battle_nodamage3", se_battle_nodamage3},
        {"se_battle_btime", se_battle_btime},
        {"se_battle_g_max", se_battle_g_max},
        {"se_battle_g_sld", se_battle_g_sld},
        {"se_battle_cb_ci", se_battle_cb_ci},
        {"se_battle_support_01", se_battle_support_01},
        {"se_battle_support_02", se_battle_support_02},
        {"se_battle_support_03", se_battle_support_03},
        {"se_battle_support_04", se_battle_support_04},
        {"se_invisiblestart", se_invisiblestart},
    };
    // The match is exact, so case and each underscore count.
    const auto found = cueByShortName.find(soundName);
    return found == cueByShortName.end() ? soundName : found->second;
}

} // namespace orvane
