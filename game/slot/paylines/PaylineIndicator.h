#pragma once

#include <vector>

#include "engine/render/Color.h"
#include "engine/scene/Component.h"

namespace Engine {
class RendererComponent;
}

namespace Slots {

class SlotGame;

// Lights one cell of the reel window in the colour of a win. There is one for each cell.
class PaylineIndicator : public Engine::Component {
public:
    enum class States { Idle, Reset, ActiveAwarding, ActiveNonAwarding };

    void Initialize(SlotGame* slotGame);  // and joins the machine's `PaylineManager`

    // A cell that is lit keeps its first colour until it is put out.
    virtual void ShowAwarding(Engine::Color color, Engine::Vector worldPosition);
    virtual void ShowNonAwarding(Engine::Vector worldPosition);  // its win is over, others are still shown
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
    std::vector<Engine::Ref<Engine::RendererComponent>> m_renderers;  // take on the colour
    States _currentState = States::Idle;

    AUTHORED(PaylineIndicator, m_renderers)
};

}  // namespace Slots
