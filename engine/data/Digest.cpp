/*
 * Runs OpenSSL's digests over a text and gives lowercase hex; a failure there throws, so no caller
 * gets a partial digest.
 */
#include "engine/data/Digest.h"

#include <fmt/ranges.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>

#include <stdexcept>

namespace orvane::digest {
namespace {

std::string Digest(std::string_view text, const EVP_MD* kind) {
    // Room for the longest digest; `size` tells how much was filled, so MD5's 16 bytes become 32
    // letters.
    std::array<std::uint8_t, EVP_MAX_MD_SIZE> bytes;
    unsigned int size = 0;
    if (EVP_Digest(text.data(), text.size(), bytes.data(), &size, kind, nullptr) != 1)
        throw std::runtime_error("OpenSSL lacks a digest");
    return Hex(std::span(bytes).first(size));
}

} // namespace

std::string Hex(std::span<const std::uint8_t> bytes) {
    // Two digits for each byte, zero included: 10 and 255 give "0aff".
    return fmt::format("{:02x}", fmt::join(bytes, ""));
}

std::string Md5(std::string_view text) {
    return Digest(text, EVP_md5());
}

std::string Sha256(std::string_view text) {
    return Digest(text, EVP_sha256());
}

std::string Signature(std::string_view key, std::string_view text) {
    // SHA-256 fills exactly 32 bytes, so the length is not asked for.
    std::array<std::uint8_t, 32> bytes;
    if (!HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()),
              reinterpret_cast<const unsigned char*>(text.data()), text.size(), bytes.data(), nullptr))
        throw std::runtime_error("OpenSSL cannot sign");
    return Hex(bytes);
}

} // namespace orvane::digest
