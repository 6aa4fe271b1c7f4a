/*
 * Checks the block cipher against known vectors in both directions, then the text encryption built
 * for storage: every text must come back, the size must follow a fixed rule, and input of the
 * wrong form must give no text instead of a wrong one.
 */
#include "game/framework/storage/Crypt.h"
#include "game/framework/storage/Rijndael256.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using kernel::Crypt;

// Takes two digits for each byte, so "2b7e" becomes 0x2b, 0x7e. The result type sets the length:
// surplus digits are ignored, and too few make substr or stoi throw.
template <class Bytes> Bytes FromHex(const std::string& digits) {
    Bytes bytes{};
    for (std::size_t at = 0; at < bytes.size(); ++at) bytes[at] = std::stoi(digits.substr(2 * at, 2), nullptr, 16);
    return bytes;
}

// The first is the vector published with the cipher's specification; libmcrypt 2.5.8 gives both.
TEST(Rijndael256, MatchesTheReferenceVectors) {
    const struct {
        std::string key, plain, encrypted;
    } vectors[] = {
        {"2b7e151628aed2a6abf7158809cf4f3c", "3243f6a8885a308d313198a2e03707344a4093822299f31d0082efa98ec4e6c8",
         "7d15479076b69a46ffb3b3beae97ad8313f622f67fedb487de9f06b9ed9c8f19"},
        {std::string(32, '0'), std::string(64, '0'),
         "a693b288df7dae5b1757640276439230db77c4cd7a871e24d6162e54af434891"},
    };
    using Block = Rijndael256::Block;
    for (const auto& [key, plain, encrypted] : vectors) {
        const Rijndael256 cipher(FromHex<Rijndael256::Key>(key));
        EXPECT_EQ(cipher.Encrypt(FromHex<Block>(plain)), FromHex<Block>(encrypted));
        EXPECT_EQ(cipher.Decrypt(FromHex<Block>(encrypted)), FromHex<Block>(plain));
    }
}

TEST(Crypt, TextsOfEveryLengthComeBackAndFillWholeBlocks) {
    // The stored bytes are 48 plus the text filled up to blocks of 32: 1 and 32 letters both need
    // 80, and 33 need 112. Base64 turns 80 bytes into 108 characters.
    for (const auto& [length, stored] : {std::pair(0, 48), {1, 80}, {32, 80}, {33, 112}}) {
        const std::string text(length, 'x');
        const std::string encrypted = Crypt::Encrypt("key", text);
        EXPECT_EQ(std::ssize(encrypted), (stored + 2) / 3 * 4);
        // The same key and text give a different result each time, so encrypted texts cannot be
        // compared to see whether two values are equal.
        EXPECT_NE(encrypted, Crypt::Encrypt("key", text));
        EXPECT_EQ(Crypt::Decrypt("key", encrypted), text);
    }
}

TEST(Crypt, RefusesWhatIsNotOfItsForm) {
    const std::string encrypted = Crypt::Encrypt("key", "text");
    // "text" makes 108 characters. Sixty of them are 45 bytes, below the smallest size of 48;
    // eighty are 60 bytes, which is no whole number of blocks; without the first, the length no
    // longer divides by four.
    for (const std::string& bad : {std::string(), std::string("=="), std::string(64, '!'), encrypted.substr(0, 60),
                                   encrypted.substr(0, 80), encrypted.substr(1)})
        EXPECT_FALSE(Crypt::Decrypt("key", bad)) << bad;
}

} // namespace
} // namespace orvane::test
