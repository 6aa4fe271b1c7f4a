/*
 * Checks how the operator's legal texts get into the localized texts. They are set in
 * OperatorSettings before Launch, which puts them in place of their rows, and are then read back
 * through Localization and a Text node.
 */
#include "game/data/settings/OperatorSettings.h"

#include "engine/ui/Text.h"
#include "game/data/text/Localization.h"
#include "tests/game/shell/ShellTest.h"
#include "tests/support/TestWorld.h"

namespace orvane::test {
namespace {

using OperatorSettingsTest = ShellTest;

TEST_F(OperatorSettingsTest, TheLegalTextsReplaceTheirRowsLetterForLetter) {
    // Read before Launch, which replaces the row.
    const std::string sampleCopyright = Localization::GetText(Labels::KEY_COPYRIGHT_01).PlainText();
    OperatorSettings::Legal& legal = OperatorSettings::Get().legal;
    // Tags and placeholder must come out as typed, so the text may not be parsed as markup.
    legal.paidCurrencyNotice = "発行者 <b>{0}</b>";
    legal.termsOfUse = "第1条\n第2条";
    Launch("MyPageScene");

    const Node& line = Build(R"(<Template name="Line" as="Text" key="KEY_copyright_01"/>)");
    EXPECT_EQ(line.Get<Text>()->GetMarkup().PlainText(), legal.copyright);
    EXPECT_NE(legal.copyright, sampleCopyright); // So it came from the file.
    EXPECT_EQ(Localization::GetText(Labels::KEY_QUARTZSHOP_03).PlainText(), legal.paidCurrencyNotice);
    EXPECT_EQ(Localization::GetText(Labels::KEY_TITLE_WARNING_009).PlainText(), legal.termsOfUse);
}

TEST_F(OperatorSettingsTest, ALegalTextThatIsLeftEmptyStaysTheSample) {
    const Markup sample = Localization::GetText(Labels::KEY_COPYRIGHT_01);
    // Empties all legal texts at once, so no row may be replaced by an empty one.
    OperatorSettings::Get().legal = {};
    Launch("MyPageScene");
    EXPECT_EQ(Localization::GetText(Labels::KEY_COPYRIGHT_01), sample);
}

} // namespace
} // namespace orvane::test
