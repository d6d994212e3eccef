/*
 * Checks what the crash service keeps in its two records: the changes of the present run in
 * running.jsonl and the finished reports in reports.jsonl. The tests imitate a restart within one
 * process: Quitting ends a run, and the next SetKeyValue begins another, which is also when a
 * leftover of a broken run becomes a report. That pair of calls therefore has to stay in this
 * order.
 */
#include "engine/app/Application.h"
#include "engine/storage/Files.h"
#include "game/platform_services/CrashlyticsExtender.h"
#include "game/ui/SlotsUtils.h"
#include "services/crash_reports/Crashlytics.h"
#include "services/storage/ServiceRecord.h"
#include "tests/game/ui/dialogs/DialogTest.h"

namespace Slots {
namespace {

constexpr Services::ServiceRecord kReports("crash_reports/reports.jsonl");

class CrashReportsTest : public DialogTest {};

TEST_F(CrashReportsTest, TellWhereThePlayerWas) {
    CrashlyticsExtender::Instance().InitializeSlotUtils();
    CrashlyticsExtender::Instance().InitializeGameUiView();
    SlotsUtils::LoadScenes({"OverlayView", "DailySpin"}, nullptr, false);
    Overlays::ShowNoInternetPrompt();
    Services::Crashlytics::Log("the last word");
    Services::Crashlytics::RecordCustomException("Fault", "reason", "trace");
    const auto known = kReports.Read();
    ASSERT_EQ(known.size(), 1u);
    EXPECT_EQ(known[0].at("keys"), (boost::json::object{{"Is_Watching_V4VC", "false"},
                                                        {"Location", "OverlayView"},
                                                        {"Overlay_Visible", "ErrorPrompt"}}));
    // The entry has a prefix that ends with a bar, so only its end is compared.
    EXPECT_TRUE(known[0].at("log").as_array().back().as_string().ends_with("|the last word"));

    Overlays::RemoveAllOverlays();
    Engine::TheApplication().Quitting();
    Services::Crashlytics::SetKeyValue("Location", "Lobby");
    EXPECT_EQ(kReports.Read().size(), 1u);
}

TEST_F(CrashReportsTest, ARunThatBreaksOffIsReportedNextTime) {
    // Ends the present run first, so that the file written by hand is taken for the remains of an
    // earlier one.
    Engine::TheApplication().Quitting();
    // Imitates a run that broke off while writing: the last line stops in the middle of a word and
    // must be ignored. The whole lines are merged in order, which gives Lobby as the location,
    // Pearl as the machine and 7, the later of the two times.
    Engine::Files::Persistent().Write("services/crash_reports/running.jsonl",
                                      R"({"Location":"Lobby"}
{"Machine":"Pearl","time":5}
{"log":["the last word"],"time":7}
{"Location":"Sto)");
    Services::Crashlytics::SetKeyValue("Location", "First");
    const auto reports = kReports.Read();
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0].at("keys"), (boost::json::object{{"Location", "Lobby"}, {"Machine", "Pearl"}}));
    EXPECT_EQ(reports[0].at("log"), boost::json::array{"the last word"});
    EXPECT_EQ(reports[0].at("time"), 7);
    Engine::TheApplication().Quitting();
}

TEST_F(CrashReportsTest, ARunThatEndsIsReportedOnlyAfterAFatalError) {
    Engine::Application& application = Engine::TheApplication();
    application.Quitting();
    for (auto* end : {&application.Quitting, &application.DisplayEnded}) {
        Services::Crashlytics::SetKeyValue("Location", "First");
        (*end)();
    }
    Services::Crashlytics::SetKeyValue("Location", "First");
    EXPECT_TRUE(kReports.Read().empty());

    Services::Crashlytics::Log("the last word", Engine::LogLevel::Fatal);
    // The fatal error yields one report, and the second restart must not add it again.
    for (int run = 0; run < 2; ++run) {
        application.Quitting();
        Services::Crashlytics::SetKeyValue("Location", "First");
        EXPECT_EQ(kReports.Read().size(), 1u);
    }
    application.Quitting();
}

// What a crash would leave behind is always in the file.
TEST_F(CrashReportsTest, AFaultInEachFrameFillsNoStorageAndTellsNoSecrets) {
    constexpr Services::ServiceRecord running("crash_reports/running.jsonl");
    Engine::TheApplication().Quitting();
    Services::Crashlytics::SetKeyValue("Location", "First");
    const std::string file = std::string(std::getenv("HOME")) + "/file";
    // Without a limit these messages would take more than 12 million characters (2500 times 5000).
    for (int frame = 0; frame < 2500; ++frame)
        Services::Crashlytics::Log(file + R"( is damaged: {"name": "Ada"})" + std::string(5000, '!'));
    const auto changes = running.Read();
    EXPECT_LE(changes.size(), 1000u);
    // The location was set before the flood of messages, so it has to survive when old entries are
    // dropped.
    EXPECT_EQ(changes[0].at("Location"), "First");
    const auto& last = changes.back().at("log").as_array().back().as_string();
    // The home folder is shortened to ~, and everything from the brace on is left out, both the
    // name and the exclamation marks.
    EXPECT_TRUE(last.ends_with("|~/file is damaged: ")) << last.c_str();
    Services::Crashlytics::RecordCustomException("Fault", file + " is damaged", "");
    EXPECT_EQ(kReports.Read()[0].at("reason"), "~/file is damaged");
    Engine::TheApplication().Quitting();
    EXPECT_TRUE(running.Read().empty());
}

}  // namespace
}  // namespace Slots
