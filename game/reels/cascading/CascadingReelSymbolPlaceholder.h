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

// One cell of a cascading reel, which carries a symbol and moves it. Its animator moves `SymbolPos`:
// "fall_in" begins "offset" rows higher and ends in the state "idle", and "fall_out" ends in "fell_out".
// "fall_speed" is the speed of both. A new motion replaces the current one. The reel is told when a motion
// begins and ends.
class CascadingReelSymbolPlaceholder : public Engine::Component {
public:
    void Initialize(CascadingReelManager& reelManager, CascadingReel& reel,
                    std::shared_ptr<CascadingReelSymbolPlaceholderConfig> config);

    Slots::Symbol* Symbol() const;  // may be null
    std::string SymbolName() const;

    // ---- Without animation ----
    void AttachSymbol(Slots::Symbol* symbol, bool parent);
    void AttachAndTransformSymbol(Slots::Symbol* symbol);  // exactly into the cell
    void ResetSymbol(Slots::Symbol* symbol);               // also makes the symbol visible
    Slots::Symbol* DetachSymbol();

    // ---- Motions ----
    void NewSymbol(Slots::Symbol* symbol);  // falls in from above the window, after the cell's delay
    void ShiftSymbol(Slots::Symbol* symbol, int offset);  // falls from `offset` rows above
    void DropSymbol();
    void DestroySymbol();
    void Slam() { _slam = true; }  // speeds up the fall into the cell

    void CheckContent() override;

private:
    void Begin(Engine::Routine motion);
    Engine::Routine SeqFallIn(int offset, bool ignorePause);
    Engine::Routine SeqFallOut();
    Engine::Routine SeqDestroySymbol();
    void LetGo();
    void Land();  // called by animation clips, when the symbol hits the ground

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
