#pragma once

#include <span>
#include <string_view>

// The scenes of the game by name. A machine's scene has the machine's name.
namespace Slots::MasterSceneNames {

inline constexpr std::string_view s_LoadingView = "LoadingView", s_DailySpin = "DailySpin",
                                  s_LobbyView = "LobbyView", s_GameView = "GameView",
                                  s_MachineTransition = "MachineTransition", s_OverlayView = "OverlayView",
                                  s_Lobby_Background = "Lobby Background", s_Lobby_Tiles = "Lobby Tiles",
                                  s_Lobby_Hud = "Lobby HUD";

std::span<const std::string_view> MachineScenes();  // of the machines that the game has always known

// Also for a machine that only the backend knows: MasterSceneNamesBackend.cpp. Letter case counts.
bool IsMachineScene(std::string_view name);

}  // namespace Slots::MasterSceneNames
