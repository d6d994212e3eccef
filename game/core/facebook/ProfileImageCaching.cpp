#include "game/core/facebook/ProfileImageCaching.h"

#include <algorithm>

#include "engine/object/Clock.h"
#include "engine/render/Picture.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/core/facebook/FacebookOptions.h"
#include "game/core/files/ImageFiles.h"
#include "game/core/text/Parse.h"

namespace Slots {
namespace {

constexpr const char* kFolder = "Facebook Cache/Profile Images";
constexpr const char* kKeyEnding = "_profileImage";
constexpr std::size_t _maxCachedImages = 100;

// The file's name without its extension. The time of its last use is saved under the same key.
std::string KeyOf(const std::string& userId) { return userId + kKeyEnding; }
std::string FileOf(const std::string& key) { return std::string(kFolder) + "/" + key + ".jpg"; }

// In units of 100 ns since the beginning of 1601.
std::int64_t GetFileLAT(const std::string& key) {
    return ParseNumber<std::int64_t>(Engine::Preferences::GetText(key)).value_or(0);
}

}  // namespace

bool ProfileImageCaching::IsUserId(const std::string& text) {
    const auto isPartOfOne = [](unsigned char c) { return std::isalnum(c) || c == '_'; };
    return !text.empty() && text.size() <= 64 && std::ranges::all_of(text, isPartOfOne);
}

void ProfileImageCaching::UpdateFileLAT(const std::string& key) {
    constexpr auto kBeginning = std::chrono::sys_days(std::chrono::year(1601) / 1 / 1);
    const Engine::TimeSpan since = Engine::Now() - kBeginning;
    Engine::Preferences::SetText(key, std::to_string(since.count()));
    Engine::Preferences::Flush();
}

void ProfileImageCaching::CacheAsset(SDL_Surface& texture, const std::string& userId) const {
    if (!IsUserId(userId)) return;
    UpdateFileLAT(KeyOf(userId));
    const bool isNew = !Engine::Files::Persistent().Has(FileOf(KeyOf(userId)));
    CleanUpCache(_maxCachedImages - isNew);
    const auto* options = FacebookOptions::Options();
    Engine::Files::Persistent().WriteLater(
        FileOf(KeyOf(userId)),
        GameUtils::EncodeJPG(texture, options ? options->ProfilePictureSaveQuality : 100));
}

// Deletes a damaged file, so that the portrait is downloaded again.
std::shared_ptr<Engine::Picture> ProfileImageCaching::RetrieveAsset(const std::string& userId) const {
    if (!IsUserId(userId)) return nullptr;
    const std::string key = KeyOf(userId);
    UpdateFileLAT(key);
    std::shared_ptr<Engine::Picture> picture;
    try {
        const auto file = Engine::Files::Persistent().Read(FileOf(key));
        if (!file) return nullptr;
        picture = Engine::Picture::FromBytes(*file);
    } catch (const std::exception&) {
        // The file cannot be opened.
    }
    if (!picture) Engine::Files::Persistent().Delete(FileOf(key));
    return picture;
}

// There are also keys without a file: of players whose portrait could not be downloaded.
void ProfileImageCaching::DeleteAll() {
    Engine::Files::Persistent().Delete(kFolder);
    Engine::Preferences::DeleteAllThatEndWith(kKeyEnding);
}

void ProfileImageCaching::CleanUpCache(std::size_t most) {
    std::vector<std::pair<std::int64_t, std::string>> keys;  // sorted by their last use
    const auto folder = Engine::Files::Persistent().PathOf(kFolder);
    std::error_code isMissing;
    for (const auto& file : std::filesystem::directory_iterator(folder, isMissing)) {
        if (file.path().extension() != ".jpg") continue;  // still being written
        const std::string key = file.path().stem().string();
        keys.emplace_back(GetFileLAT(key), key);
    }
    if (keys.size() <= most) return;
    std::ranges::sort(keys);
    keys.resize(keys.size() - most);
    for (const auto& [time, key] : keys) {
        Engine::Preferences::Delete(key);
        Engine::Files::Persistent().Delete(FileOf(key));
    }
    Engine::Preferences::Flush();
}

}  // namespace Slots
