/*
 * Buys a story passage and reads it until its reward is announced, as an errand that can be
 * disturbed at its story calls. The final check looks at the quartz on the server, which tells how
 * far the purchase and the reward got.
 */
#include "tests/support/Road.h"
#include "tests/sweep/Errand.h"

#include <gtest/gtest.h>

namespace orvane::test {

namespace {

// Keeps the story's calls and drops archives: novel/buy passes, while a path with novel/ in it
// that also contains .ab does not.
bool IsStoryCall(std::string_view path) {
    return path.contains("novel/") && !path.contains(".ab");
}

const Errands storyErrands{{.name = "BuyAndReadAPassage",
                            .setOut = [](Journey&) { Tap("MenuButton"); },
                            .walk =
                                [](Journey&) {
                                    Tap("NovelButton");
                                    ArriveAt("NovelSelectScene");
                                    StepSeconds(0.4);
                                    TapLabel("第一部 一章 《1》");
                                    TapLabel("購入する");
                                    RunUntil(Reads("クォーツ10個を受け取りました"));
                                },
                            .asks = {"novel/get", "novel/buy", "novel/update"},
                            .disturbs = IsStoryCall,
                            .wayHome = {.buttons = {"SkipArea", "UpperTapArea"}},
                            .check =
                                [](Journey& journey) {
                                    const int quartz = journey.OnServer().freeQuartz;
                                    // 50 means nothing was bought, 20 bought but not yet rewarded,
                                    // 30 bought and rewarded. A reward given twice would make 40
                                    // and fail.
                                    EXPECT_TRUE(quartz == 50 || quartz == 50 - 30 || quartz == 50 - 30 + 10) << quartz;
                                }}};

} // namespace

} // namespace orvane::test
