/*
 * Gives the UI tests a common ground: archives mounted before each test, callbacks that write to
 * one string, and short ways to look up nodes.
 */
#pragma once

#include "engine/ui/Text.h"
#include "game/ui/InputLock.h"
#include "tests/support/Content.h"
#include "tests/support/TestWorld.h"
#include "tests/support/Touch.h"

#include <gtest/gtest.h>

namespace orvane::test {

// A world with the common looks. Callbacks belong to `owner`, and `Note` makes one that records its running.
class UiTest : public testing::Test {
protected:
    // A fixture that overrides this has to call it before building templates that use the common
    // looks.
    void SetUp() override {
        MountBuiltinArchives();
        for (const char* path : {"ab/ui/common/button/badge.ab", "ab/ui/common/newicon.ab", "ab/ui/common/iconframe.ab",
                                 "ab/ui/common/dialog/confirmdialog.ab"})
            MountArchive(path);
    }

    // Takes any arguments and drops them. Words are parted by a space, as in "event end".
    template <class... Args> Callback<Args...> Note(std::string word) {
        return {&owner, [this, word](Args...) { heard += heard.empty() ? word : " " + word; }};
    }

    // The path must exist, since the result of `Find` is dereferenced. A hidden parent counts too.
    static bool Shows(const Node& root, std::string_view path) { return root.Find(path)->IsActiveInTree(); }
    static std::string TextOf(const Node& root, std::string_view path) { return root.Find<Text>(path)->GetText(); }

    Owner owner;
    std::string heard;
};

} // namespace orvane::test
