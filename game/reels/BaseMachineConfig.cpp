/*
 * Describes the two abstract configuration bases to the object system and defines their
 * destructors.
 */
#include "game/reels/BaseMachineConfig.h"

#include "engine/object/Described.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots {

using Engine::Asset;
DESCRIBED(BaseMachineConfig, Asset);
DESCRIBED(BaseEvaluationConfig, BaseMachineConfig);

// A pure virtual destructor still needs a body, because the destructors of derived classes call
// it.
BaseMachineConfig::~BaseMachineConfig() = default;
BaseEvaluationConfig::~BaseEvaluationConfig() = default;

}  // namespace Slots
