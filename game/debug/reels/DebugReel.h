#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/debug/reels/ReelsSelectorMode.h"
#include "game/ui/widgets/LayerContainer.h"

namespace Slots {

class Symbol;

// One column of the reel selector: what a reel shows at a stop, which is stepped or typed.
class DebugReel : public Engine::Component {
public:
    using Strip = std::vector<std::string>;

    void SetReel(ReelsSelectorMode mode, Engine::SceneObject* anchor, Strip strip, int startingStopIndex,
                 int rows, LayerContainer layers);
    void SetReel(int startingStopIndex);  // beyond an end of the strip, it goes round
    void UpdateReel(Strip strip, int startingStopIndex, int rows);

    int StopIndex() const { return _stopIndex; }  // the strip's entry in the uppermost row

    void OnCreated() override;

    float SymbolYGap = 162;  // from one row to the next
    float SymbolY = 36;      // of the middle row

private:
    void MovedReel(int step) { SetReel(_stopIndex + step); }
    void AskForStop();
    void UpdateSymbols();
    void Lift(Symbol& symbol) const;

    Engine::Ref<Engine::Label> StopText, SymbolTextPrefab;
    Engine::Ref<Engine::Button> UpButton, DownButton, InputButton;

    int _stopIndex = 0;
    Engine::Ref<Engine::SceneObject> reel;
    std::vector<Engine::Ref<Symbol>> symbols;
    Strip symbolData;
    int symbolsPerReel = 0;
    LayerContainer layerContainer;
    ReelsSelectorMode reelsSelectorMode = ReelsSelectorMode::View;

    AUTHORED(DebugReel, StopText, SymbolTextPrefab, UpButton, DownButton, InputButton, SymbolYGap, SymbolY)
};

}  // namespace Slots
