#pragma once

#include "engine/object/Vector.h"
#include "game/reels/NudgeState.h"
#include "game/reels/ReelMotions.h"

namespace Slots {

class ReelNudgeConfig;

// Moves a reel by some rows. Afterwards the reel returns to its original place, and only its position on the
// strip has changed. The caller has to update the symbols.
class LinearReelNudgeMotion : public IReelNudgeMotion {
public:
    LinearReelNudgeMotion(IReel& reel, std::shared_ptr<ReelNudgeConfig> config);

    void StartMotion(const NudgeState& nudgeState) override;
    void ApplyMotion() override;
    void ResetMotion() override;

private:
    IReel& _reel;
    std::shared_ptr<ReelNudgeConfig> _config;
    NudgeState _currentNudgeState;
    double _startNudgeTime = 0;
    Engine::Vector _start, _goal;
};

}  // namespace Slots
