/*
 * Holds the authored data of one machine as shared pointers, lists and plain values, which the
 * code that builds and runs the machine reads through accessors. SlotGameGenerator uses it to
 * choose the kind of reels and to build masks, visuals, wins, bonuses and features. Apart from the
 * two setters for reels and symbol maps, the public interface only reads. A part that is absent is
 * a null pointer, so readers have to test for it or know that their machine has it.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <typeindex>
#include <vector>

#include "game/reels/BaseMachineConfig.h"

namespace Slots {

// Declarations are enough here, since the header only keeps shared pointers to these classes. Code
// that looks inside a part has to include that part's own header.
class AllWaysConfig;
class AnticipationConfig;
class AudioEvent;
class CascadingReelWindowConfig;
class DebugSpinsConfig;
class GameVisualConfig;
class PaylinesConfig;
class PaytableOverlayConfig;
class ReelConfig;
class ReelWindowConfig;
class SymbolDisplayOrder;
class SymbolMapCollection;

// The sounds of the buttons of a machine. Each of them may be missing.
class SlotGameAudioConfig : public BaseMachineConfig {
public:
    // These accessors return a reference to the member. Copy the pointer if the sound must outlive
    // this configuration.
    const std::shared_ptr<AudioEvent>& BetIncreaseAudioEvent() const { return _betIncreaseAudioEvent; }
    const std::shared_ptr<AudioEvent>& BetDecreaseAudioEvent() const { return _betDecreaseAudioEvent; }
    const std::shared_ptr<AudioEvent>& MaxBetAudioEvent() const { return _maxBetAudioEvent; }
    const std::shared_ptr<AudioEvent>& SpinAudioEvent() const { return _spinAudioEvent; }
    const std::shared_ptr<AudioEvent>& SpinMaxBetAudioEvent() const { return _spinMaxBetAudioEvent; }

private:
    std::shared_ptr<AudioEvent> _betIncreaseAudioEvent, _betDecreaseAudioEvent, _maxBetAudioEvent;
    std::shared_ptr<AudioEvent> _spinAudioEvent, _spinMaxBetAudioEvent;

    // Names all fields of the class; a new authored sound belongs in this list too.
    AUTHORED(SlotGameAudioConfig, _betIncreaseAudioEvent, _betDecreaseAudioEvent, _maxBetAudioEvent,
             _spinAudioEvent, _spinMaxBetAudioEvent)
};

// Everything that is authored for a machine: content/machines/NAME/data/SlotGameConfig.json. Each machine
// works on its own copy. Parts that a machine does not have are null.
class SlotGameConfig : public BaseMachineConfig {
public:
    // ---- Reels and symbols ----
    const std::shared_ptr<Slots::ReelConfig>& ReelConfig() const { return _reelConfig; }
    // Replaces the pointer only. SlotGameGenerator hands the reel configuration on while it
    // builds, so a replacement meant for the building has to be set before Generate.
    void SetReelConfig(std::shared_ptr<Slots::ReelConfig> config) { _reelConfig = std::move(config); }
    // The return type needs its Slots:: prefix, because inside the class the bare name means the
    // accessor. The other accessors that share a name with their class do the same.
    const std::shared_ptr<Slots::ReelWindowConfig>& ReelWindowConfig() const { return _reelWindowConfig; }
    // A machine with this configuration has cascading reels.
    const std::shared_ptr<Slots::CascadingReelWindowConfig>& CascadingReelWindowConfig() const {
        // Its presence alone selects cascading reels in the generator, unless
        // DisableSlotGameGenerator is set, which is tested first.
        return _cascadingReelWindowConfig;
    }
    const std::shared_ptr<Slots::SymbolDisplayOrder>& SymbolDisplayOrder() const {
        return _symbolDisplayOrder;
    }
    const std::shared_ptr<SymbolMapCollection>& SymbolMaps() const { return _symbolMaps; }
    // Takes over the pointer that is passed in; whoever fetched the old maps as a shared pointer
    // keeps those.
    void SetSymbolMaps(std::shared_ptr<SymbolMapCollection> maps) { _symbolMaps = std::move(maps); }
    // Difference of the sorting order between two rows.
    std::int32_t SymbolSortingDelta() const { return _symbolSortingDelta; }
    // May be empty, which stands for a machine without such visuals.
    const std::vector<std::shared_ptr<GameVisualConfig>>& GameVisualConfigs() const {
        return _gameVisualConfigs;
    }
    // True if the scene already contains the reels.
    bool DisableSlotGameGenerator() const { return _disableSlotGameGenerator; }
    // True if a feature, and not the machine, replaces the symbols that a result names.
    bool OverrideReelWindowReplacements() const { return _overrideReelWindowReplacements; }

    // ---- Wins ----
    const std::shared_ptr<Slots::PaylinesConfig>& PaylinesConfig() const { return _paylinesConfig; }
    // Needed if the math model pays all ways: the generator throws when it is null, just as it
    // does for a missing PaylinesConfig on a machine with paylines.
    const std::shared_ptr<Slots::AllWaysConfig>& AllWaysConfig() const { return _allWaysConfig; }
    const std::shared_ptr<Slots::PaytableOverlayConfig>& PaytableOverlayConfig() const {
        return _paytableOverlayConfig;
    }
    // Winning lines are shown before the bonus.
    bool PreBonusPaylineRewarding() const { return _preBonusPaylineRewarding; }
    float TimeTowaitAfterAutoSpinResolves() const { return _timeToWaitAfterAutoSpinResolves; }  // seconds

    const std::shared_ptr<Slots::AnticipationConfig>& AnticipationConfig() const {
        return _anticipationConfig;
    }
    const std::shared_ptr<Slots::SlotGameAudioConfig>& SlotGameAudioConfig() const {
        return _slotGameAudioConfig;
    }
    const std::shared_ptr<DebugSpinsConfig>& DebugSpins() const { return _debugSpins; }

    // ---- Bonuses and features ----
    const std::vector<std::shared_ptr<BaseMachineConfig>>& BonusConfigs() const { return _bonusConfigs; }
    // Kept apart from the bonuses because another factory builds them, after the bonuses.
    // GetBonusConfig does not search this list.
    const std::vector<std::shared_ptr<BaseMachineConfig>>& FeatureConfigs() const { return _featureConfigs; }

    // The configuration of exactly this class; null if there is none.
    template <class T>
    std::shared_ptr<T> GetBonusConfig() const {
        // The static cast is correct because GetBonus compares the exact dynamic type with T. A
        // null result stays null through the cast.
        return std::static_pointer_cast<T>(GetBonus(typeid(T)));
    }
    // The part of the lookup that does not depend on T, kept out of the template so that its body
    // can stay in the source file.
    std::shared_ptr<BaseMachineConfig> GetBonus(std::type_index type) const;

private:
    std::shared_ptr<Slots::SymbolDisplayOrder> _symbolDisplayOrder;
    std::shared_ptr<Slots::PaylinesConfig> _paylinesConfig;
    std::shared_ptr<Slots::AllWaysConfig> _allWaysConfig;
    std::shared_ptr<Slots::AnticipationConfig> _anticipationConfig;
    std::shared_ptr<Slots::ReelConfig> _reelConfig;
    std::shared_ptr<DebugSpinsConfig> _debugSpins;
    std::shared_ptr<Slots::ReelWindowConfig> _reelWindowConfig;
    std::vector<std::shared_ptr<GameVisualConfig>> _gameVisualConfigs;
    std::shared_ptr<Slots::SlotGameAudioConfig> _slotGameAudioConfig;
    std::shared_ptr<SymbolMapCollection> _symbolMaps;
    std::shared_ptr<Slots::PaytableOverlayConfig> _paytableOverlayConfig;
    std::shared_ptr<Slots::CascadingReelWindowConfig> _cascadingReelWindowConfig;
    // The values given here and below apply to whatever the authored data leaves unset: switches
    // are off, the sorting delta and the wait are 0.
    bool _preBonusPaylineRewarding = false;
    std::int32_t _symbolSortingDelta = 0;
    bool _disableSlotGameGenerator = false;
    bool _overrideReelWindowReplacements = false;
    float _timeToWaitAfterAutoSpinResolves = 0;
    // Entries are held by their base class, so one list can mix different kinds of bonus or
    // feature.
    std::vector<std::shared_ptr<BaseMachineConfig>> _bonusConfigs, _featureConfigs;

    // Names all fields of the class, so a new authored field has to be added here as well as
    // above.
    AUTHORED(SlotGameConfig, _symbolDisplayOrder, _paylinesConfig, _allWaysConfig, _anticipationConfig,
             _reelConfig, _debugSpins, _reelWindowConfig, _gameVisualConfigs, _slotGameAudioConfig,
             _symbolMaps, _paytableOverlayConfig, _cascadingReelWindowConfig, _preBonusPaylineRewarding,
             _symbolSortingDelta, _disableSlotGameGenerator, _overrideReelWindowReplacements,
             _timeToWaitAfterAutoSpinResolves, _bonusConfigs, _featureConfigs)
};

}  // namespace Slots
