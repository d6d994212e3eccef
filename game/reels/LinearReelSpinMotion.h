#pragma once

#include "game/reels/ReelMotions.h"

namespace Slots {

class IReelManagerOwner;

// Scrolls a reel at the speed of its machine. As soon as the reel may land, the result follows the symbols
// that are on the reel. The reel then scrolls exactly until the result fills the window, independently of
// speed, row height and frame rate.
class LinearReelSpinMotion : public IReelSpinMotion {
public:
    LinearReelSpinMotion(IReelManagerOwner& owner, IReel& reel) : _owner(owner), _reel(reel) {}

    void ApplyMotion() override;

    bool AllowedToFinish() const override { return _allowedToFinish; }
    void SetAllowedToFinish(bool allowed) override { _allowedToFinish = allowed; }
    void RequestFastStop() override { _isFastStopping = true; }
    bool IsFastStopping() const override { return _isFastStopping; }
    void SetReelsToIgnoreMinSpinTime(bool argIgnoreMinTime) override {
        _waitForMinSpinTime = !argIgnoreMinTime;
    }
    bool WaitForMinSpinTime() const override { return _waitForMinSpinTime; }

    float CurrentMotionTime() const override { return _currentMotionTime; }
    void ResetMotionTime() override { _currentMotionTime = 0; }
    std::int32_t SplicedSymbolsCount() const override { return _splicedSymbolsCount; }

    float SpeedModifier() const override { return _speedModifier; }
    void ApplySpeedModifier(float modifier) override { _speedModifier = modifier; }
    void SwapReelConfig(std::shared_ptr<ReelConfig> argReelConfig) override;

    void ResetMotion() override;

    IReelManagerOwner& ReelManagerOwner() const { return _owner; }

private:
    bool CanSplice() const;
    void Splice();
    bool MovesUp() const;
    void MoveSymbols(float distance);
    void TakeInRow();
    float SpeedWithResult() const;
    float DistanceToResult() const;
    void SnapSymbols();

    IReelManagerOwner& _owner;
    IReel& _reel;

    bool _allowedToFinish = false, _isFastStopping = false, _waitForMinSpinTime = false;
    float _currentMotionTime = 0;
    float _speedModifier = 1;
    float _distanceCursor = 0;  // scrolled since the last row came in

    // ---- From the splice on ----
    bool _hasReelSpliced = false;
    float _spliceDistance = 0;  // distance that is left
    // The rows of the result that are still missing. They are counted, because distances are rounded.
    std::int32_t _rowsToTakeIn = 0;
    std::int32_t _splicedSymbolsCount = 0;
};

}  // namespace Slots
