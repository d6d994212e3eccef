/*
 * Compares the wanted look with the one applied last and fires the matching event through the
 * handler when they differ.
 */
#include "game/effects/object_config/GameObjectDecorator.h"

#include "engine/object/Described.h"
#include "game/effects/object_config/GameObjectConfigHandler.h"

namespace Slots {

using Engine::Component;
DESCRIBED(GameObjectDecorator, Component);

void GameObjectDecorator::OnFrame() {
    if (decorated == decorate) return;
    auto* config = Get<GameObjectConfig>();
    auto* handler = Get<GameObjectConfigHandler>();
    if (!config || !handler) return;
    if (!std::ranges::count(config->Events, GameObjectConfigEvent::Types::Decorate,
                            &GameObjectConfigEvent::Type))
        return;
    // Reached only when everything needed is present. Until then `decorated` keeps its old value,
    // so the change is tried again in the next frame.
    decorated = decorate;
    handler->FireEvent(decorated ? decoration : undecorated, config);
}

}  // namespace Slots
