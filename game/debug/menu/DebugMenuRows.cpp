/*
 * Supplies the rows of the debug menu's tabs and the actions behind them. Typical rows change a
 * flag of the debug state at once, ask the backend and report the answer in the status label, or
 * close the menu with LeaveFor before a tool starts. Callbacks for the backend come from Asking,
 * which also announces the request. The list of spin tracks is shared: FetchSpinTracks fills it,
 * the dropdown shows it, and SpinTrack looks up the choice in it.
 */
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/backend/SpinTracks.h"
#include "game/backend/data_retrieval/GameSparksFriendInformation.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/GSAnnuityUtils.h"
#include "game/backend/events/GSDailyChallengesUtils.h"
#include "game/backend/events/GSGiftingUtils.h"
#include "game/backend/events/GSLeagueUtils.h"
#include "game/backend/events/GSProgressiveJackpotUtils.h"
#include "game/backend/events/GSWeekOfWinsUtils.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/bonuses/multi_machine/ZandrelStubUtilities.h"
#include "game/debug/DevelopmentProgram.h"
#include "game/debug/SharedLibrary.h"
#include "game/debug/menu/DebugScrollView.h"
#include "game/debug/readouts/DebugFPSIndicator.h"
#include "game/debug/readouts/HUDManager.h"
#include "game/debug/reels/ReelsSelectorMode.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/social/leagues/LeagueWeeklyEndController.h"
#include "game/startup/StateWatcher.h"
#include "game/state/GameState.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/machines/MachineProfile.h"
#include "game/state/player/Credit.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

namespace {

using namespace DebugRows;

// Keeps a pointer to the member and not its value, so the flag is read and written in the game
// state of the moment.
Row SwitchOf(std::string title, bool DebugState::* flag) {
    return Switch(
        std::move(title), [flag] { return TheGameState().DebugState.*flag; },
        [flag](bool isOn) { TheGameState().DebugState.*flag = isOn; });
}

// Creates a row that first asks for a number. Invalid input is ignored.
Row NumberRow(Engine::Object* menu, std::string title, int min, int max, std::function<void(int)> use) {
    return Button(std::move(title), [=] {
        Overlays::ShowDebugInputOverlay(min, max,
                                        Engine::Tied(menu, [use](std::optional<std::int64_t> number) {
                                            // Relies on the prompt to clamp to min and max: both
                                            // are ints, so the conversion loses nothing.
                                            if (number) use(int(*number));
                                        }));
    });
}
using UseText = std::function<void(std::string)>;
// The type of prompt also picks the overload, since ShowDebugInputOverlay exists for numbers too.
// The text goes to use unchecked, even if it is empty.
Row TextRow(Engine::Object* menu, std::string title, void (*prompt)(UseText), UseText use) {
    return Button(std::move(title), [=] { prompt(Engine::Tied(menu, use)); });
}

void ShowReadouts(bool show) {
    if (!show) return HUDManager::Instance()->Host().SetActive(false);
    // Enabling comes first, since there may be no HUDManager instance before it.
    SlotsGlobals::EnableHUD();
    HUDManager::Instance()->ShowOne();
}

// The label in the world is itself the state of the switch: found means on, null means off. No
// separate flag has to be kept in step.
DebugFPSIndicator* FrameRateLabel() { return Engine::TheWorld().FindComponent<DebugFPSIndicator>(); }
void ShowFrameRate(bool show) {
    if (show)
        Engine::TheScenes().KeepAcrossScenes(Engine::Content::Place("DebugFPSIndicator"));
    else if (FrameRateLabel())
        Engine::Destroy(&FrameRateLabel()->Host());
}

// ClearEverything deletes the data after the game has quit, and returns at once if no development
// program is running.
void AskAboutWiping() {
    Overlays::ShowDecisionDialog(
        "Wipe All Data?", "This account and all that is downloaded will be deleted, and the game will quit.",
        0, [](int) { SharedLibrary::ClearEverything(); }, {});
}

}  // namespace

