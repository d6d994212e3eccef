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

// Creates the machines of a machine's scene, and knows the one that is played. Each such scene has one
// `SlotGod`.
class SlotGod : public Engine::Component {
public:
    SlotGod();
    ~SlotGod() override;

    // The instance in the running scenes. Outside of a machine's scene it is null and an error is logged;
    // code that may run there has to call `HasInitialized` first.
    static Engine::Ref<SlotGod> Instance();
    static bool HasInitialized() { return _instance; }
    static bool IsNull() { return !_instance; }

    void Initialize();  // call it before any machine is loaded

    // ---- Machines ----

    void SetAssetLoader(IAssetLoader* assetLoader);
    Engine::Ref<IAssetLoader> AssetLoader() const { return _assetLoader; }

    // Loads the machine that the player has entered.
    void LoadInitialSlotGame(const std::string& machineName, std::shared_ptr<SpinModel::MathModel> mathModel);
    Engine::Event<> StartingMachineIsReady;

    // Loads a further machine for a bonus, either as a new object or into an existing one.
    SlotGame* LoadNewSlotGame(const std::string& machineName, std::shared_ptr<SpinModel::MathModel> mathModel,
                              std::shared_ptr<SymbolMapCollection> symbolMap);
    SlotGame* LoadNewSlotGame(SlotGame& slotGame, const std::string& machineName,
                              std::shared_ptr<SpinModel::MathModel> mathModel);

    Engine::Ref<SlotGame> CurrentSlotGame() const;  // may be null
    const std::map<std::string, Engine::Ref<SlotGame>>& LoadedSlotGames() const { return _loadedSlotGames; }

    // ---- Parts that belong to the running machine ----

    Slots::NetworkController& NetworkController() const { return *_networkController; }

    // The machine's bets; may be null.
    const std::shared_ptr<Slots::MachineConfigMessage>& MachineConfigMessage() const {
        return _machineConfigMessage;
    }
    void SetMachineConfigMessage(std::shared_ptr<Slots::MachineConfigMessage> message) {
        _machineConfigMessage = std::move(message);
    }

    // Null unless a developer has set it.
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
    // If set, this machine in the scene is used instead of the template.
    Engine::OptionalRef<SlotGame> _initialSlotGame;
    Engine::Ref<IAssetLoader> _assetLoader;
    Engine::Ref<SlotGame> _currentSlotGame;
    std::map<std::string, Engine::Ref<SlotGame>> _loadedSlotGames;
    std::unique_ptr<Slots::NetworkController> _networkController;
    std::shared_ptr<Slots::MachineConfigMessage> _machineConfigMessage;
    std::shared_ptr<Slots::DebugConfig> _debugConfig;

    AUTHORED(SlotGod, _slotGameTemplate, _initialSlotGame)
};

}  // namespace Slots
