/*
 * Builds small scenes from templates and checks how they are painted, on two levels. A Snapshot
 * gives the colors of the finished picture, while a Batch filled by Renderer::Paint shows the
 * runs, quads and uncovered parts that lead to it. Points are measured from the center of a 1334 x
 * 750 screen with y upward, whereas bitmaps are painted from their top row down. BuildWithFlag
 * mounts the common sprite before it builds the scene, and Shows compares a single point. After
 * changing a node, a test has to take a new Snapshot or paint the batch again to see the effect.
 */
#include "engine/draw/Renderer.h"

#include "engine/draw/Batch.h"
#include "engine/draw/DrawOrder.h"
#include "engine/draw/Filter.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Picture.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

constexpr Color red{1, 0, 0};
constexpr Color blue{0, 0, 1};
constexpr Color clear{0, 0, 0, 0};

Bitmap Paint(int width, int height, const std::function<Color(int, int)>& colorAt) {
    Bitmap bitmap(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) bitmap.Set(x, y, colorAt(x, y));
    return bitmap;
}

// "flag" is 40 x 40: red in its upper left quarter, blue in the right half, transparent in the rest.
Node& BuildWithFlag(std::string_view parts) {
    const Bitmap flag = Paint(40, 40, [](int x, int y) { return x >= 20 ? blue : y < 20 ? red : clear; });
    MountFiles({{"flag.png", flag.ToPng()}});
    return Build(fmt::format("<Template name='Test'>{}</Template>", parts));
}

// Compares red, green and blue but not alpha. The tolerance counts steps of 1/255 in the channel
// that differs most, so the default of 2 absorbs rounding in blends.
testing::AssertionResult Shows(const Snapshot& snapshot, Vec2 point, std::uint32_t rgb, int tolerance = 2) {
    const Color seen = snapshot.At(point);
    const Color wanted = Color::FromHex(rgb);
    if (std::max({std::abs(seen.r - wanted.r), std::abs(seen.g - wanted.g), std::abs(seen.b - wanted.b)}) * 255 <=
        tolerance)
        return testing::AssertionSuccess();
    return testing::AssertionFailure() << fmt::format("({}, {}) is #{:02X}{:02X}{:02X}, not #{:06X}", point.x, point.y,
                                                      int(seen.r * 255), int(seen.g * 255), int(seen.b * 255), rgb);
}

// Takes one sample per unit and leaves out the right and upper edges of the area. Red above one
// half stands for lit, which suits white text on black.
int CountLit(const Snapshot& snapshot, const Rect& area) {
    int count = 0;
    for (float y = area.min.y; y < area.max.y; ++y)
        for (float x = area.min.x; x < area.max.x; ++x) count += snapshot.At({x, y}).r > 0.5f;
    return count;
}

