// One rule for every kind of content: damage, or a measure that no honest content needs, gives one line in the log,
// with file and place, and the game goes on.

#include "engine/base/Log.h"
#include "engine/data/AssetLibrary.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/draw/Sprite.h"
#include "engine/platform/KeyValueStore.h"
#include "engine/scene/Template.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Picture.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

// One row of the table below. The kind becomes the name of the test, so it has to be unique and
// made of letters, digits or underscores. An empty part means that provide itself brings the
// damage to light, and the screen then holds only the red picture.
struct Damage {
    const char* kind;
    // A plain function pointer, so a lambda in the table can capture nothing.
    void (*provide)();
    const char* part; // What uses it; the screen has two of them.
    const char* fileAndPlace;
};

// Goes by way of a file on disk, since the library is given only a name within the packaged
// folder. If the file cannot be written, the assertion leaves just this function and nothing is
// mounted.
void MountPackaged(const std::string& bytes) {
    Service<Folders>().packaged = TestFolder();
    ASSERT_TRUE(Files::Write(TestFolder() / "test.ab", bytes));
    AssetLibrary::MountPackaged("test.ab");
}

std::string ZipWithAChangedByte() {
    std::string zip = MakeZip({{"face.png", Bitmap(8, 8).ToPng()}});
    zip[zip.find("IDAT")] ^= 1;
    return zip;
}

// Twenty bytes hold the signature (8), the length and type of the first chunk (4 and 4) and the
// width (4); the header breaks off before the height. Byte 8 in the expected text is where that
// chunk begins.
std::string PngWithoutItsEnd() {
    return Bitmap(8, 8).ToPng().substr(0, 20);
}

// The Image element of the second line is still open when the Template element closes on the
// third, hence the 3 in the expected place. The part in the table uses the template twice more,
// and still only one line may come.
void InstantiateADamagedTemplate() {
    MountFiles({{"Row.xml", "<Template name='Row'>\n<Image>\n</Template>"}});
    Instantiate("Row", World::Current().Scene());
}

// It names sixteen million pixels.
std::string LargePng() {
    // Width and height are four bytes each, highest first, from byte 16 on. 0x1000 is 4096, and
    // 4096 * 4096 gives 16,777,216. The length 8 is passed because the literal holds zeros, at
    // which a plain string would end.
    return Bitmap(8, 8).ToPng().replace(16, 8, std::string("\0\0\x10\0\0\0\x10\0", 8));
}

// They could unpack to any size.
std::string PngWithPackedText() {
    std::string png = Bitmap(8, 8).ToPng();
    // The signature takes 8 bytes and the header chunk 25: length 4, type 4, content 13, checksum
    // 4. The expected text names the same byte 33.
    constexpr std::size_t behindHeader = 33;
    // A whole chunk of 13 bytes: the length 1, the type zTXt, one byte of content and four of
    // checksum.
    return png.insert(behindHeader, std::string("\0\0\0\1zTXtx\0\0\0\0", 13));
}

// It names as many pixels as a picture may have, and decoded takes 16 MB.
std::string LargestPng() {
    // 0x800 is 2048, and 2048 * 2048 pixels of four bytes are 16,777,216 bytes.
    return Bitmap(8, 8).ToPng().replace(16, 8, std::string("\0\0\x8\0\0\0\x8\0", 8));
}

// Six pictures of 16 MB make 96 MB and pass; the seventh would make 112 MB and is the one
// reported.
void InstantiateManyLargePictures() {
    const std::string png = LargestPng();
    const auto archive = MountFiles({{"a.png", png},
                                     {"b.png", png},
                                     {"c.png", png},
                                     {"d.png", png},
                                     {"e.png", png},
                                     {"f.png", png},
                                     {"g.png", png}});
    // The sprites are dropped at once and still count towards the sum. The names have to come with
    // g.png last, or another file would stand in the log.
    for (const std::string& name : archive->Names()) archive->Get<Sprite>(name);
}

