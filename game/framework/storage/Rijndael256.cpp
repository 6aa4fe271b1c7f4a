/*
 * Enciphers and deciphers single blocks of 32 bytes. Both byte tables are computed at compile time
 * from field arithmetic, the constructor stretches the key into fifteen round keys, and Encrypt
 * and Decrypt run the same steps in opposite order. A block lies column by column, so `4 * column
 * + row` finds a byte.
 */
#include "game/framework/storage/Rijndael256.h"

#include <bit>

namespace orvane {
namespace {

using Byte = std::uint8_t;
using Block = Rijndael256::Block;
using Box = std::array<Byte, 256>;
using Column = std::array<Byte, 4>;

constexpr int columns = 8;
// The wide block has its own shifts: AES moves its last two rows by 2 and 3.
constexpr std::array rowShifts{0, 1, 3, 4};
constexpr Column mixing{2, 3, 1, 1};
// Undoes `mixing`. In the field, 14*2 ^ 11*1 ^ 13*1 ^ 9*3 is 28 ^ 11 ^ 13 ^ 27 = 1.
constexpr Column unmixing{14, 11, 13, 9};

// In the field GF(2^8) with the polynomial x^8 + x^4 + x^3 + x + 1.
constexpr Byte Multiply(Byte value, Byte factor) {
    Byte product = 0;
    for (; factor != 0; factor >>= 1) {
        if (factor & 1) product ^= value;
        // Doubling 0x80 pushes a bit out of the byte; 0x1b is the rest of the polynomial that
        // stands for it.
        value = static_cast<Byte>(value << 1 ^ (value & 0x80 ? 0x1b : 0));
    }
    return product;
}

// Each byte's inverse in the field, then the affine step. The powers of 3 visit all but 0, and 0xf6 is 3's inverse.
constexpr Box substitution = [] {
    // Zero has no inverse and the loop never meets it, so its entry is set here.
    Box box{0x63};
    Byte value = 1;
    Byte inverse = 1;
    do {
        box[value] = 0x63;
        // For 1, whose inverse is 1, the rotations add up to 0x1f, and 0x63 ^ 0x1f gives 0x7c.
        for (int turn = 0; turn <= 4; ++turn) box[value] ^= std::rotl(inverse, turn);
        value = Multiply(value, 3);
        inverse = Multiply(inverse, 0xf6);
    } while (value != 1);
    return box;
}();

constexpr Box restitution = [] {
    Box box{};
    for (int value = 0; value < 256; ++value) box[substitution[value]] = static_cast<Byte>(value);
    return box;
}();

void Substitute(Block& block, const Box& box) {
    for (Byte& value : block) value = box[value];
}

// To the left for `direction` 1, to the right for -1.
void ShiftRows(Block& block, int direction) {
    const Block before = block;
    // Adding `columns` keeps the index from going negative: row 3 of column 0, shifted right,
    // reads column 0 + 8 - 4 = 4.
    for (int column = 0; column < columns; ++column)
        for (int row = 0; row < 4; ++row)
            block[4 * column + row] = before[4 * ((column + columns + direction * rowShifts[row]) % columns) + row];
}

void MixColumns(Block& block, const Column& factors) {
    const Block before = block;
    block = {};
    for (int column = 0; column < columns; ++column)
        for (int row = 0; row < 4; ++row)
            for (int term = 0; term < 4; ++term)
                block[4 * column + row] ^= Multiply(before[4 * column + (row + term) % 4], factors[term]);
}

} // namespace

Rijndael256::Rijndael256(const Key& key) {
    std::ranges::copy(key, roundKeys.begin());
    Byte roundConstant = 1;
    for (std::size_t at = key.size(); at < roundKeys.size(); at += 4) {
        Column word;
        std::copy_n(&roundKeys[at - 4], 4, word.begin());
        // Once per key length, 29 times in the 480 bytes. The constant outgrows a byte on the way,
        // so it is doubled in the field and not just shifted.
        if (at % key.size() == 0) {
            std::ranges::rotate(word, word.begin() + 1);
            for (Byte& value : word) value = substitution[value];
            word[0] ^= roundConstant;
            roundConstant = Multiply(roundConstant, 2);
        }
        for (std::size_t row = 0; row < 4; ++row) roundKeys[at + row] = roundKeys[at + row - key.size()] ^ word[row];
    }
}

Block Rijndael256::Encrypt(Block block) const {
    AddRoundKey(block, 0);
    for (int round = 1; round <= rounds; ++round) {
        Substitute(block, substitution);
        ShiftRows(block, 1);
        // The last round does not mix, and so Decrypt skips the unmixing in the round it runs
        // first.
        if (round < rounds) MixColumns(block, mixing);
        AddRoundKey(block, round);
    }
    return block;
}

Block Rijndael256::Decrypt(Block block) const {
    for (int round = rounds; round >= 1; --round) {
        AddRoundKey(block, round);
        if (round < rounds) MixColumns(block, unmixing);
        ShiftRows(block, -1);
        Substitute(block, restitution);
    }
    AddRoundKey(block, 0);
    return block;
}

// XOR undoes itself, so both directions share this. Round 14 uses the last 32 bytes.
void Rijndael256::AddRoundKey(Block& block, int round) const {
    for (std::size_t at = 0; at < block.size(); ++at) block[at] ^= roundKeys[round * block.size() + at];
}

} // namespace orvane
