#pragma once

#include <string>
#include <string_view>

#include "engine/object/Clock.h"
#include "engine/object/Event.h"
#include "game/startup/device/Version.h"

namespace Slots {

// What the game knows of the device that it runs on, and the few things that it asks of it. Behind the static
// operations stands one object for the platform, made at the first question.
class DeviceManager {
public:
    static constexpr std::string_view DeviceManagerName = "KVNDeviceManager";

    virtual ~DeviceManager() = default;
    static DeviceManager& Instance();
    static void ShutDown();  // for tests: forgets everything

    // ---- The device ----

    static std::string DeviceModel();
    static std::string DeviceType();
    static std::string IDFA();  // for advertising; may be empty
    static std::string IDFV();  // the same for all games of one maker
    static std::string OperatingSystemType();
    static Version OperatingSystemVersion();
    static std::string OperatingSystemDescription();
    static std::string DisplayOperatingSystemDescription();  // "Android Version 9.0"
    static float MemoryFreeMegabytes();
    static float MemoryUsedMegabytes();
    static int MemoryTotalMegabytes();
    static int DiskSpaceFreeMegabytes();  // -1: unknown
    static float CPUUsage();              // percent
    static std::string Locale();          // "en_us"
    static std::string Country();         // "us"
    static bool HasInternetConnection();
    static bool HasWiFiInternetConnection();
    static bool IsPortrait();
    static std::string LocalTime();            // "2026-07-30T14:05:00Z"
    static std::string GetDeviceInfoString();  // a report of many lines

    // ---- The game's build ----

    static std::string BundleIdentifier();
    static Version BundleVersion();
    static Version BundleVersionLong();
    static Version VexelVersion();  // of the engine
    static bool IsZaviru();         // the store that it came from; throws before the first use of `Instance`
    static bool IsGoogle();

    // ---- Sound ----

    static bool IsMusicPlaying();  // by another program
    static bool AreHeadphonesConnected();
    static bool IsDeviceSilenced();
    static void MixWithBackgroundMusic(bool mix);

    // ---- Other programs and the system ----

    static bool LaunchApp(const std::string& appURLSchema);  // opens an address
    static bool CanLaunchApp(const std::string& appURLSchema);
    static void ShowSystemAlert(const std::string& title, const std::string& desc, const std::string& oktext);
    static void ShowBusyIndicator(bool show);
    static void ShowCustomBusyIndicator(bool show);

    // ---- Reminders that the device shows while the game is closed ----

    static void RegisterLocalNotification(bool useAlert, bool useBadge, bool userSound);
    // False, and no reminder, for a time that has passed.
    static bool ScheduleLocalNotification(Engine::Instant fireDate, const std::string& message,
                                          const std::string& alertAction, int badgeNum,
                                          const std::string& sound);
    static void CancelAllLocalNotification();

    // ---- What the device tells ----

    static inline Engine::Event<bool> FocusChangedEvent, HeadphonesConnectedEvent;
    static inline Engine::Event<const std::string&> WillRotate, EndRotate;

    static void OnFocusChanged(bool focused);
    static void OnHeadphonesConnected(bool connected);
    static void OnWillRotate(const std::string& message);
    static void OnEndRotate(const std::string& message);

    static inline bool MemoryWarningReceived = false;  // cleared by its reader
};

}  // namespace Slots
