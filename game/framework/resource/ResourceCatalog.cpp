/*
 * Compares the size before hashing, so bytes of a wrong length are refused cheaply; unknown values
 * are skipped.
 */
#include "game/framework/resource/ResourceCatalog.h"

#include "engine/base/Ascii.h"
#include "game/framework/crypt/Crypt.h"

namespace orvane {

bool ResourceCatalog::Matches(std::string_view bytes) const {
    if (size > 0 && std::ssize(bytes) != size) return false;
    return md5.empty() || ascii::EqualsIgnoringCase(md5, kernel::Crypt::GetHash(bytes));
}

} // namespace orvane
