#pragma once

#include "game/reels/symbols/PaylineSymbolPresentation.h"

namespace Slots {

// A symbol of the machine's own reels, which may carry a flame as its mark.
class FlamePaylineSymbolPresentation : public PaylineSymbolPresentation {
public:
    bool IsFlameEnabled() const;
    void SetIsFlameEnabled(bool isEnabled);
    void Hide();  // the mark plays its state "OUT"

    void EnableRenderers(bool enable) override;
    void OnCreated() override;
    void OnEnabled() override;

private:
    Engine::Ref<Engine::Animator> _flamePrefab;
    Engine::Ref<Engine::SceneObject> _flamePlaceholder;
    AUTHORED(FlamePaylineSymbolPresentation, _flamePrefab, _flamePlaceholder)

    Engine::Ref<Engine::Animator> _flameInst;
};

// A flame on a cell of the flame game. The states "IN" and "OUT" of its animator lead on to others by
// themselves.
class FlameFeatureSymbolPresentation : public PaylineSymbolPresentation {
public:
    void Show();
    void Hide();
    bool IsAnimating() const;

    void OnEnabled() override;
    void CheckContent() override;
};

}  // namespace Slots
