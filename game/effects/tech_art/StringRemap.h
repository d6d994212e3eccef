#pragma once

#include <boost/describe/class.hpp>

#include <string>

namespace Slots {

// A row of an authored table: a text, and the one that is shown in its place.
struct StringRemap {
    std::string target, remap;
};
BOOST_DESCRIBE_STRUCT(StringRemap, (), (target, remap))

}  // namespace Slots
