#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/render/Color.h"
#include "game/ui/widgets/CountingLabel.h"

namespace Slots {

class AnimateLabelCounting;

// Is told when a count ends, and can format its numbers.
class IAnimateLabelCountingProtocol {
public:
    virtual void AnimateTextFinished(AnimateLabelCounting& label) = 0;
    // Empty for the label's own format, "1,234".
    virtual std::optional<std::string> UpdateFormatText(AnimateLabelCounting& label, std::int64_t value) = 0;

protected:
    ~IAnimateLabelCountingProtocol() = default;
};

// Counts the label on its object from one amount of coins to another. The label pulses meanwhile.
class AnimateLabelCounting : public CountingLabel {
public:
    static constexpr float DEFAULT_DURATION = 2;  // seconds

    // Replaces a running count, which then never reports its end.
    void StartAnimating(std::int64_t from, std::int64_t to,
                        IAnimateLabelCountingProtocol* protocol = nullptr);
    void StartAnimating(std::int64_t from, std::int64_t to, float seconds,
                        IAnimateLabelCountingProtocol* protocol = nullptr);
    // The callback also runs for later counts, until another one replaces it.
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
    float TotalTextBounceScaleDuration = 0.125f;  // seconds; 0 for no pulse
    AUTHORED(AnimateLabelCounting, MaxTextBounceScale, TotalTextBounceScaleDuration)

    Engine::Ref<IAnimateLabelCountingProtocol> _protocol;
    std::function<void()> _onFinishCounting;
    std::optional<Engine::Vector> _restScale;  // the scale to return to; set while the label pulses
    Engine::RoutineHandle _bounce;
};

// Celebrations use these names.
using AnimatedCountingLabel = AnimateLabelCounting;
using IAnimatedCountingLabelProtocol = IAnimateLabelCountingProtocol;

}  // namespace Slots
