#pragma once

#include <string>
#include <vector>

namespace Slots::CryptoUtils {

// Signs texts with HMAC-SHA256, in Base64. The signature proves to a service that the sender knows the key.
std::string GenerateSignature(const std::string& hashKey, const std::vector<std::string>& content);

}  // namespace Slots::CryptoUtils
