#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/object/OfThisRun.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/free_spins/scatter/BaseScatterController.h"

namespace Engine {
class Animator;
}

namespace Slots {

class AudioEvent;

// The base of reactions to the landing of a symbol that may win a bonus. On machines where only the symbols
// on one line count, others are ignored.
class SymbolLandingController : public BaseScatterController {
public:
protected:
    virtual void Land(Slots::Symbol& symbol) = 0;

    void SymbolOnLanding(Slots::Symbol* argSymbol) override;
    void OnReelStopped(IReel*) override {}
    void OnReelsStarted() override {}
};

// Plays an animation, as long as enough of these symbols can still land.
class SymbolLandAnimatePresentation : public SymbolLandingController {
protected:
    void Land(Slots::Symbol& symbol) override;
    void OnReelsStarted() override;

private:
    // How many symbols of each name have landed in the current spin.
    static inline auto& SymbolLandingCounts = Engine::OfThisRun<std::map<std::string, std::uint32_t>>();

    std::string _landingAnimationName;
    Engine::Ref<Engine::Animator> _animator;

    AUTHORED(SymbolLandAnimatePresentation, _landingAnimationName, _animator)
};

// Plays a sound during plain free spins.
class SymbolFreeSpinLandAudioController : public SymbolLandingController {
public:
    void Initialize(SlotGame* slotGame) override;

protected:
    void Land(Slots::Symbol& symbol) override;

private:
    FreeSpinsInPlay _freeSpins;
    std::shared_ptr<AudioEvent> _audioToPlayOnLand;

    AUTHORED(SymbolFreeSpinLandAudioController, _audioToPlayOnLand)
};

}  // namespace Slots
