/*
 * Declares a counting label whose format and end can be handled by a shared set of callbacks. The
 * label holds a share of that set, so a caller may let go of its own once the count has started.
 */
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/ui/widgets/CountingLabel.h"

namespace Engine {
class Label;
}

namespace Slots {

// Both callbacks may be empty.
struct AnimateTextCountingProtocol {
    std::function<std::string(Engine::Label& label, std::int64_t value)> onUpdateFormatText;
    std::function<void(Engine::Label& label)> onAnimateTextFinished;
};

// Counts the numbers of any label, without a pulse.
class AnimateTextCounting : public CountingLabel {
public:
    static constexpr float DEFAULT_TEXT_ANIMATION_DURATION = 0.65f;  // seconds

    using Protocol = std::shared_ptr<AnimateTextCountingProtocol>;
    void StartAnimating(std::int64_t from, std::int64_t to, Protocol protocol = {}) {
        StartAnimating(from, to, DEFAULT_TEXT_ANIMATION_DURATION, std::move(protocol));
    }
    // An omitted protocol clears the previous one, so its callbacks are not used for this count.
    void StartAnimating(std::int64_t from, std::int64_t to, float seconds, Protocol protocol = {});
    // Does not stop a running count, whose next frame writes over this text.
    void SetInitialValue(std::int64_t value);

protected:
    void Draw(std::int64_t value) override;
    void Finish() override;

private:
    Engine::Ref<Engine::Label> Text;
    AUTHORED(AnimateTextCounting, Text)

    Protocol _protocol;
};

}  // namespace Slots
