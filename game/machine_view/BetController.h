#pragma once

#include <cstdint>
#include <memory>

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Slots {

class AdvancedButton;
class AudioEvent;
class IncreaseMaxBetGlow;
class SimpleBounce;
class SlotGameAudioConfig;

// Lets the player choose one of the machine's bets. The bet keeps changing while a button is held.
class BetController : public Engine::Component {
public:
    void IncreaseBetIndex();
    void DecreaseBetIndex();

    void SetBetIndex(std::int32_t betIndex);  // ignores a bet that the player has not unlocked yet
    void SetMaxBet();
    bool AttemptBetMax();  // plays no sound; returns false if the machine has no bets
    void AutoAdjustBet();  // lowers the bet to the highest that the player can pay

    void UpdateBetValue();  // call it after any change of the bet
    void EnableBetting(bool enabled);

    void OnStarted() override;

private:
    using Sound = const std::shared_ptr<AudioEvent>& (SlotGameAudioConfig::*)() const;

    void Change(std::int32_t betIndex, bool maxBetting = false);
    void Confirm(Sound sound, const char* usualSound);
    void AdjustBetButtonStates();
    void LogBetChanged(std::int64_t betBeforeChange, bool maxBetting) const;

    Engine::Ref<Engine::Label> _betCurrentText;
    Engine::Ref<AdvancedButton> _decrementBetButton, _incrementBetButton;
    Engine::OptionalRef<IncreaseMaxBetGlow> _increaseMaxBetGlow;  // active while there are higher bets
    Engine::Ref<SimpleBounce> _simpleBounce;
    AUTHORED(BetController, _betCurrentText, _decrementBetButton, _incrementBetButton, _increaseMaxBetGlow,
             _simpleBounce)
};

}  // namespace Slots
