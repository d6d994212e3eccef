#pragma once

#include <boost/json/fwd.hpp>

#include <array>
#include <compare>
#include <optional>
#include <string>
#include <string_view>

#include "game/core/json/RecordValue.h"

namespace Slots {

// An id of an application, a player or a session as it travels: 36 characters, in lower case. It begins as
// the empty one, all zeros, which stands for nobody.
class Guid {
public:
    static constexpr std::string_view kEmpty = "00000000-0000-0000-0000-000000000000";

    Guid() { kEmpty.copy(_text.data(), _text.size()); }
    static Guid NewGuid();
    static std::optional<Guid> Parse(std::string_view text);  // in any case; none for something else

    bool IsEmpty() const { return Text() == kEmpty; }
    std::string_view Text() const { return {_text.data(), _text.size()}; }
    operator std::string_view() const { return Text(); }

    friend auto operator<=>(const Guid&, const Guid&) = default;

private:
    std::array<char, kEmpty.size()> _text;
};

// For logs. Who knows the ids of a guest and of his player can play as him, so only their beginning is shown.
std::string Masked(std::string_view credential);

template <>
struct JsonForm<Guid> {
    static void Read(Guid& id, const boost::json::value& json);
    static boost::json::value Write(const Guid& id) { return boost::json::string(id.Text()); }
};

namespace GameUtils {
// A member of data that can be trusted: `otherwise` if it is missing, an error if it is no such id.
Guid ParseGUID(const boost::json::object& args, std::string_view key, Guid otherwise);
}  // namespace GameUtils

}  // namespace Slots
