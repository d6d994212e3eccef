/*
 * Runs the whole application in-process with command lines, environments and content folders, and
 * checks exit codes, error texts and what is left behind. ApplicationTest builds a fresh folder
 * for each test, and its Run captures stderr and notes whether the game began. The tests on
 * PlayTest work with an application that is already open, and check its independence from the
 * computer's settings and a restart within the process. The test of statics needs no application:
 * it ends them directly.
 */
#include "engine/app/Application.h"

#include <gmock/gmock.h>

#include <csignal>
#include <fstream>

#include "engine/app/Device.h"
#include "engine/app/Driver.h"
#include "engine/object/Clock.h"
#include "engine/object/OfThisRun.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/storage/Resources.h"
#include "engine/tasks/MainThread.h"
#include "tests/support/PlayTest.h"

using namespace Engine;
using testing::HasSubstr;

namespace {

class ApplicationTest : public testing::Test {
protected:
    ApplicationTest() {
        // Leftovers of an earlier test, such as a saved clock or broken content, would change the
        // result of this one.
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder / "content/game/templates");
    }

    int Run(std::vector<std::string> arguments) {
        // The defaults come before the test's own arguments, so a test can override them by giving
        // the same option again, as the one with an empty --data does.
        arguments.insert(arguments.begin(), {"quay", "--data", (folder / "data").string(), "--content",
                                             (folder / "content").string()});
        if (isHeadless) arguments.push_back("--headless");
        std::vector<char*> pointers;
        // The pointers lead into the strings, so they are collected after the last argument has
        // been added; a later push_back could move the strings.
        for (std::string& argument : arguments) pointers.push_back(argument.data());
        testing::internal::CaptureStderr();
        const int code = TheApplication().Run(int(pointers.size()), pointers.data(), [this] {
            hasBegun = true;
            if (signal) std::raise(signal);
        });
        errors = testing::internal::GetCapturedStderr();
        return code;
    }

    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "application";
    // Run sets hasBegun but doesn't clear it, so a test that expects false must check it before
    // any run that succeeds.
    bool isHeadless = true, hasBegun = false;
    int signal = 0;  // comes when the game has begun
    std::string errors;
};

TEST_F(ApplicationTest, EndsWithTheScript) {
    std::ofstream(folder / "good") << "frames 3";
    std::ofstream(folder / "bad") << "frames 3\npress Nothing";
    EXPECT_EQ(Run({"--script", folder / "good"}), 0);
    EXPECT_TRUE(hasBegun);
    EXPECT_EQ(Run({"--script", folder / "bad"}), 1);
    EXPECT_THAT(errors, HasSubstr("bad:2: press Nothing: "));
}

TEST_F(ApplicationTest, AScriptEndsWhenTheProgramIsStopped) {
    // Far longer than a test may take, so the run can end in time only through the signal, which
    // is raised as soon as the game begins.
    std::ofstream(folder / "endless") << "seconds 1e9";
    for (const int stop : {SIGTERM, SIGINT, SIGHUP}) {
        signal = stop;
        EXPECT_EQ(Run({"--script", folder / "endless"}), 1);
        EXPECT_THAT(errors, HasSubstr("it was stopped"));
    }
    // A stop must not outlast its run: the next one in the same process plays to its end and
    // returns 0.
    std::ofstream(folder / "short") << "frames 3";
    signal = 0;
    EXPECT_EQ(Run({"--script", folder / "short"}), 0);
}

TEST_F(ApplicationTest, PlaysWithoutAWindowWhenTheDisplayIsGone) {
    std::ofstream(folder / "script") << "frames 3";
    isHeadless = false;
    for (const char* variable : {"DISPLAY", "WAYLAND_DISPLAY"}) {
        // One variable is set at a time, so each is tried alone, and SDL isn't told by the
        // environment which video driver to take.
        unsetenv("DISPLAY"), unsetenv("WAYLAND_DISPLAY"), unsetenv("SDL_VIDEODRIVER");
        setenv(variable, ":4242", 1);
        EXPECT_EQ(Run({"--script", folder / "script"}), 0) << errors;
        EXPECT_TRUE(TheApplication().IsHeadless()) << variable;
    }
}

