#include "game/screens/friends/MakeUserComment.h"

#include "game/data/master/MasterContainer.h"

#include <fmt/format.h>

namespace orvane {

std::string MakeUserComment::Create(int first, int second, int third, std::string_view separator) {
    const auto word = [](int id) {
        const auto master = MasterContainer::GetCommentMaster(id);
        return master ? master->comment : std::string();
    };
    return fmt::format("{1}{0}{2}{0}{3}", separator, word(first), word(second), word(third));
}

} // namespace orvane
