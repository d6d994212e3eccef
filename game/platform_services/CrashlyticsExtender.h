#pragma once

#include <string>

#include "engine/object/Object.h"

namespace Slots {

class GameViewUIController;
class LobbyViewController;

// Keeps the crash reports told where the player is: in which scene, machine, bonus and dialog.
class CrashlyticsExtender : public Engine::Object {
public:
    static CrashlyticsExtender& Instance();

    static void AddKey(const std::string& argKey, const std::string& argVal);

    // Each is called by what it listens to, as soon as that is there.
    void InitializeSlotUtils();  // scenes, and warnings of low memory
    void InitializeLobbyView(LobbyViewController* argLobbyViewController);
    void InitializeGameUiView(GameViewUIController* argGameViewUiController);

private:
    void OnMemoryIsLow();
};

}  // namespace Slots
