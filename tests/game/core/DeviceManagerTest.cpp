/*
 * What the game learns about its device is tested against a made-up phone, which the fixture hands
 * to the engine. Tests change the phone's public fields and then ask DeviceManager's static
 * functions. The system's description is read when Instance creates the manager, the orientation
 * once a frame, and language and network at each question. That is why the tests differ in where
 * they call Reset, Instance or Frames.
 */
#include <gtest/gtest.h>

#include "engine/app/Device.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/device/DeviceManagerObject.h"
#include "services/notifications/LocalNotifications.h"
#include "tests/support/GameFolders.h"
#include "tests/support/WorldTest.h"

namespace Slots {
namespace {

using namespace std::chrono_literals;
using Engine::DeviceOrientation;
using Services::LocalNotifications::Scheduled;

// Answers from public fields, so that a test can change the phone while the engine owns it. The
// country is fixed, hence the "_de" at the end of each expected locale.
struct Phone : Engine::Device {
    std::string OperatingSystem() const override { return system; }
    std::string Language() const override { return language; }
    std::string Country() const override { return "DE"; }
    Engine::Reachability Network() const override { return network; }
    DeviceOrientation Orientation() const override { return orientation; }

    std::string system = "Android OS 9 / API-28 (PPR1.180610)", language = "de";
    Engine::Reachability network = Engine::Reachability::kCarrierData;
    DeviceOrientation orientation = DeviceOrientation::kPortrait;
};

class DeviceManagerTest : public Engine::WorldTest {
protected:
    DeviceManagerTest() {
        auto phone = std::make_unique<Phone>();
        // The plain pointer is taken before the move. It stays valid until the destructor puts
        // another device in the phone's place.
        _phone = phone.get();
        Engine::ReplaceDevice(std::move(phone));
    }
    ~DeviceManagerTest() override { Engine::ReplaceDevice(nullptr); }

