/*
 * Checks that pictures and fonts which are missing or damaged are reported once and never stop the
 * game. Damage is made by cutting or changing the bytes of valid files and appears at different
 * moments: when the bytes are read, when the pixels are first needed or when a glyph is rendered.
 * ExpectedError counts the reports while the test builds, paints or asks for pixels.
 */
#include "engine/draw/Sprite.h"

#include "engine/draw/Batch.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/SpritePixels.h"
#include "engine/draw/Typeface.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::HasSubstr;

// The second pass meets content that has already failed in the first, so a failure that is not
// remembered would be logged twice.
void PaintTwice() {
    Batch batch;
    Renderer::Paint(batch);
    Renderer::Paint(batch);
}

TEST(Sprite, BringsItsSlicesFromThePackedContent) {
    MountBuiltinArchives();
    EXPECT_EQ(Sprite::Named("dialog")->GetSlices(), (Slices{64, 64, 64, 72}));
}

TEST(Sprite, RefusesBytesThatAreNoWholePicture) {
    const std::string png = Bitmap(3, 2).ToPng();
    EXPECT_EQ(Sprite::FromPng(png, "banner.png").value()->Size(), (Vec2{3, 2}));

    std::string huge = png;
    // Byte 16 is the highest byte of the width in a PNG header. 0x7F there claims a width of more
    // than two billion pixels, which has to be refused from the header alone.
    huge[16] = '\x7F';
    // Twenty bytes end within the header chunk, which starts at byte 8. Taking off the last 12
    // bytes removes just the closing chunk, and even that counts as cut short.
    const std::pair<std::string, const char*> cases[] = {
        {"", "banner.png: byte 0: not a PNG"},
        {"<html>Not found</html>", "banner.png: byte 0: not a PNG"},
        {png.substr(0, 20), "banner.png: byte 8: the picture is cut short"},
        {png.substr(0, png.size() - 12), "cut short"},
        {huge, "too large"},
    };
    for (const auto& [bytes, message] : cases) {
        const auto sprite = Sprite::FromPng(bytes, "banner.png");
        ASSERT_FALSE(sprite) << message;
        EXPECT_THAT(sprite.error(), HasSubstr(message));
    }
}

TEST(Sprite, DecodedAheadItIsTheSamePictureAndItsDamageIsStillReported) {
    Bitmap picture(300, 200);
    picture.Set(0, 0, Color{1, 0, 0});
    const std::string png = picture.ToPng();
    std::string scrambled = png;
    // The compressed data starts 4 bytes after the chunk's name with a header of 2, so this
    // damages the first byte behind it. The size in the PNG header stays readable, and the damage
    // shows when the pixels are decoded.
    scrambled[scrambled.find("IDAT") + 6] ^= 0x55;

    SpritePixels::DecodeAhead();
    SpritePixels whole(SharedBytes::Of(png), "whole.png", {300, 200});
    SpritePixels damaged(SharedBytes::Of(scrambled), "scrambled.png", {300, 200});
    // Nobody asks for these pixels, so the picture is destroyed without its decoded result ever
    // being used.
    const SpritePixels neverShown(SharedBytes::Of(png), "never.png", {300, 200});
    SpritePixels::DecodeAhead(false);

    // The second coordinate runs upward, so (0, 1) is the upper left corner, the one pixel that
    // was set.
    EXPECT_EQ(whole.AlphaAt({0, 1}), 1);
    EXPECT_EQ(whole.AlphaAt({0.5f, 0.5f}), 0);
    const ExpectedError error("scrambled.png");
    // The report is expected now, at the first question about the pixels, and the damaged picture
    // answers as transparent.
    EXPECT_EQ(damaged.AlphaAt({0, 1}), 0);
}

TEST(Sprite, AMissingOrDamagedOneIsLoggedOnceAndTheGameGoesOn) {
    MountBuiltinArchives();
    std::string scrambled = Bitmap(8, 8).ToPng();
    scrambled[scrambled.find("IDAT") + 6] ^= 0x55;
    MountFiles({{"torn.png", "\x89PNG"}, {"scrambled.png", scrambled}});

    for (const char* name : {"nowhere", "torn", "scrambled"}) {
        const ExpectedError error(name);
        // Two images share the name and are painted twice, which gives four chances to log the
        // same fault.
        Build(fmt::format("<Template name='Test'><Image sprite='{0}'/><Image sprite='{0}'/></Template>", name));
        PaintTwice();
        EXPECT_EQ(error.Count(), 1) << name;
    }
    EXPECT_TRUE(Sprite::Named("nowhere")->IsPlaceholder());
}

TEST(Font, ADamagedOneIsLoggedOnceAndTheGameGoesOn) {
    MountFiles({{"Mplus1-Bold.otf", "OTTO and nothing more"}});
    const ExpectedError error("test.ab/Mplus1-Bold.otf");
    Build("<Template name='Test'><Text text='こんにちは' grow='both'/></Template>");
    PaintTwice();
    EXPECT_EQ(error.Count(), 1);
}

TEST(Font, TheSpareOneStandsInForADamagedOne) {
    const std::string spare = "VL-Gothic-Regular.ttf";
    MountFiles(
        {{"Mplus1-Bold.otf", "OTTO"}, {spare, std::string(OpenArchive("ab/builtin/fonts.ab")->File(spare)->bytes)}});
    const ExpectedError error("test.ab/Mplus1-Bold.otf");
    // The bold font was asked for, so a glyph of real width shows that the spare one was used in
    // its place.
    EXPECT_GT(Service<Typeface>().Render(U'永', FontWeight::Bold, {.pixelSize = 20}).bitmap.Width(), 10);
}

TEST(Font, GlyphsOfADamagedSizeAreLoggedOnceAndLeftOut) {
    std::string bytes = std::string(OpenArchive("ab/builtin/fonts.ab")->File("VL-Gothic-Regular.ttf")->bytes);
    const std::size_t headTable = bytes.find("\x5F\x0F\x3C\xF5") - 12; // Found by its magic number.
    bytes.replace(headTable + 18, 2, {'\0', 16});                      // The units of one font size.
    const auto font = Font::Load(SharedBytes::Of(bytes), "odd.ttf").value();

    const ExpectedError error("odd.ttf: ");
    // The font itself still loads, and the failure comes with each glyph. Both give an empty
    // bitmap, but the second must not log again.
    for (const char32_t character : {U'永', U'あ'}) EXPECT_EQ(font->Render(character, {20}).bitmap.Width(), 0);
    EXPECT_EQ(error.Count(), 1);
}

} // namespace
} // namespace orvane::test
