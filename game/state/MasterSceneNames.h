#pragma once

#include <span>
#include <string_view>

// Names of the game's scenes. The scene of a machine has the machine's name.
namespace Slots::MasterSceneNames {

inline constexpr std::string_view s_LoadingView = "LoadingView", s_DailySpin = "DailySpin",
                                  s_LobbyView = "LobbyView", s_GameView = "GameView",
                                  s_MachineTransition = "MachineTransition", s_OverlayView = "OverlayView",
                                  s_Lobby_Background = "Lobby Background", s_Lobby_Tiles = "Lobby Tiles",
                                  s_Lobby_Hud = "Lobby HUD";

std::span<const std::string_view> MachineScenes();  // the built-in list of machines

// Also knows the machines that only the backend lists: MasterSceneNamesBackend.cpp. Case-sensitive.
bool IsMachineScene(std::string_view name);

}  // namespace Slots::MasterSceneNames
