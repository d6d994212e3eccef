#pragma once

#include <functional>
#include <optional>

// The tutorial's end, and the lobby's first opening. Each callback may be none, and comes exactly once.
namespace Slots::GSFTUEUtils {

void ClientFTUEComplete(std::function<void(bool)> callback);  // its rewards are in the inventory then
// The number of messages in the inbox; none: the backend has failed.
void CallGSEnterLobby(std::function<void(std::optional<int>)> callback);

}  // namespace Slots::GSFTUEUtils
