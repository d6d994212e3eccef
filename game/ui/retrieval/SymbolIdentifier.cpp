/*
 * Holds the `DESCRIBED` entry for the symbol asset, whose accessors are inline.
 */
#include "game/ui/retrieval/SymbolIdentifier.h"

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(SymbolIdentifier, Engine::Asset);

}  // namespace Slots
