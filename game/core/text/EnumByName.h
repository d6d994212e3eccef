#pragma once

#include <boost/algorithm/string/predicate.hpp>
#include <boost/describe/enumerators.hpp>
#include <boost/mp11/algorithm.hpp>

#include <optional>
#include <string_view>

namespace Slots {

// Finds an enumerator by its name, ignoring case, because configurations write names in any case.
template <class Enumeration>
std::optional<Enumeration> EnumByName(std::string_view name) {
    std::optional<Enumeration> found;
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<Enumeration>>([&](auto member) {
        if (!found && boost::iequals(name, member.name, std::locale::classic())) found = member.value;
    });
    return found;
}

}  // namespace Slots