TEST(Renderer, DrawsWhatTheTemplateSays) {
    // Some expected values follow from arithmetic. Opacity 0.5 times alpha 0x80 leaves a quarter
    // of red, 0x40. The lower z is in front. The uv '-0.5 0 2 1' spreads two repeats over 80
    // units, so x = -30 falls on u = -0.25, which wraps to 0.75, the blue half. An amount of 0.3
    // from the left fills x from -50 to -20. Clockwise 0.625 is 225 degrees from the top, which
    // takes in (-20, -40) but not (-40, -20). Nested clips leave their intersection, 0 to 20 on
    // both axes.
    const struct {
        const char* parts;
        std::vector<std::pair<Vec2, std::uint32_t>> pixels;
    } cases[] = {
        {"<Image sprite='flag'/>", {{{-10, 10}, 0xFF0000}, {{-10, -10}, 0}, {{19, 0}, 0x0000FF}, {{21, 0}, 0}}},
        {"<Object opacity='0.5'><Image size='9' color='#FF000080'/></Object>", {{{}, 0x400000}}},
        {"<Image size='9' color='#FF0000' z='-1'/><Image size='9'/>", {{{}, 0xFF0000}}},
        {"<Image size='99' color='#408000'/><Image sprite='flag' additive='true'/>", {{{10, 0}, 0x4080FF}}},
        {"<Image sprite='flag' dark='#FFFFFF'/>", {{{10, 0}, 0xFFFFFF}, {{-10, -10}, 0}}},
        {"<Image sprite='flag' size='200 40' keepAspect='true'/>", {{{10, 0}, 0x0000FF}, {{30, 0}, 0}}},
        {"<Image sprite='flag' size='80 40' uv='-0.5 0 2 1'/>",
         {{{-30, 10}, 0x0000FF}, {{-10, 10}, 0xFF0000}, {{10, 10}, 0x0000FF}, {{30, 10}, 0xFF0000}}},
        {"<Image size='100' fill='left' amount='0.3'/>", {{{-22, 0}, 0xFFFFFF}, {{-18, 0}, 0}}},
        {"<Image size='100' fill='top' amount='0.3'/>", {{{0, 22}, 0xFFFFFF}, {{0, 18}, 0}}},
        {"<Image size='100' fill='clockwise' amount='0.625'/>",
         {{{45, 45}, 0xFFFFFF}, {{-20, -40}, 0xFFFFFF}, {{-40, -20}, 0}, {{-5, 40}, 0}}},
        {"<Image size='100' fill='counterclockwise' amount='0.25' fillStart='180'/>",
         {{{20, -20}, 0xFFFFFF}, {{-20, -20}, 0}, {{20, 20}, 0}}},
        {"<Object size='40'><Clip/><Object size='40' at='20 20'><Clip/><Image size='200'/></Object></Object>",
         {{{10, 10}, 0xFFFFFF}, {{-10, 10}, 0}, {{10, 30}, 0}}},
        {"<Object size='80' at='100 0'><Mask sprite='flag'/><Image size='200' color='#00FF00'/></Object>",
         {{{80, 20}, 0x00FF00}, {{80, -20}, 0}, {{120, -20}, 0x00FF00}, {{150, 0}, 0}}},
        {"<Object><Filter saturation='0'/><Image sprite='flag'/></Object><Image size='4' color='#FF0000'/>",
         {{{-10, 10}, 0x4C4C4C}, {{-10, -10}, 0}, {{}, 0xFF0000}}},
    };
    // Each case starts in a new world, so nothing of the previous template shows. In the filter
    // case red turns into 0x4C, its luma weight of 0.299 times 255, while the image outside the
    // filtered object stays red.
    for (const auto& [parts, pixels] : cases) {
        RestartWorld();
        BuildWithFlag(parts);
        const Snapshot snapshot;
        for (const auto& [point, rgb] : pixels) EXPECT_TRUE(Shows(snapshot, point, rgb)) << parts;
    }
}

TEST(Renderer, SlicesKeepTheirMarginsAndSurviveTheirWorld) {
    // The first two margins, 10 and 4, match the widths of the red left and top bands, so those
    // bands must keep their size when the sprite is enlarged.
    const auto framed = Sprite::FromBitmap(Paint(30, 30, [](int x, int y) { return x < 10 || y < 4 ? red : blue; }),
                                           "framed", {10, 4, 5, 5});
    // The second run puts the same sprite into a new world, which fails if the sprite depended on
    // anything that went away with the first.
    for (int run = 0; run < 2; ++run) {
        RestartWorld();
        BuildWithFlag("<Image size='300 100'/>").Find<Image>("Image")->SetSprite(framed);
        const Snapshot snapshot;
        EXPECT_TRUE(Shows(snapshot, {-142, 0}, 0xFF0000));
        // Plain stretching would make the left band 100 wide and this point red. With slices the
        // band ends at -140.
        EXPECT_TRUE(Shows(snapshot, {-125, 0}, 0x0000FF));
        EXPECT_TRUE(Shows(snapshot, {0, 48}, 0xFF0000));
        EXPECT_TRUE(Shows(snapshot, {0, 42}, 0x0000FF));
    }
}

TEST(Renderer, FineStripesDrawnSmallBlendInsteadOfFlickering) {
    BuildWithFlag("<Image size='256' scale='0.13'/>")
        .Find<Image>("Image")
        ->SetSprite(Sprite::FromBitmap(Paint(256, 256, [](int x, int) { return x / 2 % 2 ? red : blue; }), "stripes"));
    const Snapshot snapshot;
    // At scale 0.13 a red and a blue stripe, 4 pixels together, take up about half a unit. Each
    // sample must then be the average of both colors, wherever it falls.
    for (float x = -10; x < 10; ++x) EXPECT_TRUE(Shows(snapshot, {x, 0}, 0x800080));
}

