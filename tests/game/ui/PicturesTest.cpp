// Draws the common controls to build/pictures/ui_*.png, for people to look at. Like any test, these fail on a sprite or
// a part that is missing.

#include "engine/scene/Template.h"
#include "engine/ui/ScrollArea.h"
#include "game/data/master/MasterContainer.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogWebView.h"
#include "game/ui/dialog/CommonDialogs.h"
#include "game/ui/icon/CommonIconFrameCharacter.h"
#include "game/ui/icon/ParameterWindowController.h"
#include "game/ui/icon/SkillIconFrame.h"
#include "game/ui/icon/WeaponIconFrame.h"
#include "game/ui/list/InfiniteScroll.h"
#include "game/ui/list/WindowListItemBase.h"
#include "game/waiting/ui/CommonWindowListBase.h"
#include "game/waiting/ui/PinchInOutController.h"
#include "tests/game/ui/UiTest.h"
#include "tests/support/Picture.h"
#include "tests/support/TestServer.h"

namespace orvane::test {
namespace {

// Each test puts its controls in front of the same town backdrop and ends a picture with `Take`,
// which steps the world first. What is built in a test stays in the scene for its later pictures
// unless it is removed.
class UiPictures : public UiTest {
protected:
    // The common archives come first, through the base class. The town's archive has to be mounted
    // before the template names its sprite.
    void SetUp() override {
        UiTest::SetUp();
        MountArchive("ab/map/mypage/area_town.ab");
        Build(R"(<Template name="Town"><Image sprite="area_town"/></Template>)");
    }

    // The picture shows the scene 0.6 seconds after the last change, so animations started just
    // before the call have had that long to run.
    static void Take(const std::string& name) {
        StepSeconds(0.6);
        Picture("ui_" + name);
    }
    // Set up the dialog fully before passing it, because it is shown here. It is removed after the
    // picture, so that it does not cover the next one, and should not be used after the call.
    static void Take(const std::string& name, CommonDialogBase& dialog) {
        dialog.Show();
        Take(name);
        dialog.Remove();
    }

