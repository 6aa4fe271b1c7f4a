#pragma once

#include "game/framework/crypt/Crypt.h"

namespace orvane {

// The kernel's cipher: Rijndael with a 256-bit block in CBC mode, padded with zeros, its key derived from the password
// by PBKDF2. An encrypted text is the Base64 of salt (16 bytes), initialisation vector (32) and cipher blocks.
class CryptRijndaelHandle final : public kernel::CryptHandle {
public:
    std::string Encrypt(std::string_view key, std::string_view value) const override;
    std::expected<std::string, std::string> Decrypt(std::string_view key, std::string_view value) const override;
    std::string GetHash(std::string_view text) const override;
};

} // namespace orvane
