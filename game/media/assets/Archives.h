/*
 * Names archives by their full path, as constants and as four builders for paths that depend on a
 * key, a name or a number. A path goes to `AppAssetManager::Load`, and from there the same string
 * is the key under which `ArchiveUse` shares the archive, the name of its catalog and the entry
 * looked up in the downloaded version list. All of these compare letter for letter, so a path
 * spelled in two ways counts as two archives. Nothing is checked or loaded here.
 */
#pragma once

#include <fmt/format.h>

#include <string>
#include <string_view>

// Where the archives lie that the code names. Those of PathConstant.h stand there, with the names of their assets; the
// master tables name all others.
namespace orvane::Archives {

// Packed with the program.
inline constexpr char scenes[] = "ab/builtin/scenes.ab";
inline constexpr char figures[] = "ab/builtin/figures.ab";

// What several screens show.
inline constexpr char background[] = "ab/ui/common/bg.ab";
inline constexpr char badge[] = "ab/ui/common/button/badge.ab";
inline constexpr char newIcon[] = "ab/ui/common/newicon.ab";
inline constexpr char commonIcons[] = "ab/icon/common_icon.ab";
inline constexpr char volumeDialog[] = "ab/ui/common/dialog/commonvolumndialog.ab";
inline constexpr char effects[] = "ab/effect/effects.ab";
inline constexpr char loadingTexts[] = "ab/loading/loading.ab";

// Home and what hangs on it.
inline constexpr char myPage[] = "ab/ui/mypage/mypage.ab";
inline constexpr char loginBonus[] = "ab/ui/loginbonus/loginbonus.ab";
inline constexpr char restBonus[] = "ab/ui/restbonus/restbonus.ab";
inline constexpr char presentBox[] = "ab/ui/presentbox/presentbox.ab";
inline constexpr char itemBox[] = "ab/ui/item/itembox.ab";
inline constexpr char playerInfo[] = "ab/ui/playerinfo/playerinfo.ab";
inline constexpr char friends[] = "ab/ui/friend/friend.ab";
inline constexpr char shop[] = "ab/ui/shop/shop.ab";
inline constexpr char quartzPurchase[] = "ab/ui/quartzpurchase/quartzpurchase.ab";

// Characters, weapons, guardians and parties.
inline constexpr char strength[] = "ab/ui/strength/strength.ab";
inline constexpr char limitBreak[] = "ab/ui/strength/limitbreak.ab";
inline constexpr char weaponDialogs[] = "ab/ui/strength/weapon/weapondialogs.ab";
inline constexpr char characterDetail[] = "ab/ui/common/characterdetail.ab";
inline constexpr char guardianDetail[] = "ab/ui/common/guardiandetail.ab";
// Its folder is not that of `strength`: holding one of the two archives does not bring the other.
inline constexpr char levelUpEffect[] = "ab/ui/common/strength/strengthdialog.ab";
inline constexpr char party[] = "ab/ui/party/party.ab";

// The gacha.
inline constexpr char lottery[] = "ab/ui/lottery/lottery.ab";
inline constexpr char lotteryDialogs[] = "ab/ui/lottery/dialogs.ab";
inline constexpr char lotteryResult[] = "ab/ui/lotteryresult/lotteryresult.ab";
inline constexpr char lotterySounds[] = "ab/sound/lottery_se.ab";

// Quests and battles.
inline constexpr char rentalUnit[] = "ab/ui/rentalunit/rentalunit.ab";
inline constexpr char questMap[] = "ab/ui/questmap/questmap.ab";
inline constexpr char roadChip[] = "ab/ui/questmap/roadchip.ab";
// Separate from `effects`, though both lie under "ab/effect"; a screen that needs both has to load
// both.
inline constexpr char itemGetEffects[] = "ab/effect/map/itemgeteffect.ab";
inline constexpr char questResult[] = "ab/ui/questresult/questresult.ab";
inline constexpr char battleUi[] = "ab/ui/common/battleui.ab";
inline constexpr char battleStart[] = "ab/ui/battle/start/normal.ab";
inline constexpr char bossBattleStart[] = "ab/ui/battle/start/boss.ab";
inline constexpr char battleResult[] = "ab/ui/battle/end/result_animations.ab";

// Co-op.
inline constexpr char multiTop[] = "ab/ui/multi/top.ab";
inline constexpr char multiStamps[] = "ab/ui/multi/stamp.ab";
inline constexpr char multiLog[] = "ab/ui/battle/multilog.ab";

// The arena and its maps.
inline constexpr char pvpTop[] = "ab/ui/pvp/pvptop.ab";
inline constexpr char pvpTopDialogs[] = "ab/ui/pvp/pvptopdialog.ab";
inline constexpr char pvpResult[] = "ab/ui/pvpresult/pvpresult.ab";
inline constexpr char pvpLogMap[] = "ab/ui/pvplogmap/pvplogmap.ab";
// Differs from `pvpLogMap` in folder and file name alike, so neither path can be derived from the
// other.
inline constexpr char pvpLogMvp[] = "ab/ui/pvp/pvplog.ab";
inline constexpr char pvpMapEdit[] = "ab/ui/pvpedit/pvpedit.ab";
inline constexpr char mapThumbnails[] = "ab/map/image/thumbnail.ab";

// The story, the tutorial and the developer scenes.
inline constexpr char novel[] = "ab/ui/novel/novel.ab";
inline constexpr char novelSelect[] = "ab/ui/novelselect/novelselect.ab";
inline constexpr char easyTalk[] = "ab/ui/easytalk/easytalk.ab";
inline constexpr char tutorial[] = "ab/ui/tutorial/tutorial.ab";
inline constexpr char tutorialImages[] = "ab/ui/tutorial/tutorialimage.ab";
inline constexpr char initialTutorialScript[] = "ab/tutorial/script/initialscript.ab";
inline constexpr char unitTutorialScript[] = "ab/tutorial/script/unitscript.ab";
inline constexpr char developerTools[] = "ab/debug/tools.ab";

// Some tables name an archive without its extension.
inline std::string Named(std::string_view key) {
    // Named("ab/ui/quest/quest") gives "ab/ui/quest/quest.ab". A key that has the extension
    // already gets it twice, and an empty one becomes ".ab", which is no longer an empty path that
    // `Load` would pass over.
    return fmt::format("{}.ab", key);
}
inline std::string Movie(std::string_view name) {
    // Movie("intro") gives "movie/intro.ab": the one path here that does not begin with "ab/".
    return fmt::format("movie/{}.ab", name);
}
inline std::string PvpBase(int mapId) {
    // The number is written without padding: 7 gives "pvp_base_7.ab", 12 gives "pvp_base_12.ab".
    return fmt::format("ab/map/pvpedit/pvp_base_{}.ab", mapId);
}
// Of a character without a master row.
inline std::string Character(int number) {
    // Filled with zeros to eight places: 1234 gives "ch00001234.ab". Eight is the least width, so
    // a longer number is written in full and not cut.
    return fmt::format("ab/unit/ch/ch{:08}.ab", number);
}

} // namespace orvane::Archives
