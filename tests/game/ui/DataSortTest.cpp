/*
 * Sorts four shared rows through DataSort with varying keys and compares the joined names, so one
 * string shows the whole order.
 */
#include "game/ui/DataSort.h"

#include "engine/base/Shared.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

struct Row {
    std::string name;
    int status;
    int order;
};

template <class... Keys> std::string Sorted(Keys... keys) {
    std::vector<Shared<Row>> rows;
    for (const Row& row : {Row{"ア", 1, 2}, {"い", 2, 9}, {"z", 1, 1}, {"あ", 2, 3}})
        rows.push_back(MakeShared<Row>(row));
    DataSort::Sort(rows, keys...);
    std::string names;
    for (const auto& row : rows) names += row->name;
    return names;
}

TEST(DataSort, TheFirstKeyThatDiffersDecidesAndEqualsKeepTheirOrder) {
    EXPECT_EQ(Sorted(DataSort::Descending(&Row::status), DataSort::Ascending(&Row::order)), "あいzア");
    // Keys that tie leave rows in insertion order: い comes before あ, and ア before z.
    EXPECT_EQ(Sorted(DataSort::Descending(&Row::status)), "いあアz");
    // Names compare by their UTF-8 bytes, so z (0x7A) precedes the kana.
    EXPECT_EQ(Sorted(DataSort::Ascending([](const auto& row) { return row->name; })), "zあいア");
    EXPECT_EQ(Sorted(), "アいzあ");
}

} // namespace
} // namespace orvane::test
