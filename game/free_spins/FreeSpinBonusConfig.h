#pragma once

#include <memory>

#include "game/reels/BaseMachineConfig.h"

namespace Engine {
class SceneObject;
}

namespace Slots {

class AudioEvent;
class FreeSpinsBeginDialog;
class FreeSpinsEndDialog;
class FreeSpinsRetriggerDialog;
class ReelConfig;

// How a machine plays its free spins. A machine has free spins if this configuration is among its bonuses.
// Times are in seconds. Parts that are null are left out, or are taken from the base game.
class FreeSpinBonusConfig : public BaseMachineConfig {
public:
    // ---- Beginning: scatters, animation and dialog ----
    // If true, the scatters are animated on their reels by the bonus, and not by the base game.
    bool AnimateScatterSymbolsInFreeSpinBonus() const { return _animateScatterSymbolsInFreeSpinBonus; }
    float TimeBetweenScatterAnimations() const { return _timeBetweenScatterAnimations; }
    bool AnimateScatterSymbolsToCenter() const { return _animateScatterSymbolsToCenter; }
    bool AnimateScatterSymbolsOnMove() const { return _animateScatterSymbolsOnMove; }
    bool ShowIntroAnimationBeforeIntroDialog() const { return _showIntroAnimationBeforeIntroDialog; }
    bool ShowIntroDialog() const { return _showIntroDialog; }
    const std::shared_ptr<AudioEvent>& IntroTransitionAudioEvent() const {  // null for the music of the bonus
        return _introTransitionAudioEvent;
    }

    // ---- Each free spin ----
    const std::shared_ptr<Slots::ReelConfig>& ReelConfig() const { return _reelConfig; }
    float PaylineCycleTime() const { return _paylineCycleTime; }
    float SecondsBetweenSpins() const { return _secondsBetweenSpins; }
    Engine::SceneObject* BigWinPrefab() const { return _bigWinPrefab; }
    Engine::SceneObject* MegaWinPrefab() const { return _megaWinPrefab; }
    Engine::SceneObject* EpicWinPrefab() const { return _epicWinPrefab; }

    // ---- Retriggers: the new spins belong to this bonus, or to another one that follows ----
    bool RetriggerAddsFreeSpins() const { return _retriggerAddsFreeSpins; }
    bool AnimateScatterSymbolsToCenterOnRetrigger() const {
        return _animateScatterSymbolsToCenterOnRetrigger;
    }

    // ---- End, and interface ----
    float OutroDelay() const { return _outroDelay; }
    // If true, the bonus shows and hides the display of free spins. Otherwise the machine's view does.
    bool FreeSpinUIControlOverride() const { return _freeSpinUIControlOverride; }
    // Null for the dialogs that the machine has under their usual names.
    FreeSpinsBeginDialog* FreeSpinsBeginDialogPrefab() const { return _freeSpinsBeginDialogPrefab; }
    FreeSpinsRetriggerDialog* FreeSpinsRetriggerDialogPrefab() const {
        return _freeSpinsRetriggerDialogPrefab;
    }
    FreeSpinsEndDialog* FreeSpinsEndDialogPrefab() const { return _freeSpinsEndDialogPrefab; }

private:
    bool _retriggerAddsFreeSpins = false;
    bool _animateScatterSymbolsOnMove = false;
    bool _showIntroAnimationBeforeIntroDialog = false;
    bool _showIntroDialog = false;
    bool _animateScatterSymbolsToCenter = true;
    bool _animateScatterSymbolsToCenterOnRetrigger = true;
    float _paylineCycleTime = 0;
    float _outroDelay = 0;
    std::shared_ptr<Slots::ReelConfig> _reelConfig;
    std::shared_ptr<AudioEvent> _introTransitionAudioEvent;
    float _secondsBetweenSpins = 1;
    bool _animateScatterSymbolsInFreeSpinBonus = false;
    float _timeBetweenScatterAnimations = 0;
    Engine::OptionalRef<FreeSpinsBeginDialog> _freeSpinsBeginDialogPrefab;
    Engine::OptionalRef<FreeSpinsRetriggerDialog> _freeSpinsRetriggerDialogPrefab;
    Engine::OptionalRef<FreeSpinsEndDialog> _freeSpinsEndDialogPrefab;
    bool _freeSpinUIControlOverride = false;
    Engine::OptionalRef<Engine::SceneObject> _bigWinPrefab, _epicWinPrefab, _megaWinPrefab;

    AUTHORED(FreeSpinBonusConfig, _retriggerAddsFreeSpins, _animateScatterSymbolsOnMove,
             _showIntroAnimationBeforeIntroDialog, _showIntroDialog, _animateScatterSymbolsToCenter,
             _animateScatterSymbolsToCenterOnRetrigger, _paylineCycleTime, _outroDelay, _reelConfig,
             _introTransitionAudioEvent, _secondsBetweenSpins, _animateScatterSymbolsInFreeSpinBonus,
             _timeBetweenScatterAnimations, _freeSpinsBeginDialogPrefab, _freeSpinsRetriggerDialogPrefab,
             _freeSpinsEndDialogPrefab, _freeSpinUIControlOverride, _bigWinPrefab, _epicWinPrefab,
             _megaWinPrefab)
};

}  // namespace Slots
