/*
 * Pairs the path of an archive with the names of assets inside it. `Path` goes to
 * `AppAssetManager::Load`; the `Asset` names serve afterwards, for `GetAsset` or `Instantiate`,
 * while somebody holds the loaded archive. Both are plain character arrays, so the compiler does
 * not notice when one stands in the other's place. Bare names are searched across the loaded
 * archives and the one loaded first wins, so a name should be unique among archives that are in
 * use together.
 */
#pragma once

// The archives that several screens share, and the names of the assets in them. Those under "ab/builtin" are packed
// with the program; all others come from the asset server.
namespace orvane::PathConstant {

namespace BuiltIn {

struct Font {
    static constexpr char Path[] = "ab/builtin/fonts.ab";
};

struct Atlas {
    static constexpr char Path[] = "ab/builtin/atlas.ab";
};

struct Bgm {
    static constexpr char Path[] = "ab/builtin/bgm_builtin.ab";
};

struct SE {
    static constexpr char Path[] = "ab/builtin/se_builtin.ab";
};

struct Loading {
    static constexpr char Path[] = "ab/builtin/loadillust.ab";
    static constexpr char AssetPanel[] = "LoadIllustPanel";
};

// One load of this archive serves all four names.
struct Dialog {
    static constexpr char Path[] = "ab/builtin/dialogs.ab";
    static constexpr char AssetBase[] = "CommonDialogBase";
    static constexpr char AssetMultiDisp[] = "CommonDialogMultiDisp";
    static constexpr char AssetOk[] = "CommonDialogOk";
    static constexpr char AssetYesNo[] = "CommonDialogYesNo";
};

struct DownloadDialog {
    static constexpr char Path[] = "ab/builtin/download.ab";
};

struct Title {
    static constexpr char Path[] = "ab/builtin/title.ab";
    static constexpr char AssetCacheDialog[] = "TitleCacheDialog";
    static constexpr char AssetDataDialog[] = "TitleDataDialog";
    static constexpr char AssetSupDialog[] = "TitleSupDialog";
    static constexpr char AssetTop[] = "TitleTop";
};

} // namespace BuiltIn

struct Challenge {
    static constexpr char Path[] = "ab/ui/challenge/challenge.ab";
    static constexpr char AssetUI[] = "Challenge";
    static constexpr char AssetContent[] = "ChallengeListItem";
};

namespace Common::Dialog {

struct CommonOption {
    static constexpr char Path[] = "ab/ui/common/dialog/optiondialog.ab";
    static constexpr char AssetDialog[] = "CommonOptionDialog";
};

struct Confirm {
    static constexpr char Path[] = "ab/ui/common/dialog/confirmdialog.ab";
    static constexpr char AssetItem[] = "CommonUseItemConfirmDialog";
};

// Its archive lies under "ab/ui/migration", not in the "common/dialog" folder that its neighbours
// share.
struct Migration {
    static constexpr char Path[] = "ab/ui/migration/accountmigration.ab";
    static constexpr char AssetDialog[] = "AccountMigration";
};

struct PlayerDetail {
    static constexpr char Path[] = "ab/ui/common/dialog/playerdetaildialog.ab";
    static constexpr char AssetDialog[] = "CommonPlayerDetailDialog";
};

} // namespace Common::Dialog

namespace Common::UI {

// No path stands beside it, so loading an archive that has it is up to the user of the name.
inline constexpr char AssetBG[] = "UI_BG"; // Taken by its name alone.

// The buttons are assets of this archive. `AssetChallengeButton` therefore needs the header's
// path, and `Challenge::Path` does not bring it.
struct Header {
    static constexpr char Path[] = "ab/ui/common/menu/header.ab";
    static constexpr char AssetCommonHeader[] = "CommonHeader";
    static constexpr char AssetSceneMenu[] = "SceneMenu";
    static constexpr char AssetCommandMenu[] = "CommandMenu";
    static constexpr char AssetPresentButton[] = "PresentButton";
    static constexpr char AssetChallengeButton[] = "ChallengeButton";
    static constexpr char AssetNoticeButton[] = "NoticeButton";
};

struct IconFrame {
    static constexpr char Path[] = "ab/ui/common/iconframe.ab";
    static constexpr char AssetCharacter[] = "CommonIconFrameCharacter";
    static constexpr char AssetSkill[] = "CommonIconFrameSkill";
    static constexpr char AssetWeapon[] = "CommonIconFrameWeapon";
};

} // namespace Common::UI

// The screen and its dialogs share one archive: whoever holds it for "Quest" can also create the
// chapter and purchase dialogs without another wait.
struct Quest {
    static constexpr char Path[] = "ab/ui/quest/quest.ab";
    static constexpr char AssetUI[] = "Quest";
    static constexpr char AssetMain[] = "QuestMainContent";
    static constexpr char AssetEventTime[] = "QuestEventTimeContent";
    static constexpr char AssetChapter[] = "QuestSelectChapterDialog";
    static constexpr char AssetBuy[] = "QuestBuyContentConfirmDialog";
};

} // namespace orvane::PathConstant
