/*
 * Runs the Python packer over small content folders written for the purpose and compares its
 * complaints and its output with what is expected. Pack is the way in: it packs the folder's
 * content into out and returns what the packer wrote to its error stream, where nothing means
 * success. Tests write files, pack, change something and pack again in the same folder, so
 * leftovers of an earlier step count. The later tests do the same with the sample's content, to
 * which they add rows and mistakes.
 */
#include "engine/data/AssetArchive.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/JsonValue.h"
#include "tests/support/TestWorld.h"

#include <fmt/ranges.h>
#include <gmock/gmock.h>

#include <ranges>
#include <sstream>

namespace orvane {
namespace {

// Whole at both ends, which is enough where the packer checks and copies a picture; there is no
// image between them to decode. The literal is in two pieces because a B straight after \xae would
// be read as a third hex digit.
constexpr std::string_view png = "\x89PNG...IEND\xae"
                                 "B`\x82";

// Gives each test a folder of its own, with the sources in content, the results in out and the
// packer's cache beside them. A test may point project at a copy of the tools.
class Packing : public testing::Test {
protected:
    // The path counts from the content folder. The file stays until it is removed or written
    // again, so a mistake must be taken back before the next one is tried alone.
    void Write(const char* path, std::string_view text) { Files::Write(folder / "content" / path, text).value(); }

    static std::string Drawing(std::string_view inside) {
        return fmt::format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8">{}</svg>)", inside);
    }

    // What the packer complains of.
    std::string Pack() {
        // Runs inside the folder, so content, out, errors and cache are all relative to it. The
        // cache is set there too, or results of other tests and earlier runs could answer for this
        // one.
        const int status = std::system(
            fmt::format("cd '{}' && XDG_CACHE_HOME=cache python3 '{}/tools/pack_content.py' content out 2>errors",
                        folder.string(), project.string())
                .c_str());
        const std::string errors = Files::Read(folder / "errors").value();
        // Holds for each run: the packer must fail when it complains and succeed when it does not.
        // A warning with exit code 0 would fail here.
        EXPECT_EQ(status == 0, errors.empty());
        return errors;
    }

    std::map<std::string, std::int64_t> Versions() {
        std::map<std::string, std::int64_t> versions;
        const auto list = FromJson<JsonValue>(Files::Read(served / "resource_version.json").value()).value();
        for (const JsonValue& file : list["files"].Elements())
            versions[std::string(file["file"].Text())] = file["version"].Integer();
        return versions;
    }

