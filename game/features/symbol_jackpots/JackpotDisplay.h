#pragma once

#include <functional>

#include "game/features/symbol_jackpots/SymbolTriggeredJackpotDisplayText.h"

namespace Engine {
class Animator;
}  // namespace Engine

namespace Slots {

// Shows the jackpot that one symbol can win.
class JackpotDisplay : public Engine::Component {
public:
    void Initialize(SlotGame* slotGame);
    const std::string& SymbolMap() const { return _symbolMap; }  // the name of that symbol, in capitals
    std::uint64_t CurrentValue() const { return _value; }
    void SetValue(std::uint64_t value);

    // The amount flies away, `textFinished` is called, and the next amount slides in. Does nothing while this
    // animation is running already.
    Engine::Routine PlayAwardingAnimation(std::uint64_t nextValue, bool withAudio,
                                          std::function<void()> textFinished);
    bool IsAnimating() const { return _isAnimating; }
    void CleanUp() { _awardedCount = 0; }

private:
    void PlayAwardAudio() const;

    Engine::Ref<SymbolTriggeredJackpotDisplayText> _displayText;
    Engine::Ref<Engine::Animator> _animator;
    std::string _symbolMap;
    Engine::Ref<Engine::SceneObject> _displayTextAnimationTarget;
    Engine::Vector _animationTargetSlideInStart, _animationTargetSlideInEnd;
    float _textMovingStartDelay = 0, _textSlideInDelay = 0;  // seconds
    float _textMovingAnimationLength = 0, _textSlideInAnimationLength = 0;
    Engine::Curve _xTranslationCurve, _speedCurve = Engine::Curve::Constant(1);
    AUTHORED(JackpotDisplay, _displayText, _animator, _symbolMap, _displayTextAnimationTarget,
             _animationTargetSlideInStart, _animationTargetSlideInEnd, _textMovingStartDelay,
             _textSlideInDelay, _textMovingAnimationLength, _textSlideInAnimationLength, _xTranslationCurve,
             _speedCurve)

    Engine::Ref<SlotGame> _slotGame;
    std::uint64_t _value = 0;
    std::int32_t _awardedCount = 0;  // in the current free spins
    bool _isAnimating = false;
};

}  // namespace Slots
