#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/debug/reels/ReelsSelectorMode.h"
#include "game/ui/widgets/LayerContainer.h"

namespace Slots {

class Symbol;

// A column of the reel selector. It shows the symbols at a stop, which can be changed step by step or typed
// in.
class DebugReel : public Engine::Component {
public:
    using Strip = std::vector<std::string>;

    void SetReel(ReelsSelectorMode mode, Engine::SceneObject* anchor, Strip strip, int startingStopIndex,
                 int rows, LayerContainer layers);
    void SetReel(int startingStopIndex);  // the index wraps around at both ends of the strip
    void UpdateReel(Strip strip, int startingStopIndex, int rows);

    int StopIndex() const { return _stopIndex; }  // the index on the strip of the symbol in the top row

    void OnCreated() override;

    float SymbolYGap = 162;  // the distance between two rows
    float SymbolY = 36;      // the position of the middle row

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
