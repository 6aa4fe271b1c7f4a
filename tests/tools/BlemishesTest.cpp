/*
 * Checks the search for blemishes on small screens built from template snippets. Each snippet is
 * laid over a plain ground in a fresh world, drawn once and searched. One test wants a single
 * complaint that names the faulty node, the other wants silence where a player would see nothing
 * wrong.
 */
#include "tests/support/Blemishes.h"
#include "engine/scene/Node.h"
#include "tests/support/Content.h"
#include "tests/support/Picture.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

std::vector<std::string> BlemishesOf(std::string_view parts) {
    RestartWorld();
    MountArchive("ab/builtin/fonts.ab");
    // The parts go in as an argument and not as part of the format, so braces in them, as in the
    // {0} case, reach the screen unchanged.
    Build(fmt::format(
        "<Template name=\"Screen\"><Image name=\"Ground\" color=\"#FFFFF0\" fit=\"parent\"/>{}</Template>", parts));
    Step();
    return FindBlemishes(Snapshot());
}

TEST(Blemishes, AreFoundAndNamed) {
    // The node to blame is named A in each case. Where two nodes meet, this shows which one is
    // reported: the text on top, the image that hides, but the tap area that is covered. A side of
    // 60 is already too small for a finger, while the 100 by 100 area below draws no such
    // complaint.
    const std::pair<std::string_view, std::string_view> cases[] = {
        {R"(<Text name="A" text="あいうえおかき" size="80 40"/>)", "wider than its box"},
        {R"(<Text name="A" text="あ\nい\nう" size="80 40"/>)", "higher than its box"},
        {R"(<Text name="A" text="あいうえお" at="right 60 0" size="200 40"/>)", "cut off"},
        {R"(<Text name="A" text="あいうえお" size="200 40" scale="0.4"/>)", "too small to read"},
        {R"(<Text name="A" text="うすい" color="#AFC0DC" size="200 40"/>)", "contrast"},
        {R"(<Text name="A" text="KEY_home_001" size="400 40"/>)", "reads"},
        {R"(<Text name="A" text="あと{0}回" size="400 40"/>)", "reads"},
        {R"(<Text name="B" text="下" size="100 40"/><Text name="A" text="上" size="100 40"/>)", "lies over"},
        {R"(<Text text="あいうえお" size="200 40"/><Image name="A" color="#FF0000" at="60 0" size="30 30"/>)",
         "hides a part"},
        {R"(<Image name="A" size="100 100"/>)", "lacks its picture"},
        {R"(<TapArea name="A" size="100 60"/>)", "smaller than a finger"},
        {R"(<TapArea name="A" size="100 100"/><Image color="#FF0000" size="100 100"/>)", "covered"},
    };
    for (const auto& [parts, complaint] : cases)
        EXPECT_THAT(BlemishesOf(parts),
                    ElementsAre(testing::AllOf(HasSubstr("/A "), HasSubstr(std::string(complaint)))))
            << parts;
}

TEST(Blemishes, AreOnlyWhatAPlayerSees) {
    // Several of these would be faults if shown plainly: a 9 by 9 box is too small for its text,
    // but full transparency or the AsMeant tag excuses it, and a running tween excuses a text
    // still small. The last case has escaped signs and a percent sign that must not pass for an
    // unfilled text.
    const std::string_view cases[] = {
        // A dialog hides what lies below, and its shade takes the touches.
        R"(<Text text="下" size="100 40"/><TapArea size="100 100"/><Image color="#FFFFFE" size="900 600"/><Text text="上" size="100 40"/>)",
        R"(<Text text="消えた" size="9 9" opacity="0"/>)",
        R"(<Text text="すすんでいる" size="40 40"><Tween kind="scale" from="0.1" to="1" time="9"/></Text>)",
        R"(<Text text="わざと" size="9 9"><Tag word="AsMeant"/></Text>)",
        R"(<Text text="たろう＿&lt;b>&amp;50%" size="400 40"/>)",
    };
    for (const std::string_view parts : cases) EXPECT_THAT(BlemishesOf(parts), IsEmpty()) << parts;
}

} // namespace
} // namespace orvane::test
