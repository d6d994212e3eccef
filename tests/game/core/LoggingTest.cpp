/*
 * Checks how log messages travel from a logger or the engine through the installed rules to their
 * targets, and how the older logging facade behaves on top. The configuration, the list of logged
 * problems, the journal settings and the world are shared between tests. The fixture therefore
 * installs the standard configuration before and after each test, and tests that touch the other
 * state put it back themselves.
 */
#include <gmock/gmock.h>

#include "engine/object/LogRoute.h"
#include "engine/scene/World.h"
#include "game/core/Errors.h"
#include "game/core/logging/Journal.h"
#include "game/core/logging/VexelTarget.h"
#include "tests/support/GameFolders.h"

namespace Slots {
namespace {

class LoggingTest : public testing::Test {
protected:
    LoggingTest() { InstallStandard(); }
    ~LoggingTest() override { InstallStandard(); }

    static void InstallStandard() {
        LoggingConfiguration configuration;
        // The target has to be added before the rule that names it, because AddRule throws on an
        // unknown name.
        configuration.AddTarget("VexelTarget", std::make_shared<VexelTarget>());
        configuration.AddRule(LogLevel::Warn, LogLevel::Fatal, "VexelTarget");
        configuration.Install();
        Engine::LoggedProblems().clear();
    }

    // Says one letter per level, so the collected text shows which levels got through.
    static void SayAll(const Logger& logger) {
        logger.Trace("t");
        logger.Debug("d");
        logger.Info("i");
        logger.Warn("w");
        logger.Error("e");
        logger.Fatal("f");
    }
};

TEST_F(LoggingTest, WarningsAndWorseReachTheConsoleAsSuch) {
    Engine::TakeConsoleLines();  // the console lines, which the tests keep
    testing::internal::CaptureStderr();
    SayAll(Logger("StoreWindow"));
    Engine::Log(LogLevel::Error, "Renderer", "r");
    // The expression has to match the whole output, so a line from trace, debug or info would fail
    // the test. Its first part takes whatever precedes the level without fixing the format of that
    // prefix.
    EXPECT_THAT(testing::internal::GetCapturedStderr(),
                testing::MatchesRegex("[^|]+.WARN.StoreWindow.w\n[^|]+.ERROR.StoreWindow.e\n"
                                      "[^|]+.FATAL.StoreWindow.f\n[^|]+.ERROR.Renderer.r\n"));
    EXPECT_THAT(Engine::LoggedProblems(),
                testing::ElementsAre("warning: w", "error: e", "error: f", "error: r"));
}

TEST_F(LoggingTest, RulesChooseByNameAndLevel) {
    struct Notes : LogTarget {
        void Write(const LogEvent& logEvent) override { text += std::string(logEvent.message); }
        std::string text;
    };
    const auto all = std::make_shared<Notes>(), store = std::make_shared<Notes>(),
               one = std::make_shared<Notes>();
    LoggingConfiguration configuration;
    configuration.AddTarget("all", all);
    configuration.AddTarget("store", store);
    configuration.AddTarget("one", one);
    // Without a name pattern a rule applies to loggers of any name.
    configuration.AddRule(LogLevel::Error, LogLevel::Fatal, "all");
    configuration.AddRule(LogLevel::Trace, LogLevel::Info, "store", "Store*");
    configuration.AddRule(LogLevel::Info, LogLevel::Info, "one", "StoreCell");
    // The unknown target is refused when the rule is added, not at Install, and the configuration
    // stays usable.
    EXPECT_THROW(configuration.AddRule(LogLevel::Info, LogLevel::Info, "unknown"), ArgumentError);
    configuration.Install();

    SayAll(Logger("StoreWindow"));
    SayAll(Logger("StoreCell"));
    SayAll(Logger("Lobby"));
    // Three loggers each pass their error and fatal letters. The store target gets t, d and i from
    // the two loggers whose names start with Store, but nothing from Lobby.
    EXPECT_EQ(all->text, "efefef");
    EXPECT_EQ(store->text, "tditdi");
    Engine::Log(LogLevel::Info, "StoreCell", "!");  // the rules also apply to the engine and the services
    // The i of StoreCell went to store as well, so a matching rule does not stop later ones.
    EXPECT_EQ(one->text, "i!");
    EXPECT_TRUE(Logger("StoreWindow").IsEnabled(LogLevel::Debug));
    // Lobby is covered only by the rule that starts at Error, so Warn is off for it.
    EXPECT_FALSE(Logger("Lobby").IsEnabled(LogLevel::Warn));
}

TEST_F(LoggingTest, TheOlderFacadeKeepsItsSettings) {
    const Engine::GameFolders folders;
    // The settings outlive the test, so they are reset here and again at the end.
    Journal::TheSettings() = {};
    Journal::Initialize(std::make_shared<LogVexel>(), nullptr);
    // A missing type throws and logs one problem, and must leave logAllTypes as it was. Naming a
    // real type below switches it off.
    EXPECT_THROW(Journal::SetTypeToLog(std::nullopt, Journal::DEBUG), InvalidCastError);
    EXPECT_EQ(Engine::LoggedProblems().size(), 1u);
    EXPECT_TRUE(Journal::TheSettings().logAllTypes);
    Journal::SetTypeToLog(typeid(int), Journal::DEBUG);
    EXPECT_FALSE(Journal::TheSettings().logAllTypes);

    Journal::TheSettings().LogFile = (folders.Path() / "Log.txt").string();
    // The first call finds no file and must do nothing; the second one has a file to remove.
    Journal::DestroyLogFile();
    Engine::Folder(folders.Path()).Write("Log.txt", "old");
    Journal::DestroyLogFile();
    EXPECT_FALSE(Engine::Folder(folders.Path()).Has("Log.txt"));
    Journal::TheSettings() = {};
}

TEST_F(LoggingTest, AnErrorNamesItsObject) {
    Engine::SceneObject& lamp = Engine::TheWorld().Root().AddChild("Harbour").AddChild("Lamp");
    LogVexel().LogError("went out", &lamp);
    // The object's path is appended in brackets. It is read before the reset, since lamp is a
    // reference into the world.
    EXPECT_EQ(Engine::LoggedProblems().back(), "error: went out (" + lamp.Path() + ")");
    Engine::TheWorld().Reset();
}

}  // namespace
}  // namespace Slots
