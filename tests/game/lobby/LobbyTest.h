/*
 * Shared fixture for lobby tests, which begins with a restart in which PearlDivers is open and
 * waits until the lobby has come to rest. Helpers that lead back to the lobby end in ExpectLobby,
 * so a test goes on only after the coins in the game state have been compared with the backend's
 * book. The other helpers read the running scene or the machine information and change nothing.
 * Pictured judges a single row of tiles, and PicturedOnStrip applies it to the cells in view.
 */
#pragma once

#include <gmock/gmock.h>

#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/RecyclingList.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/lobby/preview/PreviewWindowController.h"
#include "game/lobby/tiles/LobbyTile.h"
#include "game/lobby/tiles/LobbyTileSetup.h"
#include "game/state/GameState.h"
#include "tests/support/GameTest.h"

namespace Slots {

using namespace Engine::Driver;
using Services::Fault;
using testing::ElementsAre;

// A player with two open machines who has just arrived in the lobby.
class LobbyTest : public GameTest {
protected:
    LobbyTest() {
        StartAgainWithOpen("PearlDivers");
        ExpectLobby();
    }

    // A machine without math models is only announced.
    void StartAgainWithUnbuilt(const std::string& machine) {
        // A null value stands for the machine's own file, while the entry in machines.json stays
        // and opens at level 1. That entry is picked by position, the second in the list, and not
        // by the name passed in.
        StartAgainWith({{"machines/" + machine, nullptr},
                        {"machines.json",
                         [](auto& offers) { offers["machines"].at(1).as_object()["opensAtLevel"] = 1; }}});
        ExpectLobby();
    }

    static void ExpectLobby() {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
        // Compared only after the game is idle, so that a balance still on its way does not count
        // as a difference.
        EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());
    }
    static void Enter(const std::string& machine) {
        Press(machine);
        WaitForScene(machine);
        WaitUntilIdle();
    }
    static void PlayOnce(const std::string& machine) {
        Enter(machine);
        // Read before the spin, because a round may win or lose and the check asks only that the
        // book has changed.
        const std::int64_t before = Backend().CoinsInBook();
        Press("SpinButton");
        WaitUntilIdle();
        EXPECT_NE(Backend().CoinsInBook(), before);
        Press("BackButton");
        ExpectLobby();
    }

    static ILobbyInformation& Lobby() { return ExternalDataRepository::Instance().LobbyInformation(); }
    static bool IsFavorite(const char* machine) { return Lobby().GetMachineInformation(machine)->Favorite(); }
    static Engine::RecyclingList& Strip() {
        return *Engine::TheWorld().FindComponent<Engine::RecyclingList>();
    }
    static bool IsThere(const char* name) {
        bool isThere = false;
        Engine::TheWorld().Root().ForEach([&](const Engine::SceneObject& object) {
            // The walk does not stop at a match, so the result is gathered with |=. An inactive
            // object of the same name does not count.
            isThere |= object.IsActiveInHierarchy() && Engine::Content::IsCalled(object, name);
        });
        return isThere;
    }
    static bool HasWindow() { return Engine::TheWorld().FindComponent<PreviewWindowController>(); }

    // The machines whose pictures can be drawn, in the order of their tiles.
    static std::vector<std::string> Pictured(const Engine::SceneObject& row) {
        std::vector<std::string> machines;
        for (const auto* tile : row.GetAllInChildren<LobbyTileSetup>()) {
            const Engine::Image& image = *tile->LobbyImageMesh();
            // The order matters, as the picture is checked for null before its texture is asked
            // for.
            if (image.IsActiveAndEnabled() && image.Picture() &&
                image.Picture()->GetPart().texture->OnDevice(false))
                machines.push_back(tile->Tile()->TileInformation().MachineId);
        }
        return machines;
    }
    // The strip has further tiles beside the screen.
    static std::vector<std::string> PicturedOnStrip() {
        std::vector<std::string> machines;
        // Corners 0 and 2 are opposite ones, so they give the left and right edges. The
        // comparisons are strict: with a view from 0 to 100, a cell from 100 to 150 is left out,
        // while one from 99 to 149 counts.
        const auto view = WorldCorners(Strip().ScrollRect().ViewRect());
        for (const auto* cell : Strip().ActiveCellViews())
            if (const auto corners = WorldCorners(cell->Host());
                corners[0].x < view[2].x && corners[2].x > view[0].x)
                std::ranges::copy(Pictured(cell->Host()), std::back_inserter(machines));
        return machines;
    }
};

}  // namespace Slots
