#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "game/spin_service/model/SymbolReplacements.h"

namespace Slots {

class RandomSymbolFeatureConfig;
class SlotGame;

// The visible part of `RandomSymbolFeature`. The caller has to start the routines. Each routine calls its
// callback once, at its end.
class BaseRandomSymbolFeatureView : public Engine::Component {
public:
    using Callback = std::function<void()>;

    SpinModel::List<SpinModel::ReelWindowReplacementResult> Result;  // of the spin that is being presented

    virtual void Initialize(SlotGame& slotGame, std::shared_ptr<RandomSymbolFeatureConfig> config) = 0;

    virtual Engine::Routine StartIntroPresentation(Callback finishedCallback) = 0;  // before free spins
    virtual Engine::Routine OnBeginDialogClosed() = 0;

    virtual Engine::Routine StartPresentation(
        Callback finishedCallback) = 0;  // afterwards the new symbols are on the reels
    virtual Engine::Routine StartMaxRandomPresentation(Callback finishedCallback) = 0;
    virtual Engine::Routine RemoveWinningTemporarySymbols(Callback finishedCallback) = 0;

    virtual Engine::Routine StartOutroPresentation(Callback finishedCallback) = 0;
    virtual void TriggerReelSpinPresentation() = 0;  // announces the new symbols while the reels spin
    virtual void Reset() = 0;                        // removes everything from the reels
};

}  // namespace Slots
