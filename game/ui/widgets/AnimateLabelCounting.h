#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/render/Color.h"
#include "game/ui/widgets/CountingLabel.h"

namespace Slots {

class AnimateLabelCounting;

// Hears of a count, and may write its numbers in its own way.
class IAnimateLabelCountingProtocol {
public:
    virtual void AnimateTextFinished(AnimateLabelCounting& label) = 0;
    // None: the label's own format, "1,234".
    virtual std::optional<std::string> UpdateFormatText(AnimateLabelCounting& label, std::int64_t value) = 0;

protected:
    ~IAnimateLabelCountingProtocol() = default;
};

// Counts the label on its object from one amount of coins to another, and lets it pulse meanwhile.
class AnimateLabelCounting : public CountingLabel {
public:
    static constexpr float DEFAULT_DURATION = 2;  // seconds

    // A running count gives way, and never finishes.
    void StartAnimating(std::int64_t from, std::int64_t to,
                        IAnimateLabelCountingProtocol* protocol = nullptr);
    void StartAnimating(std::int64_t from, std::int64_t to, float seconds,
                        IAnimateLabelCountingProtocol* protocol = nullptr);
    // The callback stays for later counts, until another one replaces it.
    void StartAnimatingWithCallback(std::int64_t from, std::int64_t to, float seconds,
                                    std::function<void()> finishCallback);

    void SetTextColor(Engine::Color color);
    void SetInitialText(std::string text);
    void Reset() { SetInitialText("0"); }

    void OnDisabled() override;

protected:
    void Draw(std::int64_t value) override;
    void Finish() override;

private:
    Engine::Routine Bounce();

    float MaxTextBounceScale = 1.075f;
    float TotalTextBounceScaleDuration = 0.125f;  // seconds; 0: it does not pulse
    AUTHORED(AnimateLabelCounting, MaxTextBounceScale, TotalTextBounceScaleDuration)

    Engine::Ref<IAnimateLabelCountingProtocol> _protocol;
    std::function<void()> _onFinishCounting;
    std::optional<Engine::Vector> _restScale;  // while it pulses
    Engine::RoutineHandle _bounce;
};

// Celebrations know it by this name.
using AnimatedCountingLabel = AnimateLabelCounting;
using IAnimatedCountingLabelProtocol = IAnimateLabelCountingProtocol;

}  // namespace Slots
