#include "game/ui/dialogs/RetryPrompt.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/backend/GSRetryManager.h"
#include "game/core/text/Format.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(RetryPrompt, Overlay);

namespace {

constexpr const char* RETRY_ATTEMPT_MSG = "Attempt {0} out of {1}";
constexpr int MAX_ETCETERA_DOTS = 3;
constexpr float ETCETERA_DOTS_UPDATE_RATE = 1;

}  // namespace

// Lies beneath all other dialogs, because it only tells why they have to wait.
void RetryPrompt::Show(int newMaxRetries) {
    Host().SetAsFirstSibling();
    maxRetries = newMaxRetries;
    UpdateRetryAttempts(1);
    AddOverlayAnimation(nullptr, DarkBackdrop);
    ShowPrompt();
    _dots = StartRoutine(MoveDots());
}

void RetryPrompt::UpdateRetryAttempts(int retryNumber) {
    DescriptionText->SetText(Format(RETRY_ATTEMPT_MSG, retryNumber, maxRetries));
}

Engine::Routine RetryPrompt::MoveDots() {
    for (int dots = 1;; dots = (dots + 1) % (MAX_ETCETERA_DOTS + 1)) {
        std::string text;
        for (int i = 0; i < dots; ++i) text += ". ";
        EtceteraText->SetText(text);
        co_await Engine::Seconds(ETCETERA_DOTS_UPDATE_RATE);
    }
}

// Most requests succeed before the dialog has zoomed in. `HidePrompt` does nothing then, so the dialog has to
// remember that it is to close.
void RetryPrompt::Hide() {
    _dots.Stop();
    _isLeaving = true;
    HidePrompt(Close);
}

void RetryPrompt::DidFinishShowingPrompt() {
    if (_isLeaving) HidePrompt(Close);
}

// ---- Shown for requests that are sent again ----

namespace {

class ShownRetries : public Engine::Object {
public:
    ShownRetries() {
        GSRetryManager::Retrying.Add(this, &ShownRetries::Count);
        GSRetryManager::RetriesEnded.Add(this, &ShownRetries::Hide);
        GSRetryManager::TimedOut.Add(this, [] { Overlays::ShowTimeoutPrompt(); });
    }

private:
    void Count(int attempt, int most) {
        if (!_prompt) _prompt = Overlays::ShowRetryPrompt(most);
        if (_prompt) _prompt->UpdateRetryAttempts(attempt);
    }
    void Hide() {
        if (const auto prompt = std::exchange(_prompt, {})) prompt->Hide();
    }

    Engine::Ref<RetryPrompt> _prompt;
};
ShownRetries shownRetries;

}  // namespace
}  // namespace Slots
