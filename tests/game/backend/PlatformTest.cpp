/*
 * Checks the parts of the GameSparks connection that can be tested without a reply from the
 * backend: the queue of actions for the main thread, the address built from the settings, and the
 * description of the device. The platform test fills the queue and then calls Update by hand,
 * which is what runs the actions. The device test replaces the global device for each case and
 * removes it at the end, so that later tests do not meet it.
 */
#include <gmock/gmock.h>

#include "engine/app/Device.h"
#include "game/backend/DeviceDescription.h"
#include "game/backend/GameSparksInstaller.h"
#include "game/core/Errors.h"
#include "tests/support/WorldTest.h"

namespace Slots {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

TEST(KorvanePlatform, RunsInOrderWhatTheBackendBrings) {
    // The log is shared by the whole process. It is emptied here because the test later expects
    // exactly one entry.
    Engine::LoggedProblems().clear();
    KorvanePlatform platform("key", "secret", true);
    std::vector<std::string> ran;
    // The inner lambda copies `name`, since the parameter is gone by the time the action runs;
    // `ran` lives until the end of the test.
    const auto action = [&](const char* name) { return [&ran, name] { ran.push_back(name); }; };
    platform.ExecuteOnMainThread(action("first"));
    platform.ExecuteOnMainThread([] { throw std::runtime_error("clumsy"); });
    // An action added during Update waits for the next Update. Otherwise an action that adds
    // itself again would keep one frame from ending.
    platform.ExecuteOnMainThread([&] { platform.ExecuteOnMainThread(action("next frame")); });
    // An empty action is passed over without a log entry.
    platform.ExecuteOnMainThread(nullptr);
    platform.ExecuteOnMainThread(action("last"));
    platform.Update();
    // "last" shows that neither the exception nor the empty action stops the rest of the queue.
    EXPECT_THAT(ran, ElementsAre("first", "last"));
    EXPECT_THAT(Engine::LoggedProblems(),
                ElementsAre(HasSubstr("User callback to GameSparks threw exception")));
    platform.Update();
    EXPECT_THAT(ran, ElementsAre("first", "last", "next frame"));
}

TEST(KorvanePlatform, KnowsWhereToFindTheBackend) {
    // A secret of the form "node:secret" is split at the colon, and its first part goes before the
    // key: "abc" becomes "node/abc". An empty credential counts like one that is not set and gives
    // "device".
    const struct {
        KvnGameSparksSettings settings;
        const char *stage, *key, *credential;
    } cases[] = {
        {{.ApiKey = "abc", .ApiSecret = "secret"}, "preview-abc", "abc", "device"},
        {{.ApiKey = "abc", .ApiSecret = "node:secret", .PreviewBuild = false, .credential = "server"},
         "live-node/abc",
         "node/abc",
         "server"},
        {{.ApiKey = "abc", .ApiSecret = "secret", .credential = ""}, "preview-abc", "abc", "device"},
    };
    for (const auto& [settings, stage, key, credential] : cases) {
        // The dot closes the stage, so a longer name with the same beginning would not match. The
        // last case must start with "preview-abc." after the scheme and end with "/ws/device/abc".
        EXPECT_THAT(settings.ServiceUrl(), testing::StartsWith(std::string("wss://") + stage + "."));
        EXPECT_THAT(settings.ServiceUrl(), testing::EndsWith(std::string("/ws/") + credential + "/" + key));
    }
    // A missing key or secret is refused when the platform is composed, not later when it
    // connects.
    EXPECT_THROW(GameSparksInstaller::ComposeDefaultKorvanePlatform("", "secret", true), ArgumentNullError);
    EXPECT_THROW(GameSparksInstaller::ComposeDefaultKorvanePlatform("key", "", true), ArgumentNullError);
    EXPECT_THROW(GameSparksInstaller(nullptr, nullptr), ArgumentNullError);
}

TEST(DeviceDescription, ReadsEachSystemInItsOwnWay) {
    struct Phone : Engine::Device {
        Phone(const char* model, const char* system) : model(model), system(system) {}
        std::string Model() const override { return model; }
        std::string OperatingSystem() const override { return system; }
        // The double space is intended: the cases show that it is reduced to one on Windows and
        // kept on the other systems.
        std::string Processor() const override { return "ARMv7  VFPv3"; }
        int ProcessorMegahertz() const override { return 1800; }
        const char *model, *system;
    };
    // On Android the model text is split at the space into maker and model, and the version is the
    // API level: "API-28" gives "28", not "9.0.0". Windows takes its version from the parentheses.
    // A text that does not fit the pattern of its system, such as "iPadOS 13" on iOS, is used
    // whole as both name and version. The clock rate is added on Android and Windows only.
    const struct {
        KvnOs os;
        const char *model, *system;  // as the device reports them
        std::string maker, shownModel, name, version, processor;
    } cases[] = {
        {KvnOs::ANDROID, "samsung SM-G960F", "Android OS 9.0.0 / API-28 (PPR1)", "samsung", "SM-G960F",
         "Android OS", "28", "ARMv7  VFPv3 1800MHz"},
        {KvnOs::ANDROID, "Nexus", "Android", "Nexus", "", "Android ", "", "ARMv7  VFPv3 1800MHz"},
        {KvnOs::WINDOWS, "XPS", "Windows 10  (10.0.17134) 64bit", "Microsoft", "PC", "Windows 10",
         "10.0.17134", "ARMv7 VFPv3 1800MHz"},
        {KvnOs::MACOS, "Mac", "Mac OS X 10.14.6", "Apple", "Mac", "Mac OS X", "10.14.6", "ARMv7  VFPv3"},
        {KvnOs::IOS, "iPhone10,1", "iOS 12.1", "Apple", "iPhone10,1", "iOS", "12.1", "ARMv7  VFPv3"},
        {KvnOs::IOS, "iPhone10,1", "iPadOS 13", "Apple", "iPhone10,1", "iPadOS 13", "iPadOS 13",
         "ARMv7  VFPv3"},
        {KvnOs::UNKNOWN, "Deck", "Linux 6.1", "Unknown", "Deck", "Linux 6.1", "Linux 6.1", "ARMv7  VFPv3"},
    };
    for (const auto& [os, model, system, maker, shownModel, name, version, processor] : cases) {
        SCOPED_TRACE(system);
        // DescribeDevice reads the global device, so it has to be replaced before the call.
        Engine::ReplaceDevice(std::make_unique<Phone>(model, system));
        const auto device = DescribeDevice(os);
        EXPECT_EQ(device.GetString("manufacturer"), maker);
        EXPECT_EQ(device.GetString("model"), shownModel);
        EXPECT_EQ(device.GetString("os.name"), name);
        EXPECT_EQ(device.GetString("os.version"), version);
        EXPECT_EQ(device.GetString("cpu.vendor"), processor);
    }
    // Without this, later tests in the same process would still see the last Phone.
    Engine::ReplaceDevice(nullptr);
}

}  // namespace
}  // namespace Slots
