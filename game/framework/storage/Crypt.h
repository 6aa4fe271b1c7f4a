#pragma once

#include <expected>
#include <string>
#include <string_view>

namespace orvane::kernel {

class CryptHandle {
public:
    virtual ~CryptHandle() = default;

    virtual std::string Encrypt(std::string_view key, std::string_view value) const = 0;
    // With the padding that the cipher added.
    virtual std::expected<std::string, std::string> Decrypt(std::string_view key, std::string_view value) const = 0;
    virtual std::string GetHash(std::string_view text) const = 0;
};

// Encrypts texts with a password, and hashes them.
class Crypt {
public:
    // Base64, and different at each call.
    static std::string Encrypt(std::string_view key, std::string_view value);
    // An error when `value` is not of the form that `Encrypt` gives. A wrong key is not noticed: it gives nonsense.
    static std::expected<std::string, std::string> Decrypt(std::string_view key, std::string_view value);
    // MD5, as 32 lower-case hexadecimal digits.
    static std::string GetHash(std::string_view text);
};

} // namespace orvane::kernel
