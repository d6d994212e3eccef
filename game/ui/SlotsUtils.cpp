/*
 * Small helpers for sound, touch, the device's locale and bundle, and web addresses. They mostly
 * pass on what the managers know; CheckLongPress is the one that keeps state between calls.
 */
#include "game/ui/SlotsUtils.h"

#include <boost/algorithm/string/case_conv.hpp>
#include <boost/algorithm/string/erase.hpp>
#include <boost/algorithm/string/predicate.hpp>

#include "engine/input/Input.h"
#include "game/audio/AudioManager.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/rest/WebAddresses.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"
#include "game/state/GameState.h"

namespace Slots::SlotsUtils {

// ---- The device and this build ----

void HandleBackgroundMusic() {
    if (!DeviceManager::IsMusicPlaying()) return;
    DeviceManager::MixWithBackgroundMusic(true);
    AudioManager::Instance()->SetMusicEnabled(false);
}

Engine::SoundSource* PlayStingerSound(StringerType type) {
    static constexpr const char* kSuffixes[] = {"a", "b", "c"};
    // Small, Medium and Large become 0, 1 and 2, so Medium plays "b". A value outside the table
    // gets an empty suffix instead of reading past its end.
    const auto index = std::size_t(type);
    return AudioManager::Instance()->TriggerThemedOneShot(
        "tkrn_mx_stingers", TheGameState().GetCurrentTheme(),
        index < std::size(kSuffixes) ? kSuffixes[index] : "");
}

bool CheckLongPress(float longPressTime) {
    // All callers share these two, so a second call in the same frame would count its time twice.
    // With a limit of 0.5 and frames of 0.25 seconds, the second frame of a press returns true.
    static float pressTime = 0;
    static bool pressInProgress = false;

    const auto& touches = Engine::TheInput().Touches();
    const Engine::TouchPhase phase = touches.empty() ? Engine::TouchPhase::Ended : touches.front().phase;
    if (phase == Engine::TouchPhase::Began) pressInProgress = true;
    if (phase >= Engine::TouchPhase::Ended) pressInProgress = false;
    pressTime = pressInProgress ? pressTime + Engine::Time().delta : 0;
    if (pressTime < longPressTime || !pressInProgress) return false;
    // Makes the press count once: the next call sets the time back to 0, and only a new touch
    // starts it again.
    pressInProgress = false;
    return true;
}

std::string GetLocale() { return DeviceManager::Locale(); }
std::string GetCountryCode() { return GetCountryCode(GetLocale()); }
std::string GetCountryCode(const std::string& localeString) {
    const auto parts = Split(localeString, "_");
    // "en_us" gives "US", while "en" or a text with three parts gives an empty string.
    return parts.size() == 2 ? boost::algorithm::to_upper_copy(std::string(parts[1])) : "";
}

bool IsEnterprise() {
    return boost::algorithm::icontains(DeviceManager::Instance().BundleIdentifier(), "kvnenterprise");
}

// ---- Addresses ----

std::string StoreURL() {
    return WebAddresses::Find()->appStore +
           "/store/apps/details?id=" + DeviceManager::Instance().BundleIdentifier();
}

std::string FacebookURL() { return WebAddresses::Find()->facebookPage; }

std::string FBUrlAppendSize(std::string url, int size) {
    // The old query has to go, because a new one is appended: "picture?type=normal" with size 50
    // becomes "picture?width=50&height=50".
    boost::algorithm::erase_all(url, "?type=normal");
    return url + Format("?width={0}&height={0}", size);
}

}  // namespace Slots::SlotsUtils
