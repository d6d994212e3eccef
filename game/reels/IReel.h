#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Event.h"
#include "engine/object/Vector.h"

namespace Engine {
class Animator;
class SceneObject;
}  // namespace Engine

namespace Slots {

class IReelBufferGenerator;
class IReelSpinMotion;
class ReelLayoutConfig;
class ReelStripLocation;
class Symbol;
struct NudgeState;

enum class ReelStates {
    Reset,    // the bounce or a nudge has just ended; after a nudge it stays so until its next spin
    Idle,     // at rest
    PreSpin,  // it has been told to spin
    Hitching,
    Spinning,
    PostSpin,  // its result is in the window
    Bouncing,
    Nudging
};

enum class SpinDirection { None, Up, Down, Left, Right };  // in which its symbols move

// One reel of a machine. Its symbols stand in rows, the uppermost first: the visible ones, and on both sides
// some that wait to come in. The strip says which symbols follow each other while it spins; a stop is the
// strip's entry that lands on the uppermost visible row.
//
// Most reels scroll (`ScrollingReel`). What is not pure here concerns only those: a reel whose symbols fall
// leaves it as it is, and has no layout, no generator, no motion and no rows that wait.
class IReel {
public:
    virtual ~IReel() = default;

    virtual Engine::SceneObject& Host() const = 0;
    virtual std::uint32_t Index() const = 0;  // from 0 at the left
    virtual const std::shared_ptr<ReelLayoutConfig>& LayoutConfig() const;

    // ---- A spin, in the order in which it goes ----

    virtual void SpinInit() {}  // a spin of the machine begins: earlier wishes to stop no longer count
    virtual void SpinStart() = 0;
    Engine::Event<IReel*> ReelHitching;     // its kick before it spins has begun
    Engine::Event<IReel*> ReelSpinStarted;  // it scrolls

    // Its stop has come. It lands there, at the earliest after the machine's spin time or after
    // `additionalTime` seconds, whichever is longer, and `staggerTime` more.
    virtual void AllowedToFinish(std::int32_t reelResultIndex, float staggerTime, float additionalTime) = 0;
    virtual void IncrementSpinTime(float /*timeAddition*/) {}  // for suspense; of several, the longest counts
    virtual void SpinStop() = 0;                               // the player's wish: as soon as it may
    virtual bool CanStopSpinning() const = 0;

    Engine::Event<IReel*> ReelHasSpliced;  // the result is about to come in
    Engine::Event<IReel*> ReelPostSpin;    // the result is in the window
    Engine::Event<IReel*> ReelBouncing;
    Engine::Event<IReel*> ReelStopped;  // it is at rest
    virtual void ResetReel() = 0;       // all reels of the machine are

    virtual ReelStates CurrentMotionPhase() const { return ReelStates::Idle; }
    virtual bool HasSpliced() const { return false; }                       // until the spin is over
    virtual std::optional<std::int32_t> UpcomingReelStopIndex() const = 0;  // kept after the spin
    // So many rows more come in, for the sake of a large symbol.
    virtual std::int32_t SymbolsAddedDuringSplice() const { return 0; }
    virtual float CurrentSpinTime() const = 0;  // seconds that it scrolls before it may land
    virtual void SetCurrentSpinTime(float seconds) = 0;
    bool IsFastStopped() const;

    virtual bool IsLocked() const = 0;  // it stays where it is while the others spin
    virtual void SetIsLocked(bool locked) = 0;

    // ---- After a spin: a feature moves it by some rows ----

    virtual void NudgeStart(
        const NudgeState& nudgeState);  // one that cannot be nudged says so, and has finished
    Engine::Event<IReel*> NudgeFinished;

    // ---- Its symbols ----

    virtual const std::vector<Engine::Ref<Symbol>>& Symbols() const = 0;  // in a cascade, a row may have none
    virtual std::uint32_t SymbolHeight() const = 0;                       // visible rows
    virtual std::uint32_t SymbolBuffer() const { return 0; }  // rows that wait above, and as many below
    std::uint32_t TotalSymbolCount() const { return SymbolHeight() + 2 * SymbolBuffer(); }
    virtual const std::vector<Engine::Vector3>& DefaultSymbolPositions() const = 0;  // where the rows stand

    virtual std::vector<Symbol*> VisibleSymbols() const;  // by row, from the top
    bool IsSymbolVisible(std::string_view symbolName) const;
    std::vector<std::int32_t> GetAllVisibleSymbolIndices(std::string_view argSymbolName) const;
    // The visible row, on reels where one row waits above.
    std::optional<std::uint32_t> GetFirstIndexOfVisibleSymbol(std::string_view symbolName) const;

    // Names for all rows, and the place on the strip from which it goes on.
    virtual void SetReelWindow(const std::vector<std::string>& reelWindow,
                               std::uint32_t argReelstripLocation) = 0;
    virtual void ReplaceSymbol(std::int32_t position, Symbol* newSymbol);  // the old one goes to the pool
    virtual void ReleaseCachedSymols() {}  // those that were only made so that they are there

    // ---- Where they come from ----

    virtual const std::vector<std::string>& ReelStrip() const = 0;
    virtual void SetReelStrip(std::vector<std::string> reelStrip) = 0;
    virtual Slots::ReelStripLocation& ReelStripLocation() = 0;
    virtual void ResetReelStripLocation(std::uint32_t reelStripLength) = 0;
    virtual const std::shared_ptr<IReelBufferGenerator>& BufferGenerator() const;
    virtual void SetBufferGenerator(std::shared_ptr<IReelBufferGenerator> /*generator*/) {}

    // For its own motion: the result comes next; and a row comes in at one end, and one leaves at the other.
    virtual void Splice() {}
    virtual void TakeInRow() {}

    // ---- How it moves ----

    virtual Engine::Ref<IReelSpinMotion> SpinMotion() const;
    virtual Slots::SpinDirection SpinDirection() const { return Slots::SpinDirection::None; }
    virtual void SetSpinDirection(Slots::SpinDirection /*direction*/) {}
    virtual Engine::Animator* Animator() const { return nullptr; }  // of the hitch and the bounce; or none
    virtual void ResetMotionModules() {}  // its object or its animator has been changed
};

}  // namespace Slots
