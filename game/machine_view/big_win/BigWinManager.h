#pragma once

#include <cstdint>
#include <optional>

#include "engine/scene/Component.h"
#include "game/slot/ReelResultInfo.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Slots {

class BigWinController;

// The step after a spin that celebrates a big win.
class BigWinManager : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void SetupForExecution() override;
    void Execute() override;

    // Sets the class and the amount of the next celebration, for a bonus that celebrates its own total.
    void OverrideReelResultType(ReelsResultType argResultType, std::optional<std::int64_t> argWinAmount);
    // For the spins of a bonus: celebrates a big win, and returns when that is over. Without an amount it is
    // the win of the reels, which is counted afterwards.
    Engine::Routine Celebrate(std::optional<std::int64_t> win = {});

private:
    void CompletedExecution();

    Engine::OptionalRef<Engine::SceneObject> _bigWinPrefab, _megaWinPrefab, _epicWinPrefab;
    ReelsResultType _reelResultType = ReelsResultType::None;
    std::int64_t _overridenWinAmount = 0;
    Engine::Ref<BigWinController> _bigWinController;

    AUTHORED(BigWinManager, _bigWinPrefab, _megaWinPrefab, _epicWinPrefab)
};

}  // namespace Slots
