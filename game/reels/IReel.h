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
    Reset,    // the bounce or a nudge has just ended; after a nudge it stays until the next spin
    Idle,     // at rest
    PreSpin,  // the reel was told to spin
    Hitching,
    Spinning,
    PostSpin,  // the result is in the window
    Bouncing,
    Nudging
};

enum class SpinDirection { None, Up, Down, Left, Right };  // the direction in which the symbols move

// One reel of a machine. Its symbols stand in rows, of which the first is the uppermost: the visible rows,
// and on both sides some rows that wait outside of the window. The strip lists the symbols in the order in
// which they pass by. A stop is the index of the strip's entry that lands in the uppermost visible row.
//
// Most reels scroll (`ScrollingReel`). The functions with a body here concern only those. A reel whose
// symbols fall does not override them: it has no layout, no generator, no motion and no waiting rows.
class IReel {
public:
    virtual ~IReel() = default;

    virtual Engine::SceneObject& Host() const = 0;
    virtual std::uint32_t Index() const = 0;  // from 0 at the left
    virtual const std::shared_ptr<ReelLayoutConfig>& LayoutConfig() const;

    // ---- A spin, in the order of its steps ----

    virtual void SpinInit() {}  // the machine starts a spin; earlier requests to stop are forgotten
    virtual void SpinStart() = 0;
    Engine::Event<IReel*> ReelHitching;     // the kick before the spin has begun
    Engine::Event<IReel*> ReelSpinStarted;  // the reel scrolls

    // Tells the reel its stop. It lands there after the machine's spin time or `additionalTime`, whichever is
    // longer, plus `staggerTime`. All times are in seconds.
    virtual void AllowedToFinish(std::int32_t reelResultIndex, float staggerTime, float additionalTime) = 0;
    // Lets the reel spin longer, to create suspense. Only the longest addition of a spin counts.
    virtual void IncrementSpinTime(float /*timeAddition*/) {}
    virtual void SpinStop() = 0;  // the player wants the reel to stop as soon as possible
    virtual bool CanStopSpinning() const = 0;

    Engine::Event<IReel*> ReelHasSpliced;  // the first symbol of the result comes next
    Engine::Event<IReel*> ReelPostSpin;    // the result is in the window
    Engine::Event<IReel*> ReelBouncing;
    Engine::Event<IReel*> ReelStopped;  // the reel is at rest
    virtual void ResetReel() = 0;       // called when all reels of the machine are at rest

    virtual ReelStates CurrentMotionPhase() const { return ReelStates::Idle; }
    virtual bool HasSpliced() const { return false; }  // stays true until the end of the spin
    virtual std::optional<std::int32_t> UpcomingReelStopIndex() const = 0;  // still known after the spin
    // The number of additional rows that are needed to show a large symbol as a whole.
    virtual std::int32_t SymbolsAddedDuringSplice() const { return 0; }
    virtual float CurrentSpinTime() const = 0;  // seconds of scrolling before the reel may land
    virtual void SetCurrentSpinTime(float seconds) = 0;
    bool IsFastStopped() const;

    virtual bool IsLocked() const = 0;  // a locked reel does not move when the others spin
    virtual void SetIsLocked(bool locked) = 0;

    // ---- A nudge: after a spin, a feature moves the reel by some rows ----

    // A reel that cannot be nudged logs an error, and reports the end at once.
    virtual void NudgeStart(const NudgeState& nudgeState);
    Engine::Event<IReel*> NudgeFinished;

    // ---- Symbols ----

    // Entries may be null while symbols cascade.
    virtual const std::vector<Engine::Ref<Symbol>>& Symbols() const = 0;
    virtual std::uint32_t SymbolHeight() const = 0;  // visible rows
    // The number of rows that wait above the window. As many wait below.
    virtual std::uint32_t SymbolBuffer() const { return 0; }
    std::uint32_t TotalSymbolCount() const { return SymbolHeight() + 2 * SymbolBuffer(); }
    // The positions of all rows.
    virtual const std::vector<Engine::Vector3>& DefaultSymbolPositions() const = 0;

    virtual std::vector<Symbol*> VisibleSymbols() const;  // from top to bottom
    bool IsSymbolVisible(std::string_view symbolName) const;
    std::vector<std::int32_t> GetAllVisibleSymbolIndices(std::string_view argSymbolName) const;
    // The index of the visible row, for reels with one waiting row above the window.
    std::optional<std::uint32_t> GetFirstIndexOfVisibleSymbol(std::string_view symbolName) const;

    // Takes the names for all rows, and the index on the strip from which the reel continues.
    virtual void SetReelWindow(const std::vector<std::string>& reelWindow,
                               std::uint32_t argReelstripLocation) = 0;
    // Releases the old symbol to the pool.
    virtual void ReplaceSymbol(std::int32_t position, Symbol* newSymbol);
    virtual void ReleaseCachedSymols() {}  // symbols that were only created in advance

    // ---- Strip ----

    virtual const std::vector<std::string>& ReelStrip() const = 0;
    virtual void SetReelStrip(std::vector<std::string> reelStrip) = 0;
    virtual Slots::ReelStripLocation& ReelStripLocation() = 0;
    virtual void ResetReelStripLocation(std::uint32_t reelStripLength) = 0;
    virtual const std::shared_ptr<IReelBufferGenerator>& BufferGenerator() const;
    virtual void SetBufferGenerator(std::shared_ptr<IReelBufferGenerator> /*generator*/) {}

    // Called by the reel's own motion. `Splice`: the result comes next. `TakeInRow`: a symbol enters at one
    // end, and another one leaves at the other end.
    virtual void Splice() {}
    virtual void TakeInRow() {}

    // ---- Motion ----

    virtual Engine::Ref<IReelSpinMotion> SpinMotion() const;
    virtual Slots::SpinDirection SpinDirection() const { return Slots::SpinDirection::None; }
    virtual void SetSpinDirection(Slots::SpinDirection /*direction*/) {}
    // The animator that plays the hitch and the bounce. May be null.
    virtual Engine::Animator* Animator() const { return nullptr; }
    virtual void ResetMotionModules() {}  // called after the reel's object or its animator was changed
};

}  // namespace Slots
