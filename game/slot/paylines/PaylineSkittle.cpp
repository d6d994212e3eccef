/*
 * Ties a marker to the line with its index: it waits for the machine, takes the line's colour from
 * the config and registers with the payline manager. From then on the manager can ask it for the
 * points by which a stroke is extended to the marker.
 */
#include "game/slot/paylines/PaylineSkittle.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/slot/paylines/PaylinesConfig.h"

namespace Slots {

using Engine::Component, Engine::Vector;
DESCRIBED(PaylineSkittle, Component);

void PaylineSkittle::OnStarted() { StartRoutine(JoinMachine()); }

// A marker in the machine's scene exists before the machine, so it has to wait.
Engine::Routine PaylineSkittle::JoinMachine() {
    // The condition also stores the game it finds, so _slotGame is set once the wait is over, and
    // the lines below use it without a check.
    co_await Engine::Until([this] {
        _slotGame = SlotsEngineGetCurrentGame();
        return _slotGame && _slotGame->PaylineManager();
    });
    if (const auto& config = _slotGame->Config()->PaylinesConfig()) SetColor(config->ColorOf(_paylineIndex));
    _slotGame->PaylineManager()->AddSkittle(this);
}

void PaylineSkittle::SetColor(Engine::Color color) {
    for (const auto& renderer : _renderers)
        if (renderer) renderer->OwnMaterial().SetColor("_Color", color);
    for (const auto& sprite : _spriteRenderers)
        if (sprite) sprite->SetColor(color);
    for (const auto& image : _uiPaylineColorRenderers)
        if (image) image->SetColor(color);
}

void PaylineSkittle::Enable() {
    if (_animator) _animator->Play("Base Layer.Enable");
}
void PaylineSkittle::Disable() {
    if (_animator) _animator->Play("Base Layer.Disable");
}

std::vector<Vector> PaylineSkittle::GetPaylineCorrdinates() const {
    const Vector place = Host().WorldPosition();
    const auto config = _slotGame ? _slotGame->Config()->PaylinesConfig() : nullptr;
    // With an offset of 1, a left marker at x -5 gives -5 and -4, and a right marker at 5 gives 4
    // and 5. Without a config the offset is 0 and both points coincide.
    const Vector way{config ? config->PaylineXOffset() : 0, 0};
    switch (_skittleLocation) {
        case SkittleLocations::None: break;
        case SkittleLocations::Left: return {place, place + way};
        case SkittleLocations::Right: return {place - way, place};
    }
    // A marker without a side still returns two points, so callers have to check the location
    // first, as AddSkittlePaylinePositions does.
    return {{}, {}};
}

}  // namespace Slots
