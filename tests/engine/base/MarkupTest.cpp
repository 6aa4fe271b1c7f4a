/*
 * Fills places in marked-up text and checks that plain arguments stay literal while Markup
 * arguments keep their tags.
 */
#include "engine/base/Markup.h"

#include <gtest/gtest.h>

namespace orvane {
namespace {

TEST(Markup, WhatAPlayerTypedIsNeitherTagNorPlace) {
    const Markup line = Format(Markup("<COLOR=#FF0000>{0}</color>と{1}"), "<b>{1}<lt>", 12);
    EXPECT_EQ(line.PlainText(), "<b>{1}<lt>と12");
}

TEST(Markup, OnlyMarkupKeepsItsTagsAndOddPlacesStay) {
    EXPECT_EQ(Format(Markup("{1}{0}{2}{}{x}{"), Markup("<b>a</b>"), 1.5).Source(), "1.5<b>a</b>{2}{}{x}{");
    EXPECT_EQ(Markup("a<b <unknown>").PlainText(), "a<b <unknown>");
}

TEST(Markup, ATextFullOfBracketsTakesNoLongerThanAnother) {
    // Looking for the closing bracket anew from each of the three million opening ones would take
    // trillions of steps.
    const std::string brackets(3'000'000, '<');
    EXPECT_EQ(Markup(brackets + ">").PlainText(), brackets + ">");
}

} // namespace
} // namespace orvane
