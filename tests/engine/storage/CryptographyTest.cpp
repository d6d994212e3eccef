/*
 * Checks hashing, key derivation and AES encryption against fixed results from outside, and the
 * hexadecimal conversion against a round trip and malformed input.
 */
#include "engine/storage/Cryptography.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

// The expected values come from the openssl command.
TEST(Cryptography, AgreesWithAnotherTool) {
    const std::string text = "a lamp on the quay";
    EXPECT_EQ(Hexadecimal(Sha1(text)), "e9a010edd3f4016944aa5c3f1a93ebd1395b7a8d");
    EXPECT_EQ(Hexadecimal(Sha256(text)), "0ccf975d5c2f59ddee658c355a52a11e64a5dc4f480310981303580f12c4c28f");
    EXPECT_EQ(Hexadecimal(DeriveKey("harbour-lights", "\1\2\3\4\5\6\7\10", 300, 32)),
              "b11d1aae9ccaf256d432ad8861c3c198a7a7c7488feca58155c6314d1808815c");

    // The key begins with a zero byte and the vector ends with one, so both have to be handled by
    // length and not as C strings.
    std::string key, vector;
    for (int i = 0; i < 32; ++i) key += char(i);
    for (int i = 15; i >= 0; --i) vector += char(i);
    // The 18 bytes of text are padded to two blocks of 16, hence 64 digits.
    const std::string encrypted = EncryptAes(text, key, vector);
    EXPECT_EQ(Hexadecimal(encrypted), "76b02944e45e8a382e3a5c60ed12285c9eb7c2eb605375f22e069603e0ce9ed6");
    EXPECT_EQ(DecryptAes(encrypted, key, vector), text);
    // Text that fills a block exactly still gets a whole block of padding: 16 bytes become 32.
    EXPECT_EQ(Hexadecimal(EncryptAes("0123456789abcdef", key, vector)),
              "7862a071da19f3286dcd4ca7ca9c6e3eefc10d3fa3d646e6872b69bda7350a19");
    // 31 bytes are not a whole number of blocks.
    EXPECT_THROW(DecryptAes(encrypted.substr(1), key, vector), std::runtime_error);
    EXPECT_THROW(DecryptAes("", key, vector), std::runtime_error);
}

TEST(Cryptography, ReadsHexadecimalDigits) {
    const std::string bytes("\0\x7f\xff", 3);
    EXPECT_EQ(FromHexadecimal(Hexadecimal(bytes)), bytes);
    EXPECT_EQ(FromHexadecimal("aAFf"), "\xaa\xff");
    // Odd lengths and a wrong digit fail, and so do a sign, a space and a prefix, which the
    // standard number parsers would let through.
    for (const char* text : {"a", "abc", "0g", "+1", " 1", "0x12"})
        EXPECT_THROW(FromHexadecimal(text), std::invalid_argument) << text;
}

}  // namespace
}  // namespace Engine
