/*
 * Looks a behaviour name up in a table of moment bits and tests whether the asked moment is among
 * them.
 */
#include "game/effects/tech_art/StartMoments.h"

namespace Slots {

bool StartsAt(std::string_view behavior, Moment moment) {
    using enum Moment;
    // StartEnable gives 4 | 2 = 6, so Created (1) does not match it.
    static constexpr std::pair<std::string_view, int> kMoments[] = {
        {"OnAwake", int(Created)},
        {"OnEnable", int(Enabled)},
        {"OnStart", int(Started)},
        {"StartEnable", int(Started) | int(Enabled)},
    };
    for (const auto& [name, moments] : kMoments)
        if (name == behavior) return moments & int(moment);
    return false;  // the effect starts only when it is called
}

}  // namespace Slots
