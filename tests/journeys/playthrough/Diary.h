#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace orvane::test {

// What happened in a playthrough, a line each, with the game's day and hour. It is written down in build/diaries/, so
// that whoever tunes the sample's tables can read where a player was held up.
class Diary {
public:
    explicit Diary(std::string title) : title(std::move(title)) {}
    // Saves it.
    ~Diary();
    Diary(const Diary&) = delete;
    Diary& operator=(const Diary&) = delete;

    // By the server's clock.
    void Note(std::int64_t time, std::string line);

private:
    std::string title;
    std::vector<std::string> lines;
};

} // namespace orvane::test
