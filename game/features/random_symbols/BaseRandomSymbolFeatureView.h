#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "game/spin_service/model/SymbolReplacements.h"

namespace Slots {

class RandomSymbolFeatureConfig;
class SlotGame;

// What the player sees of `RandomSymbolFeature`. The caller starts the routines; each calls back once.
class BaseRandomSymbolFeatureView : public Engine::Component {
public:
    using Callback = std::function<void()>;

    SpinModel::List<SpinModel::ReelWindowReplacementResult> Result;  // of the spin that is presented

    virtual void Initialize(SlotGame& slotGame, std::shared_ptr<RandomSymbolFeatureConfig> config) = 0;

    virtual Engine::Routine StartIntroPresentation(Callback finishedCallback) = 0;  // of free spins
    virtual Engine::Routine OnBeginDialogClosed() = 0;

    virtual Engine::Routine StartPresentation(
        Callback finishedCallback) = 0;  // the new symbols stand after it
    virtual Engine::Routine StartMaxRandomPresentation(Callback finishedCallback) = 0;
    virtual Engine::Routine RemoveWinningTemporarySymbols(Callback finishedCallback) = 0;

    virtual Engine::Routine StartOutroPresentation(Callback finishedCallback) = 0;
    virtual void TriggerReelSpinPresentation() = 0;  // while the reels spin: something is coming
    virtual void Reset() = 0;                        // nothing of it is on the reels
};

}  // namespace Slots
