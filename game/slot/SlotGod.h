#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"
#include "game/reels/MachineConfigMessage.h"

namespace Slots {

class IAssetLoader;
class NetworkController;
class SlotGame;
class SymbolMapCollection;
struct DebugConfig;
namespace SpinModel {
struct MathModel;
}

// Makes the machines of a machine's scene, and knows the one that is played. There is one in each such scene.
class SlotGod : public Engine::Component {
public:
    SlotGod();
    ~SlotGod() override;

    // Finds the one in the running scenes. None, with an error logged, outside of a machine's scene: who may
    // be there asks first.
    static Engine::Ref<SlotGod> Instance();
    static bool HasInitialized() { return _instance; }
    static bool IsNull() { return !_instance; }

    void Initialize();  // before any machine is loaded

    // ---- Machines ----

    void SetAssetLoader(IAssetLoader* assetLoader);
    Engine::Ref<IAssetLoader> AssetLoader() const { return _assetLoader; }

    // The machine that the player has entered.
    void LoadInitialSlotGame(const std::string& machineName, std::shared_ptr<SpinModel::MathModel> mathModel);
    Engine::Event<> StartingMachineIsReady;

    // A further machine for a bonus: a new one, or an object that the caller has already.
    SlotGame* LoadNewSlotGame(const std::string& machineName, std::shared_ptr<SpinModel::MathModel> mathModel,
                              std::shared_ptr<SymbolMapCollection> symbolMap);
    SlotGame* LoadNewSlotGame(SlotGame& slotGame, const std::string& machineName,
                              std::shared_ptr<SpinModel::MathModel> mathModel);

    Engine::Ref<SlotGame> CurrentSlotGame() const;  // or none
    const std::map<std::string, Engine::Ref<SlotGame>>& LoadedSlotGames() const { return _loadedSlotGames; }

    // ---- What belongs to the machine that is played ----

    Slots::NetworkController& NetworkController() const { return *_networkController; }

    const std::shared_ptr<Slots::MachineConfigMessage>& MachineConfigMessage() const {  // its bets, or none
        return _machineConfigMessage;
    }
    void SetMachineConfigMessage(std::shared_ptr<Slots::MachineConfigMessage> message) {
        _machineConfigMessage = std::move(message);
    }

    // None unless a developer has set it.
    const std::shared_ptr<Slots::DebugConfig>& DebugConfig() const { return _debugConfig; }
    void SetDebugConfig(std::shared_ptr<Slots::DebugConfig> config) { _debugConfig = std::move(config); }

    // ---- Sharing ----

    Engine::Event<bool> Share;
    std::function<bool()> GetShareState, GetShareEnabled;
    Engine::Event<> sharingFinished;

    // ---- Leaving ----

    static inline Engine::Event<> SlotMachineExitedCallback;
    void Reset();  // the player's information no longer follows the spins

private:
    void InitializeSlotGame(const std::string& machineName, SlotGame& slotGame,
                            std::shared_ptr<SpinModel::MathModel> mathModel,
                            std::shared_ptr<SymbolMapCollection> symbolMap);
    void MachineIsReady(SlotGame* slotGame);

    static inline Engine::Ref<SlotGod> _instance;

    Engine::Ref<SlotGame> _slotGameTemplate;
    Engine::OptionalRef<SlotGame> _initialSlotGame;  // stands in the scene, instead of the template
    Engine::Ref<IAssetLoader> _assetLoader;
    Engine::Ref<SlotGame> _currentSlotGame;
    std::map<std::string, Engine::Ref<SlotGame>> _loadedSlotGames;
    std::unique_ptr<Slots::NetworkController> _networkController;
    std::shared_ptr<Slots::MachineConfigMessage> _machineConfigMessage;
    std::shared_ptr<Slots::DebugConfig> _debugConfig;

    AUTHORED(SlotGod, _slotGameTemplate, _initialSlotGame)
};

}  // namespace Slots
