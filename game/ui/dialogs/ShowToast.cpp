/*
 * Plays one toast from start to end. `Show` picks the icon and text and starts `WaitForToast`,
 * which slides the view in, waits `ToastTime` and calls `Hide`; a tap can call `Hide` sooner.
 * `Leave` then slides the view out and reports the dismissal.
 */
#include "game/ui/dialogs/ShowToast.h"

#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/ui/widgets/TranslateReveal.h"

namespace Slots {

DESCRIBED(ShowToast, Overlay);

constexpr const char* kSlideSound = "pulldown_12_event";

void ShowToast::OverlayAwake() {
    ToastView->SetAlpha(0);
    Get<Engine::Button>()->OnClick().Add(this, &ShowToast::OnTapped);
}

void ShowToast::OnTapped() {
    // Taps count only from the end of the slide in until the toast leaves.
    if (allowToastToDismiss) Hide();
}

void ShowToast::Show(ToastType toastType, std::string overrideMessage) {
    // While a toast shows or slides out, another `Show` is dropped together with its message.
    if (std::exchange(Showing, true)) return;

    const struct {
        ToastType type;
        Engine::SceneObject* icon;
        const char* text;
    } kinds[] = {
        {ToastType::XP, XPIcon, "Spin to fill the meter. Bet higher to level up faster!"},
        {ToastType::BoostedXP, BoostedXPIcon, "Bet Boost Active!"},
        {ToastType::Download, DownloadingIcon, "Currently downloading. Thanks for your patience."},
        {ToastType::IncreaseMaxBet, IncreaseMaxBetIcon,
         "Increase your Max Bet by levelling up! Fill the star meter to level up!"},
        {ToastType::Error, ErrorIcon, "Download failed. Please check your internet connection."},
        {ToastType::Jackpot, JackpotIcon, "A jackpot has fallen!"},
    };
    for (const auto& kind : kinds) {
        // Also switches off the icons of the other types, which an earlier toast may have left on.
        kind.icon->SetActive(kind.type == toastType);
        if (kind.type == toastType)
            DescriptionText->SetText(overrideMessage.empty() ? kind.text : overrideMessage);
    }
    _waiting = StartRoutine(WaitForToast());
}

Engine::Routine ShowToast::WaitForToast() {
    AudioManager::Instance()->TriggerOneShot(kSlideSound);
    co_await Engine::NextFrame();  // the view takes its place in its first frame
    View->Hide(false);
    ToastView->SetAlpha(1);
    StartRoutine(AnimateToastBackdrop(true));
    co_await View->AnimateShowing();
    allowToastToDismiss = true;
    co_await Engine::Seconds(ToastTime);
    Hide();
}

void ShowToast::Hide() {
    // After a tap the routine would otherwise reach its own `Hide`, and the toast would leave
    // twice.
    _waiting.Stop();
    allowToastToDismiss = false;
    StartRoutine(AnimateToastBackdrop(false));
    StartRoutine(Leave());
}

Engine::Routine ShowToast::Leave() {
    WillDismiss();
    AudioManager::Instance()->TriggerOneShot(kSlideSound);
    co_await View->AnimateHiding();
    Showing = false;
    DidDismiss();
}

Engine::Routine ShowToast::AnimateToastBackdrop(bool show) {
    const Engine::Curve& curve = show ? View->StartCurve : View->EndCurve;
    // The fade takes twice the view's `Duration`, so a value of 0.5 there makes 1 here.
    return Engine::Tween(2 * View->Duration, curve, [backdrop = ToastBackdrop, show](float way) {
        backdrop->SetAlpha(show ? way : 1 - way);
    });
}

}  // namespace Slots
