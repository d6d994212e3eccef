#include "game/identity/CryptoUtils.h"

#include <boost/algorithm/string/join.hpp>
#include <boost/locale/encoding_utf.hpp>

#include "engine/storage/Cryptography.h"

namespace Slots {

// The service computes its signatures from UTF-16 text in little-endian order.
std::string CryptoUtils::GenerateSignature(const std::string& hashKey,
                                           const std::vector<std::string>& content) {
    std::string bytes;
    for (const char16_t unit :
         boost::locale::conv::utf_to_utf<char16_t>(boost::algorithm::join(content, ","))) {
        bytes += char(unit & 0xff);
        bytes += char(unit >> 8);
    }
    return Engine::Base64(Engine::HmacSha256(bytes, hashKey));
}

}  // namespace Slots
