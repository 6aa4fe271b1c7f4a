/*
 * Reads and writes plain structs as JSON without a list of their members in the tests. A broken
 * text fails as a whole and names its line, whereas a well-formed value that does not fit its
 * member leaves that member at its default. Hero has a member of each supported kind, and
 * comparing written texts stands in for comparing structs.
 */
#include "engine/data/JsonValue.h"
#include "engine/data/Record.h"

#include <gmock/gmock.h>

#include <limits>

namespace orvane {
namespace {

enum class Colour : std::uint8_t { None, Red };

struct Blade {
    int edge = 7;
    std::vector<Blade> parts;
};

// Members are written in the order of declaration, and default_ appears as "default" because the
// word is reserved in C++.
struct Hero {
    std::int64_t id = 0;
    std::int16_t level = 1;
    float rate = 0;
    bool default_ = false;
    Colour colour = Colour::None;
    std::string name;
    std::vector<int> skills;
    std::array<int, 2> place{};
    std::optional<std::string> title;
    std::optional<Blade> spare;
    Shared<Blade> blade;
    std::vector<Shared<const Blade>> rack;
    std::map<std::string, int> counts;
};

TEST(Json, WritesAndReadsEveryKindOfMember) {
    const std::string json =
        R"({"id":9007199254740993,"level":-3,"rate":0.1,"default":true,"colour":1,)"
        R"("name":"時\"\\\n\u0001","skills":[1,2],"place":[3,4],"title":"",)"
        R"("blade":{"edge":2,"parts":[{"edge":3,"parts":[]}]},"rack":[null,{"edge":4,"parts":[]}],)"
        R"("counts":{"a":1,"b":2}})";
    const Hero hero = FromJson<Hero>(json).value();
    // This is 2 to the power of 53, plus 1, which a double cannot hold, so whole numbers must not
    // pass through one.
    EXPECT_EQ(hero.id, 9007199254740993);
    EXPECT_EQ(hero.rate, 0.1f);
    EXPECT_EQ(hero.name, "時\"\\\n\x01");
    EXPECT_EQ(hero.blade->parts.at(0).edge, 3);
    // An empty optional is left out of the written text, while an empty Shared within a list is
    // written as null.
    EXPECT_FALSE(hero.spare);
    EXPECT_EQ(ToJson(hero), json);
}

TEST(Json, KeepsDefaultsForWhatItCannotUse) {
    // 40000 is beyond 16 bits, 1e30 beyond 64 bits, 1e300 beyond a float and -1 below the enum's
    // unsigned type. "5x" is refused because only its beginning is a number.
    for (const char* json : {R"({})", R"({"unknown":{"level":5}})", R"({"level":null,"blade":null,"name":null})",
                             R"({"level":40000,"id":1e30,"rate":1e300,"colour":-1})", R"({"level":"5x","default":[]})",
                             R"({"name":{},"skills":3,"title":[],"blade":5,"spare":"x","counts":[]})"})
        EXPECT_EQ(ToJson(FromJson<Hero>(json).value()), ToJson(Hero{})) << json;
}

TEST(Json, ConvertsBetweenPlainKindsInAnyOrder) {
    // The third place has no room in the array and is dropped, and 2.9 is cut to 2, not rounded.
    const Hero hero = FromJson<Hero>(R"({"place":[1,2,3],"name":12,"default":1,"level":2.9,"id":"77"})").value();
    EXPECT_EQ(hero.id, 77);
    EXPECT_EQ(hero.level, 2);
    EXPECT_TRUE(hero.default_);
    EXPECT_EQ(hero.name, "12");
    EXPECT_THAT(hero.place, testing::ElementsAre(1, 2));
}

TEST(Json, RefusesBrokenTextAndNamesTheLine) {
    EXPECT_THAT(FromJson<Hero>("{\n\"id\": 1,\n\"level\": 2 \"rate\": 3\n}").error(), testing::StartsWith("line 3:"));
    // An empty list is sound JSON but no record, and at the top there is no default to fall back
    // on.
    for (const std::string& json :
         std::vector<std::string>{"", " ", "[]", "{", "{\"id\":", "{\"name\":\"a", "{}}", "<html>", "{\"id\":[1,}",
                                  "{\"id\":tru}", std::string(5000, '[')})
        EXPECT_FALSE(FromJson<Hero>(json)) << json;
}

TEST(Json, ASmallTextDoesNotTakeAllMemory) {
    std::string json = "[{}";
    // Makes 990,001 objects from about 3 MB of text, which stays below the limit of a million
    // values, so that the memory limit is met first.
    for (int count = 0; count < 990'000; ++count) json += ",{}";
    EXPECT_THAT(FromJson<std::vector<Hero>>(json + "]").error(), testing::HasSubstr("more than 64 MB"));
    EXPECT_THAT(FromJson<std::vector<Shared<Hero>>>(json + "]").error(), testing::HasSubstr("more than 64 MB"));
    // The extra commas lift the count to about 1,010,000. This limit has to be reported ahead of
    // the syntax error that the empty places would give.
    EXPECT_THAT(FromJson<JsonValue>(json + std::string(20'000, ',')).error(), testing::HasSubstr("1000000 values"));
}

TEST(Json, WritesOnlyWhatCanBeReadAgain) {
    const Hero hero = ConvertRecord<Hero>(Hero{.rate = std::numeric_limits<float>::infinity(), .name = "a\xFF"});
    EXPECT_EQ(hero.rate, 0);
    EXPECT_EQ(hero.name, "a?");
    // These lie at or beyond the edge of 64-bit integers and must come back bit for bit.
    for (const double number : {123456789012345678901.0, -0x1p63, 0x1.123456789ABCDp70, 1e300})
        EXPECT_EQ(FromJson<double>(ToJson(number)), number);
}

TEST(Json, AValueOfAnyFormBecomesARecord) {
    const auto value = FromJson<JsonValue>(R"({"skills":[4,5.5],"blade":{"edge":9},"name":"Tika"})").value();
    EXPECT_EQ(value["skills"][1].Number(), 5.5);
    // Looking inside a missing member gives null again, so a chain of lookups needs no checks
    // between.
    EXPECT_TRUE(value["missing"][3].IsNull());
    EXPECT_EQ(ConvertRecord<Hero>(value).blade->edge, 9);
}

} // namespace
} // namespace orvane
