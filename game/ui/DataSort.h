#pragma once

#include <algorithm>
#include <functional>
#include <ranges>

namespace orvane {

// Sorts a list by keys; the first key that tells two records apart decides. A key is a field, a getter or a lambda.
// Records that no key tells apart keep their order, and texts go by code point.
//
//     DataSort::Sort(quests, DataSort::Descending(&Quest::status), DataSort::Ascending(&Quest::sort_order));
class DataSort {
public:
    template <class Accessor> struct Key {
        Accessor accessor;
        bool isAsc;
    };

    template <class Accessor> static Key<Accessor> Ascending(Accessor accessor) { return {accessor, true}; }
    template <class Accessor> static Key<Accessor> Descending(Accessor accessor) { return {accessor, false}; }
    template <class Accessor> static Key<Accessor> By(Accessor accessor, bool isAsc) { return {accessor, isAsc}; }

    template <std::ranges::random_access_range List, class... Accessors>
    static void Sort(List& list, const Key<Accessors>&... keys) {
        std::stable_sort(std::ranges::begin(list), std::ranges::end(list), [&](const auto& a, const auto& b) {
            int order = 0;
            ((order = order != 0 ? order : Compare(keys, a, b)), ...);
            return order < 0;
        });
    }

private:
    template <class Accessor, class Record>
    static int Compare(const Key<Accessor>& key, const Record& a, const Record& b) {
        const auto& first = std::invoke(key.accessor, key.isAsc ? a : b);
        const auto& second = std::invoke(key.accessor, key.isAsc ? b : a);
        return first < second ? -1 : second < first ? 1 : 0;
    }
};

} // namespace orvane
