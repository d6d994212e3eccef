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

// Tells the bet that qualifies for one jackpot, and asks for it when it is tapped.
class ProgressiveJackpotTierButton : public Engine::Component {
public:
    using OnButtonToggle = std::function<void(int jackpotIndex, int betIndex)>;

    void Initialize(int index, std::function<void(int)> onToggle);  // of that bet
    void Initialize(int jackpotIndex, int betIndex, OnButtonToggle onButtonToggle);
    void TogglePressed();

    void OnButtonEnabled() { SetDisabled(false); }  // the player's bet qualifies
    void OnButtonDisabled() { SetDisabled(true); }

    // For a panel on which one tier at a time is chosen, and glows.
    void EnableJackpotCounter();
    void SimulateButtonPress(bool on);

    Engine::Ref<Engine::Button> toggleButton;

private:
    void ShowBet(int betIndex);
    void SetDisabled(bool isDisabled);
    void Show(const char* state, bool isInteractable);

    std::vector<JackpotTierType> JackpotTier{JackpotTierType::None};
    Engine::OptionalRef<Engine::Label> jackpotTierCoinCount, _tapToPlayText;  // the second has the bet as {0}
    Engine::OptionalRef<Engine::Animator> _tapToPlayAnimator;
    AUTHORED(ProgressiveJackpotTierButton, toggleButton, JackpotTier, jackpotTierCoinCount, _tapToPlayText,
             _tapToPlayAnimator)

    std::function<void(int)> _onToggle;
    OnButtonToggle _onButtonToggle;
    int _jackpotIndex = -1, _betIndex = -1;
    bool _isSelectionGlowOn = false, _isJackpotCounterOn = false;
};

// One whose bet is authored.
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