TEST_F(ApplicationTest, RefusesAFolderInWhichAnotherGamePlays) {
    std::ofstream(folder / "script") << "frames 1";
    {
        const FolderLock otherGame(folder / "data");
        EXPECT_EQ(Run({"--script", folder / "script"}), 1);
        EXPECT_THAT(errors, HasSubstr("already running"));
        EXPECT_FALSE(hasBegun);
        // The refused run must not write into the folder of the game that holds the lock.
        EXPECT_TRUE(std::filesystem::is_empty(folder / "data"));
    }
    EXPECT_EQ(Run({"--script", folder / "script"}), 0);
    // Taking the lock again shows that the finished run has released it.
    EXPECT_NO_THROW(FolderLock(folder / "data"));
}

TEST_F(ApplicationTest, KeepsThePlayersFilesInAFolderOfTheirOwn) {
    std::ofstream(folder / "script") << "frames 1";
    const char* const home = std::getenv("HOME");
    // A copy, because the pointer from getenv may not survive the setenv below.
    const std::string before = home ? home : "/";
    setenv("HOME", folder.c_str(), 1);
    // An absolute XDG_DATA_HOME is used as it is; an empty or a relative one is ignored in favour
    // of .local/share under HOME.
    for (const auto& [set, used] :
         {std::pair{folder / "own", "own"}, {"", ".local/share"}, {"here", ".local/share"}}) {
        setenv("XDG_DATA_HOME", set.c_str(), 1);
        EXPECT_EQ(Run({"--data", "", "--script", folder / "script"}), 0) << errors;
        // remove returns true only if the file was there. It also clears the way for the next
        // case: the second and third share a folder, and a leftover would hide a failure.
        EXPECT_TRUE(std::filesystem::remove(folder / used / "Lantern Quay" / "Slots" / "clock"));
    }
    setenv("HOME", before.c_str(), 1);
    unsetenv("XDG_DATA_HOME");
}

TEST_F(ApplicationTest, NamesUnreadableContentBeforeAnythingOpens) {
    std::ofstream(folder / "content/game/templates/Prompt.json")
        << "{\n    \"at\": \"fill\"\n    \"Image\": 1\n}";
    EXPECT_EQ(Run({}), 1);
    EXPECT_FALSE(hasBegun);
    EXPECT_THAT(errors, HasSubstr("game/templates/Prompt.json:3: "));

    std::ofstream(folder / "content/game/templates/Prompt.json") << "/* A prompt with\n";
    EXPECT_EQ(Run({}), 1);
    EXPECT_THAT(errors, HasSubstr("game/templates/Prompt.json:2: "));
}

TEST_F(ApplicationTest, RefusesAFolderWithoutBuiltContent) {
    std::filesystem::remove_all(folder / "content/game");
    EXPECT_EQ(Run({}), 1);
    EXPECT_FALSE(hasBegun);
    EXPECT_THAT(errors, HasSubstr("no content has been built in " + (folder / "content").string()));
}

