#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/object/Clock.h"
#include "engine/object/Event.h"
#include "engine/object/OfThisRun.h"
#include "game/core/device/Version.h"

namespace Slots {

// What the game knows of the device that it runs on, and what it can ask the device to do.
//
//     if (!DeviceManager::HasInternetConnection()) ...
//
// The first call of `Instance` reads the device's data, and most operations call it. Where a comment says "at
// first", the operation doesn't, and answers so until then.
class DeviceManager {
public:
    static DeviceManager& Instance();

    // ---- The device ----

    static std::string DeviceModel();
    static std::string DeviceType();
    static std::string IDFA();                 // the advertising id; may be empty
    static std::string IDFV();                 // the device's id
    static std::string OperatingSystemType();  // "Android OS"; at first, and for a computer, "Unknown"
    static Version OperatingSystemVersion();   // 0.0 at first, and for a computer
    static std::string OperatingSystemDescription();
    static std::string DisplayOperatingSystemDescription();  // "Android Version 9.0"
    static float MemoryFreeMegabytes();                      // at first 0
    static float MemoryUsedMegabytes();                      // at first 0
    static float CPUUsage();                                 // percent; at first 0
    static int MemoryTotalMegabytes();
    static int DiskSpaceFreeMegabytes();  // -1 if unknown
    static std::string Locale();          // "en_us"
    static std::string Country();         // "us"
    static bool HasInternetConnection();
    static bool HasWiFiInternetConnection();
    static bool IsPortrait();
    static std::string LocalTime();            // "2026-07-30T14:05:00Z"
    static std::string GetDeviceInfoString();  // a report of many lines
    static inline auto& IsPhone = Engine::OfThisRun<bool>();

    // ---- This build of the game ----

    static std::string BundleIdentifier();  // at first empty
    static Version BundleVersion();         // at first 0.0
    static Version BundleVersionLong();     // at first 0.0
    static Version VexelVersion();          // of the engine
    static bool IsZaviru();                 // the app store that this build is for; both throw at first
    static bool IsGoogle();

    // ---- Sound ----

    static bool IsMusicPlaying();  // whether another program plays music
    static bool AreHeadphonesConnected();
    static bool IsDeviceSilenced();
    static void MixWithBackgroundMusic(bool mix);

    // ---- Other programs, and the system's own dialogs ----

    static bool LaunchApp(const std::string& appURLSchema);  // opens an address
    static bool CanLaunchApp(const std::string& appURLSchema);
    static void ShowSystemAlert(const std::string& title, const std::string& desc, const std::string& oktext);
    static void ShowBusyIndicator(bool show);
    static void ShowCustomBusyIndicator(bool show);
    static inline auto& IsBusyIndicatorOn = Engine::OfThisRun<bool>();

    // ---- Reminders that the device shows while the player looks at another program ----

    static bool ShowsReminders();  // else the game neither asks nor offers; known soon after the registration
    static void RegisterLocalNotification(bool useAlert, bool useBadge, bool userSound);
    // False, and no reminder, for a time that has passed.
    static bool ScheduleLocalNotification(Engine::Instant fireDate, const std::string& message,
                                          const std::string& alertAction, int badgeNum,
                                          const std::string& sound);
    static void CancelAllLocalNotification();

    // ---- What the device tells ----

    static inline Engine::Event<bool> FocusChangedEvent, HeadphonesConnectedEvent;
    static inline Engine::Event<const std::string&> WillRotate, EndRotate;
    static inline auto& MemoryWarningReceived = Engine::OfThisRun<bool>();  // whoever reads it also resets it

    static void OnFocusChanged(bool focused) { FocusChangedEvent(focused); }
    static void OnHeadphonesConnected(bool connected) { HeadphonesConnectedEvent(connected); }
    static void OnWillRotate(const std::string& message) { WillRotate(message); }
    static void OnEndRotate(const std::string& message) { EndRotate(message); }

private:
    friend class DeviceManagerObject;
    // The name of the object that listens to the device.
    static constexpr std::string_view DeviceManagerName = "KVNDeviceManager";

    void Initialize();
    void ReadOperatingSystem(const std::string& description);

    static std::unique_ptr<DeviceManager>& mInstance;
    static inline auto& mIsPortrait = Engine::OfThisRun<bool>();

    std::string _operatingSystemType = "Unknown";
    Version _operatingSystemVersion;
    std::string _bundleIdentifier, _advertisingId;
    Version _bundleVersion;
};

}  // namespace Slots
