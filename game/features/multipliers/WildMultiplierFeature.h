#pragma once

#include <vector>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/slot/IFeature.h"

namespace Slots {

class PaylineSymbolMultiplierPresentation;
class Symbol;
namespace SpinModel {
struct SpinResult;
}

// What the features share that give the wilds of a free spin their multipliers. It is active during free
// spins, takes the multipliers back when the reels start, and sounds the highest one when the first of them
// wins.
class WildMultiplierFeature : public Engine::Component, public IFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;

    bool IsActive() const final { return _isActive; }
    void Activate() final;
    void Deactivate() override;
    Engine::Event<> Activated, Deactivated;

protected:
    // A spin without multipliers shows none.
    virtual void HandleReelsStopped(const SpinModel::SpinResult&) {}

    void Multiply(Symbol* wild, std::int32_t multiplier);         // passes over one that cannot show it
    Symbol* SymbolAt(std::int32_t reel, std::int32_t row) const;  // or none

    Engine::Ref<SlotGame> _slotGame;
    FreeSpinsInPlay _freeSpins;
    std::vector<Engine::Ref<PaylineSymbolMultiplierPresentation>> _multipliedSymbols;

private:
    void ResetSymbols();
    void OnFirstTimeAwardingActive();

    bool _isActive = false, _hasTriggeredBonusSound = false;
    std::int32_t _highest = 1;  // of this spin
};

}  // namespace Slots
