#pragma once

#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots::RetrievalIdentifierUtil {

// The first of all that is offered under the identifier, or none.
inline Engine::Component* GetObjectFromRetrievalIdentifier(
    const RetrievalIdentifier& argRetrievalIdentifier) {
    return argRetrievalIdentifier.RetrieveObject<Engine::Component>();
}

}  // namespace Slots::RetrievalIdentifierUtil
