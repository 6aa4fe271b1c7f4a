#include "sample/server/Secrets.h"

#include "engine/data/Digest.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <array>
#include <stdexcept>

namespace orvane::sample {
namespace {

constexpr int passwordRounds = 100'000;

void Check(int status) {
    if (status != 1) throw std::runtime_error("OpenSSL has failed");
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
    return digest::Sha256(secret);
}

HashedPassword HashPassword(std::string_view password, std::string salt) {
    std::array<std::uint8_t, 32> hash;
    Check(PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()),
                            reinterpret_cast<const unsigned char*>(salt.data()), static_cast<int>(salt.size()),
                            passwordRounds, EVP_sha256(), hash.size(), hash.data()));
    return {std::move(salt), digest::Hex(hash)};
}

bool AreSameSecret(std::string_view left, std::string_view right) {
    return left.size() == right.size() && CRYPTO_memcmp(left.data(), right.data(), left.size()) == 0;
}

} // namespace orvane::sample