TEST_F(ApplicationTest, ReadsItsOptions) {
    std::string coins;
    TheApplication().AddOption("coins", "N", "the opening balance", [&](auto& value) { coins = value; });
    std::ofstream(folder / "script") << "frames 1";
    EXPECT_EQ(Run({"--coins", "5000", "--size", "1024x768", "--script", folder / "script"}), 0);
    EXPECT_EQ(coins, "5000");
    EXPECT_EQ(Run({"--locale", "fr_CA", "--script", folder / "script"}), 0);
    EXPECT_EQ(TheDevice().Language() + TheDevice().Country(), "frCA");
    EXPECT_EQ(Run({"--zone", "Asia/Tokyo", "--script", folder / "script"}), 0);
    EXPECT_EQ(LocalOffset(Now()), std::chrono::hours(9));

    // A value must fit as a whole: a trailing blank, a sign, a zero height or an extra x is enough
    // to refuse it. "Asia" is a mere folder in the time zone database, not a zone. Run appends
    // --headless, so the bare --seed is followed by another option.
    const std::pair<std::vector<std::string>, std::string> wrong[] = {
        {{"--seed"}, "--seed needs N"},
        {{"--seed", "luck"}, "--seed needs N, not \"luck\""},
        {{"--seed", "-5"}, "--seed needs N, not \"-5\""},
        {{"--seed", "12 "}, "--seed needs N, not \"12 \""},
        {{"--size", "big"}, "--size needs WxH, not \"big\""},
        {{"--size", "800"}, "--size needs WxH, not \"800\""},
        {{"--size", "800x0"}, "--size needs WxH, not \"800x0\""},
        {{"--size", "800x600x"}, "--size needs WxH, not \"800x600x\""},
        {{"--locale", "Germany"}, "--locale needs ll_CC, not \"Germany\""},
        {{"--zone", "Asia"}, "--zone needs ZONE, not \"Asia\""},
        {{"--zone", "Asia/Atlantis"}, "--zone needs ZONE, not \"Asia/Atlantis\""},
        {{"--sede", "3"}, "there is no option --sede"},
    };
    for (const auto& [arguments, error] : wrong) {
        EXPECT_EQ(Run(arguments), 1);
        EXPECT_THAT(errors, HasSubstr(error));
    }
}

using EverywhereTest = PlayTest;

TEST_F(EverywhereTest, AScriptFindsTheSameCountryAndTime) {
    // In POSIX notation the sign is reversed: XYZ-9 lies nine hours ahead of UTC. A game that
    // followed the computer would give deDE and nine hours here.
    const std::pair<const char*, const char*> computer[] = {{"LC_ALL", "de_DE.UTF-8"}, {"TZ", "XYZ-9"}};
    for (const auto& [name, value] : computer) setenv(name, value, 1);
    tzset();
    EXPECT_EQ(TheDevice().Language() + TheDevice().Country(), "enUS");
    EXPECT_EQ(LocalOffset(Now()), std::chrono::seconds(0));
    for (const auto& [name, value] : computer) unsetenv(name);
    tzset();
}

// The list of what ends moves to another place then.
TEST(OfThisRunTest, AStaticMayBeMadeWhileAnotherOneEnds) {
    static bool isFirst;
    struct Maker {
        ~Maker() {
            isNew = false;
            // Registers enough entries to make the list grow while it is being worked through.
            // Only the first Maker does so, or its replacement would add them again when it ends.
            for (int i = 0; i < 1000 && isFirst; ++i) AtEndOfRun([] {});
            isFirst = false;
        }
        bool isNew = true;
    };
    isFirst = true;
    const Maker& maker = OfThisRun<Maker>();
    EndStatics();
    // The destructor sets isNew to false, so true means that a new Maker stands where the old one
    // was and that the reference still holds.
    EXPECT_TRUE(maker.isNew);
}

class BeginAnewTest : public PlayTest {};

TEST_F(BeginAnewTest, NothingIsLeftOfTheFormerRun) {
    // The reference is taken once and used across the restart, so the value has to be reset in
    // place.
    static auto& visits = OfThisRun<int>();
    static int runs;
    runs = 0;
    TheApplication().Begin([] { ++runs; });
    const Ref left = &TheScenes().Active().AddChild("left");
    const Ref kept = &TheScenes().Persistent().AddChild("kept");
    Resources::Mount(std::make_shared<ResourceFolder>(settings.data));
    visits = 4;

    TheApplication().BeginAnew();
    // BeginAnew takes effect in the frames that follow. What is asked for in between, this scene
    // and the posted task, belongs to the old run and must be dropped with it.
    TheScenes().Load("First");  // by somebody who doesn't know that the run ends
    MainThread::Post([] { ADD_FAILURE() << "for somebody who is gone"; });
    Driver::Frames(2);
    EXPECT_EQ(runs, 2);
    EXPECT_FALSE(left || kept);
    EXPECT_TRUE(TheWorld().Root().Children().empty());
    // The game's own content is mounted again, while the folder that this test mounted is gone.
    EXPECT_TRUE(Resources::FindSource("game"));
    EXPECT_FALSE(Resources::FindSource(settings.data.filename().string()));
    EXPECT_EQ(visits, 0);
}

}  // namespace