TEST(Renderer, OfALargeSpriteOnlyWhatIsNotTransparentIsDrawn) {
    const auto corners =
        Paint(400, 400, [](int x, int y) { return (x < 30 && y < 30) || (x > 330 && y > 330) ? red : clear; });
    BuildWithFlag("<Image size='400'/>")
        .Find<Image>("Image")
        ->SetSprite(Sprite::FromBitmap(corners.Extruded(), "corners"));
    Batch batch;
    Renderer::Paint(batch);
    float area = 0;
    for (const auto& quad : batch.Quads()) {
        // Corners 0 and 2 of a quad lie opposite each other, so their difference is its size.
        const Vec2 size = quad[2].position - quad[0].position;
        area += size.x * size.y;
    }
    // The opaque corners cover 30 x 30 and 69 x 69 pixels, 5661 in all, which leaves room for some
    // transparent margin below the limit of 16000.
    EXPECT_LT(area, 400 * 400 / 10);
    const Snapshot snapshot;
    // Both points lie a few units inside the inner edges of the opaque corners, where cutting away
    // too much would show first.
    EXPECT_TRUE(Shows(snapshot, {-172, 172}, 0xFF0000));
    EXPECT_TRUE(Shows(snapshot, {133, -133}, 0xFF0000));
}

TEST(Renderer, WhatALargeOpaqueSheetHidesIsNotDrawn) {
    BuildWithFlag("<Image size='1200 700' color='#FF0000'/><Image size='1000 600' color='#0000FF'/>"
                  "<Image size='1100 500' color='#00FF0080'/>");
    Batch batch;
    Renderer::Paint(batch);
    float shown = 0;
    for (const Rect& part : batch.Runs().front().shown) shown += part.Width() * part.Height();
    // The parts shown of the lowest run add up to the screen without the opaque blue sheet,
    // 1000500 - 600000 = 400500. They are not cut to the red image's own 1200 x 700, and the half
    // transparent green sheet hides nothing.
    EXPECT_NEAR(shown, 1334 * 750 - 1000 * 600, 5000);
    const Snapshot snapshot;
    for (const float side : {-1.f, 1.f}) {
        // The points sit just inside and just outside the edges of the blue sheet at 500 and 300,
        // beyond the green one, so a gap or an overlap of the cut parts would change a color.
        EXPECT_TRUE(Shows(snapshot, {side * 499, 280}, 0x0000FF));
        EXPECT_TRUE(Shows(snapshot, {side * 502, 280}, 0xFF0000));
        EXPECT_TRUE(Shows(snapshot, {400, side * 299}, 0x0000FF));
        EXPECT_TRUE(Shows(snapshot, {400, side * 302}, 0xFF0000));
        EXPECT_TRUE(Shows(snapshot, {side * 540, 0}, 0x7F8000));
    }
}

TEST(Renderer, AMaskedSheetHidesOnlyWhatLiesUnderTheSolidPartOfItsMask) {
    BuildWithFlag("<Image size='1334 750' color='#FF0000'/>"
                  "<Object size='1200 700'><Mask sprite='flag'/><Image size='1200 700' color='#0000FF'/></Object>");
    Batch batch;
    Renderer::Paint(batch);
    float shown = 0;
    for (const Rect& part : batch.Runs().front().shown) shown += part.Width() * part.Height();
    // An empty list would also add up to 0, though it stands for a run drawn without cutting, as
    // the count of draws in the next test shows.
    EXPECT_GT(shown, 0);
    // The mask is solid in three quarters of 1200 x 700, so ideally 370500 of 1000500 remain,
    // about 37 percent. The limit of 70 percent allows for a coarser cover.
    EXPECT_LT(shown, 1334 * 750 * 0.7);
    const Snapshot snapshot;
    // Two points under solid quarters of the mask and one under its transparent lower left
    // quarter, where the background has to remain.
    EXPECT_TRUE(Shows(snapshot, {300, -200}, 0x0000FF));
    EXPECT_TRUE(Shows(snapshot, {-300, 200}, 0x0000FF));
    EXPECT_TRUE(Shows(snapshot, {-300, -200}, 0xFF0000));
}

TEST(Renderer, ACoverCostsOnlyWhatItTouchesAnotherDraw) {
    const auto sprite = [](const char* name) {
        return Sprite::FromBitmap(Paint(8, 8, [](int, int) { return red; }), name);
    };
    Node& root = BuildWithFlag("<Image name='Beside' size='20' at='-600 0'/><Image name='Under' size='20'/>"
                               "<Image name='Cover' size='1000 600' color='#0000FF'/>");
    root.Find<Image>("Beside")->SetSprite(sprite("beside"));
    Batch batch;
    Renderer::Paint(batch);
    std::size_t draws = 0;
    // A run costs one draw for each part shown, or a single one if it has no parts. Equality with
    // the number of runs means that the cover split none of them.
    for (const Batch::Run& run : batch.Runs()) draws += run.shown.empty() ? 1 : run.shown.size();
    EXPECT_EQ(draws, batch.Runs().size());

    // At 1400 x 800 the cover exceeds the screen, so its own run is the one that remains.
    root.Find("Cover")->SetSize({1400, 800});
    batch.Reset(1);
    Renderer::Paint(batch);
    EXPECT_EQ(batch.Runs().size(), 1);
    EXPECT_FALSE(batch.HiddenTextures().empty()) << "they would all be sent when the cover opens";
}

