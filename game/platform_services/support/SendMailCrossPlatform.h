#pragma once

#include <string>

// Opens a new e-mail in the player's mail program, where it can be changed before it is sent.
namespace Slots::SendMailCrossPlatform {

void SendEmail(const std::string& subject, const std::string& body, const std::string& email);
std::string MyEscapeURL(const std::string& url);  // writes a space as "%20"

}  // namespace Slots::SendMailCrossPlatform
