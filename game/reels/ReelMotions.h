#pragma once

#include <cstdint>
#include <memory>

#include "engine/object/Event.h"

namespace Slots {

class IReel;
class ReelConfig;
struct NudgeState;

// What a reel's movement is made of. A reel that starts is hitched; it then scrolls until its result stands
// in the window, and bounces. Afterwards a feature may nudge it. Each motion may be over within the call that
// begins it.

class IReelHitchMotion : public Engine::Object {
public:
    Engine::Event<> HitchMotionFinished;

    virtual void ApplyHitch(IReel& reel) = 0;
    virtual void ResetMotion(IReel& reel) = 0;  // the reel's object has been changed
};

class IReelSpinMotion : public Engine::Object {
public:
    Engine::Event<> MotionFinished;  // the result is in the window

    virtual void ApplyMotion() = 0;  // of one frame

    // ---- When it ends ----
    virtual bool AllowedToFinish() const = 0;  // the reel knows its stop
    virtual void SetAllowedToFinish(bool allowed) = 0;
    virtual void RequestFastStop() = 0;  // without waiting until the reel's time is over
    virtual bool IsFastStopping() const = 0;
    virtual void SetReelsToIgnoreMinSpinTime(bool argIgnoreMinTime) = 0;
    virtual bool WaitForMinSpinTime() const = 0;

    virtual float CurrentMotionTime() const = 0;  // seconds
    virtual void ResetMotionTime() = 0;
    virtual std::int32_t SplicedSymbolsCount() const = 0;  // of the result, so many have entered the reel

    // ---- How fast it is ----
    virtual float SpeedModifier() const = 0;
    virtual void ApplySpeedModifier(float modifier) = 0;                         // 1: as the machine's others
    virtual void SwapReelConfig(std::shared_ptr<ReelConfig> argReelConfig) = 0;  // of the whole machine

    virtual void ResetMotion() = 0;  // for the next spin
};

class IReelBounceMotion : public Engine::Object {
public:
    Engine::Event<> BounceMotionFinished;

    virtual void ApplyBounce(IReel& reel) = 0;
    virtual void ResetMotion(IReel& reel) = 0;  // the reel's object has been changed
};

class IReelNudgeMotion : public Engine::Object {
public:
    Engine::Event<> MotionFinished;

    virtual void StartMotion(const NudgeState& nudgeState) = 0;
    virtual void ApplyMotion() = 0;  // of one frame
    virtual void ResetMotion() = 0;  // the reel stands where it stood; its strip has moved on
};

}  // namespace Slots
