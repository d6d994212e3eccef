#pragma once

#include <boost/describe/class.hpp>

#include <string>

namespace Slots {

// An entry of an authored table: a text, and its replacement.
struct StringRemap {
    std::string target, remap;
};
BOOST_DESCRIBE_STRUCT(StringRemap, (), (target, remap))

}  // namespace Slots
