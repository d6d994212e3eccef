#pragma once

#include "game/ui/dialogs/Overlay.h"

namespace Engine {
class Label;
}

namespace Slots {

// Counts the attempts while a request is sent again and again.
class RetryPrompt : public Overlay {
public:
    void Show(int maxRetries);
    void UpdateRetryAttempts(int retryNumber);
    void Hide();  // while it still zooms in, it leaves as soon as it has done so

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
