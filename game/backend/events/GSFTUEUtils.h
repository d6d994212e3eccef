#pragma once

#include <functional>
#include <optional>

// Reports the end of the tutorial, and that the player enters the lobby. Callbacks may be empty, and are
// called exactly once.
namespace Slots::GSFTUEUtils {

void ClientFTUEComplete(std::function<void(bool)> callback);  // its rewards are in the inventory by then
// Returns the number of messages in the inbox, or nothing if the backend fails.
void CallGSEnterLobby(std::function<void(std::optional<int>)> callback);

}  // namespace Slots::GSFTUEUtils
