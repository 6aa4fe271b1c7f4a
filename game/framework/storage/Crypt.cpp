/*
 * Encrypts and decrypts texts with a password, and hashes them. Both directions work on one byte
 * record: Encrypt fills it in place and writes it as Base64, Decrypt checks its size and walks the
 * same layout. The handle returns a text with its padding, and the static functions at the end,
 * which make a handle for each call, trim it.
 */
#include "game/framework/storage/Crypt.h"

#include "engine/data/Digest.h"
#include "game/framework/storage/Rijndael256.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

namespace orvane {
namespace {

// The kernel's cipher: Rijndael with a 256-bit block in CBC mode, padded with zeros, its key derived from the password
// by PBKDF2. An encrypted text is the Base64 of salt (16 bytes), initialisation vector (32) and cipher blocks.
class CryptRijndaelHandle final : public kernel::CryptHandle {
public:
    std::string Encrypt(std::string_view key, std::string_view value) const override;
    std::expected<std::string, std::string> Decrypt(std::string_view key, std::string_view value) const override;
    std::string GetHash(std::string_view text) const override;
};

using Block = Rijndael256::Block;
using Bytes = std::vector<std::uint8_t>;

constexpr int saltSize = 16;
constexpr int blockSize = sizeof(Block);
constexpr int headSize = saltSize + blockSize; // The vector acts as the cipher block before the first.
constexpr int keyIterations = 1000;

// The salt is read from the front of the record, so Decrypt arrives at the key that Encrypt used.
// The record must already hold its salt, at least 16 bytes.
Rijndael256 CipherFor(std::string_view password, const Bytes& record) {
    Rijndael256::Key key;
    if (PKCS5_PBKDF2_HMAC_SHA1(password.data(), static_cast<int>(password.size()), record.data(), saltSize,
                               keyIterations, sizeof key, key.data()) != 1)
        throw std::runtime_error("The cipher's key cannot be derived");
    return Rijndael256(key);
}

Block BlockAt(const Bytes& record, std::size_t at) {
    Block block;
    std::copy_n(&record[at], blockSize, block.begin());
    return block;
}

Block Xor(Block block, const Block& other) {
    std::ranges::transform(block, other, block.begin(), std::bit_xor());
    return block;
}

std::string ToBase64(const Bytes& bytes) {
    // Room for a padded last group and for the zero that EVP_EncodeBlock writes after the text.
    // For 80 bytes that is 26 * 4 + 5 = 109: 108 letters and the zero. The returned length leaves
    // the zero out.
    Bytes text(bytes.size() / 3 * 4 + 5);
    const int length = EVP_EncodeBlock(text.data(), bytes.data(), static_cast<int>(bytes.size()));
    return {text.begin(), text.begin() + length};
}

std::optional<Bytes> FromBase64(std::string_view text) {
    const Bytes letters(text.begin(), text.end());
    Bytes bytes(letters.size());
    const int length = letters.empty() ? 0 : EVP_DecodeBlock(bytes.data(), letters.data(), std::ssize(letters));
    // EVP_DecodeBlock counts the padding as decoded bytes: "TQ==" gives 3, of which 1 is real. It
    // returns -1 for bad input, which the next line catches because it is below any padding.
    const int padding = text.ends_with("==") ? 2 : text.ends_with('=');
    if (length < padding) return std::nullopt;
    bytes.resize(length - padding);
    return bytes;
}

} // namespace

std::string CryptRijndaelHandle::Encrypt(std::string_view key, std::string_view value) const {
    // Rounded up to whole blocks: 5 characters make a record of 48 + 32 = 80 bytes, 32 characters
    // make the same, and an empty value leaves the head alone. The vector starts as zeros, so what
    // the value does not cover is the padding.
    Bytes record(headSize + (value.size() + blockSize - 1) / blockSize * blockSize);
    // Must come before CipherFor, since the key depends on the salt drawn here.
    if (RAND_bytes(record.data(), headSize) != 1) throw std::runtime_error("No random bytes for the cipher");
    std::ranges::copy(value, record.begin() + headSize);

    const Rijndael256 cipher = CipherFor(key, record);
    // Front to back, because each block is mixed with the one before it in its encrypted form. The
    // first, at 48, reaches back to 16, where the random vector lies.
    for (std::size_t at = headSize; at < record.size(); at += blockSize)
        std::ranges::copy(cipher.Encrypt(Xor(BlockAt(record, at), BlockAt(record, at - blockSize))), &record[at]);
    return ToBase64(record);
}

std::expected<std::string, std::string> CryptRijndaelHandle::Decrypt(std::string_view key,
                                                                     std::string_view value) const {
    const std::optional<Bytes> record = FromBase64(value);
    if (!record) return std::unexpected("The text is not Base64");
    // The size is compared first so that the subtraction cannot wrap. After this check each
    // BlockAt below stays inside the record. A bare head passes and gives an empty text.
    if (record->size() < headSize || (record->size() - headSize) % blockSize != 0)
        return std::unexpected("The text is not made of whole cipher blocks");

    const Rijndael256 cipher = CipherFor(key, *record);
    std::string plain;
    for (std::size_t at = headSize; at < record->size(); at += blockSize) {
        const Block block = Xor(cipher.Decrypt(BlockAt(*record, at)), BlockAt(*record, at - blockSize));
        plain.append(block.begin(), block.end());
    }
    return plain;
}

std::string CryptRijndaelHandle::GetHash(std::string_view text) const {
    return digest::Md5(text);
}

} // namespace orvane

namespace orvane::kernel {

std::string Crypt::Encrypt(std::string_view key, std::string_view value) {
    return CryptRijndaelHandle().Encrypt(key, value);
}

std::expected<std::string, std::string> Crypt::Decrypt(std::string_view key, std::string_view value) {
    auto text = CryptRijndaelHandle().Decrypt(key, value);
    // "hello" comes back with 27 zeros, and the cut starts at index 5. If all are zeros, npos + 1
    // is 0 and everything goes. Zero bytes of the text's own at either end are lost too.
    if (text) text->erase(text->find_last_not_of('\0') + 1).erase(0, text->find_first_not_of('\0'));
    return text;
}

std::string Crypt::GetHash(std::string_view text) {
    return CryptRijndaelHandle().GetHash(text);
}

} // namespace orvane::kernel