    const std::filesystem::path folder = test::TestFolder();
    // Built from folder, which therefore has to be declared before it.
    const std::filesystem::path served = folder / "out/served/android";
    std::filesystem::path project = ORVANE_SOURCE_DIR;
};

TEST_F(Packing, AChangeRepacksItsArchivesAloneAndGivesThemANewVersion) {
    const auto square = [](const char* colour) {
        return Drawing(fmt::format(R"(<rect width="8" height="8" fill="{}"/>)", colour));
    };
    Write("art/square.svg", square("red"));
    // Two archives depend on a drawing outside their own folders: one cuts a picture from it, the
    // other places it in a drawing. Both must be packed again when it changes, though none of
    // their own files did.
    Write("ab/borrows.ab/borrowed.txt", "icon = art/square.svg crop=0,0,4,2 size=6x3\n");
    Write("ab/places.ab/scene.svg", Drawing(R"(<image href="art/square.svg"/>)"));
    Write("ab/stays.ab/a.txt", "a");
    Write("ab/goes.ab/b.txt", "b");
    ASSERT_EQ(Pack(), "");
    const auto before = Versions();
    // Comparing the time of writing shows whether the archive was left alone; its version could
    // stay the same even if it had been written again.
    const auto packedAt = last_write_time(served / "ab/stays.ab");
    const auto icon =
        AssetArchive::Open(Files::Read(served / "ab/borrows.ab").value(), "borrows.ab").value()->File("icon.png");
    // A PNG has 8 bytes of signature, then 4 for the length and 4 for the name of its first block,
    // so the width begins at byte 16 and the height at 20. They are big-endian: size=6x3 gives 0 0
    // 0 6 and 0 0 0 3. The length 8 is given because the text contains zeros.
    EXPECT_EQ(icon.value().bytes.substr(16, 8), std::string_view("\0\0\0\6\0\0\0\3", 8)); // Width and height.

    Write("art/square.svg", square("blue"));
    Files::Remove(folder / "content/ab/goes.ab");
    ASSERT_EQ(Pack(), "");
    const auto after = Versions();
    EXPECT_NE(after.at("ab/borrows.ab"), before.at("ab/borrows.ab"));
    EXPECT_NE(after.at("ab/places.ab"), before.at("ab/places.ab"));
    EXPECT_TRUE(last_write_time(served / "ab/stays.ab") == packedAt);
    EXPECT_FALSE(after.contains("ab/goes.ab") || Files::Exists(served / "ab/goes.ab"));

    // Without the old output the packer must arrive at the same versions, so they cannot be
    // counters that go on from the last run.
    Files::Remove(folder / "out");
    ASSERT_EQ(Pack(), "");
    EXPECT_EQ(Versions(), after);
}

TEST_F(Packing, AChangeOfTheCodeThatTheContentIsHeldAgainstIsNoticed) {
    // The packer and the two sources it reads are copied, since the test empties one of them and
    // must not touch the real one.
    project = folder / "project";
    const char* const commands = "game/screens/tutorial/commands/CommandTable.cpp";
    for (const char* path : {"tools", "game/framework/script/LuaBorder.cpp", commands}) {
        create_directories((project / path).parent_path());
        copy(std::filesystem::path(ORVANE_SOURCE_DIR) / path, project / path, std::filesystem::copy_options::recursive);
    }
    Write("ab/tutorial/lesson.ab/lesson.lua", "Common.TimeWait(1)");
    ASSERT_EQ(Pack(), "");
    // The script itself has not changed. A packer that skips it for that reason would miss that
    // the commands it calls are gone.
    Files::Write(project / commands, "").value();
    EXPECT_THAT(Pack(), testing::HasSubstr("lesson.lua:1: there is no Common"));
}

TEST_F(Packing, AFaultNamesItsFile) {
    Write("ab/a.ab/borrowed.txt", "# A note\nicon = art/missing.svg\n");
    EXPECT_THAT(Pack(), testing::HasSubstr("a.ab/borrowed.txt:2"));
    // The first mistake is emptied out, so that the next complaint comes from the torn drawing.
    Write("ab/a.ab/borrowed.txt", "");
    Write("ab/a.ab/torn.svg", R"(<svg width="8" height="8"><rect</svg>)");
    EXPECT_THAT(Pack(), testing::HasSubstr("a.ab/torn.svg"));
    Write("ab/a.ab/torn.svg", Drawing("\n<image href=\"art/missing.svg\"/>"));
    EXPECT_THAT(Pack(), testing::HasSubstr("a.ab/torn.svg:2: there is no drawing art/missing.svg"));
    Files::Remove(folder / "content/ab/a.ab/torn.svg");
    Write("ab/a.ab/slices.json", "{\n]");
    Write("ab/a.ab/whole.svg", Drawing(R"(<rect width="8" height="8"/>)"));
    EXPECT_THAT(Pack(), testing::HasSubstr("a.ab/slices.json:2: is no JSON"));
    Files::Remove(folder / "content/ab/a.ab/slices.json");
    for (const auto& [file, text, complaint] : std::initializer_list<std::array<std::string_view, 3>>{
             {"renamed.png", "\xff\xd8\xff", ": is no whole .png file"},
             {"torn.png", png.substr(0, 9), ": is no whole .png file"},
             {"torn.ogg", "OggS", ": is no whole .ogg file"},
             {"torn.webm", "\x1a\x45\xdf\xa3\x88", ": is no whole .webm file"},
             {"script.lua", "Talk {}\nif x then\n", ":3: 'end' expected"},
             {"a.txt~", "", ": the game reads no such files"},
             {"a.skeleton", R"({"bones": {"arm": {"parent": "root"}}})", ": needs the bone root"}}) {
        const std::string path = fmt::format("ab/a.ab/{}", file);
        Write(path.c_str(), text);
        EXPECT_THAT(Pack(), testing::HasSubstr(fmt::format("{}{}", path, complaint)));
        // Removed again, or its complaint would come up with every file after it.
        Files::Remove(folder / "content" / path);
    }
}

TEST_F(Packing, ADrawingThatWouldComeOutWrongIsRefused) {
    // Each row holds a name, what stands inside the drawing and the complaint. An empty complaint
    // means that the drawing must not be mentioned at all.
    const std::array<std::array<const char*, 3>, 10> cases{{
        {"element", "\n<rectt/>", ":2: <rectt> is not drawn; did you mean rect?"},
        {"attribute", R"(<rect fil="red"/>)", ":1: <rect> has no use for fil; did you mean fill?"},
        {"colour", R"(<rect fill="#12345"/>)", R"(:1: fill="#12345" is no colour)"},
        {"gradient", R"-(<rect fill="url(#gone)"/>)-", ":1: #gone is not in the drawing"},
        {"letters", R"(<text style="font-family:Nobody's Hand">A</text>)",
         ":1: the font Nobody's Hand is not installed"},
        {"photo", R"(<image href="photo.png"/>)", ":1: <image> needs a drawing"},
        {"frame", R"(<svg width="9mm"/>)", ""},
        {"notes", R"(<g x:label="1" data-name="2"><x:note/><metadata><any/></metadata></g>)", ""},
        {"itself", R"(<image href="art/itself.svg"/>)", ": places itself"},
        {"torn", "<g>", ":1: cannot be read: mismatched tag"},
    }};
    // All drawings are packed in one run, which also shows that the packer does not stop at the
    // first fault.
    for (const auto& [name, inside, complaint] : cases) Write(fmt::format("art/{}.svg", name).c_str(), Drawing(inside));
    // Written without Drawing, whose fixed size of 8 by 8 would hide the inches.
    Write("art/inches.svg", R"(<svg width="3in" height="2in"></svg>)");
    const std::string complaints = Pack();
    for (const auto& [name, inside, complaint] : cases)
        EXPECT_EQ(complaints.contains(fmt::format("art/{}.svg", name)), *complaint != 0) << complaints;
    for (const auto& [name, inside, complaint] : cases)
        if (*complaint) EXPECT_THAT(complaints, testing::HasSubstr(fmt::format("art/{}.svg{}", name, complaint)));
    EXPECT_THAT(complaints, testing::HasSubstr("art/inches.svg:1: the drawing's size is 3in"));
    Files::Remove(folder / "content/art");

    // Just the left half is filled. A crop that starts at x 4 and is 4 wide therefore finds
    // nothing to see.
    Write("art/square.svg", Drawing(R"(<rect width="4" height="8"/>)"));
    // The drawing is 8 wide, so crop=5,0,8,8 would reach to 13. A crop needs four numbers, and
    // size=8x4 is twice as wide as high where the drawing is square.
    for (const auto& [cut, complaint] : std::initializer_list<std::pair<const char*, const char*>>{
             {"crop=-1,0,8,4 size=16x8", ""},
             {"crop=5,0,8,8", "b.ab/borrowed.txt:1: crop=5,0,8,8 lies outside content/art/square.svg, which has 8 × 8"},
             {"crop=0,0,8", "b.ab/borrowed.txt:1: crop=0,0,8 must be like"},
             {"size=8x4", "b.ab/borrowed.txt:1: size=8x4 has other proportions than the 8 × 8"},
             {"crop=4,0,4,4", "art/square.svg: cannot be drawn: there is nothing to see"}}) {
        Write("ab/b.ab/borrowed.txt", fmt::format("icon = art/square.svg {}\n", cut));
        EXPECT_THAT(Pack(), *complaint ? testing::HasSubstr(complaint) : testing::HasSubstr(""));
    }
}

// Drawing programs declare words of their own, count in millimetres, and name the first class of each drawing alike.
TEST_F(Packing, ADrawingComesOutAsTheProgramThatSavedItMeansIt) {
    // The measure for the test: a red left half and a blue right half, drawn in plain pixels.
    Write("art/plain.svg", Drawing(R"(<path fill="red" d="M0 0h4v8H0z"/><path fill="blue" d="M4 0h4v8H4z"/>)"));
    // Both drawings name a class s1 but fill it differently, so a style that leaked from one into
    // the other would give both the same colour. The viewBox of 1 by 2 is shown at 4 by 8, which
    // makes the path of 1 by 2 fill it. Doubled braces are how fmt writes a single one.
    for (const auto& [name, colour] : {std::pair("left", "red"), std::pair("right", "blue")})
        Write(fmt::format("art/{}.svg", name).c_str(),
              fmt::format(R"(<!DOCTYPE svg [<!ENTITY notes "http://notes.example/">]>
<svg xmlns="http://www.w3.org/2000/svg" xmlns:n="&notes;" width='4px' height="8px" viewBox="0 0 1 2">
<style>.s0,.s1{{fill:{};}}</style><path n:n="1" class="s1 s2" d="M0 0h1v2H0z"/></svg>)",
                          colour));
    // Left stands at x 0 and right at x 4, which together must give the same pixels as plain.
    Write("ab/a.ab/both.svg", Drawing(R"(<image href="art/left.svg"/><image href="art/right.svg" x="4"/>)"));
    Write("ab/a.ab/borrowed.txt", "plain = art/plain.svg\nplain_cut = art/plain.svg crop=4,0,2,4\n"
                                  "cut = art/right.svg crop=0,0,2,4\n");
    ASSERT_EQ(Pack(), "");
    const auto archive = AssetArchive::Open(Files::Read(served / "ab/a.ab").value(), "a.ab").value();
    const auto bytes = [&](const char* name) { return std::string(archive->File(name).value().bytes); };
    // Equal pixels from the same writer give equal files, so whole files can be compared. The two
    // cuts are both 2 by 4 from the blue part, one taken from plain at x 4 and one from right at x
    // 0.
    EXPECT_EQ(bytes("both.png"), bytes("plain.png"));
    EXPECT_EQ(bytes("cut.png"), bytes("plain_cut.png"));
}

TEST_F(Packing, WhatTheCodeAsksForMustBeThere) {
    Write("asked.txt", "# A note\nab/a.ab Screen\nab/a.ab Gone\nweb terms\n");
    Write("ab/a.ab/Screen.xml", R"(<Template name="Screen"/>)");
    Write("ab/builtin/scenes.ab/MyPageScene.xml", R"(<Template name="MyPageScene"/>)");
    Write("ab/tutorial/lesson.ab/tutorialLibrary.lua", "function Shout(line) return line:upper() end");
    Write("ab/tutorial/lesson.ab/lesson.lua", R"(Common.TimeWait(1)
Common.TimeWiat(1)
Talk {}
--[[ What
Comes Next ]] local hint = Shout 'Well ' .. [[Done]]
Common.ChangeScene { next = "MyPagScene" }
Common.WaitCurrentScene "MyPageScene"
local function Lead() Follow(tabel.unpack {}) end
local function Follow() table.insert({}, math.maxx(1)) end
for _, word in ipairs { hint } do word:gsub("a", "b") end
Common.ShowObject {
  templateName = "MyPageScene", y = 1, -- obj = 1
  image = hint, anchr = "x, z = 1" }
local current = "Tika"
Common.ShowFinger { type = "tap" }
)");
    Write("ab/novel/story.ab/story.txt", "I <3 clocks.\n<pi_h0111>\n<br>\n");
    Write("ab/novel/story.ab/illust_0111.png", png);
    Write("ab/builtin/resources.ab/Lottery/table/poem.json",
          R"({"results": [{"keys": ["color"], "values": ["green"]}], "patterns": {"keys": [], "values": []}})");
    Write("ab/unit/enemy/owl.ab/owl.skeleton", R"({"bones": {}, "animations": {"attack": {}}})");
    // One run collects everything, so no mistake may keep the packer from reporting the others.
    const std::string complaints = Pack();
    for (const char* complaint : {
             "owl.skeleton: needs the bone target",
             "owl.skeleton: needs the animation wait",
             "owl.skeleton: needs the event \"attack\" in attack",
             "asked.txt:3: ab/a.ab has no Gone",
             "asked.txt:4: web has no terms",
             "lesson.lua:2: there is no Common.TimeWiat; did you mean TimeWait?",
             "lesson.lua:3: there is no Talk",
             "lesson.lua:6: there is no scene MyPagScene; did you mean MyPageScene?",
             "lesson.lua:8: there is no Follow",
             "lesson.lua:8: there is no tabel; did you mean table?",
             "lesson.lua:9: table.insert is kept from scripts",
             "lesson.lua:9: there is no math.maxx; did you mean max?",
             "lesson.lua:10: no text has the function gsub",
             "lesson.lua:13: Common.ShowObject has no use for anchr; did you mean anchor?",
             "story.txt:2: <pi_h0111> needs illust_00111",
             "story.txt:3: the only markup is a picture",
             "poem.json: the row {'keys': ['color'], 'values': ['green']} has green, which is none of blue, gold",
             "poem.json: must have weights for each of def_r3_new",
             "Lottery/table/tap_tbl1.json: is missing",
         })
        EXPECT_THAT(complaints, testing::HasSubstr(complaint));
    // The other side of the test: lines that are right must not be named. Without it, a packer
    // that complains of every line would pass.
    EXPECT_THAT(complaints, testing::Not(testing::ContainsRegex(
                                "asked.txt:2|Library.lua|lesson.lua:([1457]|12|14|16):|story.txt:1")));
}

TEST_F(Packing, AnAddressThatNoPlayerCouldReachIsRefused) {
    // Writes a list with one server made of the given fields and packs. The file is written anew
    // each time, so no call sees the fields of the one before.
    const auto complaints = [this](std::string_view server) {
        Write("ab/builtin/resources.ab/ConnectConfig/connect.json",
              fmt::format(R"({{"serverList": [{{{}}}], "isConnection": 1}})", server));
        return Pack();
    };
    // Stays the same for all calls, so that the complaints can come from the server list alone.
    Write("ab/builtin/resources.ab/Settings/operator.json",
          R"({"deviceBackupSecret": "", "pushToken": "", "cloudPush": {}, "officialSiteUrl": "",
              "migrationHelpUrl": "", "newsUrl": "", "legal": {}})");
    EXPECT_EQ(complaints(R"("name": "cbt", "api": "", "cdn": "")"), "");
    EXPECT_EQ(complaints(R"("name": "cbt", "api": "https://a.example/api/", "cdn": "https://b.example/")"), "");
    // Both addresses must end in a slash. The api without one is refused, and so is an api that
    // comes without a cdn. Last, a list that does not name the server cbt is refused.
    EXPECT_THAT(complaints(R"("name": "cbt", "api": "https://a.example/api", "cdn": "https://b.example/")"),
                testing::HasSubstr("connect.json: api 'https://a.example/api' must"));
    EXPECT_THAT(complaints(R"("name": "cbt", "api": "https://a.example/api/")"), testing::HasSubstr("cdn '' must"));
    EXPECT_THAT(complaints(R"("name": "other")"), testing::HasSubstr("needs a server named \"cbt\""));
}

TEST_F(Packing, TwoDifferentAssetsOfOneNameAreRefusedOutsideTheArchivesOfRecords) {
    // Archives under ab/unit may use one name for different things. Elsewhere two archives may
    // share a name as long as the content is the same; once two.ab differs, the complaint names
    // both files.
    Write("ab/unit/first.ab/note.txt", "first");
    Write("ab/unit/second.ab/note.txt", "second");
    Write("ab/one.ab/note.txt", "same");
    Write("ab/two.ab/note.txt", "same");
    EXPECT_EQ(Pack(), "");
    Write("ab/two.ab/note.txt", "other");
    EXPECT_THAT(Pack(), testing::AllOf(testing::HasSubstr("one.ab/note.txt"), testing::HasSubstr("two.ab/note.txt")));
}

TEST_F(Packing, ARowThatDoesNotFitIsRefusedWithItsFileAndLine) {
    // A small set of tables that uses each kind of rule. A name at the margin opens a table or,
    // under Codes, a list of codes. Indented lines give a column and what it may hold, and those
    // with a capital are rules over whole rows: Needs asks for rows elsewhere, Once forbids a
    // repeated pair, Rises wants growing numbers, Counts wants no gaps.
    Write("columns.txt", R"(
Codes
  reward    1 coins, 3 an item: item

item
  item_id   key
  icon      asset of ab/icons.ab: {icon}
  kind      1 food, 2 tool
  users     list of hero
  size      scale
  Given     kind: hero.likes

hero
  hero_id   key
  likes     whole
  Needs     level hero_id at=1|3

level
  hero_id   hero
  at        count
  Once      hero_id at
  Rises     at

gift
  type      reward
  id        as type says
  after     gift.type or 0

quest
  quest_id  key
  before    quest or 0
  start     time
  end       time after start
  place     point
  heroes    some of hero
  Counts    quest_id
  Ends      before
  Has       before=0
)");
    Write("ab/icons.ab/apple.txt", "");
    // The address must be decoded before the file is looked for, as %20 stands for a space. The
    // second picture does not exist, but it stands in an HTML comment and must not be missed.
    Write("web/pages/news.html", "<img src=\"../spring%20banner.png\">\n<!-- <img src=\"autumn.png\"> -->");
    Write("web/spring banner.png", png);
    // Tables that keep all the rules, as the ground for one mistake at a time. In gift, type 3
    // makes id an item, so 1 is looked up there; type 1 is coins and takes no id; its after of 3
    // refers to the type of the other row.
    const std::map<std::string, std::string> good{
        {"item", "item_id\ticon\tkind\tusers\n1\tapple\t1\t[7]\n2\tapple\t2\t\n"},
        {"hero", "hero_id\tlikes\n7\t1\n"},
        {"level", "hero_id\tat\n7\t1\n7\t2\n"},
        {"gift", "# A note\ntype\tid\tafter\n3\t1\t0\n1\t\t3\n"},
        {"quest", "quest_id\tbefore\tstart\tend\tplace\theroes\n1\t0\t5\t6\t{\"x\":1,\"y\":2}\t[7]\n"}};
    const auto writeTables = [&] {
        for (const auto& [name, text] : good) Write(fmt::format("tables/{}.tsv", name).c_str(), text);
    };
    writeTables();
    ASSERT_EQ(Pack(), "");

    for (const auto& [table, text, complaint] : std::initializer_list<std::array<const char*, 3>>{
             {"gift", "type\tid\n3\t9\n", "gift.tsv:2: id '9' is in no row of item"},
             {"gift", "type\tid\n1\t\n3\t2\n", "gift.tsv:3: id '2' is of no use"},
             {"gift", "type\tid\n4\t1\n", "gift.tsv:2: type '4' is none of 1 coins"},
             {"gift", "type\tafter\n1\t2\n", "gift.tsv:2: after '2'"},
             {"gift", "typ\n1\n", "gift.tsv:1: there is no column 'typ'"},
             {"gift", "type\n1\t2\n", "gift.tsv:2: has more cells"},
             {"gift", "type\tid\n1\t\"two\nlines\"\n", "gift.tsv:2: has a line break"},
             {"gift", "type\tid\n1\t\x82\xa0\n", "gift.tsv:2: is not UTF-8"},
             {"item", "item_id\ticon\tkind\tusers\n1\tpear\t1\t[7,8]\n",
              "item.tsv:2: users '[7,8]' is in no row of hero"},
             {"item", "item_id\ticon\tkind\tsize\n1\tapple\t1\t05\n", "item.tsv:2: size '05' must be a number"},
             {"item", "item_id\ticon\tkind\n1\tpear\t1\n", "item.tsv:2: icon 'pear' needs pear in ab/icons.ab"},
             {"item", "item_id\ticon\tkind\n1\tapple\t1\n1\tapple\t1\n",
              "item.tsv:3: has the same item_id 1 as line 2"},
             {"hero", "hero_id\tlikes\n7\t1\n8\tx\n", "hero.tsv:3: likes 'x' must be a whole number"},
             {"hero", "hero_id\tlikes\n7\t3000000000\n", "'3000000000' must be a whole number from 0 to 2147483647"},
             {"hero", "hero_id\tlikes\n7 1\n", "the line has 1 of 2 cells, so a tab may be missing"},
             {"hero", "hero_id\tlikes\n7\t1\n8\t1\n", "hero.tsv:3: needs a row in level with hero_id 8 and at 1 or 3"},
             {"level", "hero_id\tat\n7\t1\n7\t1\n", "level.tsv:3: has the same hero_id 7 and at 1 as line 2"},
             {"level", "hero_id\tat\n7\t3\n7\t1\n", "level.tsv:3: at 1 must be above 3, that of line 2"},
             {"quest", "", "quest.tsv:1: must name its columns"},
             {"quest", "quest_id\tend\n1\t0\n", "quest.tsv:2: end '0' must be after start"},
             {"quest", "quest_id\tplace\n1\t[1,2]\n", "quest.tsv:2: place '[1,2]' must be like"},
             {"quest", "quest_id\theroes\n1\t[]\n", "quest.tsv:2: heroes '[]' must be a list"},
             {"quest", "quest_id\tbefore\n1\t0\n3\t0\n", "quest.tsv:3: quest_id 3 needs a row with the quest_id 2"},
             {"quest", "quest_id\tbefore\n1\t2\n2\t1\n", "quest.tsv:3: before leads in a circle: 2, 1, 2"},
             {"quest", "quest_id\tbefore\n1\t1\n", "quest.tsv: needs a row with the before 0"},
             {"heroes", "hero_id\n", "heroes.tsv: there is no table"}}) {
        Write(fmt::format("tables/{}.tsv", table).c_str(), text);
        EXPECT_THAT(Pack(), testing::HasSubstr(complaint));
        // The last row adds a table that columns.txt does not describe. Writing the good tables
        // again would not remove it.
        Files::Remove(folder / "content/tables/heroes.tsv");
        writeTables();
    }
    Files::Remove(folder / "content/tables/quest.tsv");
    EXPECT_THAT(Pack(), testing::HasSubstr("quest.tsv: is missing"));
    writeTables();
    Write("web/pages/news.html", "\n<img src=\"../baner.png\">");
    EXPECT_THAT(Pack(), testing::HasSubstr("news.html:2: there is no file ../baner.png"));
}

TEST_F(Packing, ColumnsMustFitEachOtherAndWhatTheyName) {
    // Here the rules tie columns to each other: a height is bounded by the greatest or least of
    // another table, Alike wants one kind for each group, Some wants a price unless the kind is 2,
    // and When limits the steps for that kind. A map's stages must equal the number of its stage
    // rows.
    Write("columns.txt", R"(
offer
  offer_id     key
  group        count
  kind         1 plain, 2 steps
  price other  whole
  steps        list of count
  name         text with {0} up to 5 wide
  attacks      each mode of attack
  height       up to rank.height, the least for kind=2
  icon         asset of ab/icons.ab: {icon}=8x4
  Alike        group kind
  Some         price other, unless kind=2
  When         kind=2: steps 1 to 2 of count

attack
  attack_id    key
  mode         1 fast, 2 slow

rank
  height       count

map
  map_id       key
  size_w       1 to 9
  size_h       1 to 9
  stages       rows of stage, same map_id

stage
  map_id       map
  x            x on map
  bends        points on map
)");
    // Without a width and height the size comes from the viewBox, here 8 by 4, which is what the
    // icon column asks for. The other drawing is 8 by 8 and does not fit.
    Write("ab/icons.ab/wide.svg",
          R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0,0,8,4"><path d="M0 0h8v4z"/></svg>)");
    Write("ab/icons.ab/square.svg", Drawing(R"(<rect width="8" height="8"/>)"));
    // The modes are 1, 2 and 2, so the attacks 1 and 2 or 3 and 1 cover each mode, while 2 and 3
    // leave out the first.
    Write("tables/attack.tsv", "attack_id\tmode\n1\t1\n2\t2\n3\t2\n");
    Write("tables/rank.tsv", "height\n20\n60\n");
    const auto pack = [&](std::string_view offers, std::string_view maps, std::string_view stages) {
        constexpr auto head = "offer_id\tgroup\tkind\tprice\tsteps\tname\tattacks\theight\ticon\n";
        Write("tables/offer.tsv", fmt::format("{}{}", head, offers));
        Write("tables/map.tsv", fmt::format("map_id\tsize_w\tsize_h\tstages\n{}", maps));
        Write("tables/stage.tsv", fmt::format("map_id\tx\tbends\n{}", stages));
        return Pack();
    };
    // These values stand right on the limits. The map is 3 wide and 2 high at 512 each: x may go
    // up to 3 * 512 - 128 = 1408, and a bend up to y = 2 * 512 = 1024. The heights are 60, the
    // greatest of rank, and 20, the least, which applies to kind 2.
    EXPECT_EQ(pack("1\t1\t1\t5\t\tFor {0}\t[1,2]\t60\twide\n2\t2\t2\t0\t[5]\t\t[3,1]\t20\twide\n", "1\t3\t2\t1\n",
                   "1\t1408\t[{\"x\":0,\"y\":1024}]\n"),
              "");
    // The same values one step too far: 61 and 21 for the heights, 1025 for the bend, three steps
    // where two are allowed. The third name has 7 full-width letters for a box of 5. Offers 1 and
    // 2 share group 1 but not the kind.
    const std::string complaints =
        pack("1\t1\t1\t0\t\tFor {1}\t[2,3]\t61\twide\n2\t1\t2\t0\t[1,2,3]\t#REF!\t[1]\t21\tsquare\n"
             "3\t3\t1\t1\t\t時計の鐘が鳴る\t[1,2]\t60\twide\n",
             "1\t3\t2\t2\n2\t0\t2\t0\n", "1\t0\t[{\"x\":0,\"y\":1025}]\n");
    for (const char* complaint : {
             "offer.tsv:2: needs a number above 0 in one of price, other",
             "offer.tsv:2: name 'For {1}' must be plain text, but for {0}",
             "offer.tsv:2: attacks '[2,3]' needs one of each mode: 1, 2",
             "offer.tsv:2: height '61' must be at most 60, the height of rank",
             "offer.tsv:3: kind must be 1, as in line 2 with the same group",
             "offer.tsv:3: steps '[1,2,3]' may have 1 to 2, since kind is 2",
             "offer.tsv:3: name '#REF!' must be plain text",
             "offer.tsv:3: height '21' must be at most 20",
             "offer.tsv:4: name '時計の鐘が鳴る' is too long for its box, which takes 5 full-width letters",
             "offer.tsv:3: icon 'square' needs square in ab/icons.ab with 8x4 pixels; content/ab/icons.ab/square.svg",
             "map.tsv:2: stages '2' must be 1, as many as stage has for the map_id",
             "map.tsv:3: size_w '0' must be a whole number from 1 to 9",
             "stage.tsv:2: x '0' must be from 128 to 1408, or the edge of the map hides a part of the stage",
             "stage.tsv:2: bends '[{\"x\":0,\"y\":1025}]' lies outside the map",
         })
        EXPECT_THAT(complaints, testing::HasSubstr(complaint));
}

TEST_F(Packing, ACueThatWouldBeSilentIsRefused) {
    // A real clip is needed, because the packer compares the end of a loop with its length.
    const std::string clip = Files::Read(ORVANE_SOURCE_DIR "/sample/content/sound/effects/ui_decide.ogg").value();
    Write("ab/sound/a.ab/one.ogg", clip);
    Write("ab/unit/ch/b_voice.ab/cry.ogg", clip); // Perhaps not open when the other hero speaks.
    Write("ab/unit/ch/a_voice.ab/main.txt", "call one\nshout cry\n");
    Write("ab/sound/a.ab/sheet.txt", "good one gain=0.5 control0=0.1:0,0.2:1 loop=0..1000 # A note\n"
                                     "long one loop=0..9999999\ncomma one gain=0,5\n  # Another\n"
                                     "fall one control0=0.2:1,0.1:0\n");
    const std::string complaints = Pack();
    EXPECT_THAT(complaints, testing::HasSubstr("sheet.txt:2: loop=0..9999999 must have 1000 frames and end within"));
    EXPECT_THAT(complaints, testing::HasSubstr("sheet.txt:3: is no cue"));
    EXPECT_THAT(complaints, testing::HasSubstr("sheet.txt:5: 0.2:1,0.1:0 must rise"));
    EXPECT_THAT(complaints, testing::HasSubstr("main.txt:2: there is no clip cry"));
    EXPECT_THAT(complaints, testing::Not(testing::ContainsRegex("sheet.txt:[14]|main.txt:1")));
}

TEST_F(Packing, WhatASpreadsheetAddsToATableIsTakenAway) {
    Write("columns.txt", "note\n  id  key\n  text  text\n");
    // Has a byte order mark, quoted cells, doubled quotes, Windows line ends and a row of nothing
    // but a tab. In the result the mark, the outer quotes and the trailing tabs are gone, and the
    // empty row keeps its place, so line numbers do not move.
    Write("tables/note.tsv", "\xef\xbb\xbfid\ttext\r\n\"# One, or two\"\t\r\n\t\r\n1\t\"He said \"\"No, no\"\"\"\r\n");
    ASSERT_EQ(Pack(), "");
    EXPECT_EQ(Files::Read(folder / "out/tables/note.tsv").value(),
              "id\ttext\n# One, or two\n\n1\tHe said \"No, no\"\n");

    // The source is unchanged, yet the packer must notice that its own output was altered and
    // write it again.
    Write("../out/tables/note.tsv", "edited by mistake");
    ASSERT_EQ(Pack(), "");
    EXPECT_THAT(Files::Read(folder / "out/tables/note.tsv").value(), testing::StartsWith("id"));
}

TEST_F(Packing, ATemplateMayUseOnlyWhatThereIs) {
    // Describes the elements and the kind of value that each attribute takes. Image takes over the
    // attributes of Part, and an indented line continues the one above.
    Write("elements.txt", "Part: name at=place\n    size=vector\nObject < Part:\nImage < Part: sprite=picture "
                          "digits=digits text=markup\nUse: template=template\n");
    Write("ab/a.ab/panel.png", png);
    // Since Plate is built as an Image, a Use of it may set an Image's attributes such as sprite,
    // but not label, which Image lacks.
    Write("ab/a.ab/Plate.xml", R"(<Template name="Plate" as="Image" sprite="panel"/>)");
    for (const auto& [element, complaint] : std::initializer_list<std::pair<const char*, const char*>>{
             {R"(<Image sprite='panel' size="3 4"/><Use template="Plate" sprite="panel"/>)", ""},
             {R"(<Image sprite="panl"/>)", R"(B.xml:2: <Image> sprite="panl" names no picture; did you mean panel?)"},
             {R"(<Image att="top"/>)", "B.xml:2: <Image> has no use for att; did you mean at?"},
             {R"(<Image size="3px"/>)", R"(B.xml:2: <Image> size="3px" must be one or two numbers)"},
             {R"(<Image at="topleft 3 4"/>)", R"(B.xml:2: <Image> at="topleft 3 4" must be like top-left)"},
             {R"(<Image digits="panel"/>)", R"(B.xml:2: <Image> digits="panel" needs the pictures panel0, panel1)"},
             {R"(<Image text="&lt;colr=#FFFFFF>A"/>)", "has the unknown tag <colr=#FFFFFF>"},
             {R"(<Use template="B"/>)", "B.xml: uses itself"},
             {R"(<Use template="Plate" label="A"/>)", "B.xml:2: <Use> has no use for label"},
             {R"(<Imag/>)", "B.xml:2: <Imag> is no known element; did you mean Image?"},
             {R"(<Image>)", "B.xml:3: </Template> cannot end <Image> of line 2"}}) {
        Write("ab/a.ab/B.xml", fmt::format("<Template name=\"B\">\n{}\n</Template>", element));
        const std::string complaints = Pack();
        if (*complaint)
            EXPECT_THAT(complaints, testing::HasSubstr(complaint));
        else
            EXPECT_EQ(complaints, "");
    }
}

// The sample's content with changes. One mistake at least keeps the packer from drawing all of it.
class SamplePacking : public Packing {
protected:
    using Cells = std::map<std::string, std::string>;

    // Links to the files instead of copying them, which keeps the set-up short. For cp -s the
    // source has to be an absolute path.
    SamplePacking() {
        EXPECT_EQ(std::system(fmt::format("cp -rs {}/sample/content {}", ORVANE_SOURCE_DIR, folder.string()).c_str()),
                  0);
    }

    // Appends a copy of each row with that cell, changed as told; "+100" is added to the number.
    void CopyRows(std::string_view table, const std::string& column, std::string_view value, const Cells& changes) {
        // Lines that are empty or notes are passed over. The first line left is the header, which
        // gives the columns their places and is not copied itself, as long as the value differs
        // from the column's name.
        const std::string path = fmt::format("tables/{}.tsv", table);
        std::string text = Files::Read(folder / "content" / path).value();
        std::vector<std::string> columns;
        // The stream has its own copy of the text, so rows can be appended to text inside the loop
        // and are not read again.
        std::istringstream lines(text);
        int copied = 0;
        for (std::string line; std::getline(lines, line);) {
            if (line.empty() || line.starts_with('#')) continue;
            std::vector<std::string> cells;
            for (const auto cell : std::views::split(line, '\t')) cells.emplace_back(cell.begin(), cell.end());
            if (columns.empty()) columns = cells;
            // A row may leave out its last cells. They are filled up so that a change can reach
            // any column.
            cells.resize(columns.size());
            const auto cell = [&](const std::string& name) -> std::string& {
                // For a name that is not in the header the index equals the number of columns, and
                // at throws.
                return cells.at(std::ranges::find(columns, name) - columns.begin());
            };
            if (cell(column) != value) continue;
            for (const auto& [name, to] : changes)
                cell(name) = to.starts_with('+') ? std::to_string(std::stoi(cell(name)) + std::stoi(to)) : to;
            text += fmt::format("{}\n", fmt::join(cells, "\t"));
            ++copied;
        }
        // If the sample drops the row a test builds on, this says so, where the test would
        // otherwise go on without its copy.
        EXPECT_GT(copied, 0) << path;
        Write(path.c_str(), text);
    }

    // A map is spread over four tables that all carry its id, and a copy needs the rows of each to
    // be complete.
    void CopyMap(std::string_view from, const std::string& to) {
        for (const char* table : {"map", "map_stage", "map_route", "stage_battle"})
            CopyRows(table, "map_id", from, {{"map_id", to}});
    }

    void CopyQuest(std::string_view from, const std::string& to, Cells changes) {
        // insert keeps an entry that is already there, so a quest_id among the changes would win
        // over the parameter.
        changes.insert({"quest_id", to});
        CopyRows("master_quest", "quest_id", from, changes);
        CopyRows("quest_reward", "quest_id", from, {{"quest_id", to}});
        // Missions have ids of their own that must not repeat. For the quest 9001 each is raised
        // by 900100.
        CopyRows("master_quest_mission", "quest_id", from, {{"quest_id", to}, {"quest_mission_id", "+" + to + "00"}});
    }

    void Replace(const char* path, std::string_view old, std::string_view with) {
        std::string text = Files::Read(folder / "content" / path).value();
        const std::size_t place = text.find(old);
        // Leaves this method and not the test, which then goes on with the file unchanged. Just
        // the first place that matches is replaced.
        ASSERT_NE(place, std::string::npos) << path << " lacks " << old;
        Write(path, text.replace(place, old.size(), with));
    }

    std::vector<std::string> Complaints() {
        std::vector<std::string> lines;
        for (const auto line : std::views::split(Pack(), '\n'))
            if (!line.empty()) lines.emplace_back(line.begin(), line.end());
        return lines;
    }
};

TEST_F(SamplePacking, ANewSeasonPassesAndItsMistakesDoNot) {
    // Up to the news page these are correct additions: a map, a quest, a character with voices and
    // a draw. They must bring no complaint, which the closed list at the end makes sure of.
    CopyMap("103", "9001");
    CopyQuest("103", "9001", {{"map_id", "9001"}, {"pre_quest_id", "101"}, {"name", "春の鐘"}});
    copy(folder / "content/ab/unit/ch/tika.ab", folder / "content/ab/unit/ch/rosa.ab",
         std::filesystem::copy_options::recursive);
    copy(folder / "content/ab/unit/ch/tika_icon.ab", folder / "content/ab/unit/ch/rosa_icon.ab",
         std::filesystem::copy_options::recursive);
    CopyRows("master_character", "character_id", "1011",
             {{"character_id", "9011"}, {"resource_path", "ab/unit/ch/rosa.ab"}, {"name", "ロサ"}});
    CopyRows("master_character_voice", "character_id", "1011",
             {{"character_id", "9011"}, {"character_voice_id", "+800000"}});
    CopyRows("gacha_rate", "pool", "2", {{"pool", "9"}});
    CopyRows("gacha_rate", "character_id", "1011", {{"pool", "+10"}, {"character_id", "9011"}});
    CopyRows("gacha", "gacha_group", "2", {{"gacha_id", "+9000"}, {"gacha_group", "90"}, {"pool", "9"}});
    Write("web/pages/news.html", R"(<link rel='stylesheet' href='style.css'><img src="../banners/story%2Epng">)");

    // From here on come the mistakes. This quest is put on a map that is not one of a quest.
    CopyQuest("103", "9002", {{"map_id", "5001"}});
    CopyMap("101", "9003");
    // The route to stage 3 now starts from stage 3 itself, so no other stage leads there. With the
    // x of 0 below, the map 9003 gives two complaints.
    Replace("tables/map_route.tsv", "\n9003\t2\t3", "\n9003\t3\t3");
    Replace("tables/map_stage.tsv", "\n9003\t3\t3\t2\t1045\t683", "\n9003\t3\t3\t2\t0\t683");
    // Three complaints come from this copy: its group has no single draw, its pool has no row with
    // a pickup, and a draw of 11 needs a bonus_count.
    CopyRows("gacha", "gacha_id", "202",
             {{"gacha_id", "9902"}, {"gacha_group", "92"}, {"pool", "1"}, {"bonus_count", "0"}});
    CopyRows("gacha", "gacha_id", "401", {{"gacha_id", "9401"}, {"gacha_group", "94"}, {"bonus_material_id", "0"}});
    CopyRows("rest_bonus", "rank", "1", {{"rank", "9001"}, {"number", "2000000000"}});
    CopyRows("master_buff", "buff_id", "1011", {{"buff_id", "9011"}, {"type", "999"}});
    CopyRows("arena_neighbour", "user_id", "1", {{"user_id", "9001"}});
    const auto says = [](const char* text) { return testing::HasSubstr(text); };
    // Each complaint must match one entry and none may be left over, in whatever order they come.
    // A false alarm about the correct season therefore fails the test too.
    EXPECT_THAT(
        Complaints(),
        testing::UnorderedElementsAre(
            says("needs a row in map with map_id 5001 and map_type 1 (a quest's)"),
            says("no map_route leads to the stage_id 3 from where stage_type is 2"),
            says("position_x '0' must be from 128"),
            says("needs a row in gacha with gacha_group 92 and number 1 (one draw)"),
            says("needs a row in gacha_rate with pool 1 and pickup_flag 1"),
            says("bonus_count '0' is none of 5 paid plays earn a free one, since gacha_type is 2 and number is 11"),
            says("bonus_material_id '0' is in no row of master_material, since gacha_type is 4"),
            says("number '2000000000' must be a whole number from 1 to 99999999"),
            says("type '999' is no BUFF_TYPE; game/server/CommonConstant.h lists them, since kind is 1"),
            says("user_id '9001' must be from 1 to 12, to count the rows of neighbour")));

    // With the header alone there is no neighbour left for the arena to refer to.
    Write("tables/neighbour.tsv", "name\n");
    EXPECT_THAT(Complaints(), testing::Contains(says("neighbour.tsv: needs a row with the name")));
}

// Whatever stands between code marks and is whole.
TEST_F(SamplePacking, EveryExampleOfTheContentPagesPassesAsItStands) {
    int examples = 0;
    // A text that begins with <Template is a whole file named Welcome, and a skeleton is whole as
    // well. A loose element is wrapped in a template named after its number.
    const auto add = [&](std::string_view text, bool isSkeleton) {
        const std::string name = text.starts_with("<Template") ? "Welcome" : fmt::format("Example{}", ++examples);
        const std::string path = fmt::format("ab/examples.ab/{}.{}", name, isSkeleton ? "skeleton" : "xml");
        const bool isWhole = isSkeleton || name == "Welcome";
        Write(path.c_str(),
              isWhole ? std::string(text) : fmt::format("<Template name=\"{}\">{}</Template>", name, text));
    };
    const std::filesystem::path docs = std::filesystem::path(ORVANE_SOURCE_DIR) / "docs";
    std::vector<std::filesystem::path> pages{docs / "content.md"};
    for (const auto& page : std::filesystem::directory_iterator(docs / "content")) pages.push_back(page.path());
    for (const std::filesystem::path& page : pages) {
        bool isBlock = false;
        // Splitting at the fences gives prose and blocks in turn, beginning with prose, which is
        // why isBlock changes after each part. The fences of a page must come in pairs, or all
        // that follows is taken for the opposite.
        for (const auto part : std::views::split(Files::Read(page).value(), std::string_view("```"))) {
            const std::string_view text(part.begin(), part.end());
            if (isBlock && (text.starts_with("xml\n") || text.starts_with("json\n")))
                add(text.substr(text.find('\n') + 1), text.starts_with("json"));
            // Within prose the same is done with single marks. A piece counts if it starts with <
            // and a capital, ends with > and contains />: <Image sprite="a"/> is tried, while a
            // mere <Image> is a name and left out.
            if (!isBlock)
                for (const auto code : std::views::split(text, '`')) {
                    const std::string_view element(code.begin(), code.end());
                    const bool isElement = element.size() > 1 && element[0] == '<' && std::isupper(element[1]);
                    if (isElement && element.ends_with('>') && element.contains("/>")) add(element, false);
                }
            isBlock = !isBlock;
        }
    }
    // Guards the search itself: if the pages move or are written in another way, hardly any
    // example would be found and the test would pass for nothing.
    EXPECT_GT(examples, 30);
    Write("ab/examples.ab/Mistake.xml", R"(<Template name="Mistake"><Image sprite="gone"/></Template>)");
    // The planted mistake must be the single complaint. That shows both that the folder was
    // checked and that the examples beside it passed.
    EXPECT_THAT(Complaints(), testing::ElementsAre(testing::HasSubstr("Mistake.xml:1: <Image> sprite=\"gone\"")));
}

} // namespace
} // namespace orvane
