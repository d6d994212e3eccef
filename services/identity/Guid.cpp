/*
 * Makes ids from 16 random bytes, and checks whether a text has their shape of 32 hexadecimal
 * digits and four hyphens.
 */
#include "services/identity/Guid.h"

#include "engine/storage/Cryptography.h"

namespace Services {

std::string NewGuid() {
    std::string bytes = Engine::RandomBytes(16);
    bytes[6] = char((bytes[6] & 0x0f) | 0x40);  // marks it as a random id
    // The top two bits become 10, so 0xff turns into 0xbf.
    bytes[8] = char((bytes[8] & 0x3f) | 0x80);
    std::string text = Engine::Hexadecimal(bytes);
    // Each position counts the hyphens put in before it, so the order must stay ascending.
    for (const std::size_t at : {8, 13, 18, 23}) text.insert(at, 1, '-');
    return text;
}

bool IsGuid(std::string_view text) {
    if (text.size() != 36) return false;
    for (std::size_t at = 0; at < text.size(); ++at) {
        const char letter = text[at];
        const bool isDigit = (letter >= '0' && letter <= '9') || (letter >= 'a' && letter <= 'f');
        const bool isHyphen = at == 8 || at == 13 || at == 18 || at == 23;
        if (isHyphen ? letter != '-' : !isDigit) return false;
    }
    return true;
}

}  // namespace Services
