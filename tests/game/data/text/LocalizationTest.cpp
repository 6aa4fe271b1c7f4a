/*
 * Checks the lookup of localized texts by label and by string key, and how Text nodes built from a
 * template fill themselves through it.
 */
#include "game/data/text/Localization.h"

#include "engine/ui/Text.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane {
namespace {

TEST(Localization, FindsATextByLabelAndByExactKey) {
    EXPECT_EQ(Localization::GetText(Labels::KEY_APPVER_01).Source(), "<color=#484F57FF>Version {0}</color>");
    EXPECT_EQ(Localization::GetText(Labels::KEY_MULTI_BATTLE_11).Source(),
              "現在、作成可能なマルチバトルがありません。\n次回開催をお待ちください。");
    EXPECT_EQ(Localization::GetText("KEY_Loading_02_02"), Localization::GetText(Labels::KEY_LOADING_02_02));
    // String keys are matched letter for letter, so the label's capitals do not find the row.
    EXPECT_THROW(Localization::GetText("KEY_APPVER_01"), std::out_of_range);
    EXPECT_THROW(Localization::GetText(static_cast<Labels>(-1)), std::out_of_range);
}

// An inactive text is filled as well, and an unknown key reports an error but leaves the text from
// the template standing.
TEST(Localization, TemplatesFillTheirTextsAtOnceAlsoWhenInactive) {
    const test::ExpectedError unknown("KEY_nowhere");
    const Node& panel = test::Build(R"(
        <Template name="Panel">
          <Text name="Hidden" key="KEY_common_yes" active="false"/>
          <Text name="Misspelt" key="KEY_nowhere" text="そのまま"/>
        </Template>)");
    EXPECT_EQ(panel.Find<Text>("Hidden")->GetText(), "はい");
    EXPECT_EQ(panel.Find<Text>("Misspelt")->GetText(), "そのまま");
}

} // namespace
} // namespace orvane
