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

// The base of features that give multipliers to the wilds of a free spin. They are active during free spins.
// When the reels start, the multipliers are removed. The sound of the highest multiplier is played when the
// first of these wilds wins.
class WildMultiplierFeature : public Engine::Component, public IFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;

    bool IsActive() const final { return _isActive; }
    void Activate() final;
    void Deactivate() override;
    Engine::Event<> Activated, Deactivated;

protected:
    // Called when the reels of a free spin have stopped. By default no wild gets a multiplier.
    virtual void HandleReelsStopped(const SpinModel::SpinResult&) {}

    void Multiply(Symbol* wild, std::int32_t multiplier);  // does nothing for a symbol that cannot show one
    Symbol* SymbolAt(std::int32_t reel, std::int32_t row) const;  // or null

    Engine::Ref<SlotGame> _slotGame;
    FreeSpinsInPlay _freeSpins;
    std::vector<Engine::Ref<PaylineSymbolMultiplierPresentation>> _multipliedSymbols;

private:
    void ResetSymbols();
    void OnFirstTimeAwardingActive();

    bool _isActive = false, _hasTriggeredBonusSound = false;
    std::int32_t _highest = 1;  // the highest multiplier of this spin
};

}  // namespace Slots
