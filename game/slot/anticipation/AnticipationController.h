#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"
#include "game/slot/anticipation/AnticipationConfig.h"

namespace Slots {

class Anticipation;
class IReel;
class SlotGame;
namespace SpinModel {
struct WeightedReelSet;
}

// The anticipation for one kind of symbol on a machine. Before the reels stop, the controller works out from
// the result which of them spin longer. While they stop, it shows an effect over one reel after the other.
class AnticipationController : public Engine::Component {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<AnticipationConfigData> argConfigData,
                    std::shared_ptr<SpinModel::WeightedReelSet> reelSet);
    const std::shared_ptr<AnticipationConfigData>& ConfigData() const { return _configData; }

    // The strips of this reel set decide which reels can land the symbol.
    const std::shared_ptr<SpinModel::WeightedReelSet>& ReelSet() const { return _reelSet; }
    void SetReelSet(std::shared_ptr<SpinModel::WeightedReelSet> reelSet);
    void ResetResetSet() { SetReelSet(_initialReelSet); }

    void PrepareAnticipation(const std::vector<std::uint32_t>& spinResult);  // one stop for each reel
    void CleanUpAnticipationFlags();  // no further reel anticipates in this spin
    void ClearReelCallbacks();

    Engine::Event<const AnticipationState&> ReelAnticipating;
    bool IsAnticipationActive() const { return _isAnticipating; }
    // This spin lands enough symbols for the bonus.
    bool BonusShouldAward() const { return _bonusShouldAward; }
    bool DidSymbolLandOnPayline(int reelIndex) const;

private:
    using Flags = std::vector<bool>;                       // one for each reel
    using Window = std::vector<std::vector<std::string>>;  // the symbols that the reels will show

    void PrepareSymbolAnticipation(const Window& window);
    void PreparePaylineAnticipation(const Window& window);
    bool CanLandOn(std::size_t reel) const;
    void IncreaseSpinTime(std::size_t reel, std::uint32_t count);

    void HandlePostSpin(IReel* reel);
    void InstantiateEffect(const IReel& reel);
    bool PlaySound();  // returns false if the machine has no such sound
    void StopSound();
    void HandleReelsStopped(const Window& reelWindow);

    std::shared_ptr<AnticipationConfigData> _configData;
    Engine::Ref<SlotGame> _slotGame;
    std::shared_ptr<SpinModel::WeightedReelSet> _reelSet, _initialReelSet;

    Flags _reelAnticipationFlags;
    Flags _reelContainsTriggerSymbolFlags;
    Flags _reelContainsPaylineTriggers;  // reels on which the symbol lands on the best line
    bool _bonusShouldAward = false;

    Engine::Ref<Anticipation> _prefab, _instantiatedPrefab;
    bool _isAnticipating = false;
    std::int32_t _countAnticipation = 0;  // reels that have begun to anticipate in this spin
    std::string _sound;                   // the sound that plays while the player waits
};

}  // namespace Slots
