#pragma once

// The machines that the game ships with: what holds for each of them is tested for all of these.
inline constexpr const char* kPlayableMachines[] = {"HarbourLights", "PearlDivers", "SmugglersCove",
                                                    "KrakensVault"};
