#pragma once

#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots::RetrievalIdentifierUtil {

// The first component that is registered under the identifier; null if there is none.
inline Engine::Component* GetObjectFromRetrievalIdentifier(
    const RetrievalIdentifier& argRetrievalIdentifier) {
    return argRetrievalIdentifier.RetrieveObject<Engine::Component>();
}

}  // namespace Slots::RetrievalIdentifierUtil
