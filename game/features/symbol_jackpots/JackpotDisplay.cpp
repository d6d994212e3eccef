/*
 * Shows the value of a jackpot and animates its award. Initialize must come first, since the
 * routine and the sounds send events to the machine it stores. The routine moves the old value to
 * its target, tells the caller, and then slides in the next value.
 */
#include "game/features/symbol_jackpots/JackpotDisplay.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "game/core/text/Format.h"
#include "game/slot/SlotGame.h"

namespace Slots {

using Engine::Component;
DESCRIBED(JackpotDisplay, Component);

void JackpotDisplay::Initialize(SlotGame* slotGame) {
    _slotGame = slotGame;
    _displayText->Initialize(slotGame);
}

void JackpotDisplay::SetValue(std::uint64_t value) {
    _value = value;
    _displayText->SetText(ToText(value, "n0"));
}

Engine::Routine JackpotDisplay::PlayAwardingAnimation(std::uint64_t nextValue, bool withAudio,
                                                      std::function<void()> textFinished) {
    // While an award is running, another call ends here: it is not counted, and neither its value
    // nor its callback is used.
    if (std::exchange(_isAnimating, true)) co_return;
    ++_awardedCount;
    if (withAudio) PlayAwardAudio();
    _animator->SetTrigger("TriggerPreAward");
    co_await Engine::Seconds(_textMovingStartDelay);

    _animator->SetTrigger("TriggerTextMoving");
    co_await _displayText->MoveTo(_displayTextAnimationTarget->WorldPosition(), _textMovingAnimationLength,
                                  _xTranslationCurve, _speedCurve);
    // The callback is called without a test, so it must not be empty.
    textFinished();
    co_await Engine::Seconds(_textSlideInDelay);

    _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::SymbolTriggeredJackpotRefill));
    // The text changes between the two movements, so the old value leaves and the new one arrives.
    SetValue(nextValue);
    _animator->SetTrigger("TriggerTextSlideIn");
    co_await _displayText->SlideIn(_animationTargetSlideInStart, _animationTargetSlideInEnd,
                                   _textSlideInAnimationLength);
    _isAnimating = false;
}

void JackpotDisplay::PlayAwardAudio() const {
    constexpr std::pair<const char*, SlotGameEventType> kOwnSounds[] = {
        {"PIC2", SlotGameEventType::SymbolTriggeredJackpotWinPic2},
        {"PIC3", SlotGameEventType::SymbolTriggeredJackpotWinPic3},
        {"PIC4", SlotGameEventType::SymbolTriggeredJackpotWinPic4}};
    for (const auto& [symbol, sound] : kOwnSounds)
        if (_symbolMap == symbol) _slotGame->TriggeredEvent(SlotGameEvent(sound));
    // Sent for each symbol, also after one of the sounds above.
    _slotGame->TriggeredEvent(SlotGameEvent(SlotGameEventType::SymbolTriggeredJackpotAwarded, _awardedCount));
}

}  // namespace Slots
