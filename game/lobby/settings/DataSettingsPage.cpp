/*
 * Walks a player through requesting a copy of their data or its deletion, one section at a time.
 * OnStarted ties the buttons to steps; a step either shows the next section directly or sends a
 * request through Ask, whose answer comes back through ShowAnswer. The state is held in
 * _activeSection and _isAsking, which the settings manager also consults before it lets the back
 * key work. Ask and ShowAnswer belong together, because one puts up the loading indicator and the
 * other takes it down.
 */
#include "game/lobby/settings/DataSettingsPage.h"

#include "engine/app/Application.h"
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "game/lobby/settings/DataPageSection.h"
#include "game/lobby/settings/SettingsViewManager.h"
#include "game/platform_services/gdpr/GDPRUtil.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(DataSettingsPage, SettingsPage);

void DataSettingsPage::OnStarted() {
    const auto lead = [this](const Engine::OptionalRef<Engine::Button>& button, auto&& way) {
        if (button) button->OnClick().Add(this, way);
    };
    const auto to = [this](const Engine::Ref<DataPageSection>& section) {
        // The closure keeps a reference to the section passed in, not a copy, so `to` must be
        // given a member of the page and never a temporary.
        return [this, &section] { ShowSection(section); };
    };
    const auto away = [this] { ReturnToAboutScreen(); };

    lead(SectionMain->LeftOrCenterButton, [this] { CheckRequest(); });
    lead(SectionMain->RightButton, to(SectionRevoke));
    lead(SectionRequest->LeftOrCenterButton, [this] { RequestStart(); });
    lead(SectionRevoke->LeftOrCenterButton, to(RevokeChallenge));
    lead(SectionRevoke->RightButton, away);
    lead(RevokeChallenge->LeftOrCenterButton, [this] { DeleteStart(); });
    lead(RevokeChallenge->RightButton, away);
    // RevokeReady is not in this list: after a successful deletion, no button wired here leads
    // back to the settings.
    for (const auto& last : {RequestReceived, RequestError, RequestPending, RequestReady, RevokeError})
        lead(last->LeftOrCenterButton, away);
}

void DataSettingsPage::OnEnabled() { ShowSection(DefaultSection); }

// A player who leaves while a request is running does not wait for the answer.
void DataSettingsPage::OnDisabled() {
    // The flag tells whether the indicator is still up; if ShowAnswer has already run, there is
    // nothing to hide.
    if (std::exchange(_isAsking, false)) Overlays::HideLoadingIndicatorOverlay();
    // What this session still knows about the player goes with it.
    if (_activeSection == RevokeReady) Engine::TheApplication().BeginAnew();
    // Has to come last, because it clears _activeSection, which the check for RevokeReady still
    // needs.
    ShowSection(nullptr);
}

void DataSettingsPage::ShowSection(DataPageSection* section) {
    if (section == _activeSection) return;
    if (_activeSection) _activeSection->Host().SetActive(false);
    _activeSection = section;
    if (section) section->Host().SetActive(true);
}

std::string DataSettingsPage::CurrentDataSectionName() const {
    return _activeSection ? _activeSection->Host().Name() : "";
}

void DataSettingsPage::ReturnToAboutScreen() { GetInParents<SettingsViewManager>()->ReturnFromDataSection(); }

// ---- Asking the service ----

// Shows the state of an earlier request, if there is one.
void DataSettingsPage::CheckRequest() {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    // Tested before the service, so a player without a claim code gets the request form even if
    // GDPRUtil is null.
    if (!player || player->GDPRClaimCode.empty()) return ShowSection(SectionRequest);
    if (!SlotsGlobals::GDPRUtil) return ShowSection(RequestError);

    Ask(SlotsGlobals::GDPRUtil->CheckPortabilityRequestStatus(
        player->GDPRClaimCode, Engine::Tied(this, [this](bool, GDPRPortabilityStatus status) {
            // The status alone decides; the bool is ignored. Closed leads back to the form, so
            // that a new request can be made.
            switch (status) {
                case GDPRPortabilityStatus::Initiated:
                case GDPRPortabilityStatus::Opened:
                case GDPRPortabilityStatus::InProgress: return ShowAnswer(RequestPending);
                case GDPRPortabilityStatus::Completed: return ShowAnswer(RequestReady);
                case GDPRPortabilityStatus::Closed: return ShowAnswer(SectionRequest);
                default: return ShowAnswer(RequestError);
            }
        })));
}

void DataSettingsPage::RequestStart() {
    if (!SectionRequest->CaptchaMatches()) return;
    // Nothing has been asked yet, so this uses ShowSection; ShowAnswer would hide an indicator
    // that was not shown.
    if (!SlotsGlobals::GDPRUtil) return ShowSection(RequestError);
    Ask(SlotsGlobals::GDPRUtil->SendPortability(Engine::Tied(this, [this](bool success, const std::string&) {
        ShowAnswer(success ? RequestReceived : RequestError);
    })));
}

// RevokeChallenge stays the active section until the answer arrives. IsDeleting relies on that.
void DataSettingsPage::DeleteStart() {
    if (!RevokeChallenge->CaptchaMatches()) return;
    if (!SlotsGlobals::GDPRUtil) return ShowSection(RevokeError);
    Ask(SlotsGlobals::GDPRUtil->SendRTBF(Engine::Tied(this, [this](bool success, const std::string&) {
        ShowAnswer(success ? RevokeReady : RevokeError);
    })));
}

void DataSettingsPage::Ask(Engine::Routine question) {
    Overlays::ShowLoadingIndicatorOverlay();
    // Set before the routine starts, so that an answer arriving at once would still clear it.
    _isAsking = true;
    StartRoutine(std::move(question));
}

void DataSettingsPage::ShowAnswer(DataPageSection* section) {
    _isAsking = false;
    Overlays::HideLoadingIndicatorOverlay();
    ShowSection(section);
}

}  // namespace Slots