// The helpers done, league and annuity each adapt Asking to one signature. Call them inside the
// row actions and not while the rows are built, since Asking writes to the status label as soon as
// it is called. With done, the label keeps its waiting text after a refusal, because no callback
// comes.
DebugScrollView::Rows DebugScrollView::PlayerRows() {
    using namespace GameSparksFriendInformation;
    using namespace GSLeagueUtils;
    // The request functions have four different kinds of callbacks. The first kind is called only after a
    // success.
    const auto done = [this] { return [answered = Asking()] { answered(true); }; };
    const auto league = [this] {
        return [answered = Asking()](bool isDone, const std::string&) { answered(isDone); };
    };
    // Reports once GetAnnuityData has called back, so that "Done." does not appear before that.
    // This step is taken after a refusal too.
    const auto annuity = [this] {
        return
            [answered = Asking()](bool isDone) { GSAnnuityUtils::GetAnnuityData([=] { answered(isDone); }); };
    };
    return {
        Heading("Friends and Gifts"),
        NumberRow(this, "Add random friends", 1, 50,
                  [=](int count) { DebugAddRandomPlayersAsFriends(count, done()); }),
        TextRow(this, "Befriend a player by id", Overlays::ShowDebugInputOverlay,
                [this](const std::string& id) {
                    ForceOtherPlayerToBeFriends(
                        SlotsGSPlayerState::CurPlayerState->userId, id,
                        [answered = Asking()](const auto& friends) { answered(friends.has_value()); });
                }),
        Button("Clear friends", [=] { DebugClearFriends(done()); }),
        Button("Reset gifts", [this] { GSGiftingUtils::ResetGiftingData(Asking()); }),

        Heading("League"),
        TextRow(this, "Set the league", Overlays::ShowDebugLeagueInputOverlay,
                [=](const std::string& id) { DebugSetPlayerLeague(id, league()); }),
        NumberRow(this, "Set the rank", 1, 100, [=](int rank) { DebugSetLeagueRank(rank, league()); }),
        NumberRow(this, "Set the points", 0, 1'000'000'000,
                  [=](int points) { SetDebugLeaguePoints(std::to_string(points), league()); }),
        TextRow(this, "Set the end of the week", Overlays::ShowDebugDateTimeInputOverlay,
                [=](const std::string& date) { SetDebugLeagueExpiration(date, league()); }),
        Button("End the week now", [=] { StartDebugLeagueProcessing(league()); }),
        Button("Show an empty result in the lobby", [] { LeagueWeeklyEndController::TriggerDebug = true; }),
        Button("Push an update of the challenges",
               [this] {
                   _status->SetText("Sent.");  // there is no callback for this request
                   GSDailyChallengesUtils::RequestDailyChallengesMessage({}, 0);
               }),

        Heading("Annuity"),
        Button("Make today's coins due", [=] { GSAnnuityUtils::DebugResetAnnuityTimer(annuity()); }),
        NumberRow(this, "Set the days left", 0, 365,
                  [=](int days) { GSAnnuityUtils::DebugSetAnnuityDaysLeft(days, annuity()); }),
        Button("Clear the annuity", [=] { GSAnnuityUtils::DebugClearAnnuityData(annuity()); }),

        Heading("Week of Wins"),
        Button("Begin one, as for a lapsed player",
               [=] { GSWeekOfWinsUtils::CreateLapsedWeekOfWinsPlayer(done()); }),
        Button("Go on by a day", [=] { GSWeekOfWinsUtils::AdvanceWeekOfWinsDay(done()); }),
        NumberRow(this, "Set today's required spins", 0, 1000,
                  [=](int spins) { GSWeekOfWinsUtils::CheatWeekOfWinsSpinsRequired(spins, done()); }),
    };
}

// Needs a current machine profile, because the jackpot rows depend on it. The dropdown row shares
// _dropdownData with the menu, so it sees what FetchSpinTracks writes there later.
DebugScrollView::Rows DebugScrollView::ReelsRows() {
    const auto tracks = std::make_shared<DebugDropdownData>();
    tracks->SpinTrackData = _dropdownData;
    tracks->DropdownValueChange = [this](int index) { SpinTrack(index); };

    const auto server = std::make_shared<ServerToggleData>();
    server->SetToggle = [](Engine::Toggle& toggle) {
        // Inverted, because the row speaks of the server and the flag of the local one: if
        // UseLocalSpinServer is true, the switch is off.
        toggle.Set(!TheGameState().DebugState.UseLocalSpinServer, false);
    };

    const auto selector = [this](std::string title, ReelsSelectorMode base, ReelsSelectorMode free) {
        return Buttons(std::move(title), "Base game", "Free spins", [=, this](bool isBase) {
            LeaveFor([=] { Overlays::ShowReelsSelectorDebugView(isBase ? base : free); });
        });
    };
    Rows rows{
        Titled("Spin an outcome", tracks),
        selector("Choose the next stops", ReelsSelectorMode::Customize, ReelsSelectorMode::FreeSpinCustomize),
        selector("Look at the strips", ReelsSelectorMode::View, ReelsSelectorMode::FreeSpinView),
        SwitchOf("Let spins fail", &DebugState::ForceFailedSpinRequest),
        Titled("The server decides spins", server),
    };
    if (!TheGameState().CurrentMachineProfile->IsJackpotEnabled()) return rows;
    rows.push_back(Heading("With the Next Spin"));
    // The tier is copied into the action, so each button still asks for its own after the loop.
    for (const std::string tier : {"Minor", "Major", "Grand"})
        rows.push_back(Button("Win the " + tier + " jackpot", [=, this] {
            GSProgressiveJackpotUtils::SetPersonalProgressiveWin(tier, Asking());
        }));
    return rows;
}

