#include "sample/server/Secrets.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <array>
#include <stdexcept>

namespace orvane::sample {
namespace {

using Hash = std::array<unsigned char, 32>;

constexpr int passwordRounds = 100'000;

void Check(int status) {
    if (status != 1) throw std::runtime_error("OpenSSL has failed");
}

std::string Hex(const Hash& hash) {
    return fmt::format("{:02x}", fmt::join(hash, ""));
}

} // namespace

std::string RandomText(std::size_t length) {
    constexpr std::string_view letters = "23456789ABCDEFGHJKLMNPQRSTUVWXYZ";
    std::string text(length, '\0');
    Check(RAND_bytes(reinterpret_cast<unsigned char*>(text.data()), static_cast<int>(length)));
    for (char& letter : text) letter = letters[static_cast<unsigned char>(letter) % letters.size()];
    return text;
}

std::string Digest(std::string_view secret) {
    Hash hash;
    Check(EVP_Digest(secret.data(), secret.size(), hash.data(), nullptr, EVP_sha256(), nullptr));
    return Hex(hash);
}

std::string HashPassword(std::string_view password, std::string_view salt) {
    Hash hash;
    Check(PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()),
                            reinterpret_cast<const unsigned char*>(salt.data()), static_cast<int>(salt.size()),
                            passwordRounds, EVP_sha256(), hash.size(), hash.data()));
    return Hex(hash);
}

bool AreSameSecret(std::string_view left, std::string_view right) {
    return left.size() == right.size() && CRYPTO_memcmp(left.data(), right.data(), left.size()) == 0;
}

} // namespace orvane::sample
