/*
 * Looks up reply headers and converts text to and from the percent-encoded form used in addresses,
 * forms and file URLs.
 */
#include "engine/http/HttpExchange.h"

#include <strings.h>

#include <charconv>

namespace Engine {

std::string HttpReply::Header(std::string_view name) const {
    // The sizes are compared first because strncasecmp looks at no more than the given length and
    // would accept a longer name. The first match wins.
    for (const HttpField& field : headers)
        if (field.name.size() == name.size() && !strncasecmp(field.name.data(), name.data(), name.size()))
            return field.value;
    return {};
}

std::string EscapeUrl(std::string_view text) {
    std::string escaped;
    // The bytes are unsigned, so one above 127 still gives an index from 0 to 15 below. A space is
    // 32, which is 2 * 16 + 0, and becomes "%20".
    for (const unsigned char c : text) {
        const bool isPlain = (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') ||
                             c == '-' || c == '.' || c == '_' || c == '~';
        if (isPlain) {
            escaped += char(c);
            continue;
        }
        escaped += '%';
        escaped += "0123456789ABCDEF"[c >> 4];
        escaped += "0123456789ABCDEF"[c & 15];
    }
    return escaped;
}

std::string UnescapeUrl(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        unsigned char byte = 0;
        const char* const digits = text.data() + i + 1;
        // Both digits must lie inside the text and both must be read: "%4" at the end and "%4G"
        // stay as they are.
        if (text[i] == '%' && i + 2 < text.size() &&
            std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2) {
            plain += char(byte);
            i += 2;
        } else {
            plain += text[i];
        }
    }
    return plain;
}

std::string Escaped(const std::vector<HttpField>& fields) {
    std::string text;
    for (const HttpField& field : fields)
        text += (text.empty() ? "" : "&") + EscapeUrl(field.name) + "=" + EscapeUrl(field.value);
    return text;
}

std::string FileUrl(const std::filesystem::path& path) {
    std::string url = "file://";
    // The root is left out because each part brings its own slash.
    for (const std::filesystem::path& part : std::filesystem::absolute(path).relative_path())
        url += "/" + EscapeUrl(part.string());
    return url;
}

}  // namespace Engine