DebugScrollView::Rows DebugScrollView::GameRows() {
    Rows rows{
        SwitchOf("Log spins to the folder LoggedSpins", &DebugState::LogSpinsToDisk),
        SwitchOf("Every level-up tells of a higher bet", &DebugState::ForceFakeMaxBetIncrease),
    };
    // The row is left out if nothing listens to Asked at the time the rows are built.
    if (ZandrelStubUtilities::Asked.HasListeners())
        rows.push_back(
            Button("Play the bonus with a made-up result", [this] { LeaveFor(ZandrelStubUtilities::Play); }));
    return rows;
}

// The switches just set flags. The last row closes the menu and goes back to loading, with the
// flags as they are then.
DebugScrollView::Rows DebugScrollView::LobbyRows() {
    return {
        Heading("An Unfinished Tutorial"),
        SwitchOf("Skip it", &DebugState::SkipFTUE),
        SwitchOf("Use its built-in steps", &DebugState::DebugFTUE),
        Button("Reload with these switches", [this] { LeaveFor([] { StateWatcher::GoToLoading(false); }); }),
    };
}

DebugScrollView::Rows DebugScrollView::MiscRows() {
    Rows rows{
        Button("Audio browser", [this] { LeaveFor(Overlays::ShowAudioView); }),
        Switch(
            "Readouts", [] { return HUDManager::Instance() && HUDManager::Instance()->Host().IsActive(); },
            ShowReadouts),
        Switch(
            "Frame rate", [] { return FrameRateLabel() != nullptr; }, ShowFrameRate),
        Button("Wipe all data", AskAboutWiping),
        Heading("Scenes"),
    };
    static constexpr std::pair<const char*, const char*> kScenes[] = {
        {"Effects gallery", "EffectsGallery"},
        {"Device sample", "DeviceManagerDemo"},
        {"JSON self-test", "JSONTest"},
        {"Audio sample", "AudioTester2"},
        {"Logging sample", "LogDemo"},
        {"Start of the video test", "TestingV4VCOperation"},
        {"Empty scene for a debugger", "ZeroSceneForAttachingDebugger"},
    };
    // The captured name is a pointer to a string literal, which outlives the row.
    for (const auto& [title, scene] : kScenes)
        rows.push_back(Button(
            title, [this, name = scene] { LeaveFor([name] { DevelopmentProgram::LoadSample(name); }); }));
    return rows;
}

// ---- Helpers for several rows ----

void DebugScrollView::FetchSpinTracks() {
    // The answer may come after the menu has gone, so the callback holds a reference that it can
    // test.
    AskBackend(LogEventRequest_DebugGetSpinTracks(), std::function<void()>(),
               [self = Engine::Ref(this)](const Services::GSData& scriptData) {
                   const auto tracks = RecordOf<SpinTrackWrapper>(scriptData);
                   if (!self || !tracks || !tracks->SpinTracks) return;
                   SpinTrackData chance;
                   chance.Name = "By chance";
                   // The extra entry has a name but no id. It goes to index 0, which
                   // DropdownController selects when no track matches. Three tracks from the
                   // backend give four entries, with the backend's first at index 1.
                   tracks->SpinTracks->insert(tracks->SpinTracks->begin(), chance);
                   *self->_dropdownData = *tracks;
                   // Rebuilds the tab if it is open, so that its dropdown is filled from the new
                   // list.
                   if (self->_tab == DebugTabType::Reels) self->TabSelected(DebugTabType::Reels);
               });
}

// Tells the backend which spin track to use for the next spin, and then spins immediately.
void DebugScrollView::SpinTrack(int index) {
    // The index comes from the dropdown, whose entries match SpinTracks one to one; at() throws if
    // it is out of range. The id is copied, as the list may be replaced before the answer comes.
    const std::string id = _dropdownData->SpinTracks->at(std::size_t(index)).SpinTrackId;
    const std::function<void(bool)> spin = Engine::Tied(this, [this, id](bool isKept) {
        _status->SetText(isKept ? "Kept for the next spin." : "The backend has refused.");
        // "By chance" has an empty id: it is sent like the others, but no spin follows.
        if (!isKept || id.empty()) return;
        // Custom stops left from earlier are cleared before the spin starts, so that it begins
        // without them.
        LeaveFor([] {
            TheGameState().DebugState.CustomStops.reset();
            TheGameState().DebugState.FreeSpinCustomStops.reset();
            GameViewUIController::Instance()->StartSpin();
        });
    });
    AskBackend(LogEventRequest_DebugSetSpinTrack().Set_SpinTrackId(id), spin, Success);
}

// The menu is dismissed first, so that the tool's own view or change of scene comes after it.
void DebugScrollView::LeaveFor(const std::function<void()>& tool) {
    Dismiss();
    tool();
}

std::function<void(bool)> DebugScrollView::Asking() {
    _status->SetText("Asked, and not done so far.");
    // Holds the label and not the menu, so a late answer does not need the menu. If the label is
    // gone, the text is skipped, but Settle still runs after a success.
    return [status = _status](bool isDone) {
        if (status) status->SetText(isDone ? "Done." : "The backend has refused.");
        if (isDone) Settle();
    };
}

}  // namespace Slots
