/*
 * Serves small web pages from a scripted server to a page view of 800 by 500 and checks what it
 * draws, which text it yields, where its links lead and how it puts up with failure and excess. A
 * test registers its answers with Serve before Open, which loads the page and steps frames until
 * loading ends. Then it compares a snapshot, the text or the log, or sends touches, with Pixel
 * turning page coordinates into those of the scene.
 */
#include "engine/ui/PageView.h"

#include "engine/base/Log.h"
#include "engine/jobs/ForkedJob.h"
#include "engine/net/HttpClient.h"
#include "engine/ui/ScrollArea.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Picture.h"
#include "tests/support/ScriptedServer.h"
#include "tests/support/TestWorld.h"
#include "tests/support/Touch.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class Pages : public testing::Test {
protected:
    Pages() {
        MountBuiltinArchives();
        // Without a margin, and at 100 to a link, the four links fill rows from 0, 100, 200 and
        // 300, so taps at y 50, 150, 250 and 350 pick them out. The tall block gives the jump to
        // the end a way to scroll.
        Serve("help/links.html", R"(<style>body { margin: 0 } a { display: block; height: 100px }</style>
            <a href="app:close">閉じる</a><a href="../news.html">お知らせ</a><a href="#end">末尾へ</a>
            <a href="file:///etc/passwd">外</a><div style="height: 2000px"></div><p id="end">おわり</p>)");
        Serve("news.html", "<h1>お知らせ</h1>");
    }

    void Serve(const std::string& path, std::string body) { server.Answer(path, {std::move(body)}); }
    void Open(const std::string& path) {
        view.Load(site + path);
        Wait();
    }
    void Wait() {
        ASSERT_TRUE(StepUntil([&] { return !view.IsLoading(); }));
    }
    // From the view's upper left corner, y down.
    static Vec2 Pixel(float x, float y) { return {x - 400, 250 - y}; }

    // Declared before site, because members are built in this order and site asks the server for
    // its address.
    ScriptedServer server;
    const std::string site = server.Address();
    PageView& view = *Build(R"(<Template name="T"><Image size="800 500"/><PageView size="800 500"/></Template>)")
                          .GetBelow<PageView>();
};

TEST_F(Pages, DrawsAPageWithItsStyleSheetsAndPictures) {
    Bitmap red(4, 4);
    for (int pixel = 0; pixel < 16; ++pixel) red.Set(pixel % 4, pixel / 4, {1, 0, 0});
    Serve("style/red.png", red.ToPng());
    // This sheet and the next import each other, so loading must come to an end in spite of the
    // circle.
    Serve("style/main.css", "@import url(colors.css); body { margin: 0 } img { display: block }");
    Serve("style/colors.css",
          "@import url(main.css); h1 { background: #0000FF; color: white; margin: 0; height: 60px }");
    Serve("index.html", R"(<link rel="stylesheet" href="style/main.css"><h1>時計塔からのお知らせ</h1>
        <img src="style/red.png" width="100" height="40"><img src="gone.png">
        <p>いつもあそんでいただき、ありがとうございます。きょうからはじまるイベントでは、<b>あたらしいなかま</b>にであえます。
        The quick brown fox <a href="x">jumps over</a> the lazy dog.<br>くわしくは<i>こちら</i>。</p>
        <ul><li>期間：１２月２６日まで<li>報酬：クォーツ</ul><ol><li>ひとつ<li>ふたつ</ol>
        <table><tr><th>レア度<th>提供割合<tr><td style="border: 1px solid gray">★5<td>3.0%</table><hr>)");
    Open("index.html");

    const Snapshot picture;
    picture.Save("page");
    // The heading fills y 0 to 60 and the picture follows as a block of 100 by 40, so (700, 30) is
    // heading beyond its text and (50, 80) the middle of the picture.
    EXPECT_EQ(picture.At(Pixel(700, 30)), (Color{0, 0, 1}));
    EXPECT_EQ(picture.At(Pixel(50, 80)), (Color{1, 0, 0}));
}

TEST_F(Pages, OneOfManyFilesMayBeLarge) {
    std::string html = R"(<link rel="stylesheet" href="large.css"><h1>お知らせ</h1>)";
    for (int count = 0; count < 20; ++count) html += fmt::format(R"(<link rel="stylesheet" href="{}.css">)", count);
    // The rules stand behind 1.9 million spaces in a comment, so they count only if the sheet is
    // read to its end.
    Serve("large.css", "/*" + std::string(1'900'000, ' ') + "*/ body { margin: 0 } h1 { background: #0000FF }");
    Serve("19.css", "h1 { margin: 0; height: 60px }");
    Serve("many.html", html);
    Open("many.html");
    EXPECT_EQ(Snapshot().At(Pixel(700, 30)), (Color{0, 0, 1}));
}

