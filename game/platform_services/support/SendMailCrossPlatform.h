#pragma once

#include <string>

// Opens the player's mail program with a letter that he may change and send.
namespace Slots::SendMailCrossPlatform {

void SendEmail(const std::string& subject, const std::string& body, const std::string& email);
std::string MyEscapeURL(const std::string& url);  // a blank is "%20"

}  // namespace Slots::SendMailCrossPlatform