// Without a graphics card such a picture is not drawn anew.
TEST(Renderer, APictureResemblesOneThatHardlyDiffers) {
    const auto paint = [](std::string_view parts) {
        Node& root = BuildWithFlag(parts);
        Batch batch;
        Renderer::Paint(batch);
        // The nodes have to go before the next picture is built, or they would be painted into it
        // as well. The returned batch is still compared after that.
        root.Destroy();
        return batch;
    };
    // The middle image has an alpha of 8/255, so faint that pictures without it can still count as
    // alike.
    const Batch before = paint("<Image size='60'/><Image size='9' color='#FFFFFF08' at='90 0'/><Image size='20'/>");
    // The larger the image, the less it may differ: a shift of 2 or a color of #EFEFEF passes for
    // the image of size 20 but not for that of size 60. An image missing or added in plain sight
    // also fails, and the answer must be the same from both sides.
    const std::pair<const char*, bool> cases[] = {
        {"<Image size='60' at='1 1'/><Image size='20' at='2 0' color='#EFEFEF'/>", true},
        {"<Image size='60' at='2 0'/><Image size='20'/>", false},
        {"<Image size='60' color='#EFEFEF'/><Image size='20'/>", false},
        {"<Image size='60'/><Image size='20' at='4 0'/>", false},
        {"<Image size='60'/><Image size='20' color='#E0FFFF'/>", false},
        {"<Image size='60'/><Image size='20'/><Image size='9' at='90 0'/>", false},
        {"<Image size='60'/>", false},
    };
    for (const auto& [parts, resembles] : cases) {
        const Batch now = paint(parts);
        EXPECT_EQ(now.Resembles(before), resembles) << parts;
        EXPECT_EQ(before.Resembles(now), resembles) << parts;
    }
    // Four repeats over 400 units make one repeat 100 wide, so a drift of 0.01 moves the pattern
    // by 1 unit and 0.03 by 3.
    const auto drifted = [&](float way) {
        return paint(fmt::format("<Image sprite='flag' size='400 100' uv='{} 0 4 1'/>", 0.5f + way));
    };
    EXPECT_TRUE(drifted(0.01f).Resembles(drifted(0)));
    EXPECT_FALSE(drifted(0.03f).Resembles(drifted(0)));
}

TEST(Renderer, PlainTintedAndAdditiveSpritesShareOneRun) {
    BuildWithFlag("<Image sprite='flag'/><Image size='9'/><Image sprite='flag' additive='true' dark='#FFFFFF'/>"
                  "<Image sprite='flag' at='2000 0'/>");
    Batch batch;
    Renderer::Paint(batch);
    ASSERT_EQ(batch.Runs().size(), 1u);
    // The fourth image, at x = 2000, lies off the screen and adds no quad.
    EXPECT_EQ(batch.Runs()[0].quads, 3);
}

TEST(Renderer, AFilterBlursBeyondItsFocusAndFollowsEveryChange) {
    Node& root = BuildWithFlag("<Filter blur='8' focusRadius='50'/><Image size='600 40' color='#FF0000'/>");
    const Snapshot first;
    // The image ends at y = 20. This point is within the focus radius of 50, so the edge is sharp
    // and nothing bleeds out to 22.
    EXPECT_TRUE(Shows(first, {0, 22}, 0));
    // At x = 200, out of focus, the blurred edge is about half red. The wide tolerance leaves the
    // exact shape of the blur open.
    EXPECT_TRUE(Shows(first, {200, 20}, 0x800000, 40));

    root.Find<Image>("Image")->SetColor(blue);
    EXPECT_TRUE(Shows(Snapshot(), {}, 0x0000FF));
    // The new look names just a tint, so the other settings fall back to their defaults and the
    // blur no longer plays a part.
    root.Get<Filter>()->SetLook({.tint = Color::FromHex(0x808080)});
    EXPECT_TRUE(Shows(Snapshot(), {}, 0x000080));
}

