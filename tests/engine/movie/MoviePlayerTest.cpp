#include "engine/movie/MoviePlayer.h"

#include "engine/base/Clock.h"
#include "engine/draw/Renderer.h"
#include "engine/movie/MovieDecoder.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Picture.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

#include <cstring>

namespace orvane::test {
namespace {

using enum MoviePlayer::SetMode;
using Status = MoviePlayer::Status;

class MoviePlayerTest : public testing::Test {
protected:
    static std::shared_ptr<const MovieFile> Film(std::string_view archive, std::string_view name) {
        return MountArchive(fmt::format("movie/movie_{}.ab", archive))->Get<MovieFile>(name);
    }
    static std::shared_ptr<const MovieFile> FromBytes(std::string bytes) {
        return MountFiles({{"film.webm", std::move(bytes)}})->Get<MovieFile>("film");
    }

    Node& stage = Build(R"(<Template name="Stage">
        <Image fit="parent" color="#FF0000"/><Movie name="Screen" size="256 256"/></Template>)");
    MoviePlayer& player = *stage.Find<MoviePlayer>("Screen");
    const std::shared_ptr<const MovieFile> landing = Film("result", "hosi_IN"); // Both have 60 frames, with alpha.
    const std::shared_ptr<const MovieFile> glint = Film("result", "hosi_LOOP");
};

TEST_F(MoviePlayerTest, ShowsEveryFrameOfItsQueueOnceAndEndsOnTheLast) {
    Step(1234); // So that the start is no round number.
    player.SetFile(landing);
    player.SetFile(glint, Append);
    EXPECT_EQ(player.GetStatus(), Status::Stop);
    player.Prepare();
    EXPECT_EQ(player.GetStatus(), Status::Ready);

    player.Play();
    for (int frame = 0; frame < 120; ++frame, Step()) {
        ASSERT_EQ(player.GetStatus(), Status::Playing);
        ASSERT_EQ(std::pair(player.PartIndex(), player.FrameIndex()), std::pair(frame / 60, frame % 60));
    }
    EXPECT_EQ(player.GetStatus(), Status::PlayEnd);
    EXPECT_EQ(player.FrameIndex(), 59);
    EXPECT_GT(Snapshot().At({}).g, 0.5f);
    player.Stop();
    EXPECT_EQ(Snapshot().At({}).g, 0);
}

TEST_F(MoviePlayerTest, RepeatsItsLastFilmOrTheWholeQueueAndCountsEachPass) {
    for (const bool loopsWhole : {false, true}) {
        player.SetFile(landing);
        player.SetFile(glint, loopsWhole ? Append : AppendRepeatedly);
        player.SetLoop(loopsWhole);
        player.Play();
        Step(4 * 60 + 3);
        EXPECT_EQ(player.GetStatus(), Status::Playing);
        EXPECT_EQ(std::pair(player.PartIndex(), player.FrameIndex()), std::pair(4, 3));
    }
}

TEST_F(MoviePlayerTest, APictureIsTheSameHoweverManyFramesWentUndrawn) {
    MovieDecoder steady, jumping;
    Bitmap expected;
    for (int frame = 0; frame <= 20; ++frame) expected = steady.Picture(landing, frame).value();
    for (const auto& [film, frame] : {std::pair{landing, 40}, {glint, 5}}) {
        ASSERT_TRUE(jumping.Picture(film, frame));
        EXPECT_EQ(std::memcmp(jumping.Picture(landing, 20).value().Row(0), expected.Row(0), 256 * 256 * 4), 0);
    }
}

TEST_F(MoviePlayerTest, DrawsColoursUprightWithTheirOpacityOrAsLight) {
    player.SetFile(glint);
    player.Play();
    EXPECT_EQ(Snapshot().At({120, 120}), (Color{1, 0, 0})); // The corner is transparent.

    // Some pixels of the first frame, as the encoder's own tools read them.
    player.GetNode().SetSize({1136, 640});
    player.SetFile(Film("step01", "step_01_LP"));
    player.Play();
    const Snapshot covering;
    for (const auto& [x, y, rgb] : {std::tuple{60, 20, 0x54587E},
                                    {568, 250, 0xDEDFD6},
                                    {500, 620, 0x603400},
                                    {1100, 600, 0x93698C},
                                    {568, 320, 0x3AC5C3}}) {
        const Color shown = covering.At({x - 568 + 0.5f, 320 - y - 0.5f});
        const Color expected = Color::FromHex(rgb);
        for (const auto channel : {&Color::r, &Color::g, &Color::b})
            EXPECT_NEAR(shown.*channel, expected.*channel, 4 / 255.0f) << x << " " << y;
    }

    player.SetAdditive(true);
    const Color lit = Snapshot().At({-500, 300});
    EXPECT_EQ(lit.r, 1);
    EXPECT_EQ(lit.b, covering.At({-500, 300}).b);
}

TEST_F(MoviePlayerTest, AMissingCutOrDamagedFilmIsAnErrorUntilANewQueue) {
    const std::string whole(OpenArchive("movie/movie_result.ab")->File("hosi_IN.webm").value().bytes);
    for (const std::string& bytes : {whole.substr(0, whole.size() / 2), whole.substr(0, 20), std::string(99, 'x')}) {
        const ExpectedError error("film.webm");
        player.SetFile(glint);
        player.SetFile(FromBytes(bytes), Append);
        player.Play();
        EXPECT_EQ(player.GetStatus(), Status::Error);
    }

    const ExpectedError error("frame 5 is damaged");
    const std::string_view frame = landing->frames[5].color;
    player.SetFile(FromBytes(std::string(whole).replace(whole.find(frame), frame.size(), frame.size(), '\0')));
    player.Play();
    Step(10);
    EXPECT_EQ(player.GetStatus(), Status::Playing);
    EXPECT_EQ(Snapshot().At({}), (Color{1, 0, 0}));
    EXPECT_EQ(player.GetStatus(), Status::Error);

    player.SetFile(glint);
    player.Play();
    EXPECT_GT(Snapshot().At({}).g, 0.5f);
}

} // namespace
} // namespace orvane::test
