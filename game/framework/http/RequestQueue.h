#pragma once

#include <algorithm>
#include <deque>
#include <optional>

namespace orvane::kernel {

// Requests that wait their turn: first in, first out.
template <class T> class RequestQueue {
public:
    void Add(T request) { requests.push_back(std::move(request)); }

    std::optional<T> Dequeue() {
        if (requests.empty()) return std::nullopt;
        T first = std::move(requests.front());
        requests.pop_front();
        return first;
    }

    // Removes the first that equals `request`.
    void Remove(const T& request) {
        if (const auto found = std::ranges::find(requests, request); found != requests.end()) requests.erase(found);
    }
    // Returns how many matched.
    template <class Match> int RemoveAll(Match match) { return static_cast<int>(std::erase_if(requests, match)); }

    int Count() const { return static_cast<int>(requests.size()); }

private:
    std::deque<T> requests;
};

} // namespace orvane::kernel