    // Turns a short path into an archive name: "weapon/axe" opens "ab/weapon/axe.ab". The sprite
    // has the same name in each of these archives, so only the path tells the icons apart.
    static SpritePtr IconOf(std::string_view archive) {
        return OpenArchive(fmt::format("ab/{}.ab", archive))->Get<Sprite>("IconSquare128");
    }
    static void FillCharacters(Node& row);
    static void FillWeapons(Node& row);
    static void FillSkills(Node& row);
};

TEST_F(UiPictures, Dialogs) {
    Take("dialog_ok", ShowNotice({.title = "受け取り完了", .text = "プレゼントを受け取りました。"}));
    Take("dialog_yes_no",
         ShowQuestion(
             {.title = "クエスト開始", .text = Markup("スタミナを <color=#E6003E>12</color> 使って\n出発しますか？")}));

    // Twelve numbered lines, used for both the medium and the large dialog, so the two pictures
    // show how the same text sits in each size.
    std::string rules;
    for (int line = 1; line <= 12; ++line)
        rules += fmt::format("第{}条　時計塔の鐘が鳴るまでに、仲間といっしょに広場へ戻りましょう。\n", line);
    Take("dialog_medium", ShowQuestion({.title = "冒険のきまり", .text = rules, .size = DialogSizeType::MEDIUM}));
    // Kept by reference because the page and the button are still to be set before `Take` shows
    // the dialog.
    CommonDialogYesNo& large = ShowQuestion({.title = "冒険のきまり", .text = rules, .size = DialogSizeType::LARGE});
    large.SetPage(8, 2);
    large.ChangeYesButtonInteractable(false);
    Take("dialog_large", large);

    CommonDialogMultiDisp& help = CommonDialogMultiDisp::Create();
    // Of the four pages only the one at index 1 has a text, and that is the page chosen below.
    // Another index would give a picture with an empty page.
    help.SetText(
        "ギアの使い方",
        {"", "画面を上下にフリックすると、ギアが切り替わります。\nピンチのときはシールドで身を守りましょう。", "", ""});
    help.SetCurrentPage(1);
    Take("dialog_pages", help);

    // The item has to be registered first: `SetItemInfo` below is given only the id 1, and the
    // name and the icon path are in this record.
    MasterContainer::SetItemMaster({.item_id = 1, .resource_path = "item_img_002", .name = "スタミナ回復薬（中）"});
    CommonUseItemConfirmDialog& item = CommonUseItemConfirmDialog::Create();
    item.SetText("アイテム使用",
                 Markup("スタミナが <color=#E6003E>50</color> 回復します。\nこのアイテムを使いますか？"));
    item.SetItemInfo(1, 2);
    Take("dialog_item", item);
}

TEST_F(UiPictures, WebPages) {
    // The pages are loaded from this local server while the pictures are taken, so it has to live
    // until the last `Take` of the test.
    const TestServer server({});
    const std::string pages = server.AssetAddress() + "pages/";
    Take("dialog_web", CommonDialogWebView::Create(pages + "news.html", "お知らせ"));
    CommonDialogWebView& terms = CommonDialogWebView::Create(pages + "terms.html", "利用規約", true);
    terms.ChangeYesButtonLabelText("同意する");
    terms.ChangeNoButtonLabelText("同意しない");
    Take("dialog_terms", terms);
}

TEST_F(UiPictures, PinchView) {
    Instantiate("PinchInOutView", World::Current().Scene())
        .Get<PinchInOutController>()
        ->SetTargetImage(Sprite::Named("title_sky"));
    Take("pinch");
}

// Puts tabs, plain buttons, round and arrow buttons, and a choice group on one panel. The lower
// three rows are 140 apart, at 150, 10 and -130. Buttons that get a badge carry a name, since the
// code below finds them by it.
TEST_F(UiPictures, Buttons) {
    Node& root = Build(R"(<Template name="T">
      <Image sprite="panel" at="0 -30" size="1100 520">
        <Object name="Tabs" at="top-left 28 58" size="700 64"><TabGroup/><HorizontalLayout spacing="8"/>
          <Use template="TabButton" label="ノーマル"/><Use template="TabButton" name="Hard" label="ハード"/>
          <Use template="TabButton" label="イベント"/></Object>
        <Object at="0 150" size="1000 80"><HorizontalLayout spacing="24" align="center middle"/>
          <Use template="SecondaryButton" name="Mail" label="編成"/><Use template="PrimaryButton" label="出発"/>
          <Use template="PrimaryButton" label="受け取り済み" interactable="false"/></Object>
        <Object at="0 10" size="1000 80"><HorizontalLayout spacing="48" align="center middle"/>
          <Use template="BackButton"/><Use template="RoundButton" icon="icon_news" label="お知らせ"/>
          <Use template="RoundButton" name="Gift" icon="icon_gift" label="プレゼント"/>
          <Use template="PrevArrow"/><Use template="NextArrow"/><Use template="CloseButton"/>
          <NewIcon size="68 34"/></Object>
        <Object at="0 -130" size="1000 80"><ChangeButtonGroup selected="1" dims="false"/>
          <HorizontalLayout spacing="12" align="center middle"/>
          <Use template="ChoiceButton" label="おそい"/><Use template="ChoiceButton" label="ふつう"/>
          <Use template="ChoiceButton" label="はやい"/></Object>
      </Image></Template>)");
    // The badge texts are one, two and three characters long, so the picture shows how the badge
    // takes each length.
    root.Find<Button>("Hard")->SetBadgeText("3");
    root.Find<Button>("Mail")->SetBadgeText("12");
    root.Find<Button>("Gift")->SetBadgeText("99+");
    Take("buttons");
}

// Adds seven frames, which fill one line of the seven-column grid in `Icons`: five characters, a
// guardian and an empty frame. The characters go from rarity 5 down to 1, and each has a different
// mark or level. A frame added here would push the weapons out of their line.
void UiPictures::FillCharacters(Node& row) {
    using Role = CommonIconFrameCharacter::Role;
    // The return type is spelled out as a reference so that `SetLevel` and the other calls chained
    // to it change the frame in the scene. A plain `auto` would return a copy.
    const auto add = [&](std::string name, int rarity, int attribute, int weapon, Role role = Role::None) -> auto& {
        auto& frame = CommonIconFrameCharacter::Create(row);
        frame.SetDefault(api::CacheMasterCharacter{.rarity = rarity, .attribute = attribute, .weapon_category = weapon},
                         IconOf("unit/ch/" + name + "_icon"), role);
        return frame;
    };
    add("tika", 5, 1, 1, Role::Main).SetLevel(60);
    add("garo", 4, 3, 2, Role::Support).SetLevel(8);
    add("mina", 3, 2, 6).ShowNew();
    add("lune", 2, 6, 5).SetBadge(3);
    add("jorn", 1, 5, 7).ShowLevelUp();
    CommonIconFrameCharacter::Create(row).SetDefault(api::CacheMasterGuardian{.attribute = 5},
                                                     IconOf("unit/guardian/guardian"), Role::Guardian);
    CommonIconFrameCharacter::Create(row).SetEmpty();
}

void UiPictures::FillWeapons(Node& row) {
    // The category counts along with the names, from 1 for the sword to 7 for the gun. The rarity
    // falls and starts again: categories 1 to 7 give 5, 4, 3, 2, 1, 5, 4.
    for (int category = 1; const std::string name : {"sword", "axe", "spear", "gauntlet", "staff", "bow", "gun"}) {
        auto& frame = CommonIconFrameWeapon::Create(row);
        frame.SetDefault({.weapon_category = category, .rarity = 5 - (category - 1) % 5}, IconOf("weapon/" + name));
        // Only category 2, the axe, gets the mark. The category is raised here, so this has to
        // stay the last use of it in the loop.
        frame.ShowNew(category++ == 2);
    }
}

// Adds one frame for each way of filling a skill icon, again seven for one line of the grid.
void UiPictures::FillSkills(Node& row) {
    // Both records are registered before the data objects below are made, since those are given
    // nothing but the id 1.
    MasterContainer::SetSkillMaster({.skill_id = 1, .resource_path = "icn_battle_buff001"});
    MasterContainer::SetSpecialAttackMaster({.special_attack_id = 1, .resource_path = "icn_battle_buff008", .mode = 2});
    const CharacterSkillData skill(1);
    const SpecialAttackData attack(1);
    SkillIconFrame::Create(row).InitializeSkill(&skill, true);
    SkillIconFrame::Create(row).InitializeSkill(&skill, false, true);
    SkillIconFrame::Create(row).InitializeSpecialAttack(&attack, true);
    SkillIconFrame::Create(row).InitializeBulletTime(&attack, false);
    SkillIconFrame::Create(row).InitializeGearAbility(3, "icn_battle_buff003");
    SkillIconFrame::Create(row).InitializeNonSpecialAttack(1);
    SkillIconFrame::Create(row).InitializeNonSkill(true);
}

// The sheet takes 21 frames in three lines of seven. They need 7 * 112 + 6 * 14 = 868 of its 916
// in width and 3 * 112 + 2 * 44 = 424 of its 520 in height, so a fourth line would not fit. The
// order of the three fill calls is the order of the lines.
TEST_F(UiPictures, Icons) {
    Node& root = Build(R"(<Template name="T"><Image name="Sheet" sprite="panel" at="left 8 0" size="916 520">
        <GridLayout cell="112 112" columns="7" spacing="14 44" align="center middle"/></Image></Template>)");
    FillCharacters(*root.Find("Sheet"));
    FillWeapons(*root.Find("Sheet"));
    FillSkills(*root.Find("Sheet"));

    // The parameter windows below are initialized with an id alone, so the character and the
    // guardian have to be registered before that.
    MasterContainer::SetCharacterMaster({.character_id = 1,
                                         .rarity = 4,
                                         .attribute = 1,
                                         .weapon_category = 1,
                                         .hp = 1080,
                                         .attack = 462,
                                         .speed = 104});
    MasterContainer::SetGuardianMaster({.guardian_id = 1, .level_max = 50, .attribute = 2});
    // Two empty nodes, one above the other beside the sheet, each serve as the parent of one
    // parameter window.
    Node& side = Build(
        R"(<Template name="T" at="right 12 0" size="420 750" scale="0.9"><Object name="Upper" at="0 100" size="420 0"/>
        <Object name="Lower" at="0 -150" size="420 0"/></Template>)");
    auto& character = *Instantiate("ParameterWindow", *side.Find("Upper")).Get<ParameterWindowController>();
    auto& guardian = *Instantiate("GuardianParamWindow", *side.Find("Lower")).Get<GuardianParamWindowController>();
    character.Initialize(1);
    character.StartAnimation();
    guardian.Initialize(1);
    guardian.StartAnimation();
    Take("icons");
}

TEST_F(UiPictures, LongList) {
    // The row is a template part inside the scrolled content, and `InfiniteScroll` refers to it by
    // its name. Renaming one means renaming the other.
    Node& root = Build(R"(<Template name="T"><Use template="CommonWindowBase" name="Window"><Object name="Front">
        <ScrollArea name="List" fit="parent" margin="124 100 110 40">
          <Object fit="parent" margin="0 0 16 0"><Clip/>
            <Object name="Content" at="top" size="1060 0"><InfiniteScroll row="Row"/>
              <Use template="WindowListItemBase" name="Row" at="top"/></Object></Object>
          <Use template="CommonScrollBar" at="right" fit="height"/>
        </ScrollArea></Object></Use></Template>)");
    auto& window = root.Find("Window")->Add<CommonWindowListBase>();
    window.SetTitleText("ミッション");
    window.Open();

    // Fills the row for one index. Each part is set whatever the index is, the mark and the button
    // to off as well as on, so that a row node that showed another index before keeps nothing of
    // it.
    const auto fill = [](int index, Node& row) {
        row.GetOrAdd<WindowListItemBase>().SetIcon(Sprite::Named(index % 2 ? "common_etc_quartz" : "common_etc_coin"));
        const auto parts = BindParts<WindowListItemBase::Parts>(row);
        parts.newMark.SetActive(index % 3 == 0);
        parts.name->SetText(fmt::format("クエストを{}回クリアしよう", index));
        parts.description->SetText(index % 2 ? "報酬：クォーツ ×5" : "報酬：コイン ×3,000");
        parts.shortDate->SetText("あと3日");
        parts.longDate->SetText("2026/12/31 23:59 まで");
        parts.progressLabel->SetText("達成度");
        // Progress stops at 401: index 400 reads "400 / 400", while index 402 reads "401 / 402"
        // and has its button disabled.
        parts.progressNumber->SetText(fmt::format("{} / {}", std::min(index, 401), index));
        parts.button->SetInteractable(index <= 401);
    };
    // The callback is tied to the fixture's `owner`, which outlives this test's body. The list
    // gets its 1000 rows before it is scrolled.
    root.Find<InfiniteScroll>("Content")->OnInitializeCell(1000, {&owner, fill});
    // Moves the content up by 399 rows of 140, which is 55860, to bring the rows around 401, where
    // the buttons turn from enabled to disabled, into the picture.
    root.Find("Content")->SetPosition({0, 399 * 140});
    Take("list");
}

} // namespace
} // namespace orvane::test
