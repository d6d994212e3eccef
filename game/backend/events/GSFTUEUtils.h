#pragma once

#include <functional>

// The tutorial's end, and the lobby's first opening. Each callback may be none, and comes exactly once.
namespace Slots::GSFTUEUtils {

void ClientFTUEComplete(std::function<void(bool)> callback);  // its rewards are in the inventory then
void CallGSEnterLobby(std::function<void(int)> callback);     // the number of messages in the inbox

}  // namespace Slots::GSFTUEUtils
