/*
 * Copies each listed template under its parent when the component starts, then destroys the
 * component because its work is done. With an empty list it stays.
 */
#include "game/reels/symbols/SymbolPresentationFactory.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SymbolPresentationFactory, Component);

void SymbolPresentationFactory::OnStarted() {
    if (_prefabsToInstantiate.empty()) return;
    for (const InstantiationData& prefab : _prefabsToInstantiate)
        Engine::Content::Copy(*prefab.GameObject, prefab.Parent);
    Engine::Destroy(this);
}

}  // namespace Slots
