#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Animator;
}

namespace Slots {

class IBonus;

// Lets something on a machine look different during its bonuses: its animator goes to the state "EnterBonus"
// when one starts, and to "ExitBonus" when it is over.
class BaseBonusStateObserver : public Engine::Component {
public:
    void OnStarted() override;

protected:
    virtual void StartBonus(IBonus* bonus);
    virtual void ExitBonus(IBonus* bonus);

private:
    Engine::OptionalRef<Engine::Animator> _animator;

    AUTHORED(BaseBonusStateObserver, _animator)
};

}  // namespace Slots
