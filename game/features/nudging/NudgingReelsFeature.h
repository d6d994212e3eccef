#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/reels/NudgeState.h"
#include "game/slot/IFeature.h"
#include "game/slot/SlotGame.h"

namespace Slots {

class NudgingReelsFeatureConfig : public BaseMachineConfig {
public:
    const std::string& StackedSymbolName() const { return _stackedSymbolName; }
    bool ReplaceWithTallSymbol() const { return _replaceWithTallSymbol; }
    const std::string& TallSymbolPrefabName() const { return _tallSymbolPrefabName; }

private:
    std::string _stackedSymbolName;
    bool _replaceWithTallSymbol = false;
    std::string _tallSymbolPrefabName;
    AUTHORED(NudgingReelsFeatureConfig, _stackedSymbolName, _replaceWithTallSymbol, _tallSymbolPrefabName)
};

// In free spins a stack of wilds that has landed only partly in the window moves its reel until the whole
// stack is visible. It may then become one tall wild. The backend pays such a reel as if all of it were wild.
class NudgingReelsFeature : public Engine::Component, public IFeature {
public:
    // Throws for a machine with a stack that would not fill its reel after a nudge.
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;

    bool IsActive() const override { return _isActive; }
    void Activate() override;
    void Deactivate() override;
    Engine::Event<> Activated, Deactivated;

    void ReplaceSymbolsWithTallSymbols();

private:
    // A reel on which the stack is visible after this spin.
    struct ReelDesc {
        Engine::Ref<IReel> Reel;
        Slots::NudgeState NudgeState;
        bool NudgeComplete = false;
    };

    void CheckStacks() const;
    void Nudge();
    void SetupNudge();
    // The symbol on the strip at this row, counted from the top of the window.
    const std::string& LandedAt(const IReel& reel, std::int64_t row) const;
    void ShowStrip(IReel& reel, std::int32_t rowsFurther) const;
    void OnReelNudgeFinished(IReel* reel);
    Engine::Routine SeqReplaceExpandingWildSymbols();
    void OnTallWildExpandedUp(IReel* reelToHideSymbols);
    void PlaySound(const char* suffix) const;

    bool _isActive = false;
    std::shared_ptr<NudgingReelsFeatureConfig> Config;
    Engine::Ref<SlotGame> _slotGame;
    FreeSpinsInPlay _freeSpins;
    std::map<std::uint32_t, ReelDesc> _reelDescriptors;
    std::size_t _growingWilds = 0;
};

}  // namespace Slots
