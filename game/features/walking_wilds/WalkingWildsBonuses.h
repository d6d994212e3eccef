#pragma once

#include "game/free_spins/FreeSpinBonus.h"

namespace Engine {
class Picture;
}

namespace Slots {

namespace SpinModel {
struct WalkingWildBonusResult;
}

class WalkingWildsSpinBonusConfig : public FreeSpinBonusConfig {
public:
    const std::shared_ptr<Engine::Picture>& PaytableImageSprite() const { return _paytableImageSprite; }

private:
    std::shared_ptr<Engine::Picture> _paytableImageSprite;
    AUTHORED(WalkingWildsSpinBonusConfig, _paytableImageSprite)
};

class WalkingWildsFreeSpinBonusConfig : public FreeSpinBonusConfig {
public:
    std::int32_t MaxFreeSpinCount() const { return _maxFreeSpinCount; }  // has to match the math model
    const std::vector<std::shared_ptr<Engine::Picture>>& PaytableSlideShowSprites() const {
        return _paytableSlideShowSprites;
    }

private:
    std::int32_t _maxFreeSpinCount = 0;
    std::vector<std::shared_ptr<Engine::Picture>> _paytableSlideShowSprites;
    AUTHORED(WalkingWildsFreeSpinBonusConfig, _maxFreeSpinCount, _paytableSlideShowSprites)
};

// The bonus spins after the last reel has landed all wild: this column of wilds walks across the other reels.
class WalkingWildsSpinBonus : public FreeSpinBonus {
public:
    std::int32_t Priority() const override { return 20; }
    void SetWalkingWildResult(const std::shared_ptr<SpinModel::WalkingWildBonusResult>& result);

    bool CurrentSpinRetrigger() const override { return false; }
    std::uint32_t CurrentSpinRetriggerSpinsAwarded() const override { return 0; }

protected:
    void InitializeEvaluation(Slots::SlotGame& slotGame, const SpinModel::MathModel& mathModel) override;
};

// Free spins that begin with such a column. Each further column adds as many spins as it needs to walk across
// all reels.
class WalkingWildsFreeSpinBonus : public FreeSpinBonus {
public:
    std::int32_t Priority() const override { return 10; }
    void SetWalkingWildResult(const std::shared_ptr<SpinModel::WalkingWildBonusResult>& result);

    bool CurrentSpinRetrigger() const override { return _retriggerSpinsAwarded > 0; }
    std::uint32_t CurrentSpinRetriggerSpinsAwarded() const override { return _retriggerSpinsAwarded; }

protected:
    void InitializeEvaluation(Slots::SlotGame& slotGame, const SpinModel::MathModel& mathModel) override;
    std::uint64_t WinOfTriggeringSpin() const override;
    void Evaluate() override;
    void EvaluatingFinished() override;

private:
    std::int32_t MaxFreeSpinCount() const;
    bool HasLandedAColumn() const;

    std::uint32_t _retriggerSpinsAwarded = 0;  // awarded by the current spin
};

}  // namespace Slots
