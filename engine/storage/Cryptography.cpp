/*
 * Wraps OpenSSL in functions that take and return strings of bytes: random bytes, digests, text
 * encodings, Ed25519 signatures, key derivation and AES. No state is kept between calls, and the
 * library's contexts and keys live in unique pointers, so they are freed also when something
 * throws. `Check` turns a failed library call into an exception, while `Verify` and `FromBase64`
 * answer malformed input with false or no value.
 */
#include "engine/storage/Cryptography.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>

#include <charconv>
#include <memory>
#include <stdexcept>

namespace Engine {
namespace {

constexpr std::size_t kAesKey = 32, kAesBlock = 16;

unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
const unsigned char* Bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

// The calls that are checked here answer 1 for success, and some answer a negative number for a
// failure, so a test for zero would miss those.
void Check(int result, const char* failure) {
    if (result != 1) throw std::runtime_error(failure);
}

std::string Digest(const EVP_MD* kind, std::string_view bytes) {
    std::string digest(EVP_MD_get_size(kind), '\0');
    Check(EVP_Digest(bytes.data(), bytes.size(), Bytes(digest), nullptr, kind, nullptr), "no digest");
    return digest;
}

std::string Aes(bool encrypts, std::string_view input, std::string_view key, std::string_view vector) {
    // The library reads 32 and 16 bytes through bare pointers without knowing the real lengths, so
    // it would read past the end of shorter strings.
    if (key.size() != kAesKey || vector.size() != kAesBlock)
        throw std::invalid_argument("a key or initialization vector of the wrong length");
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                                 &EVP_CIPHER_CTX_free);
    Check(EVP_CipherInit_ex(cipher.get(), EVP_aes_256_cbc(), nullptr, Bytes(key), Bytes(vector), encrypts),
          "no cipher");
    // Padding adds 1 to 16 bytes, so one more block is enough. Encrypting 16 bytes gives 32: the
    // update writes 16, and the final call adds a whole block of padding.
    std::string output(input.size() + kAesBlock, '\0');
    int length = 0, rest = 0;
    Check(EVP_CipherUpdate(cipher.get(), Bytes(output), &length, Bytes(input), int(input.size())),
          "no cipher");
    // Decrypting holds the last block back until this call, which checks and removes its padding.
    // The output goes right behind what the update wrote, so only `length + rest` bytes are real.
    Check(EVP_CipherFinal_ex(cipher.get(), Bytes(output) + length, &rest), "the data cannot be decrypted");
    output.resize(length + rest);
    return output;
}

constexpr std::size_t kSigningKeyLength = 32, kSignatureLength = 64;

using Key = std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)>;
using Signing = std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)>;

Key SecretKey(std::string_view bytes) {
    Key key(EVP_PKEY_new_raw_private_key(EVP_PKEY_ED25519, nullptr, Bytes(bytes), bytes.size()),
            &EVP_PKEY_free);
    if (!key) throw std::invalid_argument("not a signing key");
    return key;
}

}  // namespace

std::string RandomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    Check(RAND_bytes(Bytes(bytes), int(count)), "no random bytes");
    return bytes;
}

std::string Sha1(std::string_view bytes) { return Digest(EVP_sha1(), bytes); }
std::string Sha256(std::string_view bytes) { return Digest(EVP_sha256(), bytes); }

std::string HmacSha256(std::string_view bytes, std::string_view key) {
    std::string digest(32, '\0');
    HMAC(EVP_sha256(), key.data(), int(key.size()), Bytes(bytes), bytes.size(), Bytes(digest), nullptr);
    return digest;
}

