#pragma once

#include "engine/scene/Component.h"
#include "game/reels/IReel.h"
#include "game/reels/ReelStripLocation.h"

namespace Slots {

class IReelBounceMotion;
class IReelHitchMotion;
class IReelManagerOwner;
class IReelNudgeMotion;
class ReelWindowConfig;

// A reel whose strip scrolls through the window. At the start it is hitched, then it spins, the result is
// spliced into the strip, and the reel bounces. Derived classes differ in the position of the reel, and in
// the way they create its first symbols.
class ScrollingReel : public Engine::Component, public IReel {
public:
    ScrollingReel();
    ~ScrollingReel() override;

    // Called once, after the object was created, to add the reel to the owner's manager. The motions and the
    // generator follow from the window's configuration, or are passed as arguments.
    void Initialize(IReelManagerOwner& owner, std::uint32_t index, std::vector<std::string> reelStrip,
                    std::shared_ptr<ReelLayoutConfig> layoutConfig, const ReelWindowConfig& reelWindowConfig);
    void Initialize(IReelManagerOwner& owner, std::uint32_t index, std::vector<std::string> reelStrip,
                    std::shared_ptr<ReelLayoutConfig> layoutConfig,
                    std::unique_ptr<IReelSpinMotion> spinMotion,
                    std::shared_ptr<IReelBufferGenerator> bufferGenerator,
                    std::unique_ptr<IReelBounceMotion> bounceMotion,
                    std::unique_ptr<IReelHitchMotion> hitchMotion,
                    std::unique_ptr<IReelNudgeMotion> nudgeMotion);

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
    void ChangeState(ReelStates newState) { _currentMotionPhase = newState; }
    bool HasSpliced() const override { return _hasSpliced; }
    std::optional<std::int32_t> UpcomingReelStopIndex() const override { return _upcomingReelStopIndex; }
    std::int32_t SymbolsAddedDuringSplice() const override { return _symbolsAddedDuringSplice; }
    float CurrentSpinTime() const override { return _currentSpinTime; }
    void SetCurrentSpinTime(float seconds) override { _currentSpinTime = seconds; }
    bool IsLocked() const override { return _isLocked; }
    void SetIsLocked(bool locked) override { _isLocked = locked; }

    void NudgeStart(const NudgeState& nudgeState) override;

    // ---- Symbols ----
    const std::vector<Engine::Ref<Symbol>>& Symbols() const override { return _symbols; }
    std::vector<Symbol*> VisibleSymbols() const override;
    std::uint32_t SymbolHeight() const override;
    std::uint32_t SymbolBuffer() const override;
    const std::vector<Engine::Vector3>& DefaultSymbolPositions() const override {
        return _defaultSymbolPositions;
    }
    void SetReelWindow(const std::vector<std::string>& reelWindow,
                       std::uint32_t argReelstripLocation) override;
    void ReplaceSymbol(std::int32_t position, Symbol* newSymbol) override;
    void ReleaseCachedSymols() override;
    void ReleaseSymbols();                    // releases all symbols of the reel
    void EnableReelSymbols(bool argEnabled);  // shows or hides all symbols of the reel

    const std::vector<std::string>& ReelStrip() const override { return _reelStrip; }
    void SetReelStrip(std::vector<std::string> reelStrip) override;
    // Also replaces the symbols on the reel by those of the new strip.
    void ApplyReelStripWithReset(std::vector<std::string> reelStripData, bool isRandomLocation);
    Slots::ReelStripLocation& ReelStripLocation() override { return _reelStripLocation; }
    void ResetReelStripLocation(std::uint32_t reelStripLength) override;
    const std::shared_ptr<IReelBufferGenerator>& BufferGenerator() const override { return _bufferGenerator; }
    void SetBufferGenerator(std::shared_ptr<IReelBufferGenerator> generator) override;

    // ---- Motion ----
    Engine::Ref<IReelSpinMotion> SpinMotion() const override;
    Slots::SpinDirection SpinDirection() const override { return _spinDirection; }
    void SetSpinDirection(Slots::SpinDirection direction) override { _spinDirection = direction; }
    Engine::Animator* Animator() const override { return _animator; }
    void ResetMotionModules() override;

    void OnFrame() override;
    void OnLateFrame() override;

protected:
    // Fills `_symbols` and `_defaultSymbolPositions`, starting at the reel's position on the strip.
    virtual void BuildInitialWindow() = 0;
    // The position of the reel's object while it is not animated.
    virtual Engine::Vector RestPosition() const = 0;
    // Returns how many additional rows have to come in for a large symbol that begins at this index of the
    // strip.
    virtual std::int32_t RowsOfRunAt(std::int64_t spliceIndex) const;

    IReelManagerOwner* _owner = nullptr;
    std::vector<Engine::Ref<Symbol>> _symbols, _symbolsToRelease;
    std::vector<Engine::Vector3> _defaultSymbolPositions;

private:
    void HitchFinished();
    void SpinFinished();
    void BounceFinished();
    void NudgeMotionFinished();
    void StandInPlace();
    void Fill(bool isRandomLocation);

    std::uint32_t _index = 0;
    std::shared_ptr<ReelLayoutConfig> _layoutConfig;
    Engine::OptionalRef<Engine::Animator> _animator;  // created if it is not authored
    std::unique_ptr<IReelSpinMotion> _spinMotion;
    std::unique_ptr<IReelBounceMotion> _bounceMotion;
    std::unique_ptr<IReelHitchMotion> _hitchMotion;
    std::unique_ptr<IReelNudgeMotion> _nudgeMotion;  // may be null

    std::shared_ptr<IReelBufferGenerator> _bufferGenerator;
    std::vector<std::string> _reelStrip;
    Slots::ReelStripLocation _reelStripLocation;
    Slots::SpinDirection _spinDirection = Slots::SpinDirection::None;

    ReelStates _currentMotionPhase = ReelStates::Idle;
    bool _isLocked = false, _hasSpliced = false, _stopRequested = false;
    float _currentSpinTime = 0, _addedSpinTime = 0;
    std::optional<std::int32_t> _upcomingReelStopIndex;
    std::int32_t _symbolsAddedDuringSplice = 0;

    float _lift = 0;  // written by the animator: how many rows the reel is above its place

    AUTHORED(ScrollingReel, _animator, _lift)
};

}  // namespace Slots