TEST_F(Pages, PicturesBeyondAReasonableSumAreLeftOut) {
    // One picture has 4 million pixels. Four make 16 million, and e.png would bring the sum to 20
    // million; f.png must add no second line to the log.
    const std::string picture = Bitmap(2000, 2000).ToPng();
    std::string html;
    for (const char* name : {"a.png", "b.png", "c.png", "d.png", "e.png", "f.png"}) {
        Serve(name, picture);
        html += fmt::format("<img src='{}'>", name);
    }
    Serve("album.html", html);
    std::vector<std::string> lines;
    const LogSink sink([&](LogLevel, std::string_view line) {
        if (line.contains("pixels of pictures")) lines.emplace_back(line);
    });
    Open("album.html");
    EXPECT_THAT(lines, ElementsAre(HasSubstr("e.png")));
    EXPECT_LT(view.GetNode().Find("Content")->Size().y, 5 * 2000);
}

TEST_F(Pages, ABoxHasRoundCornersAndABorderOfItsOwnWidthOnEachSide) {
    Serve("box.html", R"(<style>body { margin: 0 }
        div { height: 100px; background: #00FF00; border: 2px solid #0000FF; border-bottom-width: 10px; border-radius: 20px }
        </style><div></div>)");
    Open("box.html");
    const Snapshot picture;
    // The box is 112 high: 2 of border, 100 of green, 10 of border. The point (2, 2) is about 25
    // from the corner's centre at (20, 20), so outside the radius. A bottom border of 2 would end
    // at 104, short of the point at 105.
    EXPECT_EQ(picture.At(Pixel(2, 2)), (Color{1, 1, 1}));
    EXPECT_EQ(picture.At(Pixel(400, 1)), (Color{0, 0, 1}));
    EXPECT_EQ(picture.At(Pixel(400, 98)), (Color{0, 1, 0}));
    EXPECT_EQ(picture.At(Pixel(400, 105)), (Color{0, 0, 1}));
}

TEST_F(Pages, KanaWithoutSpacesWrapAtTheViewsWidth) {
    Serve("kana.html", R"(<body style="margin: 0; font-size: 200px; line-height: 300px">あいうえおかきくけ)");
    Open("kana.html");
    // Nine kana of 200 each: a width of 800 holds four to a line, which makes three lines of 300.
    // At 1000 it holds five, and two lines remain.
    const Node& content = *view.GetNode().Find("Content");
    EXPECT_EQ(content.Size().y, 900);
    view.GetNode().SetSize({1000, 500});
    Step(2);
    EXPECT_EQ(content.Size().y, 600);
}

TEST_F(Pages, LinksSendMessagesScrollAndLeadToOtherWebPagesOnly) {
    std::vector<std::string> messages;
    view.Message.Connect(&view, [&](const std::string& message) { messages.push_back(message); });
    Open("help/links.html");
    ScrollArea& scroll = *view.GetNode().GetBelow<ScrollArea>();

    // The first link sends its message, and the fourth, to a local file, must neither load nor
    // report. The drag begins on the first link but moves 30, so it adds no second message.
    Tap(Pixel(20, 50));
    Tap(Pixel(20, 350));
    EXPECT_FALSE(view.IsLoading());
    Drag(Pixel(20, 50), Pixel(20, 20));
    EXPECT_THAT(messages, ElementsAre("close"));

    // Position 1 is the top, the one place where the rows lie under the points that are tapped.
    scroll.SetVerticalPosition(1);
    Tap(Pixel(20, 250));
    EXPECT_NEAR(scroll.NormalizedPosition().y, 0, 1e-3);

    scroll.SetVerticalPosition(1);
    Tap(Pixel(20, 150));
    Wait();
    EXPECT_EQ(view.Url(), site + "news.html");
    EXPECT_EQ(view.PageText(), "お知らせ");
}

TEST_F(Pages, APageThatDoesNotComeOffersToTryAgain) {
    HttpClient::TimeOutNext("news");
    Open("news.html?id=3");
    EXPECT_THAT(view.PageText(), HasSubstr("再読み込み"));
    // The offer to try again stands here on the error page. The address must keep its query
    // through the failure.
    Tap(Pixel(400, 152));
    Wait();
    EXPECT_EQ(view.Url(), site + "news.html?id=3");
    EXPECT_EQ(view.PageText(), "お知らせ");
}

TEST_F(Pages, OneThatTakesItsTimeSaysSoAndComesHoweverOftenOneTaps) {
    HttpClient::TimeOutNext("news");
    Open("news.html");
    // An answer now takes 2 seconds, while six taps half a second apart last 3. If a tap began the
    // load anew, it would put the answer off each time and the page would not come.
    HttpClient::SetDelay(2);
    std::string read;
    for (int tap = 0; tap < 6; ++tap) {
        Tap(Pixel(400, 152));
        StepSeconds(0.5);
        read += view.PageText() + " ";
    }
    EXPECT_THAT(read, HasSubstr("読み込んでいます… お知らせ"));
}

TEST_F(Pages, AViewHiddenWhileItLoadsGoesOnWhenItAppears) {
    view.Load(site + "news.html");
    view.GetNode().SetActive(false);
    Step(3);
    view.GetNode().SetActive(true);
    Wait();
    EXPECT_EQ(view.PageText(), "お知らせ");
}

TEST_F(Pages, NumbersOutOfAllMeasureDoNotStopIt) {
    // Margin and width together make 4000000000, more than a signed 32-bit number can hold.
    Serve("odd.html", R"(<table><tr><td colspan="999999999" rowspan="999999999">表</table>
        <p style="margin-left: 2000000000px; width: 2000000000px; border: 1px solid">遠</p>)");
    Open("odd.html");
    EXPECT_THAT(view.PageText(), HasSubstr("表"));
}

// Tags repeated this way stay unclosed, so count is also the depth at which the end stands. A
// count of 0 gives the end alone.
std::string Repeated(std::string_view text, int count, std::string_view end = "奥") {
    std::string repeated;
    while (count-- > 0) repeated += text;
    return repeated.append(end);
}

TEST_F(Pages, ElementsWithinEachOtherAreShownToAReasonableDepth) {
    const std::pair<const char*, int> cases[] = {{"<table><tr><td>", 6},
                                                 {"<div style='float: left'>", 12},
                                                 {"<div style='display: inline-block'>", 12},
                                                 {"<span>", 150},
                                                 {"<div>", 150}};
    for (const auto& [opening, depth] : cases) {
        Serve("deep.html", Repeated(opening, depth));
        Open("deep.html");
        EXPECT_EQ(view.PageText(), "奥") << opening;
    }
}

TEST_F(Pages, OneThatNobodyCouldReadIsRefusedWithOneLineAndTheGameGoesOn) {
    Service<ForkedJob::Isolation>().isOn = true;
    Serve("dot.png", Bitmap(1, 1).ToPng());
    Serve("endless.css", "\n/* There is no end to this.");
    // Some of these are malformed or refer to themselves, others are long or deep. The last two
    // are short as text but heavy to draw: a box of 62 by 62 takes 3844 dots, and a thousand boxes
    // nearly four million.
    const std::string cases[] = {
        "<html style='display: table-cell'>",
        "<link rel=stylesheet href=endless.css>",
        "<p style='--a: var(--a); color: var(--a)'>",
        "<table><svg><title><![CDATA[;]]>&",
        "<s style='display: table-cell' colspan=99999999>",
        "<style>x div div div div div div b {}</style>" + Repeated("<div>", 190, "<b>奥"),
        Repeated("<div>", 1'000'000),
        Repeated("a ", 1'500'000),
        "<style>p { position: absolute; width: 62px; height: 62px; background: url(dot.png) }</style>" +
            Repeated("<p>", 1000),
        "<style>p { position: absolute; font-size: 400px }</style>" + Repeated("<p>大", 1000),
    };
    const ExpectedError error(".html: the page ");
    std::vector<PageView*> views;
    for (const std::string& html : cases) {
        const std::string path = fmt::format("hostile{}.html", views.size());
        Serve(path, html);
        views.push_back(&view.GetNode().Parent()->AddChild("View").Add<PageView>());
        views.back()->GetNode().SetSize({800, 500});
        // The awaited text has its colon straight after .html, so a line that repeated the query
        // would not match it.
        views.back()->Load(site + path + "?token=secret");
    }
    ASSERT_TRUE(StepUntil([&] { return std::ranges::none_of(views, &PageView::IsLoading); }));
    EXPECT_EQ(error.Count(), std::size(cases));
    // A failure quotes just the first 80 bytes, as a million opening tags of five characters make
    // 5 MB.
    for (std::size_t index = 0; index < views.size(); ++index)
        EXPECT_THAT(views[index]->PageText(), HasSubstr("再読み込み")) << cases[index].substr(0, 80);
}

} // namespace
} // namespace orvane::test
