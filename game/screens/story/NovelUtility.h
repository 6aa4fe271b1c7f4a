#pragma once

#include <string>

// Parts and chapters are numbered in kanji.
namespace orvane::NovelUtility {

// 三十五 for two digits; any other number digit by digit, as 一〇五.
std::string ChangeNumericWord(int number);
// 第一部 二章
std::string ChapterLabel(int part, int chapter);

} // namespace orvane::NovelUtility
