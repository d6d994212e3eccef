/*
 * Opens club windows as copies of templates and handles the answers to requests that change
 * something. A screen passes the result of AwaitAnswer to the backend call, and the callback then
 * hides the loading indicator and either explains the refusal or goes on. The accessors at the end
 * fetch the shared data sources from the ExternalDataRepository.
 */
#include "game/social/clubs/ClubWindow.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Button.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(ClubWindow, AnswerPrompt);

// Turns a refusal code from the backend into a sentence for the player. The code must match
// exactly, including case. Unknown codes get the general sentence at the end, so a new code works
// without a change here but says little.
static const char* ExplainClubRefusal(std::string_view reason) {
    constexpr std::pair<std::string_view, const char*> kExplanations[] = {
        {"ALREADY_MEMBER", "You're already in a club."},
        {"ALREADY_APPLIED", "You've already applied to a club. Its answer will come to your inbox."},
        {"LEVEL_TOO_LOW", "You haven't reached the level that this club requires."},
        {"FULL", "This club is full."},
        {"NOT_PUBLIC", "This club takes applications only."},
        {"BAD_NAME", "Please choose another name, of 3 to 20 letters that our signs can show."},
        {"BAD_MOTTO", "Please choose another motto, of letters that our signs can show."},
        {"NAME_TAKEN", "There is already a club of this name."},
        {"BAD_AMOUNT", "Your club has new amounts. Please choose again."},
        {"TOO_FEW_COINS", "You don't have enough coins."},
    };
    for (const auto& [name, explanation] : kExplanations)
        if (name == reason) return explanation;
    return "That didn't work. Please try again later.";
}

Engine::SceneObject& ClubWindow::OpenCopyOf(const Engine::SceneObject& window) {
    Engine::SceneObject& copy = Engine::Content::Copy(window);
    // The copied object itself must carry a ClubWindow, because the result is used without a
    // check.
    auto& frame = *copy.Get<ClubWindow>();
    Overlays::ShowOverlay(frame);
    copy.SetName(window.Name());  // keeps the template's name, because most of these windows share one class
    frame.Show();
    return copy;
}

std::function<void(const std::string&)> ClubWindow::AwaitAnswer(Engine::Component& screen,
                                                                std::function<void()> granted) {
    // Shown as soon as AwaitAnswer is called, not when the answer comes. The returned callback is
    // what hides it again, so it must go to a request that will call it.
    Overlays::ShowLoadingIndicatorOverlay();
    return [screen = Engine::Ref(&screen), granted = std::move(granted)](const std::string& refusal) {
        // Comes before the check of the screen, so that the indicator also goes away when the
        // player has left meanwhile. In that case neither the refusal nor `granted` has any
        // effect.
        Overlays::HideLoadingIndicatorOverlay();
        if (!screen || !screen->GetInParents<ClubWindow>()->IsShowing()) return;
        // An empty string means success, and anything else is a refusal code.
        if (!refusal.empty()) return Overlays::ShowGenericePrompt("Clubs", ExplainClubRefusal(refusal));
        if (granted) granted();
    };
}

void ClubWindow::Leave() { HidePrompt(Close, false, true, false); }

IClubSettings& TheClubSettings() { return ExternalDataRepository::Instance().ClubSettings(); }
IClubsAccess& TheClubs() { return ExternalDataRepository::Instance().ClubsAccess(); }
IPlayerInformation& TheClubPlayer() { return ExternalDataRepository::Instance().PlayerInformation(); }

}  // namespace Slots
