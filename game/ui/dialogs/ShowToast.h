#pragma once

#include <string>

#include "game/ui/dialogs/Overlay.h"
#include "game/ui/dialogs/ToastType.h"

namespace Engine {
class CanvasGroup;
class Label;
}  // namespace Engine

namespace Slots {

class TranslateReveal;

// A short notice that slides in, stays for a while and slides out again. A tap on it closes it early.
class ShowToast : public Overlay {
public:
    // If it is empty, the type's own text is shown.
    void Show(ToastType toastType, std::string overrideMessage = {});
    void Hide();

    bool IsInNobodysWay() const override { return true; }
    void OverlayAwake() override;

private:
    void OnTapped();
    Engine::Routine WaitForToast();
    Engine::Routine Leave();
    Engine::Routine AnimateToastBackdrop(bool show);

    Engine::Ref<TranslateReveal> View;
    Engine::Ref<Engine::Label> DescriptionText;
    float ToastTime = 0;  // seconds until it leaves
    Engine::Ref<Engine::CanvasGroup> ToastBackdrop, ToastView;
    Engine::Ref<Engine::SceneObject> DownloadingIcon, ErrorIcon, XPIcon, BoostedXPIcon, IncreaseMaxBetIcon,
        JackpotIcon;
    bool Showing = false, allowToastToDismiss = false;
    Engine::RoutineHandle _waiting;

    AUTHORED(ShowToast, View, DescriptionText, ToastTime, ToastBackdrop, ToastView, DownloadingIcon,
             ErrorIcon, XPIcon, BoostedXPIcon, IncreaseMaxBetIcon, JackpotIcon)
};

}  // namespace Slots
