/*
 * Finds the addresses in the content; the result is never null, and each miss gives a new blank
 * object.
 */
#include "game/core/rest/WebAddresses.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"

namespace Slots {

DESCRIBED(WebAddresses, Engine::Asset);

std::shared_ptr<WebAddresses> WebAddresses::Find() {
    auto found = Engine::Content::FindData<WebAddresses>("WebAddresses");
    return found ? found : std::make_shared<WebAddresses>();
}

}  // namespace Slots