// It names this size of its only entry, in the directory at its end.
std::string ZipOfSize(std::uint32_t size, bool isPacked) {
    // Only the directory entry changes; the content remains the single letter. A packed entry may
    // well be larger than the archive, a plain one cannot be, so the two forms are refused with
    // different messages.
    std::string zip = MakeZip({{"a.txt", "a"}});
    // Ten bytes into a directory entry stands the method; 8 is deflate.
    if (isPacked) zip[zip.find("PK\1\2") + 10] = 8;
    // The unpacked size stands 24 bytes into the entry, lowest byte first. For 1 << 30 the four
    // bytes become 0, 0, 0 and 0x40.
    for (int byte = 0; byte < 4; ++byte) zip[zip.find("PK\1\2") + 24 + byte] = char(size >> 8 * byte);
    return zip;
}

// "Row0" uses "Row1" that many times, which uses "Row2", and so on.
void MountTemplatesInEachOther(int templates, int uses) {
    // Every template gets an archive of its own. With two templates and three uses, Row0 brings
    // three of Row1 and nine of Row2, thirteen in all.
    for (int index = 0; index < templates; ++index) {
        std::string xml = fmt::format("<Template name='Row{}'>", index);
        for (int use = 0; use < uses; ++use) xml += fmt::format("<Use template='Row{}'/>", index + 1);
        MountFiles({{fmt::format("Row{}.xml", index), xml + "</Template>"}});
    }
    // The last one uses nothing, so the chain ends in a template that exists.
    MountFiles({{fmt::format("Row{}.xml", templates), fmt::format("<Template name='Row{}'/>", templates)}});
}

void InstantiateTooManyParts() {
    // Fourteen levels stay below the depth at which TemplateDepth is stopped, in Row15. Three uses
    // on each would give 3^14, about 4.8 million, of the last row alone, so the number of parts
    // has to stop it.
    MountTemplatesInEachOther(14, 3);
    Instantiate("Row0", World::Current().Scene());
}

