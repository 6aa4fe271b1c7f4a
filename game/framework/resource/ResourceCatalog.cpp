#include "game/framework/resource/ResourceCatalog.h"

#include "game/framework/kernel/Crypt.h"

namespace orvane {

bool ResourceCatalog::Matches(std::string_view bytes) const {
    if (size > 0 && std::ssize(bytes) != size) return false;
    const auto lower = [](char digit) { return digit >= 'A' && digit <= 'F' ? digit - 'A' + 'a' : digit; };
    return md5.empty() || std::ranges::equal(md5, kernel::Crypt::GetHash(bytes), {}, lower);
}

} // namespace orvane
