// Content that was made to stop the game: some hundred bytes that would cost minutes or gigabytes. Each frame stays
// short, whatever becomes of them. What files like these cost in a release build, `orvane_replay` says.

#include "engine/draw/DrawOrder.h"
#include "engine/draw/FreshPixels.h"
#include "engine/draw/Renderer.h"
#include "engine/movie/MovieDecoder.h"
#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/ProcessorTime.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

// Seconds of a processor. With sanitizers everything takes several times as long as for a player.
constexpr double longestFrame = 3;

// A count of zero or less gives an empty string.
std::string Repeated(std::string_view text, int count) {
    std::string all;
    while (count-- > 0) all += text;
    return all;
}

// Every level has the same name, so a path such as b/b/b fits step by step and a search cannot
// rule out a branch by its first name.
std::string Nested(int depth, std::string_view inside) {
    return Repeated("<Object name='b'>", depth) + std::string(inside) + Repeated("</Object>", depth);
}

// Mounts and instantiates at once, so whatever the parts use has to be mounted before. The
// template is always called T, on which the row whose template uses itself relies.
void Show(const std::string& parts) {
    MountFiles({{"T.xml", "<Template name='T'>" + parts + "</Template>"}});
    Instantiate("T", World::Current().Scene());
}

// Writes character references in decimal, from &#19968; on. The letters all differ, so no drawn
// letter can serve for a second one.
std::string EveryKanjiUpTo(int count) {
    std::string text;
    for (int index = 0; index < count; ++index) text += fmt::format("&#{};", 0x4E00 + index);
    return text;
}

// An archive of one file that its directory lists that many times, while its end names one.
std::string ListedOften(std::string zip, int count) {
    const std::size_t begin = zip.find("PK\1\2"), end = zip.find("PK\5\6");
    const std::string directory = Repeated(zip.substr(begin, end - begin), count);
    // Twelve bytes into the end record stands the size of the directory, lowest byte first. It has
    // to be written before the replacement below, which moves the end record and makes this
    // position wrong. The directory still begins at the same place.
    for (int byte = 0; byte < 4; ++byte) zip[end + 12 + byte] = char(directory.size() >> 8 * byte);
    return zip.replace(begin, end - begin, directory);
}

// The number of files in the end record has 16 bits and still says one here, so the limit has to
// come from the entries that are really read.
void OpenArchiveOfFiles(int count) {
    const std::string zip = ListedOften(MakeZip({{"a", ""}}), count);
    EXPECT_THAT(AssetArchive::Open(zip, "many.ab").error(), testing::HasSubstr("more than 10000 files"));
}

void OpenArchiveOfSharedBytes() {
    std::string zip = MakeZip({{"a", ""}});
    // The packed size begins 20 bytes into the entry, lowest byte first, so byte 22 counts in
    // steps of 65,536. The value 16 there means 1 MB.
    const std::size_t entry = zip.find("PK\1\2"), methodAt = 10, packedMegabytesAt = 22;
    zip[entry + methodAt] = 8; // Deflated.
    zip[entry + packedMegabytesAt] = 1 << 4;
    // A thousand entries name the same megabyte of packed bytes, while the archive itself stays
    // small.
    EXPECT_THAT(AssetArchive::Open(ListedOften(zip, 1000), "shared.ab").error(),
                testing::HasSubstr("unpacks to more than 16 MB"));
}

// B is mounted first, because Show instantiates T immediately.
void Use(int times, const std::string& used) {
    MountFiles({{"B.xml", used}});
    Show(Repeated("<Use template='B'/>", times));
}

void ShowAMissingSpriteBesideFilesOfItsName() {
    NamedFiles files;
    // The files stay below the limit of 10,000, so the archive opens. If each of the 5000 pictures
    // looked through all files called a, that would be 45 million comparisons.
    for (int folder = 0; folder < 9000; ++folder) files.emplace_back(fmt::format("{}/a.txt", folder), "");
    MountFiles(files);
    Show(Repeated("<Image sprite='a'/>", 5000));
}

void TouchLargePicturesThatAreTransparent() {
    const std::string png = Bitmap(2048, 2048).ToPng();
    // Fifteen pictures of 16 MB, three to an archive, so that no single archive comes near its own
    // limit. With alphaHit, a touch has to look at the pixels and not just at the frame of the
    // picture.
    for (int archive = 0; archive < 5; ++archive) {
        MountFiles({{"a.png", png}, {"b.png", png}, {"c.png", png}});
        for (const char* name : {"a", "b", "c"}) Show(fmt::format("<Image sprite='{}' alphaHit='0.5'/>", name));
    }
}

// One row of the table: begin runs within the first measured frame, so its own cost counts.
// Without an error text, no line in the log is demanded.
struct Attack {
    const char* name;
    void (*begin)();
    const char* error = nullptr; // What the log says.
};

