/*
 * Shows the list of daily challenges with a countdown, and fetches a new list when the countdown
 * ends. Show remembers where the player was and starts a fetch; the reply replaces the rows, whose
 * entrance is then played one by one. OnFrame drives the countdown from _expirationDate, which is
 * empty while a request is under way. Leaving through the back button or after a failed fetch
 * restores the location and runs the caller's callback, while a press on a row follows a link to
 * its machine.
 */
#include "game/retention/challenges/DailyChallengesViewController.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/events/GSDailyChallengesUtils.h"
#include "game/core/text/Parse.h"
#include "game/core/text/ShortTexts.h"
#include "game/retention/challenges/DailyChallengeFace.h"
#include "game/retention/challenges/DailyChallengesImageController.h"
#include "game/state/DeepLinkData.h"
#include "game/state/GameState.h"
#include "game/state/ServerDateTime.h"
#include "game/state/UIAction.h"
#include "game/state/machines/MachineProfile.h"
#include "game/state/rewards/DailyChallengesData.h"
#include "game/state/social/LeaguesSettings.h"
#include "game/ui/deep_links/DeepLinkActionManager.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(DailyChallengesCellController, Engine::Component);
DESCRIBED(DailyChallengesViewController, Engine::Component);

// Limits the requests after the challenges have expired: by its own clock the backend may still have the old
// ones.
constexpr double kSecondsBetweenFetches = 5;

// A matching profile counts as being there only outside the lobby. The same test governs the sign
// on a row and the press, so a row without a link, or for the machine being played, does not
// react.
static bool LeadsToAnotherMachine(const DailyChallengesDetails& details) {
    const GameState& state = TheGameState();
    const bool isThere = state.CurrentMachineProfile &&
                         state.CurrentMachineProfile->name == details.navigate && !state.InLobbyScene();
    return !details.navigate.empty() && !isThere;
}

// ---- A row ----

void DailyChallengesCellController::Initialize(const DailyChallengesDetails& details,
                                               DailyChallengesImageController& icons) {
    const auto leagues = LeaguesSettings::Instance();
    Host().SetName(details.title);
    _face->Show(details, icons, leagues && leagues->LeagueEnabledAndUnlocked());
    const bool isDone = details.currentProgress >= details.goal;
    _goSign->SetActive(!isDone && LeadsToAnotherMachine(details));
}

void DailyChallengesCellController::PlayShow() { _animator->Play("Show"); }

// ---- The list ----

void DailyChallengesViewController::Show(std::function<void()> onPromptClosedAction, bool sound) {
    _onPromptClosedAction = std::move(onPromptClosedAction);
    // Keeps the first location if Show is called again before the list closes; otherwise
    // DailyChallenges itself would be saved as the place to return to.
    if (!_lastLocation) _lastLocation = TheGameState().CurrentLocation;
    TheGameState().ChangeLocation(GameLocation::DailyChallenges, UIAction::Unknown);
    BackButton->SetInteractable(false);
    if (sound) AudioManager::Instance()->TriggerOneShot("daily_challenge_list_open_event");
    Overlays::ShowLoadingIndicatorOverlay();
    Fetch();
}

void DailyChallengesViewController::Fetch() {
    // Clearing the date stops OnFrame from sending another request before the reply. If the reply
    // has already expired too, _nextFetch spaces the retries: a request at 100 seconds allows the
    // next at 105.
    _expirationDate.reset();
    _nextFetch = Engine::Time().real + kSecondsBetweenFetches;
    GSDailyChallengesUtils::GetDailyChallengesData([view = Engine::Ref(this)](auto challenges) {
        Overlays::HideLoadingIndicatorOverlay();
        if (view && view->IsActiveAndEnabled()) view->ShowDailyChallengesCells(std::move(challenges));
    });
}

