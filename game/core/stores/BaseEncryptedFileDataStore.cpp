/*
 * Encrypts a store's JSON text for its file and reads it back. `Encode` converts the text to
 * UTF-16, derives the vector from it, encrypts, and appends the vector and the marker's digest.
 * `Decode` takes these parts off the end again, and consults the copy beside the file to decide
 * whether the checksum in the vector must match. The two must agree on layout, key and text form,
 * or existing files become unreadable.
 */
#include "game/core/stores/BaseEncryptedFileDataStore.h"

#include <boost/locale/encoding_utf.hpp>

#include <bit>

#include "engine/storage/Cryptography.h"
#include "engine/storage/Files.h"
#include "game/core/Errors.h"
#include "game/core/stores/Secrets.h"

namespace Slots {
namespace {

constexpr int Iterations = 300;
constexpr std::size_t ByteSize = 32;  // the key's length
constexpr std::size_t kVectorSize = 16, kDrawnSize = 8, kTrailerSize = 20;

static_assert(std::endian::native == std::endian::little, "the file is little-endian");

// Writes two bytes for each unit, low byte first and without a byte order mark: "ab" becomes 61 00
// 62 00.
std::string ToUtf16(std::string_view text) {
    const auto units = boost::locale::conv::utf_to_utf<char16_t>(text.data(), text.data() + text.size());
    return {reinterpret_cast<const char*>(units.data()), units.size() * sizeof(char16_t)};
}

std::string FromUtf16(std::string_view bytes) {
    if (bytes.size() % sizeof(char16_t) != 0) throw std::runtime_error("half a letter");
    std::u16string units(bytes.size() / sizeof(char16_t), u'\0');
    // Copied into real units, since the bytes need not be aligned for 16-bit access.
    bytes.copy(reinterpret_cast<char*>(units.data()), bytes.size());
    return boost::locale::conv::utf_to_utf<char>(units);
}

// The same inputs must give the same key in each run, so changing a secret, the iterations or the
// size locks out the files already written.
std::string Key() {
    return Engine::DeriveKey(TheSecrets().dataStorePassword, TheSecrets().dataStoreSalt, Iterations,
                             ByteSize);
}
std::string TrailerFor(std::string_view marker) { return Engine::Sha1(ToUtf16(marker)); }

// Half of the vector is a checksum of the text. Other readers of such files take it for an ordinary random
// vector.
std::string VectorFor(const std::string& text, const std::string& drawn, const std::string& key) {
    // The checksum covers the drawn bytes too, and `text` is the UTF-16 form. Both callers must
    // pass that same form.
    return drawn + Engine::HmacSha256(drawn + text, key).substr(0, kVectorSize - kDrawnSize);
}

// The vector stands before the digest: in a file of 100 bytes it takes bytes 64 to 79, and the
// encrypted text the 64 before it. Empty if there are fewer than 36 bytes.
std::string VectorIn(const std::string& bytes) {
    if (bytes.size() < kVectorSize + kTrailerSize) return {};
    return bytes.substr(bytes.size() - kVectorSize - kTrailerSize, kVectorSize);
}

// Whether the file and its copy were written together. One of them may be damaged, so equal halves are
// enough.
bool AreOfOneWriting(const std::string& vector, const std::string& other) {
    // Two missing vectors would otherwise compare as equal.
    if (vector.empty() || other.empty()) return false;
    return vector.substr(0, kDrawnSize) == other.substr(0, kDrawnSize) ||
           vector.substr(kDrawnSize) == other.substr(kDrawnSize);
}

std::string CopyBeside(const std::filesystem::path& path) try {
    return Engine::ReadFile(Engine::CopyOf(path)).value_or("");
} catch (const std::exception&) {  // the copy cannot be opened
    return {};
}

// Runs before the base class is constructed, so a missing folder throws before any file is
// touched.
const std::filesystem::path& Given(const std::optional<std::filesystem::path>& path) {
    if (!path) throw ArgumentNullError("path provided cannot ne used to read and/or write data");
    return *path;
}

}  // namespace

BaseEncryptedFileDataStore::BaseEncryptedFileDataStore(const std::optional<std::filesystem::path>& path,
                                                       const std::string& fileName, const StoreCheck& check)
    : BaseFileDataStore(Given(path) / fileName, true) {
    // Must be called here and not in the base class: only now do virtual calls reach this class's
    // `Decode` and `Encode`.
    LoadData(check);
}

bool BaseEncryptedFileDataStore::IsDataEncrypted(std::string_view data) {
    return IsEncryptedWith(TheSecrets().dataStoreMarker, data);
}
bool BaseEncryptedFileDataStore::IsEncryptedWith(std::string_view marker, std::string_view data) {
    // Looks at the last 20 bytes only, and does not tell whether the rest can be decrypted.
    return data.ends_with(TrailerFor(marker));
}

std::string BaseEncryptedFileDataStore::Encode(const std::string& text) const {
    const std::string plain = ToUtf16(text), key = Key();
    const std::string vector = VectorFor(plain, Engine::RandomBytes(kDrawnSize), key);
    return Engine::EncryptAes(plain, key, vector) + vector + TrailerFor(TheSecrets().dataStoreMarker);
}

std::string BaseEncryptedFileDataStore::Decode(const std::string& bytes) const {
    const std::string copy = CopyBeside(FilePath());
    if (!IsDataEncrypted(bytes)) {
        // `Encode` output is saved along with a copy, so if a copy exists, a missing digest means
        // damage. Without one, the bytes are taken for plain UTF-16.
        if (!copy.empty() || bytes.empty()) throw std::runtime_error("no encrypted text");
        return FromUtf16(bytes);
    }
    const std::string vector = VectorIn(bytes), key = Key();
    if (vector.empty()) throw std::runtime_error("no initialization vector");
    // The vector was found, so there are at least 36 bytes and the length cannot wrap around.
    const std::string plain =
        Engine::DecryptAes(bytes.substr(0, bytes.size() - kVectorSize - kTrailerSize), key, vector);
    // Earlier games wrote no checksum and no copy, so the text is checked only if the copy belongs to it.
    if (AreOfOneWriting(vector, VectorIn(copy)) &&
        vector != VectorFor(plain, vector.substr(0, kDrawnSize), key))
        throw std::runtime_error("the text is not the one that was written");
    return FromUtf16(plain);
}

}  // namespace Slots
