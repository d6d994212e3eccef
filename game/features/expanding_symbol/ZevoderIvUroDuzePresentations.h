#pragma once

#include <string>

#include "engine/animation/StateBehaviour.h"
#include "game/reels/symbols/PaylineSymbolPresentation.h"
#include "game/slot/paylines/PaylineIndicator.h"

namespace Slots {

// Reports its tag when the state of a symbol's animator that carries it is entered, and when it is left.
class ZevoderIvUroDuzeStateMachineBehaviour : public Engine::StateBehaviour {
public:
    std::string Tag;
    Engine::Event<const std::string&> StateEnter, StateExit;

    void OnStateEnter(Engine::Animator&, const Engine::StateInfo&) override { StateEnter(Tag); }
    void OnStateExit(Engine::Animator&, const Engine::StateInfo&) override { StateExit(Tag); }

    AUTHORED(ZevoderIvUroDuzeStateMachineBehaviour, Tag)
};

// Of every symbol on a machine where one may grow. Its animator plays "IN" and "OUT", and knows by "int_Size"
// whether it is big.
class ZevoderIvUroDuzeSymbolPresentation : public PaylineSymbolPresentation {
public:
    static constexpr const char *kShownTag = "Idle", *kHiddenTag = "Hidden";  // "IN" and "OUT" are over
    Engine::Event<BaseSymbolPresentation*, const std::string&> StateEnter, StateExit;

    void ShowBig() { ShowAs(true); }
    void ShowSmall() { ShowAs(false); }
    void HideBig() { Show("OUT"); }
    void HideSmall() { Show("OUT"); }
    bool IsBig() const { return _isBig; }

    // While it lies hidden under a big symbol, its wins light that one.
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

// Lights a cell like any other, and stays lit while it marks the symbol that is about to grow.
class ZevoderIvUroDuzePaylineIndicator : public PaylineIndicator {
public:
    bool IsExpandingSymbol = false;

protected:
    void EnterActiveAwarding() override;
    void EnterActiveNonAwarding() override;
    void EnterReset() override;
};

}  // namespace Slots
