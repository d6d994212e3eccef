#pragma once

#include "game/free_spins/scatter/BaseScatterController.h"
#include "game/free_spins/scatter/ScatterLandings.h"
#include "game/slot/SlotGameEvent.h"

namespace Slots {

// Plays the sounds of symbols that can win a bonus. Each one that lands sounds higher than the one before, as
// long as enough of them can still land. If enough have landed, an alarm follows after the last reel.
class BonusSymbolScatterController : public BaseScatterController {
public:
    std::uint32_t CountFreeSpinPickScatter() const;  // symbols that have landed in this spin
    void SetCountFreeSpinPickScatter(std::uint32_t count);

protected:
    void SymbolOnLanding(Slots::Symbol* argSymbol) override;
    void OnReelStopped(IReel* argReel) override;
    void OnReelsStarted() override;
    virtual void ReelManager_ReelsStarted();  // resets the counts
    virtual void OnSymbolLanded(IReel* reelObj);

private:
    ScatterLandings::Spin& Spin() const;
    bool IsFreeSpinning() const;
    bool IsIgnoringSpin() const { return _ignoreFreeSpinsBonus && IsFreeSpinning(); }
    std::string MathModelId() const;
    bool IsEnough() const;  // whether enough symbols have landed to win the bonus

    void Announce(SlotGameEventType type, SlotGameEvent::Parameters count = {}) const;

    // For symbols that fill whole reels: only one symbol of a reel sounds.
    bool _playAudioOnReelLandOnly = false;
    bool _ignoreFreeSpinsBonus = false;  // for machines whose free spins have sounds of their own

    AUTHORED(BonusSymbolScatterController, _playAudioOnReelLandOnly, _ignoreFreeSpinsBonus)
};

}  // namespace Slots
