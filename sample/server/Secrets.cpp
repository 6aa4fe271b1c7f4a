/*
 * Makes and compares the server's secrets with OpenSSL: random texts, texts derived from a source,
 * and salted password hashes. A failing OpenSSL call throws, so no half-filled buffer is ever
 * used.
 */
#include "sample/server/Secrets.h"

#include "engine/data/Digest.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <array>
#include <span>
#include <stdexcept>
#include <vector>

namespace orvane::sample {
namespace {

constexpr int passwordRounds = 100'000;

void Check(int status) {
    if (status != 1) throw std::runtime_error("OpenSSL has failed");
}

std::string Spell(std::span<const unsigned char> bytes) {
    constexpr std::string_view letters = "23456789ABCDEFGHJKLMNPQRSTUVWXYZ";
    std::string text;
    for (const unsigned char byte : bytes) text += letters[byte % letters.size()];
    return text;
}

} // namespace

std::string RandomText(std::size_t length) {
    std::vector<unsigned char> bytes(length);
    Check(RAND_bytes(bytes.data(), static_cast<int>(length)));
    return Spell(bytes);
}

// The same source gives the same text each time. 24 letters of 5 bits keep 120 bits of the hash.
std::string SecretText(std::string_view source) {
    std::array<unsigned char, 32> bytes;
    Check(EVP_Digest(source.data(), source.size(), bytes.data(), nullptr, EVP_sha256(), nullptr));
    return Spell(std::span(bytes).first<24>());
}

std::string Digest(std::string_view secret) {
    return digest::Sha256(secret);
}

HashedPassword HashPassword(std::string_view password, std::string salt) {
    std::array<std::uint8_t, 32> hash;
    Check(PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()),
                            reinterpret_cast<const unsigned char*>(salt.data()), static_cast<int>(salt.size()),
                            passwordRounds, EVP_sha256(), hash.size(), hash.data()));
    // The salt goes back with the hash, because the same password can only be checked by hashing
    // with it again.
    return {std::move(salt), digest::Hex(hash)};
}

// Lengths come first, as `CRYPTO_memcmp` reads equally far in both. Its time does not tell where
// they differ.
bool AreSameSecret(std::string_view left, std::string_view right) {
    return left.size() == right.size() && CRYPTO_memcmp(left.data(), right.data(), left.size()) == 0;
}

} // namespace orvane::sample
