/*
 * Answers questions about the device, its system and this build, and passes requests on to the
 * device and its services. `Instance` makes the one object on first use, and `Initialize` then
 * stores the identifiers and versions that stay fixed from there on. Other facts, such as network,
 * language and memory, are asked of the device at each call. Queries that test `mInstance` don't
 * create it: they fall back to a default, or throw, until something has called `Instance`.
 * `GetDeviceInfoString` therefore calls it before it collects the other answers.
 */
#include "game/core/device/DeviceManager.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "engine/app/Device.h"
#include "engine/scene/Scenes.h"
#include "game/core/device/DeviceManagerObject.h"
#include "game/core/rest/WebAddresses.h"
#include "game/core/text/Format.h"
#include "game/core/text/Versions.h"
#include "services/device/DeviceSheet.h"
#include "services/notifications/LocalNotifications.h"

namespace Slots {
namespace {

using Engine::Reachability;
using Engine::TheDevice;

constexpr std::string_view kIPhone = "iPhone OS", kAndroid = "Android OS", kMac = "Mac OS X";
// `ReadOperatingSystem` takes the first entry that the description starts with. None of these is
// the beginning of another, so their order doesn't matter; an added name that breaks this would
// make it matter.
constexpr std::string_view operatingSystemTypes[] = {kIPhone, kAndroid, kMac};

constexpr const char* kBundleIdentifier = "com.korvane.lanternquayslots";
// `VexelVersion` dereferences the parsed result without a check, so this text has to stay one that
// `Version::Parse` accepts.
constexpr const char* kEngineVersion = "1.0";

// No platform reports this value, so a fixed one stands for it.
constexpr int kMemoryFree = 2'200'000;  // bytes

// Rounded to one decimal.
float Megabytes(std::int64_t bytes) { return float(std::nearbyint(double(bytes) / 100'000.) / 10); }

// The languages of the backend's texts. Players with any other language read English.
constexpr std::string_view kLanguages[] = {"af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl",
                                           "en", "et", "fo", "fi", "fr", "de", "el", "he", "hu", "is",
                                           "id", "it", "ja", "ko", "lv", "lt", "nn", "pl", "pt", "ro",
                                           "ru", "sr", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi"};
// Related languages are mapped first: "nb" gives "nn" and "hr" gives "sr", since neither is in the
// list. The whole code is compared, case included, so "pt" is kept while "PT" would become "en".
std::string LanguageCode(const std::string& language) {
    if (language == "no" || language == "nb") return "nn";
    if (language == "hr" || language == "bs") return "sr";
    return std::ranges::find(kLanguages, language) != std::end(kLanguages) ? language : "en";
}

}  // namespace

std::unique_ptr<DeviceManager>& DeviceManager::mInstance =
    Engine::OfThisRun<std::unique_ptr<DeviceManager>>();

DeviceManager& DeviceManager::Instance() {
    if (!mInstance) {
        // The pointer is set before the remaining steps, so a call of `Instance` from within them
        // finds this object instead of making a second one. The listening component comes last,
        // when the device's data has been read.
        mInstance = std::make_unique<DeviceManager>();
        mInstance->Initialize();
        auto& holder = Engine::TheScenes().Persistent().AddChild(std::string(DeviceManagerName));
        holder.Add<DeviceManagerObject>();
    }
    return *mInstance;
}

void DeviceManager::Initialize() {
    _bundleIdentifier = kBundleIdentifier;
    _bundleVersion = Version::Parse(GameUtils::GetVersionNumber()).value_or(Version());
    // Read once and kept: `IDFA` returns this copy, whereas `IDFV` asks the device at each call.
    _advertisingId = TheDevice().AdvertisingId();
    ReadOperatingSystem(TheDevice().OperatingSystem());
}

// "Android OS 9 / API-28 (PPR1.180610)" is version 9.0 of Android.
void DeviceManager::ReadOperatingSystem(const std::string& description) {
    const auto type = std::ranges::find_if(operatingSystemTypes,
                                           [&](auto known) { return description.starts_with(known); });
    // An unrecognized system keeps the members' initial values, "Unknown" and the default version.
    if (type == std::end(operatingSystemTypes)) return;
    _operatingSystemType = *type;
    // For "Android OS 9 / API-28 (PPR1.180610)" this leaves "Android OS 9". A description without
    // " /" is kept whole, because `find` then returns `npos`.
    std::string version = description.substr(0, description.find(" /"));
    // Removes the type and the space after it, 11 characters for "Android OS", which leaves "9";
    // the next step makes that "9.0". The count is clamped to the text's length, so a description
    // that ends with the type is no error.
    version.erase(0, type->size() + 1);
    if (version.find('.') == version.npos) version += ".0";
    _operatingSystemVersion = Version::Parse(version).value_or(Version());
}

// ---- The device ----

std::string DeviceManager::DeviceModel() { return TheDevice().Model(); }
std::string DeviceManager::DeviceType() { return TheDevice().Type(); }
std::string DeviceManager::IDFA() { return Instance()._advertisingId; }
std::string DeviceManager::IDFV() { return TheDevice().UniqueId(); }

std::string DeviceManager::OperatingSystemType() {
    return mInstance ? mInstance->_operatingSystemType : "Unknown";
}
Version DeviceManager::OperatingSystemVersion() {
    return mInstance ? mInstance->_operatingSystemVersion : Version();
}
std::string DeviceManager::OperatingSystemDescription() { return TheDevice().OperatingSystem(); }
// Only the two phone systems are renamed. The comparison is with the stored type, so a changed
// constant above carries through to here.
std::string DeviceManager::DisplayOperatingSystemDescription() {
    std::string type = OperatingSystemType();
    if (type == kIPhone) type = "iOS Version";
    if (type == kAndroid) type = "Android Version";
    return type + " " + OperatingSystemVersion().ToString();
}

// The fixed 2,200,000 bytes are 22 units of 100,000, which gives 2.2. A megabyte is a million
// bytes here, not 2^20.
float DeviceManager::MemoryFreeMegabytes() { return mInstance ? Megabytes(kMemoryFree) : 0; }
float DeviceManager::MemoryUsedMegabytes() {
    return mInstance ? Megabytes(TheDevice().MemoryUsedBytes()) : 0;
}
float DeviceManager::CPUUsage() { return mInstance ? TheDevice().ProcessorLoad() : 0; }
int DeviceManager::MemoryTotalMegabytes() { return TheDevice().MemoryMegabytes(); }
int DeviceManager::DiskSpaceFreeMegabytes() { return -1; }

// Only the language is mapped to one the backend has; the country stays the player's own. Language
// "hr" with country "HR" gives "sr_hr".
std::string DeviceManager::Locale() { return LanguageCode(TheDevice().Language()) + "_" + Country(); }
std::string DeviceManager::Country() {
    std::string country = TheDevice().Country();
    // The parameter is `unsigned char` because `std::tolower` is undefined for negative values,
    // which a plain `char` can hold.
    std::ranges::transform(country, country.begin(), [](unsigned char c) { return char(std::tolower(c)); });
    return country;
}

// Any network counts, the local one included, so this is true whenever `HasWiFiInternetConnection`
// is, as long as the network stays the same between the calls.
bool DeviceManager::HasInternetConnection() { return TheDevice().Network() != Reachability::kNone; }
bool DeviceManager::HasWiFiInternetConnection() {
    return TheDevice().Network() == Reachability::kLocalNetwork;
}

bool DeviceManager::IsPortrait() { return mIsPortrait; }

std::string DeviceManager::LocalTime() { return ToText(Engine::Now(), "yyyy-MM-ddTHH:mm:ss") + "Z"; }

// ---- This build of the game ----

std::string DeviceManager::BundleIdentifier() { return mInstance ? mInstance->_bundleIdentifier : ""; }
Version DeviceManager::BundleVersion() { return mInstance ? mInstance->_bundleVersion : Version(); }
Version DeviceManager::BundleVersionLong() { return BundleVersion(); }
Version DeviceManager::VexelVersion() { return *Version::Parse(kEngineVersion); }

// The answer is a constant for both stores; the check only makes sure that `Instance` was called
// before anyone relies on it.
bool DeviceManager::IsZaviru() {
    if (!mInstance)
        throw std::logic_error(
            "Attempting to call EnvironmentManager.IfZaviru, but it has not yet been instantiated.");
    return false;
}
bool DeviceManager::IsGoogle() {
    if (!mInstance)
        throw std::logic_error(
            "Attempting to call EnvironmentManager.IsGoogle, but it has not yet been instantiated.");
    return false;
}

// ---- Sound, other programs and dialogs: only phones have these services ----

bool DeviceManager::IsMusicPlaying() { return false; }
bool DeviceManager::AreHeadphonesConnected() { return false; }
bool DeviceManager::IsDeviceSilenced() { return false; }
void DeviceManager::MixWithBackgroundMusic(bool) {}

bool DeviceManager::LaunchApp(const std::string& appURLSchema) {
    const auto addresses = WebAddresses::Find();
    // With both "shop" and "shop/vip" listed, an address that starts with the longer one also
    // starts with the shorter, so the shorter would win if it were tried first. A match opens the
    // game's own page and returns true whatever `Show` does; only an address without a match goes
    // to the device.
    for (const auto& [address, page] : addresses->pages | std::views::reverse)  // the longest first
        if (appURLSchema.starts_with(address)) return Services::DeviceSheet::Show(page), true;
    return TheDevice().OpenAddress(appURLSchema);
}
bool DeviceManager::CanLaunchApp(const std::string&) { return false; }
void DeviceManager::ShowSystemAlert(const std::string&, const std::string&, const std::string&) {}
// Only records the wish in the flag; whatever displays the indicator has to read it from there.
void DeviceManager::ShowBusyIndicator(bool show) { IsBusyIndicatorOn = show; }
void DeviceManager::ShowCustomBusyIndicator(bool) {}

// ---- Reminders ----

bool DeviceManager::ShowsReminders() { return Services::LocalNotifications::AreShown(); }
// The three choices are ignored and the result is dropped. Callers learn the outcome from
// `ShowsReminders`.
void DeviceManager::RegisterLocalNotification(bool, bool, bool) { ShowsReminders(); }

bool DeviceManager::ScheduleLocalNotification(Engine::Instant fireDate, const std::string& message,
                                              const std::string&, int, const std::string&) {
    // Only times strictly before now are refused. Of the remaining arguments just the message is
    // passed on; action, badge number and sound have no effect.
    if (fireDate < Engine::Now()) return false;
    Services::LocalNotifications::Schedule({fireDate, message});
    return true;
}

void DeviceManager::CancelAllLocalNotification() { Services::LocalNotifications::CancelAll(); }

// ---- The report ----

std::string DeviceManager::GetDeviceInfoString() {
    // Has to come first: the version, the bundle's identifier and the system's type are read
    // before the first query that would create the instance itself, and would show their defaults.
    Instance();
    const std::string rule(50, '=');
    std::string report = "=================== App Info =====================\n\n";
    const auto add = [&](std::string label, const TextValue& value) {
        // Pads the label so that the equals signs line up: "Version" gets 7 spaces. A label longer
        // than 14 characters would lose its end; "DiskSpaceFree" has 13.
        label.resize(14, ' ');
        report += label + "= " + ToText(value) + "\n";
    };
    add("Version", BundleVersion().ToString());
    add("Bundle ID", BundleIdentifier());
    add("OS Desc", OperatingSystemDescription());
    add("OS Type", OperatingSystemType());
    add("OS Ver", OperatingSystemVersion().ToString());
    add("IDFA", IDFA());
    add("IDFV", IDFV());
    add("Mem total", MemoryTotalMegabytes());
    add("IsPhone", IsPhone);
    add("DeviceModel", DeviceModel());
    add("DeviceType", DeviceType());
    add("Locale", Locale());
    add("Country", Country());
    add("VexelVersion", VexelVersion().ToString());
    report += rule + "\n";
    add("DiskSpaceFree", DiskSpaceFreeMegabytes());
    add("Music Playing", IsMusicPlaying());
    add("H-phone plug", AreHeadphonesConnected());
    add("Silenced", IsDeviceSilenced());
    add("IsPortrait", IsPortrait());
    return report + rule + "\n";
}

}  // namespace Slots
