/*
 * Collects the routes that Routes objects register, finds them by path, and seeds the dice of a
 * call.
 */
#include "sample/server/Call.h"

#include "sample/server/Secrets.h"

namespace orvane::sample {
namespace {

std::map<std::string_view, Route>& AllRoutes() {
    // Made at first use, because Routes objects in other files may be constructed before this
    // file's own globals.
    static std::map<std::string_view, Route> routes;
    return routes;
}

} // namespace

std::mt19937 DiceFor(const Call& call, std::string_view occasion) {
    // Key and occasion alone decide the seed, so a retry with the same occasion rolls the same
    // numbers.
    const std::string digest = Digest(fmt::format("{}/{}", call.operation.diceKey, occasion));
    std::seed_seq seed(digest.begin(), digest.end());
    return std::mt19937(seed);
}

Routes::Routes(std::initializer_list<Route> routes) {
    for (const Route& route : routes)
        if (!AllRoutes().emplace(route.path, route).second)
            throw std::logic_error(fmt::format("Two functions answer {}", route.path));
}

const Route* Routes::Find(std::string_view path) {
    const auto found = AllRoutes().find(path);
    return found == AllRoutes().end() ? nullptr : &found->second;
}

void Route::Read(std::string_view content, void* record, const Shape& shape) {
    Require(ReadJson(content, record, shape).has_value(), ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_TYPE,
            "通信内容を読み取れませんでした。");
}

} // namespace orvane::sample
