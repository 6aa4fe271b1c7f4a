/*
 * Passes encryption, decryption and hashing to a fresh cipher handle for each call.
 */
#include "game/framework/crypt/Crypt.h"

#include "game/framework/crypt/CryptRijndaelHandle.h"

namespace orvane::kernel {

std::string Crypt::Encrypt(std::string_view key, std::string_view value) {
    return CryptRijndaelHandle().Encrypt(key, value);
}

std::expected<std::string, std::string> Crypt::Decrypt(std::string_view key, std::string_view value) {
    auto text = CryptRijndaelHandle().Decrypt(key, value);
    // Zero bytes go from both ends, so "ab\0\0" becomes "ab"; an error passes through untouched.
    if (text) text->erase(text->find_last_not_of('\0') + 1).erase(0, text->find_first_not_of('\0'));
    return text;
}

std::string Crypt::GetHash(std::string_view text) {
    return CryptRijndaelHandle().GetHash(text);
}

} // namespace orvane::kernel
