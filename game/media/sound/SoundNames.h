/*
 * Holds the fixed names by which the common music and effects are found, and declares the
 * translation from short effect names. AppSound::LoadResource takes the archive and sheet names
 * from here, and callers hand the music and effect names to PlayBgm and PlaySe, which lead to the
 * library key that Play builds. Lookups compare text, so a value must match what the assets
 * contain. The constants are views of string literals and can be kept for the whole run.
 */
#pragma once

#include <string_view>

namespace orvane {

// The names of the game's common sheets and cues. Callers reach them through `AppSound`.
struct SoundNames {
    using Name = std::string_view;

    // The archives of music and effects, and the names under which the effect sheets are registered.
    static constexpr Name cueSheetPathCommonBgm = "ab/sound/bgm.ab";
    // Names an archive, not a sheet: LoadResource reads the effect sheet out of it and registers
    // that under the next name.
    static constexpr Name CueSheetPathCommonSe = "ab/sound/se.ab";
    // Only a key in the sheet registry, though it looks like a path. The asset read for it is
    // called "se_cue_sheet".
    static constexpr Name CueSheetNameCommonSe = "ab/sound/se_cue_sheet.txt";
    // PlaySe falls back on this one while the common sheet is not registered.
    static constexpr Name CueSheetNameBuiltinSe = "ab/sound/se_cue_sheet_builtin.txt";

    // Each piece of music is a sheet that holds one cue of the same name.
    static constexpr Name bgm_title = "bgm_title";
    // The text is the asset name under which AddMusicSheets registers the sheet, and PlayBgm uses
    // it for the cue as well. Renaming a constant affects only the code, but changing its text
    // breaks the lookup.
    static constexpr Name bgm_mainbgm = "bgm_mainbgm";
    static constexpr Name bgm_gacha_atari = "bgm_gacha_atari";
    static constexpr Name bgm_gacha_normal = "bgm_gacha_normal";
    static constexpr Name bgm_map_normal_v07 = "bgm_map_normal_v07";
    static constexpr Name bgm_map_normal_v10 = "bgm_map_normal_v10";
    static constexpr Name bgm_map_normal_pinch = "bgm_map_normal_pinch";
    static constexpr Name bgm_map_special_v07 = "bgm_map_special_v07";
    static constexpr Name bgm_map_special_v10 = "bgm_map_special_v10";
    static constexpr Name bgm_map_special_pinch = "bgm_map_special_pinch";
    static constexpr Name bgm_battle_normal = "bgm_battle_normal";
    static constexpr Name bgm_battle_pinch = "bgm_battle_pinch";
    static constexpr Name bgm_battle_boss_normal = "bgm_battle_boss_normal";
    static constexpr Name bgm_battle_boss_pinch = "bgm_battle_boss_pinch";
    static constexpr Name bgm_battle_pvp = "bgm_battle_pvp";
    static constexpr Name bgm_battle_pvp_legend = "bgm_battle_pvp_legend";
    static constexpr Name bgm_battle_bullettime = "bgm_battle_bullettime";
    static constexpr Name bgm_novel_01 = "bgm_novel_01";
    static constexpr Name bgm_novel_02 = "bgm_novel_02";
    static constexpr Name bgm_novel_03 = "bgm_novel_03";
    static constexpr Name bgm_novel_04 = "bgm_novel_04";
    static constexpr Name bgm_novel_05 = "bgm_novel_05";
    // The spelling here and in "bgm_lebelup" is part of the key; changed here alone, the music
    // would no longer be found.
    static constexpr Name bgm_roginbonus = "bgm_roginbonus";
    static constexpr Name bgm_mapstart = "bgm_mapstart";
    static constexpr Name bgm_clockbreak = "bgm_clockbreak";
    static constexpr Name bgm_clockbreak_start = "bgm_clockbreak_start";
    static constexpr Name bgm_overkill = "bgm_overkill";
    static constexpr Name bgm_battle_win = "bgm_battle_win";
    static constexpr Name bgm_battle_boss_win = "bgm_battle_boss_win";
    static constexpr Name bgm_battle_lose = "bgm_battle_lose";
    static constexpr Name bgm_questresult = "bgm_questresult";
    static constexpr Name bgm_lebelup = "bgm_lebelup";
    // PlaySe is the way to it: CueName hands it back unchanged, and the key then joins it to the
    // effect sheet. PlayBgm would look for a sheet of this name.
    static constexpr Name bgm_chara_genkai = "bgm_chara_genkai"; // But this one is a cue of the effect sheet.

