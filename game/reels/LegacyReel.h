#pragma once

#include "engine/scene/Component.h"
#include "game/reels/IReel.h"
#include "game/reels/ReelStripLocation.h"

namespace Slots {

// A reel that `ReelGenerator` has built from a machine's configuration.
class LegacyReel : public Engine::Component, public IReel {
public:
    LegacyReel();
    ~LegacyReel() override;

    void Initialize(IReelManagerOwner& owner, std::uint32_t index, std::vector<std::string> reelStrip,
                    std::shared_ptr<ReelLayoutConfig> layoutConfig,
                    std::unique_ptr<IReelSpinMotion> spinMotion,
                    std::shared_ptr<IReelBufferGenerator> bufferGenerator,
                    std::unique_ptr<IReelBounceMotion> bounceMotion,
                    std::unique_ptr<IReelHitchMotion> hitchMotion,
                    std::unique_ptr<IReelNudgeMotion> nudgeMotion) override;
    Engine::SceneObject& Host() const override { return Component::Host(); }
    std::uint32_t Index() const override { return _index; }
    const std::shared_ptr<ReelLayoutConfig>& LayoutConfig() const override { return _layoutConfig; }

    // ---- A spin ----
    void SpinInit() override { _stopRequested = false; }
    void SpinStart() override;
    void AllowedToFinish(std::int32_t reelResultIndex, float staggerTime, float additionalTime) override;
    void IncrementSpinTime(float timeAddition) override;
    void SpinStop() override { _stopRequested = true; }
    bool CanStopSpinning() const override;
    void Splice() override;
    void TakeInRow() override;
    void ResetReel() override;

    ReelStates CurrentMotionPhase() const override { return _currentMotionPhase; }
    bool HasSpliced() const override { return _hasSpliced; }
    std::optional<std::int32_t> UpcomingReelStopIndex() const override { return _upcomingReelStopIndex; }
    std::int32_t SymbolsAddedDuringSplice() const override { return _symbolsAddedDuringSplice; }
    float CurrentSpinTime() const override { return _currentSpinTime; }
    void SetCurrentSpinTime(float seconds) override { _currentSpinTime = seconds; }
    bool IsLocked() const override { return _isLocked; }
    void SetIsLocked(bool locked) override { _isLocked = locked; }

    void NudgeStart(const NudgeState& nudgeState) override;

    // ---- Its symbols ----
    const std::vector<Engine::Ref<Symbol>>& Symbols() const override { return _symbols; }
    std::uint32_t SymbolHeight() const override;
    std::uint32_t SymbolBuffer() const override;
    const std::vector<Engine::Vector3>& DefaultSymbolPositions() const override {
        return _defaultSymbolPositions;
    }
    void SetReelWindow(const std::vector<std::string>& reelWindow,
                       std::uint32_t argReelstripLocation) override;
    void ReplaceSymbol(std::int32_t position, Symbol* newSymbol) override;
    void ReleaseCachedSymols() override;
    void ReleaseSymbols();  // all that are on it

    const std::vector<std::string>& ReelStrip() const override { return _reelStrip; }
    void SetReelStrip(std::vector<std::string> reelStrip) override;
    // With symbols of the new strip on the reel.
    void ApplyReelStripWithReset(std::vector<std::string> reelStripData, bool isRandomLocation);
    Slots::ReelStripLocation& ReelStripLocation() override { return _reelStripLocation; }
    void ResetReelStripLocation(std::uint32_t reelStripLength) override;
    const std::shared_ptr<IReelBufferGenerator>& BufferGenerator() const override { return _bufferGenerator; }
    void SetBufferGenerator(std::shared_ptr<IReelBufferGenerator> generator) override;

    // ---- How it moves ----
    IReelSpinMotion& SpinMotion() const override { return *_spinMotion; }
    Slots::SpinDirection SpinDirection() const override { return _spinDirection; }
    void SetSpinDirection(Slots::SpinDirection direction) override { _spinDirection = direction; }
    Engine::Animator* Animator() const override { return _animator; }
    void ResetMotionModules() override;

    void OnFrame() override;
    void OnLateFrame() override;

private:
    void HitchFinished();
    void SpinFinished();
    void BounceFinished();
    void NudgeMotionFinished();
    void StandInPlace();
    std::int32_t RowsOfRunAt(std::int64_t spliceIndex) const;

    void BuildInitialWindow(bool isRandomLocation);
    void WarmPool();

    IReelManagerOwner* _owner = nullptr;
    std::uint32_t _index = 0;
    std::shared_ptr<ReelLayoutConfig> _layoutConfig;
    Engine::Ref<Engine::Animator> _animator;
    std::unique_ptr<IReelSpinMotion> _spinMotion;
    std::unique_ptr<IReelBounceMotion> _bounceMotion;
    std::unique_ptr<IReelHitchMotion> _hitchMotion;
    std::unique_ptr<IReelNudgeMotion> _nudgeMotion;  // or none

    std::vector<Engine::Ref<Symbol>> _symbols, _symbolsToRelease;
    std::vector<Engine::Vector3> _defaultSymbolPositions;
    std::shared_ptr<IReelBufferGenerator> _bufferGenerator;
    std::vector<std::string> _reelStrip;
    Slots::ReelStripLocation _reelStripLocation;
    Slots::SpinDirection _spinDirection = Slots::SpinDirection::None;

    ReelStates _currentMotionPhase = ReelStates::Idle;
    bool _isLocked = false, _hasSpliced = false, _stopRequested = false;
    float _currentSpinTime = 0, _addedSpinTime = 0;
    std::optional<std::int32_t> _upcomingReelStopIndex;
    std::int32_t _symbolsAddedDuringSplice = 0;

    float _lift = 0;  // written by its animator: so many rows it stands above its place

    AUTHORED(LegacyReel, _lift)
};

}  // namespace Slots
