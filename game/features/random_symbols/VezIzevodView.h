#pragma once

#include <utility>
#include <vector>

#include "game/features/random_symbols/BaseRandomSymbolFeatureView.h"
#include "game/features/random_symbols/VezIzevodActors.h"

namespace Slots {
class IReel;
class Symbol;
}  // namespace Slots

namespace Slots::VezIzevod {

// A dragon freezes the reels and smashes the ice. Beneath the sheet of ice every cell gets a cover from the
// symbol pool. Ordinary cells get "NAME_Bonus_NoWin", which breaks away. Replaced cells get
// "NAME_Bonus_Wining", which stays, and shows the wins of the symbol that it hides.
class View : public BaseRandomSymbolFeatureView {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<RandomSymbolFeatureConfig> config) override;

    Engine::Routine StartIntroPresentation(Callback finishedCallback) override;
    Engine::Routine OnBeginDialogClosed() override;
    Engine::Routine StartPresentation(Callback finishedCallback) override;
    Engine::Routine StartMaxRandomPresentation(Callback finishedCallback) override;
    Engine::Routine RemoveWinningTemporarySymbols(Callback finishedCallback) override;
    Engine::Routine StartOutroPresentation(Callback finishedCallback) override;
    void TriggerReelSpinPresentation() override { _dragon->PlayDragonRoar(); }
    void Reset() override;

    void ShowReelsCovered() { AddTemporarySymbols(); }
    bool HasSlammedTail() const { return _dragon->HasSlammedTail(); }

private:
    struct Cover {
        Engine::Ref<Symbol> hidden, temporary;
    };

    Shake* AddCameraShakeComponent() const;

    Engine::Routine Present(bool isMax, Callback finishedCallback);
    Engine::Routine DragonFreezeReels();
    Engine::Routine DragonTailSlam();

    void AddTemporarySymbols();
    bool IsReplaced(const IReel& reel, std::size_t row) const;
    Symbol& PlaceOver(Symbol& hidden, const char* ending) const;
    void StandIn(Symbol& hidden, Symbol& wild);
    Engine::Routine RemoveTemporarySymbols();
    Engine::Routine RemoveWinningTemporarySymbols();
    void IncrementBrokenWildCount() { ++_brokenCount; }
    Engine::Routine WaitUntilBroken(std::size_t count);
    void OnWinningWildOffscreen(Symbol* offscreenSymbol);
    void Release(const Cover& cover);

    Engine::Ref<IceSheet> _iceSheet;
    Engine::Ref<VezIzevod> _dragon;
    Engine::Ref<IceWorld> _iceWorld;
    AUTHORED(View, _iceSheet, _dragon, _iceWorld, ShowReelsCovered)

    std::vector<Cover> temporarySymbols, temporaryWinningSymbols;
    Engine::Ref<SlotGame> _slotGame;
    std::shared_ptr<RandomSymbolFeatureConfig> _config;
    AudioController _audioController;
    std::size_t _brokenCount = 0;  // covers that have broken so far in the current removal
};

}  // namespace Slots::VezIzevod
