#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace Engine {
class Animator;
class Button;
class Label;
}  // namespace Engine

namespace Slots {

enum class JackpotTierType { None = -1, Minor, Major, Grand };
BOOST_DESCRIBE_ENUM(JackpotTierType, None, Minor, Major, Grand)

// Shows the bet that qualifies for a jackpot, and requests this bet when it is tapped.
class ProgressiveJackpotTierButton : public Engine::Component {
public:
    using OnButtonToggle = std::function<void(int jackpotIndex, int betIndex)>;

    void Initialize(int index, std::function<void(int)> onToggle);  // `index` is the index of the bet
    void Initialize(int jackpotIndex, int betIndex, OnButtonToggle onButtonToggle);
    void TogglePressed();

    void OnButtonEnabled() { SetDisabled(false); }  // the player's bet qualifies for this jackpot
    void OnButtonDisabled() { SetDisabled(true); }

    // For panels on which exactly one tier is selected, and glows.
    void EnableJackpotCounter();
    void SimulateButtonPress(bool on);

    Engine::Ref<Engine::Button> toggleButton;

private:
    void ShowBet(int betIndex);
    void SetDisabled(bool isDisabled);
    void Show(const char* state, bool isInteractable);

    std::vector<JackpotTierType> JackpotTier{JackpotTierType::None};
    // The second text contains "{0}" for the bet.
    Engine::OptionalRef<Engine::Label> jackpotTierCoinCount, _tapToPlayText;
    Engine::OptionalRef<Engine::Animator> _tapToPlayAnimator;
    AUTHORED(ProgressiveJackpotTierButton, toggleButton, JackpotTier, jackpotTierCoinCount, _tapToPlayText,
             _tapToPlayAnimator)

    std::function<void(int)> _onToggle;
    OnButtonToggle _onButtonToggle;
    int _jackpotIndex = -1, _betIndex = -1;
    bool _isSelectionGlowOn = false, _isJackpotCounterOn = false;
};

// A button whose bet is defined in content.
class ProgressiveJackpotButton : public ProgressiveJackpotTierButton {
public:
    void Initialize(std::function<void(int)> onToggle) {
        ProgressiveJackpotTierButton::Initialize(_authoredBetIndex, std::move(onToggle));
    }

private:
    int _authoredBetIndex = -1;
    AUTHORED(ProgressiveJackpotButton, _authoredBetIndex)
};

}  // namespace Slots
