#pragma once

#include <vector>

#include "engine/render/Color.h"
#include "engine/scene/Component.h"

namespace Engine {
class RendererComponent;
}

namespace Slots {

class SlotGame;

// Highlights a cell of the reel window in the colour of a win. Each cell has its own indicator.
class PaylineIndicator : public Engine::Component {
public:
    enum class States { Idle, Reset, ActiveAwarding, ActiveNonAwarding };

    void Initialize(SlotGame* slotGame);  // also registers the indicator with the machine's `PaylineManager`

    // A highlighted cell keeps its first colour until it is hidden.
    virtual void ShowAwarding(Engine::Color color, Engine::Vector worldPosition);
    // Used when this win is over, but others are still shown.
    virtual void ShowNonAwarding(Engine::Vector worldPosition);
    virtual void Hide();

    States CurrentState() const { return _currentState; }
    void ChangeState(States newState);
    void ApplyColor(Engine::Color color);

    void OnStarted() override;
    void OnDestroyed() override;

protected:
    virtual void EnterActiveAwarding();
    virtual void EnterActiveNonAwarding();
    virtual void EnterReset();

    Engine::Vector _worldPosition;
    Engine::Color _color;
    Engine::Ref<SlotGame> _slotGame;

private:
    std::vector<Engine::Ref<Engine::RendererComponent>> m_renderers;  // get the colour of the win
    States _currentState = States::Idle;

    AUTHORED(PaylineIndicator, m_renderers)
};

}  // namespace Slots
