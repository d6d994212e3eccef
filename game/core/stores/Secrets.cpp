/*
 * Loads the installation's secrets on first use and hands out the same object until a reload is
 * asked for. Loading takes the settings from the file or its copy, checks each entry of the table
 * against its form, and makes up random values for entries that are missing or unreadable. A
 * changed set goes back to file and copy with a fresh checksum. One lock guards the loading and
 * the loaded object.
 */
#include "game/core/stores/Secrets.h"

#include <boost/json.hpp>

#include <mutex>
#include <optional>

#include "engine/storage/Cryptography.h"
#include "engine/storage/Files.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/json/Record.h"
#include "game/core/stores/DataStores.h"
#include "game/core/text/Guid.h"

namespace Slots {
namespace {

constexpr std::string_view kFile = "secrets.json";
constexpr std::string_view kCheck = "dataStoreCheck";

enum class Form { kLetters, kBytes, kGuid };

// One row of the table: the key in the file, the member it fills, and how its text is checked and
// made up.
struct Secret {
    const char* name;
    std::string Secrets::* value;
    Form form;
    // Counts letters or bytes. Bytes are written as two hexadecimal digits each, so 8 bytes take
    // 16 characters. GUIDs have a fixed size and leave it 0.
    std::size_t length = 0;
};

constexpr Secret kSecrets[] = {
    {"dataStorePassword", &Secrets::dataStorePassword, Form::kLetters, 14},
    {"dataStoreSalt", &Secrets::dataStoreSalt, Form::kBytes, 8},
    {"dataStoreMarker", &Secrets::dataStoreMarker, Form::kLetters, 4},
    {"backendApiKey", &Secrets::backendApiKey, Form::kLetters, 12},
    {"backendApiSecret", &Secrets::backendApiSecret, Form::kLetters, 32},
    {"identityApplicationId", &Secrets::identityApplicationId, Form::kGuid},
    {"identitySharedKey", &Secrets::identitySharedKey, Form::kGuid},
    {"identityClientSecret", &Secrets::identityClientSecret, Form::kBytes, 72},
    {"analyticsKey", &Secrets::analyticsKey, Form::kLetters, 32},
    {"supportApiKey", &Secrets::supportApiKey, Form::kLetters, 32},
    {"storeSharedSecret", &Secrets::storeSharedSecret, Form::kLetters, 32},
};

std::string RandomLetters(std::size_t length) {
    constexpr std::string_view kAlphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    // The largest multiple of 62 in a byte's range: 256 / 62 * 62 = 248. Bytes from 248 to 255 are
    // drawn again, since their remainders would favour the first 8 characters.
    constexpr std::size_t kFair = 256 / kAlphabet.size() * kAlphabet.size();
    std::string letters;
    while (letters.size() < length) {
        const unsigned char byte = Engine::RandomBytes(1)[0];
        if (byte < kFair) letters += kAlphabet[byte % kAlphabet.size()];
    }
    return letters;
}

std::string RandomGuid() {
    std::string guid = Engine::Hexadecimal(Engine::RandomBytes(16));
    // Ascending order matters, since each position counts the hyphens already inserted. The 32
    // digits become groups of 8, 4, 4, 4 and 12.
    for (const std::size_t hyphen : {8, 13, 18, 23}) guid.insert(hyphen, 1, '-');
    return guid;
}

std::string MakeUp(const Secret& secret) {
    if (secret.form == Form::kGuid) return RandomGuid();
    return secret.form == Form::kBytes ? Engine::Hexadecimal(Engine::RandomBytes(secret.length))
                                       : RandomLetters(secret.length);
}

// A checksum of the data store's secrets. Other secrets may be edited, if the service gets the new value too.
// But if one letter of these changes, the player's account can never be opened again.
std::string CheckOf(const boost::json::object& settings) {
    std::string secrets;
    // The order of the names belongs to the checksum: another order would make existing files
    // count as changed.
    for (const char* name : {"dataStorePassword", "dataStoreSalt", "dataStoreMarker"})
        if (const auto* written = settings.if_contains(name)) secrets += boost::json::serialize(*written);
    return Engine::Hexadecimal(Engine::Sha256(secrets)).substr(0, 16);
}

boost::json::object Understand(const std::string& text) {
    boost::json::object settings = boost::json::parse(text).as_object();
    const auto* check = settings.if_contains(kCheck);
    // Settings without a checksum are accepted as they are.
    if (check && check->as_string() != CheckOf(settings)) throw std::runtime_error("a secret has changed");
    return settings;
}

// Whether the file with the player's identity was written with these secrets.
bool OpenDataStore(const boost::json::object& settings) try {
    const auto file = AndroidApplicationFileDataStore::PathFor(DeviceManager::Instance().BundleIdentifier());
    const auto* marker = settings.if_contains("dataStoreMarker");
    return file && marker && marker->is_string() &&
           BaseEncryptedFileDataStore::IsEncryptedWith(marker->get_string(),
                                                       Engine::ReadFile(*file).value_or(""));
} catch (const std::exception&) {  // the file cannot be opened
    return false;
}

// If file and copy differ, one of them may belong to another player. What they open tells which.
boost::json::object ReadSettings(bool& isWhole) {
    const std::filesystem::path file = Engine::Files::Persistent().PathOf(kFile);
    boost::json::object settings, copy;
    Engine::ReadKeptTwice(
        file, [&](const std::string& text) { settings = Understand(text); }, isWhole);
    if (isWhole) return settings;
    Engine::ReadKeptFile(Engine::CopyOf(file), [&](const std::string& text) { copy = Understand(text); });
    // The copy wins only if it opens the data store and the settings read first don't. If both or
    // neither open it, the first ones stay.
    if (!OpenDataStore(copy) || OpenDataStore(settings)) return settings;
    if (std::filesystem::exists(file)) Engine::PutAside(file);
    return copy;
}

std::optional<std::string> ValueOf(const Secret& secret, const boost::json::value& written) try {
    const std::string text(written.as_string());
    if (secret.form == Form::kGuid && !Guid::Parse(text)) return std::nullopt;
    // The length isn't checked here, so a service's own key may be longer or shorter than a
    // made-up one.
    return secret.form == Form::kBytes ? Engine::FromHexadecimal(text) : text;
} catch (const std::exception&) {  // not a text, or not hexadecimal
    return std::nullopt;
}

// Reads each secret on its own, because a damaged one must not cost the others: some of them open the
// player's account.
Secrets Load() {
    bool isWhole = true, hasNewOnes = false, isDamaged = false;
    boost::json::object settings = ReadSettings(isWhole);
    Secrets secrets;
    for (const Secret& secret : kSecrets) {
        // Inserts a null for a missing key, which tells a new secret from a damaged one below.
        boost::json::value& written = settings[secret.name];
        if (!ValueOf(secret, written)) {
            hasNewOnes = true;
            isDamaged |= !written.is_null();
            written = MakeUp(secret);
        }
        secrets.*secret.value = *ValueOf(secret, written);
    }
    const std::filesystem::path file = Engine::Files::Persistent().PathOf(kFile);
    if (isDamaged && std::filesystem::exists(file)) Engine::PutAside(file);
    if (isWhole && !hasNewOnes) return secrets;

    // Computed after the loop, so that it covers the secrets just made up.
    settings[kCheck] = CheckOf(settings);
    const std::string text = JsonText(settings, true);
    if (hasNewOnes)
        Engine::ReplaceFile(file, text);  // saved before anything is encrypted with them
    else
        Engine::ReplaceFileLater(file, text);
    Engine::ReplaceFileLater(Engine::CopyOf(file), text);
    return secrets;
}

std::mutex mutex;
std::optional<Secrets> loaded;

}  // namespace

const Secrets& TheSecrets() {
    const std::lock_guard lock(mutex);
    // If loading throws, `loaded` stays empty and the next call tries again.
    if (!loaded) loaded = Load();
    return *loaded;
}

// References from `TheSecrets` end here, so fetch them again afterwards.
void ReloadSecrets() {
    const std::lock_guard lock(mutex);
    loaded.reset();
}

}  // namespace Slots