    // The cues of the effect sheets. The numbers at their ends are as the sheets store them.
    static constexpr Name se_ui_kettei = "se_0000_010_ui_kettei";
    // CueName leaves full cue names alone, so a caller may pass either the constant or, where the
    // table has it, the constant's own name as text.
    static constexpr Name se_ui_window = "se_0010_010_ui_window";
    static constexpr Name se_ui_nyushu = "se_0020_010_ui_nyushu";
    static constexpr Name se_gacha_nyushu = "se_0100_010_gacha_nyushu";
    static constexpr Name se_chara_gearset = "se_0200_010_chara_gearset";
    static constexpr Name se_chara_eqipset = "se_0210_010_chara_eqipset";
    static constexpr Name se_chara_skillset = "se_0220_010_chara_skillset";
    static constexpr Name se_map_partyset = "se_2900_010_map_partyset";
    static constexpr Name se_map_idou = "se_2910_010_map_idou";
    static constexpr Name se_map_battlestart = "se_2920_010_map_battlestart";
    static constexpr Name se_map_masu = "se_2930_010_map_masu";
    static constexpr Name se_map_haiboku = "se_2940_010_map_haiboku";
    static constexpr Name se_map_takara = "se_2950_010_map_takara";
    static constexpr Name se_map_takarahennka = "se_2960_010_map_takarahennka";
    static constexpr Name se_map_alert1 = "se_2970_010_map_alert1";
    static constexpr Name se_map_alert2 = "se_2980_010_map_alert2";
    // The constants count with two digits and the stored names with one, while the middle number
    // goes up in tens: se_novel_03 is "se_6000_030_novel_3".
    static constexpr Name se_novel_01 = "se_6000_010_novel_1";
    static constexpr Name se_novel_02 = "se_6000_020_novel_2";
    static constexpr Name se_novel_03 = "se_6000_030_novel_3";
    static constexpr Name se_novel_04 = "se_6000_040_novel_4";
    static constexpr Name se_novel_05 = "se_6000_050_novel_5";
    static constexpr Name se_novel_06 = "se_6000_060_novel_6";
    static constexpr Name se_novel_07 = "se_6000_070_novel_7";
    static constexpr Name se_novel_08 = "se_6000_080_novel_8";
    static constexpr Name se_novel_09 = "se_6000_090_novel_9";
    static constexpr Name se_battle_at_spd_up = "se_2600_010_battle_at_spd_up";
    static constexpr Name se_battle_at_spd_down = "se_2610_010_battle_at_spd_down";
    static constexpr Name se_battle_at_def_up = "se_2620_010_battle_at_def_up";
    // Two underscores before "down" in the constant and in the short name, but one in the stored
    // cue.
    static constexpr Name se_battle_at_def__down = "se_2630_010_battle_at_def_down";
    static constexpr Name se_battle_at_atk_up = "se_2640_010_battle_at_atk_up";
    static constexpr Name se_battle_at_atk_down = "se_2650_010_battle_at_atk_down";
    static constexpr Name se_battle_at_verse_up = "se_2660_010_battle_at_verse_up";
    static constexpr Name se_battle_at_verse_down = "se_2670_010_battle_at_verse_down";
    static constexpr Name se_battle_at_heal = "se_2680_010_battle_at_heal";
    static constexpr Name se_battle_nodamage2 = "se_2800_010_battle_nodamage2";
    static constexpr Name se_battle_hit1 = "se_2810_010_battle_hit1";
    static constexpr Name se_battle_nodamage1 = "se_2820_010_battle_nodamage1";
    static constexpr Name se_battle_hit2 = "se_2830_010_battle_hit2";
    static constexpr Name se_battle_gear_up = "se_2840_010_battle_gear_up";
    static constexpr Name se_battle_gear_down = "se_2850_010_battle_gear_down";
    static constexpr Name se_battle_nodamage3 = "se_2860_010_battle_nodamage3";
    static constexpr Name se_battle_btime = "se_2870_010_battle_btime";
    static constexpr Name se_battle_g_max = "se_2880_010_battle_g_max";
    static constexpr Name se_battle_g_sld = "se_2890_010_battle_g_sld";
    // Stands out of numerical order, 2881 after 2890, which has no effect on the lookup.
    static constexpr Name se_battle_cb_ci = "se_2881_010_battle_cb_ci";
    static constexpr Name se_battle_support_01 = "se_3100_010_battle_support_01";
    static constexpr Name se_battle_support_02 = "se_3110_010_battle_support_02";
    // From here the endings lag behind the constants: this one ends in 02 and the next in 03. The
    // numbers in front, 3120 and 3130, keep them apart from 3110 and from each other.
    static constexpr Name se_battle_support_03 = "se_3120_010_battle_support_02";
    static constexpr Name se_battle_support_04 = "se_3130_010_battle_support_03";
    static constexpr Name se_invisiblestart = "se_2990_010_invisiblestart";
    // This cue and the next have no short name in CueName's table, so callers need the constant or
    // the full text.
    static constexpr Name se_ui_count = "se_0030_010_ui_count"; // Two seconds of numbers counting up.
    static constexpr Name se_ui_star = "se_0040_010_ui_star";

    // The cue that a short effect name such as "se_ui_kettei" stands for. Any other name comes back as it is.
    static Name CueName(Name soundName);
};

} // namespace orvane
