#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Label;
}

namespace Slots {

// Shows the number of attempts while a request is repeated.
class RetryPrompt : public Overlay {
public:
    void Show(int maxRetries);
    void UpdateRetryAttempts(int retryNumber);
    void Hide();  // if the dialog still zooms in, it closes right after that

    bool LeavesBackKey() const override { return true; }
    void DidFinishShowingPrompt() override;

private:
    Engine::Routine MoveDots();

    Engine::Ref<Engine::Label> DescriptionText, EtceteraText;
    Engine::Ref<Engine::SceneObject> DarkBackdrop;
    Engine::RoutineHandle _dots;
    int maxRetries = 0;
    bool _isLeaving = false;

    AUTHORED(RetryPrompt, DescriptionText, EtceteraText, DarkBackdrop)
};

}  // namespace Slots
