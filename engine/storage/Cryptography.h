#pragma once

#include <optional>
#include <string>
#include <string_view>

// Standard primitives. Keys, digests and ciphertexts are strings of bytes.
namespace Engine {

std::string RandomBytes(std::size_t count);  // fit for keys
std::string Sha1(std::string_view bytes);
std::string Sha256(std::string_view bytes);
std::string HmacSha256(std::string_view bytes, std::string_view key);
std::string Hexadecimal(std::string_view bytes);       // lower case
std::string FromHexadecimal(std::string_view digits);  // throws for anything else
std::string Base64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);  // none for anything else

// Ed25519. Whoever has the public key can verify what was signed with the secret one.
struct SigningKey {
    std::string secretKey, publicKey;
};
SigningKey MakeSigningKey();
std::string Sign(std::string_view bytes, std::string_view secretKey);
bool Verify(std::string_view bytes, std::string_view signature, std::string_view publicKey);

// PBKDF2 of RFC 2898 with HMAC-SHA1.
std::string DeriveKey(std::string_view passPhrase, std::string_view salt, int iterations, std::size_t length);

// AES-256 in CBC mode with PKCS#7 padding. Decrypting throws if key and ciphertext don't belong together, as
// far as the padding shows it.
std::string EncryptAes(std::string_view plain, std::string_view key, std::string_view vector);
std::string DecryptAes(std::string_view encrypted, std::string_view key, std::string_view vector);

}  // namespace Engine
