/*
 * Lets game code wait for symbol animations without knowing their length. Each class pairs the
 * hashes of certain state names with events, and its OnStateExit raises the event when the
 * animator leaves such a state. Listeners subscribe to the events of the instance that the
 * animator uses.
 */
#pragma once

#include "engine/animation/StateBehaviour.h"
#include "engine/object/Event.h"

// Behaviours that states of a symbol's animator carry, to report when their animation is over.
namespace Slots {

// Carried by "Awarding_Active" and "Awarding_Inactive".
class PaylineSymbolStateMachineBehaviour : public Engine::StateBehaviour {
public:
    // Computed from the text at compile time. The text has to equal the state's name in the
    // animator, or the event is never raised.
    static constexpr std::size_t AwardingActiveHash = Engine::HashOf("Awarding_Active");
    static constexpr std::size_t AwardingInactiveHash = Engine::HashOf("Awarding_Inactive");

    // The events carry no arguments, so a listener has to know which symbol it subscribed to.
    Engine::Event<> AwardingActiveCompleted, AwardingInactiveCompleted;

    void OnStateExit(Engine::Animator&, const Engine::StateInfo& state) override;
};

// Carried by "Awarding_Special".
class PaylineSymbolSpecialStateMachineBehaviour : public Engine::StateBehaviour {
public:
    static constexpr std::size_t AwardingSpecialHash = Engine::HashOf("Awarding_Special");
    // The same text as in PaylineSymbolRevealStateMachineBehaviour and therefore the same hash.
    static constexpr std::size_t RevelaingSymbolHash = Engine::HashOf("Revealing_Symbol");

    Engine::Event<> AwardingSpecialCompleted, RevealingSymbolCompleted;

    void OnStateExit(Engine::Animator&, const Engine::StateInfo& state) override;
};

// Carried by "Revealing_Symbol".
class PaylineSymbolRevealStateMachineBehaviour : public Engine::StateBehaviour {
public:
    static constexpr std::size_t RevelaingSymbolHash = Engine::HashOf("Revealing_Symbol");

    Engine::Event<> RevealingSymbolCompleted;

    void OnStateExit(Engine::Animator&, const Engine::StateInfo& state) override;
};

// Carried by "Landing".
class LandingSymbolStateMachineBehaviour : public Engine::StateBehaviour {
public:
    static constexpr std::size_t LandingHash = Engine::HashOf("Landing");

    Engine::Event<> LandingCompleted;

    void OnStateExit(Engine::Animator&, const Engine::StateInfo& state) override;
};

}  // namespace Slots
