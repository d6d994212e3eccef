#pragma once

#include <boost/describe/enum_to_string.hpp>

#include <string_view>

// The `enableBehavior` of an effect determines when it starts by itself. Each class allows different values,
// but a name means the same everywhere.
//
// The first activation of an object includes all three moments: an effect that starts at two of them then
// runs twice.
namespace Slots {

enum class Moment { Created = 1, Enabled = 2, Started = 4 };

bool StartsAt(std::string_view behavior, Moment moment);

template <class Behavior>
    requires std::is_enum_v<Behavior>
bool StartsAt(Behavior behavior, Moment moment) {
    return StartsAt(boost::describe::enum_to_string(behavior, ""), moment);
}

}  // namespace Slots
