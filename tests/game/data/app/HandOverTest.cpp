/*
 * Checks that the object HandOver keeps for a type survives a change of scene and starts afresh,
 * with its default values, after the return to the title.
 */
#include "game/data/app/HandOver.h"

#include "game/shell/flow/HttpErrorManager.h"
#include "tests/support/Journey.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

struct Note {
    int number = 0;
};

TEST(HandOverStore, OutlivesASceneButNotTheLogin) {
    Journey journey(Start{.scene = "ShopScene"});
    HandOver<Note>().number = 7;
    JumpTo("MyPageScene");
    EXPECT_EQ(HandOver<Note>().number, 7);
    HttpErrorManager::BackToTitleScene();
    EXPECT_EQ(HandOver<Note>().number, 0);
}

} // namespace
} // namespace orvane::test