std::string Hexadecimal(std::string_view bytes) {
    std::string text;
    for (const unsigned char byte : bytes) {
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

std::string FromHexadecimal(std::string_view digits) {
    std::string bytes;
    for (std::size_t i = 0; i < digits.size(); i += 2) {
        unsigned char byte = 0;
        const char* const end = digits.data() + i + 2;
        // An odd length is tested first, because `end` would then lie behind the text. The
        // conversion must also stop exactly at `end`: for "4g" it stops after the 4, so the text
        // is refused.
        if (i + 1 == digits.size() || std::from_chars(end - 2, end, byte, 16).ptr != end)
            throw std::invalid_argument("a text that is not made of hexadecimal digits");
        bytes += char(byte);
    }
    return bytes;
}

std::string Base64(std::string_view bytes) {
    // With the zero that the library writes at the end.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    // Each started group of 3 bytes becomes 4 characters: 4 bytes give 8, in a buffer of 9. The
    // returned length leaves out the final zero, so resizing cuts it off.
    text.resize(EVP_EncodeBlock(Bytes(text), Bytes(bytes), int(bytes.size())));
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    if (text.size() % 4 != 0) return std::nullopt;
    std::string bytes(text.size() / 4 * 3, '\0');
    if (EVP_DecodeBlock(Bytes(bytes), Bytes(text), int(text.size())) < 0) return std::nullopt;
    // The library counts the bytes that `=` stands for as zeros. "TQ==" fills 3 bytes; both tests
    // are true, so 2 are cut off and "M" is left.
    bytes.resize(bytes.size() - text.ends_with("=") - text.ends_with("=="));
    // Refuses text that the library accepts, but would not write.
    if (Base64(bytes) != text) return std::nullopt;
    return bytes;
}

SigningKey MakeSigningKey() {
    SigningKey made{RandomBytes(kSigningKeyLength), std::string(kSigningKeyLength, '\0')};
    std::size_t length = kSigningKeyLength;
    Check(EVP_PKEY_get_raw_public_key(SecretKey(made.secretKey).get(), Bytes(made.publicKey), &length),
          "no public key");
    return made;
}

std::string Sign(std::string_view bytes, std::string_view secretKey) {
    const Key key = SecretKey(secretKey);
    const Signing signing(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
    std::string signature(kSignatureLength, '\0');
    std::size_t length = kSignatureLength;
    // No digest is named, because Ed25519 does its own hashing. It also needs the whole message in
    // one call.
    Check(EVP_DigestSignInit(signing.get(), nullptr, nullptr, nullptr, key.get()), "no signature");
    Check(EVP_DigestSign(signing.get(), Bytes(signature), &length, Bytes(bytes), bytes.size()),
          "no signature");
    return signature;
}

bool Verify(std::string_view bytes, std::string_view signature, std::string_view publicKey) {
    const Key key(EVP_PKEY_new_raw_public_key(EVP_PKEY_ED25519, nullptr, Bytes(publicKey), publicKey.size()),
                  &EVP_PKEY_free);
    const Signing signing(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
    // A malformed public key gives null, which ends the test before the key is used. Verifying can
    // also answer a negative number, so only 1 means a valid signature.
    return key && EVP_DigestVerifyInit(signing.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
           EVP_DigestVerify(signing.get(), Bytes(signature), signature.size(), Bytes(bytes), bytes.size()) ==
               1;
}

std::string DeriveKey(std::string_view passPhrase, std::string_view salt, int iterations,
                      std::size_t length) {
    // The same inputs give the same key, so salt, iterations and length must be known to derive it
    // again.
    std::string key(length, '\0');
    Check(PKCS5_PBKDF2_HMAC_SHA1(passPhrase.data(), int(passPhrase.size()), Bytes(salt), int(salt.size()),
                                 iterations, int(length), Bytes(key)),
          "no key could be derived");
    return key;
}

std::string EncryptAes(std::string_view plain, std::string_view key, std::string_view vector) {
    return Aes(true, plain, key, vector);
}
std::string DecryptAes(std::string_view encrypted, std::string_view key, std::string_view vector) {
    return Aes(false, encrypted, key, vector);
}

}  // namespace Engine
