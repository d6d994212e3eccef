#include "engine/app/Application.h"
#include "engine/storage/Files.h"
#include "game/platform_services/CrashlyticsExtender.h"
#include "game/ui/SlotsUtils.h"
#include "services/crash_reports/Crashlytics.h"
#include "services/storage/ServiceRecord.h"
#include "tests/game/ui/dialogs/DialogTest.h"

namespace Slots {
namespace {

class CrashReportsTest : public DialogTest {};

TEST_F(CrashReportsTest, TellWhereThePlayerWas) {
    constexpr Services::ServiceRecord reports("crash_reports/reports.jsonl");
    CrashlyticsExtender::Instance().InitializeSlotUtils();
    CrashlyticsExtender::Instance().InitializeGameUiView();
    SlotsUtils::LoadScenes({"OverlayView", "DailySpin"}, nullptr, false);
    Overlays::ShowNoInternetPrompt();
    Services::Crashlytics::Log("the last word");
    Services::Crashlytics::RecordCustomException("Fault", "reason", "trace");
    const auto known = reports.Read();
    ASSERT_EQ(known.size(), 1u);
    EXPECT_EQ(known[0].at("keys"), (boost::json::object{{"Is_Watching_V4VC", "false"},
                                                        {"Location", "OverlayView"},
                                                        {"Overlay_Visible", "ErrorPrompt"}}));
    EXPECT_EQ(known[0].at("log").as_array().back(), "the last word");

    Overlays::RemoveAllOverlays();
    Engine::TheApplication().Quitting();
    Services::Crashlytics::SetKeyValue("Location", "Lobby");
    EXPECT_EQ(reports.Read().size(), 1u);
}

TEST_F(CrashReportsTest, ARunThatBreaksOffIsReportedNextTime) {
    Engine::TheApplication().Quitting();
    Engine::Files::Persistent().Write(
        "services/crash_reports/running.jsonl",
        "{\"Location\":\"Lobby\"}\n{\"Machine\":\"Pearl\"}\n{\"Location\":\"Sto");
    Services::Crashlytics::SetKeyValue("Location", "First");
    const auto reports = Services::ServiceRecord("crash_reports/reports.jsonl").Read();
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0].at("keys"), (boost::json::object{{"Location", "Lobby"}, {"Machine", "Pearl"}}));
    Engine::TheApplication().Quitting();
}

}  // namespace
}  // namespace Slots
