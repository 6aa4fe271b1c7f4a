#pragma once

#include "engine/base/Shared.h"

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace orvane {

// Shared records by key, in the order in which the keys were first stored: a replaced record keeps its place.
// Storing and finding take constant time; erasing moves up all that come later.
template <class T, class Key = std::int64_t> class OrderedMap {
public:
    using List = std::vector<Shared<T>>;

    void Set(const Key& key, Shared<T> record) {
        const auto [entry, isNew] = places.try_emplace(key, records.size());
        if (isNew)
            records.push_back(std::move(record));
        else
            records[entry->second] = std::move(record);
    }
    void Erase(const Key& key) {
        const auto erased = places.extract(key);
        if (!erased) return;
        records.erase(records.begin() + erased.mapped());
        for (auto& [_, place] : places)
            if (place > erased.mapped()) --place;
    }
    void Clear() { *this = {}; }
    void Reserve(std::size_t count) {
        records.reserve(count);
        places.reserve(count);
    }

    bool Contains(const Key& key) const { return places.contains(key); }
    // Absent when there is none.
    Shared<T> Find(const Key& key) const {
        const auto entry = places.find(key);
        return entry == places.end() ? nullptr : records[entry->second];
    }

    // These walk all records; `test` takes a `const T&`.
    Shared<T> First(const auto& test) const {
        for (const Shared<T>& record : records)
            if (test(*record)) return record;
        return nullptr;
    }
    List Where(const auto& test) const {
        List found;
        for (const Shared<T>& record : records)
            if (test(*record)) found.push_back(record);
        return found;
    }

    const List& Values() const { return records; }
    auto begin() const { return records.begin(); }
    auto end() const { return records.end(); }
    std::size_t size() const { return records.size(); }
    bool empty() const { return records.empty(); }

private:
    List records;
    std::unordered_map<Key, std::size_t> places;
};

} // namespace orvane