// Each is within its limit, as the rows of a list are.
void InstantiateManyLargeTemplates() {
    std::string parts;
    for (int part = 0; part < 20'000; ++part) parts += "<Object/>";
    MountFiles({{"Row.xml", fmt::format("<Template name='Row'>{}</Template>", parts)}});
    // One row of 20,000 objects is accepted, but eight in the same scene would make more than
    // 160,000, so the limit has to count what the scene already holds.
    for (int row = 0; row < 8; ++row) Instantiate("Row", World::Current().Scene());
}

void InstantiateLargePicturesOfManyArchives() {
    // One picture per archive keeps each far below the limit for a single archive. Only the sum of
    // 25 * 16 MB over the open archives is too much.
    for (int archive = 0; archive < 25; ++archive) MountFiles({{"a.png", LargestPng()}})->Get<Sprite>("a");
}

std::string SkeletonWithBones(int count) {
    // The first bone stands outside the loop because it takes no comma before it. The others are
    // named by the falling count, so 300 gives "first" and then "299" down to "1", without a
    // duplicate key.
    std::string bones = R"("first": {"at": [0, 0]})";
    while (--count > 0) bones += fmt::format(R"(, "{}": {{"at": [0, 0]}})", count);
    return fmt::format(R"({{"bones": {{{}}}}})", bones);
}

std::string SkeletonWithKeys(int count) {
    std::string keys = R"({"time": 0})";
    while (--count > 0) keys += R"(, {"time": 0})";
    std::string animations = fmt::format(R"("wait": {{"duration": 1, "keys": [{}]}})", keys);
    // With "wait" there are nine animations, so 200 keys in each make 1800 in the skeleton.
    for (int more = 1; more < 9; ++more)
        animations += fmt::format(R"(, "{}": {{"duration": 1, "keys": [{}]}})", more, keys);
    return fmt::format(R"({{"bones": {{"arm": {{"at": [0, 0]}}}}, "animations": {{{}}}}})", animations);
}

void ReadDamagedSettings() {
    // The second line lacks its colon. The first pair is well formed, yet "a" must be missing too:
    // nothing is taken from a file that breaks off later. Two questions are asked, and one line is
    // allowed.
    ASSERT_TRUE(Files::Write(Service<Folders>().persistent / "settings.json", "{\"a\": \"1\",\n\"b\" \"2\"}"));
    for (const char* key : {"a", "b"}) EXPECT_FALSE(KeyValueStore::Has(key));
}

// An archive that cannot be opened and a font are damaged as a whole, so the file is their place.
const Damage damages[] = {
    {"Archive", [] { MountPackaged(MakeZip({{"a.txt", "a"}}).substr(0, 40)); }, "", "test.ab: "},
    {"ArchiveEntry", [] { MountPackaged(ZipWithAChangedByte()); }, "<Image sprite='face'/>", "test.ab/face.png: "},
    {"Template", InstantiateADamagedTemplate, "<Use template='Row'/>", "test.ab/Row.xml:3: "},
    {"Skeleton", [] { MountFiles({{"arm.skeleton", "{\n\"bones\": [}"}}); }, "<Skeleton data='arm' animation='wait'/>",
     "test.ab/arm.skeleton: line 2"},
    {"Picture", [] { MountFiles({{"face.png", PngWithoutItsEnd()}}); }, "<Image sprite='face'/>",
     "test.ab/face.png: byte 8: "},
    {"Font", [] { MountFiles({{"Mplus1-Bold.otf", "OTTO and nothing more"}}); }, "<Text text='あい' grow='both'/>",
     "test.ab/Mplus1-Bold.otf: "},
    {"Json", ReadDamagedSettings, "", "settings.json: line 2"},
    {"UnpackedSize", [] { MountPackaged(ZipOfSize(1 << 30, true)); }, "", "test.ab: the archive unpacks to more than"},
    {"PlainSize", [] { MountPackaged(ZipOfSize(1 << 30, false)); }, "", "test.ab: the archive names more bytes than"},
    {"PictureSize", [] { MountFiles({{"face.png", LargePng()}}); }, "<Image sprite='face'/>",
     "test.ab/face.png: byte 8: the picture is too large"},
    {"PictureTexts", [] { MountFiles({{"face.png", PngWithPackedText()}}); }, "<Image sprite='face'/>",
     "test.ab/face.png: byte 33: the picture has packed texts"},
    {"PictureSum", InstantiateManyLargePictures, "", "test.ab/g.png: the archive holds more than"},
    {"PicturesTogether", InstantiateLargePicturesOfManyArchives, "", "test.ab/a.png: the open archives hold more than"},
    {"TemplateDepth", [] { MountTemplatesInEachOther(800, 1); }, "<Use template='Row0'/>",
     "test.ab/Row15.xml:1: <Use> lies within"},
    {"TemplateParts", InstantiateTooManyParts, "", "parts already"},
    {"TemplatesTogether", InstantiateManyLargeTemplates, "", "parts already"},
    {"SkeletonBones", [] { MountFiles({{"arm.skeleton", SkeletonWithBones(300)}}); },
     "<Skeleton data='arm' animation='wait'/>", "test.ab/arm.skeleton: bones: there are more than"},
    {"SkeletonKeys", [] { MountFiles({{"arm.skeleton", SkeletonWithKeys(200)}}); },
     "<Skeleton data='arm' animation='wait'/>", "test.ab/arm.skeleton: animations."},
};

class DamagedContent : public testing::TestWithParam<Damage> {};

TEST_P(DamagedContent, GivesOneLineWithFileAndPlaceAndTheGameGoesOn) {
    std::vector<std::string> lines;
    // Watches from before the damage is provided, so lines from mounting count as well as those
    // from drawing. Lines below a warning are free.
    const LogSink sink([&](LogLevel level, std::string_view text) {
        if (level >= LogLevel::Warn) lines.emplace_back(text);
    });
    const ExpectedError error(GetParam().fileAndPlace);

    GetParam().provide();
    MountArchive("ab/builtin/fonts.ab"); // A placeholder shows its name.
    // The part stands twice, so damage that is met again must not be logged again. The red picture
    // comes last and has to appear in spite of what failed before it.
    Build(fmt::format("<Template name='Test'>{0}{0}<Image size='20 20' color='#FF0000'/></Template>", GetParam().part));
    // A second frame shows whether the complaint returns with every frame.
    for (int frame = 0; frame < 2; ++frame) {
        Step();
        EXPECT_EQ(Snapshot().At({0, 0}), (Color{1, 0, 0}));
    }
    EXPECT_THAT(lines, testing::SizeIs(1));
}

INSTANTIATE_TEST_SUITE_P(, DamagedContent, testing::ValuesIn(damages), [](const auto& row) { return row.param.kind; });

} // namespace
} // namespace orvane::test