TEST(Renderer, AFilterNoticesAPictureThatTakesAnothersPlaceInTheAtlas) {
    const auto plain = [](Color color) {
        return Sprite::FromBitmap(Paint(30, 30, [color](int, int) { return color; }), "plain");
    };
    Node& root = BuildWithFlag("<Filter saturation='0.99'/><Image sprite='flag' at='-100 0'/><Image size='30'/>");
    Image& image = *root.Children().back()->Get<Image>();
    image.SetSprite(plain(red));
    EXPECT_TRUE(Shows(Snapshot(), {}, 0xFF0000, 4));
    // Lets go of the red sprite before the blue one is made. With the same size and name, the blue
    // one can then take the place in the atlas that red has left, and a filter that compared
    // places alone would keep showing red.
    image.SetSprite(nullptr);
    image.SetSprite(plain(blue));
    EXPECT_TRUE(Shows(Snapshot(), {}, 0x0000FF, 4));
}

TEST(Renderer, AFilterWithNothingUnderItIsCopiedAndLooksTheSame) {
    Node& root = BuildWithFlag("<Image name='Under' size='200' color='#0000FF' active='false'/>"
                               "<Object><Filter blur='2'/><Image at='300 200' size='100' color='#FF0000'/></Object>"
                               "<Image at='340 200' size='10' color='#00FF00'/>");
    // Goes there and back, so that both changes of mode are covered.
    for (const bool hasUnder : {false, true, false}) {
        root.Find("Under")->SetActive(hasUnder);
        Batch batch;
        Renderer::Paint(batch);
        // A backdrop exists exactly when nothing is drawn before the filter. The blue image counts
        // as under it by draw order, even though it does not overlap the filtered one.
        EXPECT_EQ(batch.Backdrop() == nullptr, hasUnder);

        const Snapshot snapshot;
        EXPECT_TRUE(Shows(snapshot, {300, 200}, 0xFF0000));
        EXPECT_TRUE(Shows(snapshot, {340, 200}, 0x00FF00));
        EXPECT_TRUE(Shows(snapshot, {}, hasUnder ? 0x0000FF : 0));
    }
}

TEST(Renderer, TextSurvivesAGlyphAtlasThatOverflowsInMidPicture) {
    MountBuiltinArchives();
    Node& root = BuildWithFlag(
        "<Text text='永' color='#FFFFFF' fontSize='60' at='-500 0'/><Text name='Many' size='600' wrap='true' "
        "fontSize='160' lineSpacing='0' color='#FFFFFF'/><Text text='永' color='#FFFFFF' fontSize='60' at='500 0'/>");
    const Rect left{{-540, -40}, {-460, 40}};
    const int lit = CountLit(Snapshot(), left);
    // Makes sure that the glyph was drawn at all, since the later comparisons would also hold for
    // two empty areas.
    ASSERT_GT(lit, 500);

    root.Find<Text>("Many")->SetText(
        "亜哀挨愛曖悪握圧扱宛嵐安案暗以衣位囲医依委威為畏胃尉異移萎偉椅彙意違維慰遺緯域育壱逸茨芋引印因咽"
        "姻員院淫陰飲隠韻右宇羽雨唄鬱畝浦運雲泳英映栄営詠影鋭衛易疫益液駅悦越謁閲");
    Batch batch;
    Renderer::Paint(batch);
    // Proves that the atlas did overflow: the first and the last run, which hold the same glyph,
    // use different textures.
    ASSERT_NE(batch.Runs().front().texture, batch.Runs().back().texture);
    const Snapshot snapshot;
    // The glyph drawn before the overflow must look as it did in the first picture, and the one
    // drawn after it must match. The long text is 600 wide and stays clear of both areas.
    EXPECT_EQ(CountLit(snapshot, left), lit);
    EXPECT_EQ(CountLit(snapshot, {{460, -40}, {540, 40}}), lit);
}

TEST(Renderer, ADrawableThatThrowsIsLoggedAndTheRestIsDrawn) {
    struct Broken : Drawable {
        void Draw(Painter&) override { throw std::runtime_error("out of ink"); }
    };
    BuildWithFlag("<Image size='9'/>").Add<Broken>();
    // Has to exist before the Snapshot, since the drawable throws while that is being taken.
    const ExpectedError error("out of ink");
    EXPECT_TRUE(Shows(Snapshot(), {}, 0xFFFFFF));
}

TEST(Image, WithAnAlphaThresholdLetsTouchesPassWhereItIsTransparent) {
    BuildWithFlag("<Image sprite='flag' size='400' alphaHit='0.5'/>");
    // Scaled to 400, the flag has its opaque red quarter at the upper left and its transparent
    // quarter below that, where the alpha of 0 is under the threshold.
    EXPECT_EQ(DrawablesAt({-100, 100}).size(), 1u);
    EXPECT_EQ(DrawablesAt({-100, -100}).size(), 0u);
}

} // namespace
} // namespace orvane::test
