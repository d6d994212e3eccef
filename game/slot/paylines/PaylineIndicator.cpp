#include "game/slot/paylines/PaylineIndicator.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/render/RendererComponent.h"
#include "engine/scene/SceneObject.h"
#include "game/slot/SlotGame.h"
#include "game/slot/paylines/PaylineManager.h"

namespace Slots {

using Engine::Color, Engine::Component, Engine::Vector;
DESCRIBED(PaylineIndicator, Component);

void PaylineIndicator::Initialize(SlotGame* slotGame) {
    _slotGame = slotGame;
    if (PaylineManager* manager = slotGame->PaylineManager()) manager->AddChild(this);
    Hide();
}

void PaylineIndicator::OnStarted() {
    if (!_slotGame) Engine::LogError("PaylineIndicator: \"" + Host().Name() + "\" belongs to no machine");
}

void PaylineIndicator::OnDestroyed() {
    if (!_slotGame) return;
    if (PaylineManager* manager = _slotGame->PaylineManager()) manager->RemoveChild(this);
}

void PaylineIndicator::ShowAwarding(Color color, Vector worldPosition) {
    _color = color;
    _worldPosition = worldPosition;
    ChangeState(States::ActiveAwarding);
}

void PaylineIndicator::ShowNonAwarding(Vector worldPosition) {
    _worldPosition = worldPosition;
    ChangeState(States::ActiveNonAwarding);
}

void PaylineIndicator::Hide() { ChangeState(States::Reset); }

void PaylineIndicator::ChangeState(States newState) {
    if (newState == _currentState) return;
    _currentState = newState;
    switch (newState) {
        case States::Idle: return;
        case States::Reset: EnterReset(); return ChangeState(States::Idle);
        case States::ActiveAwarding: return EnterActiveAwarding();
        case States::ActiveNonAwarding: return EnterActiveNonAwarding();
    }
}

void PaylineIndicator::EnterActiveAwarding() {
    Host().SetActive(true);
    Host().SetWorldPosition(_worldPosition);
    ApplyColor(_color);
}

void PaylineIndicator::EnterActiveNonAwarding() {
    Host().SetActive(false);
    Host().SetWorldPosition(_worldPosition);
    ApplyColor({0, 0, 0});
}

void PaylineIndicator::EnterReset() {
    Host().SetActive(false);
    Host().SetWorldPosition({});
}

void PaylineIndicator::ApplyColor(Color color) {
    for (const auto& renderer : m_renderers)
        if (renderer) renderer->OwnMaterial().SetColor("_Color", color);
}

}  // namespace Slots
