#pragma once

#include <string>
#include <string_view>

namespace orvane::sample {

// Capitals and digits that cannot be mistaken for each other, five bits of chance each.
std::string RandomText(std::size_t length);

// What an access token begins with: the session's secret. A number may follow, as in "K7Q.12".
constexpr std::string_view SessionOf(std::string_view token) {
    return token.substr(0, token.find('.'));
}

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
