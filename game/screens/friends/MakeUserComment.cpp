/*
 * Builds a player's comment by looking up three word ids and joining the words with a separator.
 */
#include "game/screens/friends/MakeUserComment.h"

#include "game/data/master/MasterContainer.h"

#include <fmt/format.h>

namespace orvane {

std::string MakeUserComment::Create(int first, int second, int third, std::string_view separator) {
    // Argument 0 is the separator. With "-" and an unknown second word, "a" and "c" give "a--c".
    return fmt::format("{1}{0}{2}{0}{3}", separator, Word(first), Word(second), Word(third));
}

std::string MakeUserComment::Word(int id) {
    const auto master = MasterContainer::GetCommentMaster(id);
    return master ? master->comment : std::string();
}

} // namespace orvane
