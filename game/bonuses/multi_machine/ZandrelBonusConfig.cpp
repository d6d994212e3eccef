/*
 * Gives a machine the size and place of a position object in the scene; the position is taken in
 * world space, so their parents may differ.
 */
#include "game/bonuses/multi_machine/ZandrelBonusConfig.h"

#include "engine/object/Described.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots {

DESCRIBED(ZandrelBonusConfig, BaseMachineConfig);
DESCRIBED(ZandrelBonusMachinePositionConfig, Engine::Component);
DESCRIBED(ZandrelBonusMachinePositionCollectionConfig, Engine::Component);

void ZandrelBonusMachinePositionConfig::PutHere(Engine::SceneObject& object) const {
    object.SetScale(Host().place.scale);
    object.SetWorldPosition(Host().WorldPosition());
}

}  // namespace Slots
