#pragma once

#include <string>
#include <vector>

namespace Slots::CryptoUtils {

// Proves to a service that whoever sent these texts has the key: HMAC-SHA256, in Base64.
std::string GenerateSignature(const std::string& hashKey, const std::vector<std::string>& content);

}  // namespace Slots::CryptoUtils
