#pragma once

#include <array>
#include <cstdint>

namespace orvane {

// Rijndael with a 256-bit block and a 128-bit key. AES kept only the 128-bit block, so the usual libraries lack it.
// Its table look-ups take no constant time: it is for settings at rest, not for talking to a peer.
class Rijndael256 {
public:
    using Key = std::array<std::uint8_t, 16>;
    using Block = std::array<std::uint8_t, 32>; // Eight columns of four bytes.

    explicit Rijndael256(const Key& key);

    Block Encrypt(Block block) const;
    Block Decrypt(Block block) const;

private:
    static constexpr int rounds = 14;

    void AddRoundKey(Block& block, int round) const;

    std::array<std::uint8_t, sizeof(Block) * (rounds + 1)> roundKeys;
};

} // namespace orvane
