#pragma once

#include "game/free_spins/scatter/BaseScatterController.h"
#include "game/free_spins/scatter/ScatterLandings.h"
#include "game/slot/SlotGameEvent.h"

namespace Slots {

// Lets the symbols that bring a bonus be heard: each rings higher than the one before, as long as enough of
// them can still come, and when the last reel has stopped, the alarm sounds.
class BonusSymbolScatterController : public BaseScatterController {
public:
    std::uint32_t CountFreeSpinPickScatter() const;  // that have landed in this spin
    void SetCountFreeSpinPickScatter(std::uint32_t count);

protected:
    void SymbolOnLanding(Slots::Symbol* argSymbol) override;
    void OnReelStopped(IReel* argReel) override;
    void OnReelsStarted() override;
    virtual void ReelManager_ReelsStarted();  // all that was counted is forgotten
    virtual void OnSymbolLanded(IReel* reelObj);

private:
    ScatterLandings::Spin& Spin() const;
    bool IsFreeSpinning() const;
    bool IsIgnoringSpin() const { return _ignoreFreeSpinsBonus && IsFreeSpinning(); }
    std::string MathModelId() const;
    bool IsEnough() const;  // so many have landed that the anticipation's promise is kept

    void Announce(SlotGameEventType type, SlotGameEvent::Parameters count = {}) const;
    // One after the other, with the landing itself heard out.
    void AnnounceInTurn(SlotGameEventType first, std::uint32_t count, SlotGameEventType second) const;

    bool _playAudioOnReelLandOnly = false;  // symbols fill whole reels: one of them speaks for its reel
    bool _ignoreFreeSpinsBonus = false;     // free spins have sounds of their own

    AUTHORED(BonusSymbolScatterController, _playAudioOnReelLandOnly, _ignoreFreeSpinsBonus)
};

}  // namespace Slots
