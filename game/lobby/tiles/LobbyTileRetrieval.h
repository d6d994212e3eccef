#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/lobby/tiles/LobbyTileInformation.h"

namespace Slots {

class IMachineInformation;
class LobbyTileScrollController;
class MachineList;

// Determines which machines a strip of the lobby shows, and in which columns.
class LobbyTileRetrieval : public Engine::Component {
public:
    virtual void RetrieveLobbyTiles() = 0;
    void OnCreated() override;
    bool TilesRetrieved() const { return _tilesRetrieved; }  // false while a request is running

    // Not const, because the owner of the strip inserts its dividers.
    std::vector<LobbyTileColumn>& RetrievedLobbyTiles() { return _retrievedLobbyTiles; }

protected:
    void Begin() { _tilesRetrieved = false; }
    void Finish(std::vector<LobbyTileColumn> columns);
    void ReloadAfterUpdate();  // called when the machines have changed

private:
    void Reload();

    Engine::OptionalRef<LobbyTileScrollController> _lobbyTileScrollController;
    AUTHORED(LobbyTileRetrieval, _lobbyTileScrollController)

    std::vector<LobbyTileColumn> _retrievedLobbyTiles;
    bool _tilesRetrieved = false;
};

// The base of strips that show the machines of the backend.
class BackendLobbyTileRetrieval : public LobbyTileRetrieval {
public:
    void RetrieveLobbyTiles() override { StartRoutine(HandleRetrieval()); }

protected:
    using Machines = std::vector<std::shared_ptr<IMachineInformation>>;
    virtual std::vector<LobbyTileColumn> Arrange(const Machines& machines) const = 0;

private:
    Engine::Routine HandleRetrieval();
};

// Shows all machines.
class GameSparksLobbyTileRetrieval : public BackendLobbyTileRetrieval {
public:
    void OnLobbyTileUnlocked(const std::string& /*argMachineId*/) { ReloadAfterUpdate(); }

private:
    std::vector<LobbyTileColumn> Arrange(const Machines& machines) const override;
    AUTHORED(GameSparksLobbyTileRetrieval, OnLobbyTileUnlocked)
};

// Shows the player's favourites, each in a column of its own.
class GameSparksFavoritesLobbyTileRetrieval : public BackendLobbyTileRetrieval {
public:
    void AddFavoriteLobbyTile(Engine::Ref<Engine::SceneObject> /*argMachineObj*/) { ReloadAfterUpdate(); }

private:
    std::vector<LobbyTileColumn> Arrange(const Machines& machines) const override;
    AUTHORED(GameSparksFavoritesLobbyTileRetrieval, AddFavoriteLobbyTile)
};

// Allows developers to work on the looks or the speed of the lobby without a backend.
class AllLobbyTileRetrievalNoGameSparks : public LobbyTileRetrieval {
public:
    void RetrieveLobbyTiles() override;

private:
    std::shared_ptr<MachineList> _machineList;
    // Possible numbers of players in a machine.
    std::vector<std::int64_t> TestData{5, 50, 5000, 500000, 5000000};
    bool _favorite = false, _unlocked = true;
    std::string _lastPlayedMachine = "aaaa0107";
    AUTHORED(AllLobbyTileRetrievalNoGameSparks, _machineList, TestData, _favorite, _unlocked,
             _lastPlayedMachine)
};

}  // namespace Slots
