#pragma once

#include <boost/json/fwd.hpp>

#include <array>
#include <compare>
#include <optional>
#include <string>
#include <string_view>

#include "game/core/json/RecordValue.h"

namespace Slots {

// The id of an application, a player or a session: 36 characters, in lower case. A new `Guid` is all zeros,
// which stands for nobody.
class Guid {
public:
    static constexpr std::string_view kEmpty = "00000000-0000-0000-0000-000000000000";

    Guid() { kEmpty.copy(_text.data(), _text.size()); }
    static Guid NewGuid();
    static std::optional<Guid> Parse(std::string_view text);  // ignores case; empty if the text is not a GUID

    bool IsEmpty() const { return Text() == kEmpty; }
    std::string_view Text() const { return {_text.data(), _text.size()}; }
    operator std::string_view() const { return Text(); }

    friend auto operator<=>(const Guid&, const Guid&) = default;

private:
    std::array<char, kEmpty.size()> _text;
};

// For logs: shows only the beginning of an id, because anybody who knows the ids of a guest and of the
// guest's player can play as that player.
std::string Masked(std::string_view credential);

template <>
struct JsonForm<Guid> {
    static void Read(Guid& id, const boost::json::value& json);
    static boost::json::value Write(const Guid& id) { return boost::json::string(id.Text()); }
};

namespace GameUtils {
// Returns `otherwise` if the member is missing, and throws if it is not a GUID. For data that can be trusted.
Guid ParseGUID(const boost::json::object& args, std::string_view key, Guid otherwise);
}  // namespace GameUtils

}  // namespace Slots
