#pragma once

#include <optional>
#include <string>
#include <string_view>

// Standard cryptography. Keys, digests and ciphertexts are strings of bytes.
namespace Engine {

std::string RandomBytes(std::size_t count);  // can be used as keys
std::string Sha1(std::string_view bytes);
std::string Sha256(std::string_view bytes);
std::string HmacSha256(std::string_view bytes, std::string_view key);
std::string Hexadecimal(std::string_view bytes);       // lower case
std::string FromHexadecimal(std::string_view digits);  // throws for any other text
std::string Base64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);  // no value for any other text

// A pair of keys for Ed25519 signatures. They are made with the secret key, and verified with the public one.
struct SigningKey {
    std::string secretKey, publicKey;
};
SigningKey MakeSigningKey();
std::string Sign(std::string_view bytes, std::string_view secretKey);
bool Verify(std::string_view bytes, std::string_view signature, std::string_view publicKey);

// PBKDF2 of RFC 2898 with HMAC-SHA1.
std::string DeriveKey(std::string_view passPhrase, std::string_view salt, int iterations, std::size_t length);

// AES-256 in CBC mode with PKCS#7 padding. Decrypting throws if the padding is wrong, as it mostly is with a
// wrong key.
std::string EncryptAes(std::string_view plain, std::string_view key, std::string_view vector);
std::string DecryptAes(std::string_view encrypted, std::string_view key, std::string_view vector);

}  // namespace Engine
