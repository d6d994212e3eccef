/*
 * Holds the authored settings of a ride: a reel configuration, two durations in seconds and three
 * optional win prefabs. Other code can only read them, as there are getters but no setters.
 */
#pragma once

#include "engine/scene/SceneObject.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/reels/ReelConfig.h"

namespace Slots {

class ExpandingReelsBonusConfig : public BaseMachineConfig {
public:
    // The getter shares its name with the type it returns, so inside this class the type has to be
    // written as Slots::ReelConfig.
    const std::shared_ptr<Slots::ReelConfig>& ReelConfig() const { return _reelConfig; }
    float SecondsBetweenSpins() const { return _secondsBetweenSpins; }  // also from one floor to the next
    // How many seconds the wins of a spin are shown.
    float ReelExpansionDelay() const { return _reelExpansionDelay; }
    const Engine::SceneObject* BigWinPrefab() const { return _bigWinPrefab; }
    const Engine::SceneObject* EpicWinPrefab() const { return _epicWinPrefab; }
    const Engine::SceneObject* MegaWinPrefab() const { return _megaWinPrefab; }

private:
    std::shared_ptr<Slots::ReelConfig> _reelConfig;
    float _secondsBetweenSpins = 1.5f, _reelExpansionDelay = 2.5f;
    Engine::OptionalRef<Engine::SceneObject> _bigWinPrefab, _epicWinPrefab, _megaWinPrefab;
    AUTHORED(ExpandingReelsBonusConfig, _reelConfig, _secondsBetweenSpins, _reelExpansionDelay, _bigWinPrefab,
             _epicWinPrefab, _megaWinPrefab)
};

}  // namespace Slots
