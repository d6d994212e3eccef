/*
 * Writes a running count into the assigned label, either through the protocol's formatter or in
 * the default number format. The base class decides when `Draw` and `Finish` are called.
 */
#include "game/ui/widgets/AnimateTextCounting.h"

#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"

namespace Slots {

DESCRIBED(AnimateTextCounting, CountingLabel);

void AnimateTextCounting::StartAnimating(std::int64_t from, std::int64_t to, float seconds,
                                         Protocol protocol) {
    // Comes before `Count`, which already draws with the new protocol and may even finish.
    _protocol = std::move(protocol);
    Count(from, to, seconds);
}

void AnimateTextCounting::SetInitialValue(std::int64_t value) { Text->SetText(ToText(value, "n0")); }

void AnimateTextCounting::Draw(std::int64_t value) {
    // A protocol may exist only for its end callback, so the formatter is checked separately.
    const bool isWrittenByOther = _protocol && _protocol->onUpdateFormatText;
    if (!isWrittenByOther) return SetInitialValue(value);
    Text->SetText(_protocol->onUpdateFormatText(*Text, std::min(value, ToValue())));
}

void AnimateTextCounting::Finish() {
    // A copy, because the callback may start the next count with another one.
    const Protocol protocol = _protocol;
    if (protocol && protocol->onAnimateTextFinished) protocol->onAnimateTextFinished(*Text);
}

}  // namespace Slots
