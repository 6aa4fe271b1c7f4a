#pragma once

#include <string>
#include <string_view>

namespace orvane::sample {

// Capitals and digits that cannot be mistaken for each other, five bits of chance each.
std::string RandomText(std::size_t length = 24);
// The same for the same source. Whoever has it cannot tell the source, and nobody can guess it who has not got that.
std::string SecretText(std::string_view source);

// What is stored in place of a token or a device's id, which are too long to be guessed.
std::string Digest(std::string_view secret);
// What is stored in place of a password.
struct HashedPassword {
    std::string salt;
    std::string hash;
};
// Slow on purpose.
HashedPassword HashPassword(std::string_view password, std::string salt);
// Takes the same time wherever the two differ.
bool AreSameSecret(std::string_view left, std::string_view right);

} // namespace orvane::sample
