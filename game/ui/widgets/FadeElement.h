#pragma once

#include "engine/object/Event.h"
#include "engine/object/Routine.h"
#include "engine/ui/CanvasGroup.h"

namespace Slots {

// Fades the group on its object in or out.
class FadeElement : public Engine::Component {
public:
    void StartFade();  // starts from the beginning, even during a fade

    void OnEnabled() override;

private:
    Engine::Routine Fade();
    Engine::CanvasGroup& Group() const;

    float _fadeTime = 0, _fadeDelay = 0;  // seconds
    bool _fadeIn = false;
    bool _fadeOnEnable = false, _disableUponCompletion = false;
    Engine::Event<> _finishedFade;
    AUTHORED(FadeElement, _fadeTime, _fadeDelay, _fadeIn, _fadeOnEnable, _disableUponCompletion,
             _finishedFade, StartFade)

    Engine::RoutineHandle _fade;
};

}  // namespace Slots
