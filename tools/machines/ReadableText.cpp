/*
 * Turns a JSON value into indented text by recursion: the entries are written first, and their
 * kinds and total length then decide whether they share one line or get a line each.
 */
#include "tools/machines/ReadableText.h"

#include <vector>

#include <fmt/ranges.h>

std::string ReadableText(const boost::json::value& value, int indent) {
    // The JSON library would write 9.5E-1.
    if (value.is_double()) return fmt::format("{:.6g}", value.get_double());
    if (!value.is_structured()) return boost::json::serialize(value);

    std::vector<std::string> entries;
    std::size_t length = 0;
    bool isFlat = true;
    const auto add = [&](const std::string& name, const boost::json::value& inner) {
        entries.push_back(name + ReadableText(inner, indent + 2));
        length += entries.back().size() + 2;
        isFlat = isFlat && !inner.is_structured();
    };
    if (value.is_array())
        for (const auto& entry : value.get_array()) add("", entry);
    else
        for (const auto& [name, entry] : value.get_object()) add("\"" + std::string(name) + "\": ", entry);

    // A flat array stays on one line however long it is; a flat object does so only below 100
    // characters, counting two for the separator after each entry. Empty ones are flat too, and
    // give [] or {}.
    const bool isOneLine = isFlat && (value.is_array() || length < 100);
    const std::string inner = "\n" + std::string(std::size_t(indent) + 2, ' ');
    const std::string end = isOneLine ? "" : "\n" + std::string(std::size_t(indent), ' ');
    const std::string text = fmt::format("{}", fmt::join(entries, isOneLine ? ", " : "," + inner));
    return (value.is_array() ? "[" : "{") + (isOneLine ? "" : inner) + text + end +
           (value.is_array() ? "]" : "}");
}
