/*
 * Creates the machines of a scene, by copying a template or by filling an existing object, and
 * keeps track of them by name. Initialize has to run first, because it sets the instance and
 * creates the network controller; SetAssetLoader has to come before the loads, because a machine
 * is handed the loader while it is set up. All loads end in InitializeSlotGame, which listens for
 * Ready. When the current machine reports that, MachineIsReady passes it on as
 * StartingMachineIsReady.
 */
#include "game/slot/SlotGod.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "game/backend/SpinResultEnvelope.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/reels/IAssetLoader.h"
#include "game/slot/NetworkController.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameGroup.h"
#include "game/slot/post_spin/PostSpinProcessor.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SlotGod, Component);

SlotGod::SlotGod() = default;
// Defined here because the header only declares NetworkController, and unique_ptr needs the
// complete type to delete it.
SlotGod::~SlotGod() = default;

Engine::Ref<SlotGod> SlotGod::Instance() {
    // The search runs only while _instance is null. HasInitialized reads the same field without
    // searching, so it can be false until Initialize or a call of this function has filled it.
    if (!_instance) _instance = Engine::TheWorld().FindComponent<SlotGod>();
    if (!_instance) Engine::LogError("SlotGod.Instance: this has to exist in-scene before you can use it!");
    return _instance;
}

void SlotGod::Initialize() {
    _instance = this;
    _networkController = std::make_unique<Slots::NetworkController>();
    _loadedSlotGames.clear();
    _networkController->SpinMessageEnvelopeReceived.Add(this, [](std::shared_ptr<SpinResultEnvelope> spin) {
        ExternalDataRepository::Instance().PlayerInformation().LevelExperienceSpinResponseReceived(
            std::move(spin));
    });
}

void SlotGod::Reset() {
    if (_networkController) _networkController->SpinMessageEnvelopeReceived.RemoveListenersOf(this);
}

// ---- Machines ----

void SlotGod::SetAssetLoader(IAssetLoader* assetLoader) { _assetLoader = assetLoader; }

void SlotGod::LoadInitialSlotGame(const std::string& machineName,
                                  std::shared_ptr<SpinModel::MathModel> mathModel) {
    if (const auto* afterSpin = Engine::TheWorld().FindComponent<PostSpinProcessor>())
        afterSpin->CheckTriggers();
    const SlotGame& original = _initialSlotGame ? *_initialSlotGame : *_slotGameTemplate;
    SlotGame& slotGame = Engine::Content::Copy(original);
    if (_initialSlotGame) _initialSlotGame->Host().SetActive(false);
    // Set before the machine is initialized, because MachineIsReady compares with it and would
    // ignore a Ready that is raised during that step.
    _currentSlotGame = &slotGame;
    InitializeSlotGame(machineName, slotGame, std::move(mathModel), nullptr);
}

SlotGame* SlotGod::LoadNewSlotGame(const std::string& machineName,
                                   std::shared_ptr<SpinModel::MathModel> mathModel,
                                   std::shared_ptr<SymbolMapCollection> symbolMap) {
    if (!_assetLoader) {
        Engine::LogError("AssetLoader cannot be null");
        return nullptr;
    }
    SlotGame& slotGame = Engine::Content::Copy(*_slotGameTemplate);
    InitializeSlotGame(machineName, slotGame, std::move(mathModel), std::move(symbolMap));
    return &slotGame;
}

SlotGame* SlotGod::LoadNewSlotGame(SlotGame& slotGame, const std::string& machineName,
                                   std::shared_ptr<SpinModel::MathModel> mathModel) {
    if (!_assetLoader) {
        Engine::LogError("AssetLoader cannot be null");
        return nullptr;
    }
    InitializeSlotGame(machineName, slotGame, std::move(mathModel), nullptr);
    return &slotGame;
}

void SlotGod::InitializeSlotGame(const std::string& machineName, SlotGame& slotGame,
                                 std::shared_ptr<SpinModel::MathModel> mathModel,
                                 std::shared_ptr<SymbolMapCollection> symbolMap) {
    slotGame.Host().SetName("SlotGame:" + machineName);
    slotGame.SetAssetLoader(_assetLoader);
    // Added before Initialize, so that a Ready raised while it runs is not missed.
    slotGame.Ready.Add(this, &SlotGod::MachineIsReady);
    slotGame.Host().SetActive(true);
    slotGame.Initialize(machineName, std::move(mathModel), std::move(symbolMap));
    // A second machine of the same name takes the place of the first in this map.
    _loadedSlotGames[machineName] = &slotGame;
}

// Further machines, which a bonus has loaded, are ignored.
void SlotGod::MachineIsReady(SlotGame* slotGame) {
    if (slotGame == CurrentSlotGame()) StartingMachineIsReady();
}

Engine::Ref<SlotGame> SlotGod::CurrentSlotGame() const {
    if (!_currentSlotGame) return nullptr;
    // If the machine has a group component, the member activated there is the current one, and
    // MachineIsReady compares with that.
    const auto* group = _currentSlotGame->Get<SlotGameGroup>();
    return group ? group->GetActivatedSlotGame() : _currentSlotGame.Get();
}

}  // namespace Slots
