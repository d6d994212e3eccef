/*
 * Slides the reel's object from its place to a goal some rows away, following a curve over time.
 * StartMotion fixes both ends, repeated calls of ApplyMotion move the object until MotionFinished
 * is raised, and ResetMotion then turns the shift into a new strip index.
 */
#include "game/reels/LinearReelNudgeMotion.h"

#include "engine/object/Clock.h"
#include "engine/scene/SceneObject.h"
#include "game/reels/IReel.h"
#include "game/reels/ReelStripLocation.h"
#include "game/reels/ReelWindowConfig.h"

namespace Slots {

LinearReelNudgeMotion::LinearReelNudgeMotion(IReel& reel, std::shared_ptr<ReelNudgeConfig> config)
    : _reel(reel), _config(std::move(config)) {}

void LinearReelNudgeMotion::StartMotion(const NudgeState& nudgeState) {
    _currentNudgeState = nudgeState;
    _startNudgeTime = Engine::Time().game;
    _start = _goal = _reel.Host().place.position;
    // If both offsets are set, the reel moves up.
    const std::int32_t rows =
        nudgeState.OffsetUp < 0 ? nudgeState.OffsetUp : std::max(nudgeState.OffsetDown, 0);
    // Upward offsets are negative: -2 with a symbol height of 1.5 raises the goal by 3.
    _goal.y -= _reel.LayoutConfig()->SymbolHeight() * float(rows);
}

void LinearReelNudgeMotion::ApplyMotion() {
    const double passed = Engine::Time().game - _startNudgeTime;
    const bool isOver = passed >= _config->NudgeTime();
    // A nudge time of 0 is over at once, so it is never divided by.
    const float part = isOver ? 1 : float(passed / _config->NudgeTime());
    _reel.Host().place.position = Lerp(_start, _goal, _config->ParametricPositionCurve().Evaluate(part));
    if (isOver) MotionFinished();
}

void LinearReelNudgeMotion::ResetMotion() {
    _reel.Host().place.position = _start;
    ReelStripLocation& location = _reel.ReelStripLocation();
    const std::int64_t down = std::max(_currentNudgeState.OffsetDown, 0);
    const std::int64_t up = std::max(-_currentNudgeState.OffsetUp, 0);
    // Moving down brings in earlier entries: from index 10, two rows down give 8, two rows up 12.
    location.SetIndex(location.CurrentIndex() - down + up);
    // Cleared so that another reset does not shift the index again.
    _currentNudgeState = {};
}

}  // namespace Slots