    const Engine::GameFolders _folders;
    Phone* _phone;
};

TEST_F(DeviceManagerTest, ReadsTheVersionFromTheSystemsDescription) {
    // A version gets at least two parts, so "9" becomes "9.0", and a missing one becomes "0.0". An
    // unknown system loses its version as well: "Linux 6.1.0" gives "0.0". The displayed name may
    // differ from the type, as "iOS" does from "iPhone OS".
    const struct {
        const char *system, *type, *version, *shown;
    } cases[] = {
        {"Android OS 9 / API-28 (PPR1.180610)", "Android OS", "9.0", "Android Version 9.0"},
        {"iPhone OS 12.1.4", "iPhone OS", "12.1.4", "iOS Version 12.1.4"},
        {"Mac OS X 10.14", "Mac OS X", "10.14", "Mac OS X 10.14"},
        {"Linux 6.1.0", "Unknown", "0.0", "Unknown 0.0"},
        {"Android OS", "Android OS", "0.0", "Android Version 0.0"},
    };
    for (const auto& [system, type, version, shown] : cases) {
        // Drops the manager, so that Instance reads the new description; otherwise each case would
        // meet the version of the first.
        Engine::TheWorld().Reset();
        _phone->system = system;
        DeviceManager::Instance();
        EXPECT_EQ(DeviceManager::OperatingSystemType(), type);
        EXPECT_EQ(DeviceManager::OperatingSystemVersion().ToString(), version) << system;
        EXPECT_EQ(DeviceManager::DisplayOperatingSystemDescription(), shown);
    }
}

TEST_F(DeviceManagerTest, SaysLittleBeforeItsFirstUse) {
    // Before the first call of Instance these functions answer with zeros instead of creating the
    // manager. IsGoogle is stricter and throws, since a plain false could be taken for a real
    // answer.
    EXPECT_EQ(DeviceManager::CPUUsage(), 0);
    EXPECT_EQ(DeviceManager::MemoryFreeMegabytes(), 0);
    EXPECT_EQ(DeviceManager::BundleVersion().ToString(), "0.0");
    EXPECT_THROW(DeviceManager::IsGoogle(), std::logic_error);
    DeviceManager::Instance();
    EXPECT_FLOAT_EQ(DeviceManager::MemoryFreeMegabytes(), 2.2f);
    EXPECT_EQ(DeviceManager::BundleVersion().ToString(), "1.0.0");
    EXPECT_FALSE(DeviceManager::IsGoogle());
}

TEST_F(DeviceManagerTest, NamesTheLanguageAsTheBackendKnowsIt) {
    // Locale needs no Instance. It swaps "nb" for "nn" and falls back to "en" for a language it
    // doesn't know, but keeps the country. The first pair names its type, from which the braced
    // ones are built.
    for (const auto& [language, locale] : {std::pair("de", "de_de"), {"nb", "nn_de"}, {"zh-Hans", "en_de"}}) {
        _phone->language = language;
        EXPECT_EQ(DeviceManager::Locale(), locale);
    }
}

TEST_F(DeviceManagerTest, KnowsHowItIsHeldAndConnected) {
    DeviceManager::Instance();
    Frames(1);
    EXPECT_TRUE(DeviceManager::IsPortrait());
    _phone->orientation = DeviceOrientation::kFaceUp;
    // The orientation is read once a frame, so each change needs a frame before it counts. A phone
    // lying face up is neither upright nor sideways, so the last known answer stays.
    Frames(1);
    EXPECT_TRUE(DeviceManager::IsPortrait());
    _phone->orientation = DeviceOrientation::kLandscapeRight;
    Frames(1);
    EXPECT_FALSE(DeviceManager::IsPortrait());

    EXPECT_TRUE(DeviceManager::HasInternetConnection());
    EXPECT_FALSE(DeviceManager::HasWiFiInternetConnection());
    // The network is asked at each call, so no frame is needed here.
    _phone->network = Engine::Reachability::kNone;
    EXPECT_FALSE(DeviceManager::HasInternetConnection());
}

TEST_F(DeviceManagerTest, PassesOnWhatTheDeviceTells) {
    DeviceManager::Instance();
    auto* ears = Engine::TheWorld().FindComponent<DeviceManagerObject>();
    ASSERT_TRUE(ears);
    std::string heard;
    Engine::Object listener;
    DeviceManager::FocusChangedEvent.Add(&listener, [&](bool on) { heard += on ? "focus " : "no focus "; });
    DeviceManager::HeadphonesConnectedEvent.Add(&listener,
                                                [&](bool on) { heard += on ? "plug " : "no plug "; });
    // The device sends its messages as text, and the two handlers read it differently: "1" means
    // on for the focus, while headphones need "true" and take "1" as off.
    ears->OnFocusChanged("0");
    ears->OnFocusChanged("1");
    ears->OnHeadphonesConnected("true");
    ears->OnHeadphonesConnected("1");
    EXPECT_EQ(heard, "no focus focus plug no plug ");
    ears->OnReceivedMemoryWarning();
    EXPECT_TRUE(DeviceManager::MemoryWarningReceived);
}

TEST_F(DeviceManagerTest, KeepsRemindersForLaterTimesUntilTheyAreCancelled) {
    // Taken once, so that the times can be compared exactly below.
    const Engine::Instant now = Engine::Now();
    // A time in the past is refused and leaves no entry: two reminders are found below, not three.
    EXPECT_FALSE(DeviceManager::ScheduleLocalNotification(now - 1min, "Too late", "Play", 0, ""));
    EXPECT_TRUE(
        DeviceManager::ScheduleLocalNotification(now + 1h, "Your FREE coins are ready!", "Play", 0, ""));
    EXPECT_TRUE(DeviceManager::ScheduleLocalNotification(now + 2h, "⏰", "Collect", 0, ""));
    const auto scheduled = Scheduled();
    ASSERT_EQ(scheduled.size(), 2u);
    EXPECT_EQ(scheduled[0].time, now + 1h);
    EXPECT_EQ(scheduled[0].message, "Your FREE coins are ready!");
    DeviceManager::CancelAllLocalNotification();
    EXPECT_TRUE(Scheduled().empty());
}

}  // namespace
}  // namespace Slots
