/*
 * Creates, reads and shortens ids. Text becomes a Guid through Parse, which lowers the case before
 * it checks and stores the characters; the default comparison therefore finds two ids equal even
 * if they were written in different case. Parse reports bad text by an empty result, while the
 * JSON reader and ParseGUID throw.
 */
#include "game/core/text/Guid.h"

#include <boost/algorithm/string/case_conv.hpp>
#include <boost/json.hpp>

#include "game/core/json/LooseValue.h"
#include "game/core/json/Record.h"
#include "services/identity/Guid.h"

namespace Slots {

// The result is used unchecked, so the service must return text that IsGuid accepts.
Guid Guid::NewGuid() { return *Parse(Services::NewGuid()); }

std::optional<Guid> Guid::Parse(std::string_view text) {
    const std::string lower = boost::to_lower_copy(std::string(text));
    if (!Services::IsGuid(lower)) return std::nullopt;
    Guid guid;
    lower.copy(guid._text.data(), guid._text.size());
    return guid;
}

std::string Masked(std::string_view credential) { return std::string(credential.substr(0, 4)) + "..."; }

void JsonForm<Guid>::Read(Guid& id, const boost::json::value& json) {
    const auto read = json.is_string() ? Guid::Parse(json.get_string()) : std::nullopt;
    if (!read) throw JsonError("an id was expected");
    id = *read;
}

Guid GameUtils::ParseGUID(const Dictionary& args, std::string_view key, Guid otherwise) {
    if (!args.contains(key)) return otherwise;
    if (const auto id = Guid::Parse(ParseMember<std::string>(args, key, ""))) return *id;
    throw std::invalid_argument(std::string(key) + " is no GUID");
}

}  // namespace Slots
