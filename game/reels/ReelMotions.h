#pragma once

#include <cstdint>
#include <memory>

#include "engine/object/Event.h"

namespace Slots {

class IReel;
class ReelConfig;
struct NudgeState;

// The parts of a reel's movement. At the start the reel is hitched: it gets a small kick. Then it scrolls
// until the result is in the window, and bounces. Afterwards a feature may nudge it by some rows. A motion
// may report its end during the call that starts it.

class IReelHitchMotion : public Engine::Object {
public:
    Engine::Event<> HitchMotionFinished;

    virtual void ApplyHitch(IReel& reel) = 0;
    virtual void ResetMotion(IReel& reel) = 0;  // called after the reel's object was changed
};

class IReelSpinMotion : public Engine::Object {
public:
    Engine::Event<> MotionFinished;  // the result is in the window

    virtual void ApplyMotion() = 0;  // called in every frame

    // ---- Stopping ----
    virtual bool AllowedToFinish() const = 0;  // the reel knows its stop
    virtual void SetAllowedToFinish(bool allowed) = 0;
    virtual void RequestFastStop() = 0;  // stops the reel before its time is over
    virtual bool IsFastStopping() const = 0;
    virtual void SetReelsToIgnoreMinSpinTime(bool argIgnoreMinTime) = 0;
    virtual bool WaitForMinSpinTime() const = 0;

    virtual float CurrentMotionTime() const = 0;  // in seconds
    virtual void ResetMotionTime() = 0;
    // How many symbols of the result have entered the reel.
    virtual std::int32_t SplicedSymbolsCount() const = 0;

    // ---- Speed ----
    virtual float SpeedModifier() const = 0;
    virtual void ApplySpeedModifier(float modifier) = 0;  // 1 is the normal speed of the machine
    // Changes the timing of the whole machine.
    virtual void SwapReelConfig(std::shared_ptr<ReelConfig> argReelConfig) = 0;

    virtual void ResetMotion() = 0;  // prepares the next spin
};

class IReelBounceMotion : public Engine::Object {
public:
    Engine::Event<> BounceMotionFinished;

    virtual void ApplyBounce(IReel& reel) = 0;
    virtual void ResetMotion(IReel& reel) = 0;  // called after the reel's object was changed
};

class IReelNudgeMotion : public Engine::Object {
public:
    Engine::Event<> MotionFinished;

    virtual void StartMotion(const NudgeState& nudgeState) = 0;
    virtual void ApplyMotion() = 0;  // called in every frame
    // Puts the reel back into its place, and changes its position on the strip.
    virtual void ResetMotion() = 0;
};

}  // namespace Slots
