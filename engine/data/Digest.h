#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

// Digests of texts, in hexadecimal.
namespace orvane::digest {

std::string Hex(std::span<const std::uint8_t> bytes);

std::string Md5(std::string_view text);
std::string Sha256(std::string_view text);
// HMAC-SHA256: it proves that we know the key without sending it.
std::string Signature(std::string_view key, std::string_view text);

} // namespace orvane::digest