// The cost lies in products: 5000 uses of 20,000 attributes are 100 million, and 3000 uses of a
// name of 200,000 letters are 600 million letters. The two archive rows have no error text because
// their functions check the returned error themselves.
const Attack attacks[] = {
    {"APathOfEqualNames", [] { Show(Nested(40, "") + "<Alias name='a' to='" + Repeated("b/", 20) + "z'/>"); },
     "names no part"},
    {"PathsThatEndNowhere",
     [] { Show(Repeated(Nested(3, "<Object/>"), 2500) + Repeated("<Alias name='a' to='b/b/b/b'/>", 2500)); },
     "names no part"},
    {"ATemplateThatUsesItself", [] { Show(Repeated("<Use template='T'/>", 11'000)); }, "leads back to itself"},
    {"LargeLettersWithLargeEdges",
     [] { Show("<Text fontSize='300' size='1280 720' outline='300' text='" + EveryKanjiUpTo(1000) + "'/>"); }},
    {"ATextOfLinesOfOneLetter",
     [] { Show("<Text size='1 1000000000' wrap='true' overflow='truncate' text='" + Repeated("a", 140'000) + "'/>"); }},
    {"ANameOfAMillionLetters",
     [] {
         // The limit is for the letters of several texts together, so ten components get a million
         // each.
         for (int row = 0; row < 10; ++row)
             World::Current().Scene().AddChild("Name").Add<Text>().SetText(Repeated("a", 1'000'000));
     },
     "The texts have more than"},
    {"AnArchiveOfMoreFilesThanItSays", [] { OpenArchiveOfFiles(65'541); }},
    {"AnArchiveWhoseFilesShareTheirBytes", &OpenArchiveOfSharedBytes},
    {"AttributesThatAreUsedOften", [] { Use(5000, "<Template name='B'" + Repeated(" a=''", 20'000) + "/>"); },
     "is left out"},
    {"AliasesInAUse",
     [] {
         const std::string aliases = Repeated("<Alias name='a' to='b'/>", 10'000);
         MountFiles({{"B.xml", "<Template name='B'>" + aliases + "</Template>"}});
         Show("<Object name='b'/><Use template='B'>" + aliases + "</Use>");
     },
     "is not sought"},
    {"AMissingSpriteOfALongName",
     [] { Use(3000, "<Template name='B'><Image sprite='" + std::string(200'000, 'x') + "'/></Template>"); },
     "No open archive holds the sprite"},
    {"AMissingSpriteBesideFilesOfItsName", &ShowAMissingSpriteBesideFilesOfItsName, "No open archive holds"},
    {"LargePicturesThatLetTouchesPass", &TouchLargePicturesThatAreTransparent},
};

class HostileContent : public testing::TestWithParam<Attack> {};

TEST_P(HostileContent, CostsNoFrameMuch) {
    // Filled only for rows that name a text; the expectation then lasts to the end of the test.
    std::optional<ExpectedError> error;
    if (GetParam().error) error.emplace(GetParam().error);
    // The empty text fits any line, and none has to come. How many lines an attack causes is not
    // the matter here.
    const ExpectedError furtherLines("", ExpectedError::Need::MayCome);
    MountArchive("ab/builtin/fonts.ab");

    double slowest = 0;
    // The first frame includes loading and building; the next two show whether the cost comes back
    // with every frame.
    for (int frame = 0; frame < 3; ++frame) {
        // Processor time leaves out the time spent waiting, so a busy machine does not fail the
        // test.
        const double begin = ProcessorTime();
        if (frame == 0) GetParam().begin();
        Step();
        // Drawing and the search for what lies under a point are measured too, since some rows put
        // their cost there.
        Renderer::Capture();
        DrawablesAt({});
        // Keeps the worst frame; an average would hide a single long one.
        slowest = std::max(slowest, ProcessorTime() - begin);
    }
    EXPECT_LT(slowest, longestFrame);
}

INSTANTIATE_TEST_SUITE_P(, HostileContent, testing::ValuesIn(attacks), [](const auto& row) { return row.param.name; });

TEST(FreshPixels, WhatFindsNoRoomInAFrameComesInTheNext) {
    const auto film = MountArchive("movie/movie_result.ab")->Get<MovieFile>("hosi_IN");
    MovieDecoder decoder;
    // Uses up what this frame may take, until a piece of 1 << 20 is refused.
    while (FreshPixels::Take(1 << 20)) {
    }
    // Having no room is not an error: the result has a value, and that value is empty. After the
    // step the same request succeeds.
    EXPECT_FALSE(decoder.Picture(film, 3).value());
    Step();
    EXPECT_TRUE(decoder.Picture(film, 3).value());
    EXPECT_TRUE(decoder.IsAt(*film, 3));
}

} // namespace
} // namespace orvane::test
