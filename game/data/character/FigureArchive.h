#pragma once

#include <string>

namespace orvane {

// A figure's icons and voices lie in archives of their own: "ab/hero.ab" and "_icon" give "ab/hero_icon.ab".
inline std::string ArchiveBeside(std::string figure, std::string_view suffix) {
    constexpr std::string_view extension = ".ab";
    for (auto at = figure.find(extension); at != std::string::npos; at = figure.find(extension, at + suffix.size() + 1))
        figure.insert(at, suffix);
    return figure;
}

} // namespace orvane
