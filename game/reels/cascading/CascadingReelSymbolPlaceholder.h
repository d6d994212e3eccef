#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class Animator;
}

namespace Slots {

class CascadingReel;
class CascadingReelManager;
class CascadingReelSymbolPlaceholderConfig;
class Symbol;

// One cell of a cascading reel: it carries a symbol and moves it. Its animator has the falls, as clips of
// `SymbolPos`: "fall_in" from "offset" rows above, ending in "idle", and "fall_out", ending in "fell_out";
// both at "fall_speed". Each motion takes the place of the one before, and the reel is told while it lasts.
class CascadingReelSymbolPlaceholder : public Engine::Component {
public:
    void Initialize(CascadingReelManager& reelManager, CascadingReel& reel,
                    std::shared_ptr<CascadingReelSymbolPlaceholderConfig> config);

    Slots::Symbol* Symbol() const;  // or none
    std::string SymbolName() const;

    // ---- At once ----
    void AttachSymbol(Slots::Symbol* symbol, bool parent);
    void AttachAndTransformSymbol(Slots::Symbol* symbol);  // right into the cell
    void ResetSymbol(Slots::Symbol* symbol);               // and seen there
    Slots::Symbol* DetachSymbol();

    // ---- Motions ----
    void NewSymbol(Slots::Symbol* symbol);                // from above the window, after the cell's delay
    void ShiftSymbol(Slots::Symbol* symbol, int offset);  // from so many rows above
    void DropSymbol();
    void DestroySymbol();
    void Slam() { _slam = true; }  // hurries the fall into the cell

    void CheckContent() override;

private:
    void Begin(Engine::Routine motion);
    Engine::Routine SeqFallIn(int offset, bool ignorePause);
    Engine::Routine SeqFallOut();
    Engine::Routine SeqDestroySymbol();
    void LetGo();
    void Land();  // for its clips: the symbol hits the ground

    Engine::Ref<Engine::Animator> Animator;
    Engine::Ref<Engine::SceneObject> SymbolPos;
    AUTHORED(CascadingReelSymbolPlaceholder, Animator, SymbolPos, Land)

    std::shared_ptr<CascadingReelSymbolPlaceholderConfig> _config;
    Engine::Ref<CascadingReelManager> _reelManager;
    Engine::Ref<CascadingReel> _reel;
    Engine::Ref<Slots::Symbol> _symbol;
    bool _slam = false;
};

}  // namespace Slots