void DailyChallengesViewController::ShowDailyChallengesCells(
    std::shared_ptr<Slots::DailyChallengesContainer> challenges) {
    if (!challenges || !challenges->dailyChallengesData) {
        Overlays::ShowDailyChallengesErrorPrompt();
        return HidePrompt();
    }
    ExternalDataRepository::Instance().LobbyInformation().DailyChallengesSeen();
    const DailyChallengesData& data = *challenges->dailyChallengesData;
    _expirationDate = GameUtils::ParseDateTime(data.expirationDate);
    // Without a readable date the rows still appear, but OnFrame neither counts down nor fetches
    // again.
    if (!_expirationDate) Engine::LogError("Unable to parse time string: " + data.expirationDate);

    // The entrance routine iterates over the vector of rows, so it must be stopped before that
    // vector is emptied and refilled.
    StopRoutines();
    for (const auto& cell : std::exchange(_dailyChallengesCellHandlers, {})) {
        cell->Host().SetActive(false);
        Engine::Destroy(&cell->Host());
    }
    for (const auto& details : data.dailyChallenges)
        if (details) CreateDailyChallengesCell(details);
    StartRoutine(ShowCellAnimation());
}

// Inside the class, DailyChallengesContainer names the scene object that holds the rows, which is
// why the data type of that name is written with Slots:: elsewhere.
void DailyChallengesViewController::CreateDailyChallengesCell(
    std::shared_ptr<DailyChallengesDetails> details) {
    auto& cell = Engine::Content::Copy(*_cellTemplate, DailyChallengesContainer);
    cell.Initialize(*details, *dailyChallengesImageHandler);
    // The handler shares ownership of the details, so they last as long as the row can be pressed,
    // even after the reply is released.
    cell.BuyButton->OnClick().Add(this, [details] { PressedDailyChallengesCell(*details); });
    _dailyChallengesCellHandlers.emplace_back(&cell);
}

Engine::Routine DailyChallengesViewController::ShowCellAnimation() {
    for (const auto& cell : _dailyChallengesCellHandlers) {
        cell->PlayShow();
        co_await Engine::Seconds(ShowAnimationCellDelay);
    }
    // Show disabled the button, and it works again only after the last row's delay: three rows at
    // 0.2 seconds each keep it off for 0.6 seconds after the list arrives.
    BackButton->SetInteractable(true);
}

void DailyChallengesViewController::OnFrame() {
    if (!_expirationDate) return;
    const Engine::TimeSpan left = *_expirationDate - ServerDateTime::Instance().Now();
    ExpiresTimerText->SetText("EXPIRES: " + GameUtils::TimeRemainingText(left).value_or("00:00:00"));
    if (left <= Engine::TimeSpan::zero() && Engine::Time().real >= _nextFetch) Fetch();
}

// ---- Leaving ----

// The dialogs are not closed here, because that depends on the scene that follows the link.
void DailyChallengesViewController::PressedDailyChallengesCell(const DailyChallengesDetails& details) {
    if (!LeadsToAnotherMachine(details)) return;
    TheGameState().IsDailyChallengeMachine = true;
    DeepLinkActionManager().GoToLocation(
        {DeepLinkAction::navigate, DeepLinkNavigationLocation::machine, {{"id", details.navigate}}},
        UIAction::DailyChallenges);
}

void DailyChallengesViewController::BackButtonPressed() {
    AudioManager::Instance()->TriggerOneShot("button_press_event");
    HidePrompt();
}

void DailyChallengesViewController::HidePrompt() {
    RestoreLocation();
    AudioManager::Instance()->TriggerOneShot("minmax_06_down_event");
    // The callback is taken out of the member before it runs, so it runs once and may itself call
    // Show with a new one.
    if (const auto closed = std::exchange(_onPromptClosedAction, nullptr)) closed();
}

void DailyChallengesViewController::RestoreLocation() {
    // A second call does nothing, because the first one empties _lastLocation; the next Show then
    // saves a fresh one.
    if (const auto location = std::exchange(_lastLocation, std::nullopt))
        TheGameState().ChangeLocation(*location, UIAction::Unknown);
}

}  // namespace Slots
