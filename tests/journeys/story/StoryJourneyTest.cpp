/*
 * Reads stories as a player does: from the list through the purchase and the guide to the pages,
 * and back. The tests steer by taps, flicks and the font buttons, and check the viewer's page and
 * size, the quartz on the server and the number of requests. The page number counts from 0, while
 * the menu shows it from 1. Waits stand between the steps because lists, dialogs and the guide
 * take time to come and go.
 */
#include "engine/draw/Batch.h"
#include "engine/draw/Renderer.h"
#include "engine/ui/ScrollArea.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/screens/story/list/PassagePanelController.h"
#include "game/screens/story/reader/NovelViewerController.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

namespace orvane::test {

namespace {

// An active T must be in the scene when this is called, since the result is dereferenced at once.
// Ask again after a change of scene instead of keeping the reference.
template <class T> T& Find() {
    return *World::Current().Scene().GetBelow<T>(Search::ActiveOnly);
}

NovelViewerController& Viewer() {
    return Find<NovelViewerController>();
}

void Choose(std::string_view title) {
    StepSeconds(0.4); // The list slides in.
    TapLabel(title);
}

// The guide lies over the first page. Waiting until it is gone lets the next touch reach the page
// itself.
void StartReading() {
    Tap("SkipArea");
    RunUntil(Gone("NovelGuide"), 1);
}

// The way back is in the menu, which a tap on the upper area opens. Callers come here with the
// menu open or closed, so that tap is made only when it is needed.
void CloseTheBook() {
    if (!Shown("OptionMenu")) Tap("UpperTapArea");
    Tap("OptionMenu/BackButton");
    ArriveAt("NovelSelectScene");
}

TEST(StoryJourney, APassageIsBoughtReadResizedLeftAndResumedAndRewardedOnce) {
    Journey journey(Start{.prepare = [](sample::Player& player, sample::Possessions) {
        // Free and paid quartz together make exactly the 30 that the passage costs, so the
        // purchase succeeds only if both kinds are counted.
        player.freeQuartz = 20;
        player.paidQuartz = 10;
    }});
    Tap("MenuButton");
    Tap("NovelButton");
    ArriveAt("NovelSelectScene");
    StepSeconds(0.4);
    Picture("story_list");
    EXPECT_TRUE(Reads("「1-1 はじまりの朝」クリア、またはクォーツ30個で解放"));
    EXPECT_TRUE(IsWithinReach(*World::Current().Scene().Find("FirstPassage")));

    Choose("第一部 一章 《1》");
    RunUntil(Reads("所持クォーツ：30"));
    StepSeconds(0.4);
    Picture("story_offer");
    TapLabel("購入する");
    RunUntil(Reads("ノベル読書報酬としてクォーツ10個を受け取りました。"));
    Tap("OkButton");
    StepSeconds(0.4);
    Picture("story_guide");
    StartReading();
    Picture("story_page");

    Tap("RightTapArea");
    // The right side leads back, and before page 0 there is nothing.
    EXPECT_EQ(Viewer().PageNow(), 0);
    Tap("LeftTapArea");
    // Pages turn from left to right. The tap leads to page 1, two flicks to the right to 3, the
    // flick to the left back to 2, and the slow drag changes nothing.
    Drag({-400, 0}, {-100, 0});
    Drag({-400, 0}, {-100, 0});
    Drag({-100, 0}, {-400, 0});
    Drag({-400, 0}, {-100, 0}, 30); // Too slow.
    EXPECT_EQ(Viewer().PageNow(), 2) << "a flick on a tap area is no tap as well";
    Press({-100, 0});
    MoveTo({-130, 0});
    StepSeconds(1); // The thumb rests, and then flicks.
    // The moves after the rest run from -160 to -340 in steps of 60. The flick has to be judged by
    // this last quick stretch, not by the whole time since the press.
    for (int x = -160; x > -400; x -= 60) MoveTo({float(x), 0});
    Release();
    EXPECT_EQ(Viewer().PageNow(), 1);
    Drag({-400, 0}, {-100, 0});

    Tap("UpperTapArea");
    Drag({-400, 0}, {-100, 0});
    EXPECT_TRUE(Viewer().PageNow() == 2 && Shown("OptionMenu")) << "a flick on the menu does nothing";
    for (int step = 0; step < 4; ++step) Tap("FontUpButton");
    // Larger type can move the place in the text to another page number, so the page is noted
    // after the size has changed.
    const int page = Viewer().PageNow();
    EXPECT_TRUE(Reads(fmt::format("{}/{}", page + 1, Viewer().PageMax())));
    Picture("story_menu");
    CloseTheBook();

    journey.Restart();
    WalkHome();
    JumpTo("NovelSelectScene");
    Choose("第一部 一章 《1》");
    ArriveAt("NovelScene");
    // Both the page and the size were kept through the restart.
    EXPECT_EQ(Viewer().PageNow(), page);
    EXPECT_EQ(Viewer().FontSize(), 44);
    RunUntil(Gone("NovelGuide"), 3);
    // The passage was opened twice but reported once, so the reward is not paid again.
    EXPECT_EQ(CountCalls(journey.Server(), "novel/update"), 1);
    // 30 quartz less the price of 30 plus the reward of 10. The sum is compared, so it does not
    // matter which kind was spent first.
    EXPECT_EQ(journey.OnServer().freeQuartz + journey.OnServer().paidQuartz, 10);
}

TEST(StoryJourney, ChaptersAndCharactersAreChosen) {
    Journey journey(Start{.scene = "NovelSelectScene", .prepare = [](sample::Player& player, sample::Possessions) {
                              // One short of the price of 30, so the offer further down must show
                              // a button that cannot be pressed.
                              player.freeQuartz = 29;
                              player.quests.at(0).clear_flag = 1;
                          }});
    EXPECT_TRUE(Find<ScrollArea>().IsVertical());
    EXPECT_FALSE(Reads("「1-1 はじまりの朝」クリア")) << "the cleared quest has opened its passage";
    Tap("ChapterSelectButton");
    StepSeconds(0.4);
    Picture("story_chapters");
    TapLabel("第一部 二章");
    RunUntil(Reads("灯台守の落としもの"));
    // The chapter menu has to be gone before a title in the list behind it is tapped.
    RunUntil(Gone("SectionContent"));
    Choose("第一部 二章 《4》");
    RunUntil(Reads("所持クォーツ：29"));
    EXPECT_FALSE(World::Current().FindActive("YesButton")->Get<Button>()->IsInteractable());
    TapLabel("やめる");

    Tap("CharaNovelTab");
    StepSeconds(0.4);
    Picture("story_characters");
    Tap("Character1011");
    RunUntil(Reads("来るまで鳴らす"));
    StepSeconds(0.4);
    Picture("story_character");
    EXPECT_FALSE(Find<ScrollArea>().IsVertical());
    Tap("BackButton");
    RunUntil(Shown("Character1011"));
    // An empty list must bring its own message and hide the one that belongs to the icons.
    Find<CharacterIconListController>().Show({});
    EXPECT_TRUE(Reads("解放されたキャラノベルがありません。") && Gone("IconListMessage"));
    Tap("BackButton");
    ArriveAt("MyPageScene");
}

TEST(StoryJourney, ThePageReadsWellAtEverySize) {
    Journey journey(Start{.scene = "NovelSelectScene", .handOver = [] {
                              // A page far beyond the end is stored before the game starts, as if
                              // the text had become shorter since the last visit.
                              NovelSetting::SetFontSizeAndPage(100, {.page = 999, .fontSize = 40});
                              NovelSetting::Save();
                          }});
    Tap("FirstPassage");
    Tap("OkButton");
    EXPECT_EQ(GlobalMemoryData::Player().header.quartz_free, journey.OnServer().freeQuartz);
    StartReading();
    NovelViewerController& viewer = Viewer();
    EXPECT_EQ(viewer.PageNow(), viewer.PageMax() - 1) << "a page that is gone becomes the last";
    Tap("LeftTapArea");
    Tap("OptionMenu/TextAria"); // Beyond the last page the menu shows the way out.
    Tap("RightTapArea");
    EXPECT_TRUE(Shown("IllustImageArea"));
    Picture("story_illustration");

    Tap("UpperTapArea");
    // The slider runs against the usual direction, as the pages do: its right end is page 0.
    Drag(*World::Current().FindActive("Slider"), {600, 0});
    EXPECT_EQ(viewer.PageNow(), 0);
    Tap("TextAria");
    // Both sizes lie just outside the range and are ignored, so the size stays 40. The next call
    // shows that 30 is accepted.
    for (const int size : {29, 161}) viewer.ChangeFont(size);
    EXPECT_EQ(viewer.FontSize(), 40);
    viewer.ChangeFont(30);
    viewer.MovePage(1);
    Picture("story_smallest");

    viewer.SetViewText("「ねえっ！？　12時、ティカー……」\nそう――。『５つ』", {.fontSize = 160});
    Picture("story_largest");

    // As in a large window, where these glyphs are more than one atlas page holds.
    viewer.SetViewText("歯車王国朝大時計塔鐘鳴屋窯風羽根聞動早起晩年度祭", {.fontSize = 160});
    const auto paint = [] {
        Batch batch;
        batch.Reset(2.4f);
        Renderer::Paint(batch);
        return Find<VerticalText>().GlyphsRendered();
    };
    // The count adds up over time, so it is compared with its value before painting. The text has
    // 24 different glyphs: the first painting renders them, and the second must find them again
    // and add none.
    const int before = Find<VerticalText>().GlyphsRendered();
    EXPECT_EQ(paint(), before + 24);
    EXPECT_EQ(paint(), before + 24);
    CloseTheBook();
}

TEST(StoryJourney, TheTalkGoesOnALineATapAndLeadsBack) {
    Journey journey(Start{.scene = "EasyTalkScene"});
    RunUntil(Reads("あああ"));
    Picture("story_talk");
    for (int tap = 0; tap < 11; ++tap) Tap("ScreenButton");
    EXPECT_TRUE(Reads("こここ") && Reads("testNameB"));
    Tap("BackButton");
    ArriveAt("QuestScene");
}

} // namespace

} // namespace orvane::test
