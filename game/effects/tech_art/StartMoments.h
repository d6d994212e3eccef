#pragma once

#include <boost/describe/enum_to_string.hpp>

#include <string_view>

// An effect's `enableBehavior` says when it starts by itself. Each class has its own choice of values, and a
// name means the same in all of them.
//
// An object's first activation is all three moments: an effect that starts at two of them runs twice then.
namespace Slots {

enum class Moment { Created = 1, Enabled = 2, Started = 4 };

bool StartsAt(std::string_view behavior, Moment moment);

template <class Behavior>
    requires std::is_enum_v<Behavior>
bool StartsAt(Behavior behavior, Moment moment) {
    return StartsAt(boost::describe::enum_to_string(behavior, ""), moment);
}

}  // namespace Slots
