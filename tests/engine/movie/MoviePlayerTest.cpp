/*
 * Plays films on a node in front of a red picture and reads the drawn pixels back, so pure red
 * means that no film covers that spot. Status and frame numbers move with the steps, while
 * decoding happens when something is drawn, which is why some errors appear only after a Snapshot.
 * Other tests use MovieDecoder directly or load altered bytes, to check that damaged films end in
 * an error and not in a wrong picture.
 */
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
    // Null if the bytes are no film. The name given here is the one that the expected errors
    // mention.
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
    // Each step is one frame and is taken after the checks. Step 60 is thus frame 0 of part 1, and
    // step 119 is frame 59.
    for (int frame = 0; frame < 120; ++frame, Step()) {
        ASSERT_EQ(player.GetStatus(), Status::Playing);
        ASSERT_EQ(std::pair(player.PartIndex(), player.FrameIndex()), std::pair(frame / 60, frame % 60));
    }
    EXPECT_EQ(player.GetStatus(), Status::PlayEnd);
    EXPECT_EQ(player.FrameIndex(), 59);
    // The last frame stays on the screen after the end; only Stop takes it away and leaves the
    // red.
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
        // Four passes of 60 frames and 3 more. PartIndex counts passes, so it reaches 4 with a
        // queue of two films, whether the last one or both repeat.
        Step(4 * 60 + 3);
        EXPECT_EQ(player.GetStatus(), Status::Playing);
        EXPECT_EQ(std::pair(player.PartIndex(), player.FrameIndex()), std::pair(4, 3));
    }
}

TEST_F(MoviePlayerTest, APictureIsTheSameHoweverManyFramesWentUndrawn) {
    MovieDecoder steady, jumping;
    std::optional<Bitmap> expected;
    for (int frame = 0; frame <= 20; ++frame) expected = steady.Picture(landing, frame).value();
    // The second decoder first runs ahead in the same film or turns to another one, and then has
    // to go back to frame 20. Frames build on earlier ones, so leftovers of the detour would show.
    for (const auto& [film, frame] : {std::pair{landing, 40}, {glint, 5}}) {
        ASSERT_TRUE(jumping.Picture(film, frame));
        EXPECT_EQ(std::memcmp(jumping.Picture(landing, 20).value()->Row(0), expected->Row(0), 256 * 256 * 4), 0);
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
        // Film pixels count from the upper left, the world from its centre with y upwards. The
        // half leads to the middle of a pixel: 60, 20 becomes -507.5, 299.5.
        const Color shown = covering.At({x - 568 + 0.5f, 320 - y - 0.5f});
        const Color expected = Color::FromHex(rgb);
        for (const auto channel : {&Color::r, &Color::g, &Color::b})
            EXPECT_NEAR(shown.*channel, expected.*channel, 4 / 255.0f) << x << " " << y;
    }

    player.SetAdditive(true);
    const Color lit = Snapshot().At({-500, 300});
    // Light adds to the red behind it, which is full already. The background has no blue, so that
    // channel shows the film's own value.
    EXPECT_EQ(lit.r, 1);
    EXPECT_EQ(lit.b, covering.At({-500, 300}).b);
}

TEST_F(MoviePlayerTest, AMissingCutOrDamagedFilmIsAnErrorUntilANewQueue) {
    const std::string whole(OpenArchive("movie/movie_result.ab")->File("hosi_IN.webm").value().bytes);
    // Cut in the middle, cut near the start, and no film at all.
    for (const std::string& bytes : {whole.substr(0, whole.size() / 2), whole.substr(0, 20), std::string(99, 'x')}) {
        const ExpectedError error("film.webm");
        player.SetFile(glint);
        // The film before it is whole, yet one bad film in the queue stops it all.
        player.SetFile(FromBytes(bytes), Append);
        player.Play();
        EXPECT_EQ(player.GetStatus(), Status::Error);
    }

    const ExpectedError error("frame 5 is damaged");
    const std::string_view frame = landing->frames[5].color;
    // Zeros of the same length leave the file's structure intact, so it loads and only the
    // decoding of frame 5 can fail.
    player.SetFile(FromBytes(std::string(whole).replace(whole.find(frame), frame.size(), frame.size(), '\0')));
    player.Play();
    Step(10);
    // Frame 5 has passed, but nothing has been drawn since Play. The Snapshot below decodes, fails
    // and shows the bare background.
    EXPECT_EQ(player.GetStatus(), Status::Playing);
    EXPECT_EQ(Snapshot().At({}), (Color{1, 0, 0}));
    EXPECT_EQ(player.GetStatus(), Status::Error);

    player.SetFile(glint);
    player.Play();
    EXPECT_GT(Snapshot().At({}).g, 0.5f);
}

// Writes the lowest `count` bits of the value, highest first, and leaves their neighbours alone.
// Bit 0 is the top bit of the first byte: bit 36 is in byte 4 under the mask 0x08.
void WriteBits(std::string& bytes, std::size_t firstBit, int count, unsigned value) {
    for (std::size_t bit = firstBit; count-- > 0; ++bit) {
        const char mask = 0x80 >> bit % 8;
        bytes[bit / 8] = value >> count & 1 ? bytes[bit / 8] | mask : bytes[bit / 8] & ~mask;
    }
}

TEST_F(MoviePlayerTest, AFrameLargerThanItsFilmIsNotDecoded) {
    const std::string small(landing->frames[0].color);
    std::string large = small;
    // The two sides are fields of 16 bits that start in the middle of a byte.
    for (const std::size_t side : {36, 52}) WriteBits(large, side, 16, 8191);
    // In the second case a good frame stands before the large one in the same data, so looking at
    // the first alone is not enough.
    for (const std::string& frame : {large, small + large}) {
        MovieFile film = *landing;
        film.frames[0].color = frame;
        EXPECT_THAT(MovieDecoder().Picture(std::make_shared<MovieFile>(film), 0).error(),
                    testing::HasSubstr("frame 0 is larger than the film"));
    }
}

TEST_F(MoviePlayerTest, AFileThatNamesSizesOutOfAllMeasureIsNoFilm) {
    std::string fast(OpenArchive("movie/movie_result.ab")->File("hosi_IN.webm").value().bytes);
    const std::string frameLength("\x23\xE3\x83\x84", 4); // In nanoseconds, as four bytes.
    // Frames of one nanosecond make a rate beyond any limit. The length of the file stays the
    // same.
    fast.replace(fast.find(frameLength) + frameLength.size(), 4, std::string("\0\0\0\1", 4));

    std::string greedy("\x1A\x45\xDF\xA3\x80", 5);
    // From the segment down to the addition to a block, each of which has some terabytes.
    for (const std::string id : {"\x18\x53\x80\x67", "\x1F\x43\xB6\x75", "\xA0", "\x75\xA1", "\xA6", "\xA5"})
        greedy += id + std::string("\x01\0", 2) + char(0x7F - greedy.size()) + std::string(5, '\0');

    for (const auto& [bytes, message] : {std::pair{fast, "a fixed rate of up to"}, {greedy, "cut short"}}) {
        const ExpectedError error(message);
        EXPECT_FALSE(FromBytes(bytes));
        // Told once, not once for each level.
        EXPECT_EQ(error.Count(), 1);
    }
}

} // namespace
} // namespace orvane::test
