#pragma once

#include <string>

#include "engine/animation/StateBehaviour.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"
#include "game/slot/paylines/PaylineIndicator.h"

namespace Slots {

// Reports its tag when the symbol's animator enters or leaves the state that carries this behaviour.
class ZevoderIvUroDuzeStateMachineBehaviour : public Engine::StateBehaviour {
public:
    std::string Tag;
    Engine::Event<const std::string&> StateEnter, StateExit;

    void OnStateEnter(Engine::Animator&, const Engine::StateInfo&) override { StateEnter(Tag); }
    void OnStateExit(Engine::Animator&, const Engine::StateInfo&) override { StateExit(Tag); }

    AUTHORED(ZevoderIvUroDuzeStateMachineBehaviour, Tag)
};

// Used by every symbol of a machine on which symbols may grow. Its animator plays "IN" and "OUT", and has the
// parameter "int_Size" for a big symbol.
class ZevoderIvUroDuzeSymbolPresentation : public PaylineSymbolPresentation {
public:
    static constexpr const char *kShownTag = "Idle", *kHiddenTag = "Hidden";  // reached after "IN" and "OUT"
    Engine::Event<BaseSymbolPresentation*, const std::string&> StateEnter, StateExit;

    void ShowBig() { ShowAs(true); }
    void ShowSmall() { ShowAs(false); }
    void HideBig() { Show("OUT"); }
    void HideSmall() { Show("OUT"); }
    bool IsBig() const { return _isBig; }

    // The big symbol that covers this one. It is shown as winning when this one wins.
    Engine::Ref<PaylineSymbolPresentation> BigSymbol;

    void HandleReset() override;
    void HandleActiveAwarding() override;
    void HandleInactiveAwarding() override;

    void OnEnabled() override;
    void OnDisabled() override;
    void CheckContent() override;

private:
    void SetIsBig(bool isBig);
    void ShowAs(bool isBig);

    bool _isBig = false;
};

// Lights a winning cell like any other indicator, and stays lit while it marks the symbol that is about to
// grow.
class ZevoderIvUroDuzePaylineIndicator : public PaylineIndicator {
public:
    bool IsExpandingSymbol = false;

protected:
    void EnterActiveAwarding() override;
    void EnterActiveNonAwarding() override;
    void EnterReset() override;
};

}  // namespace Slots
