#pragma once

#include <string>

namespace Slots {

// Keys and pass phrases of this installation. The first start makes them up at random and keeps them in
// "secrets.json" among the game's files. To use a service that has keys of its own, write them into that
// file. The secrets of the data store must not be edited: a changed value counts as damaged, and is restored
// from the copy beside the file. No secret may appear in a log.
struct Secrets {
    std::string dataStorePassword;  // encrypts the data store
    std::string dataStoreSalt;      // 8 bytes
    std::string dataStoreMarker;    // 4 characters that identify the data store's file

    std::string backendApiKey;     // 12 letters and digits
    std::string backendApiSecret;  // 32 letters and digits

    std::string identityApplicationId;  // a GUID
    std::string identitySharedKey;      // a GUID
    std::string identityClientSecret;   // 72 bytes

    std::string analyticsKey;   // 32 letters and digits
    std::string supportApiKey;  // 32 letters and digits

    // For the services that check receipts of the app stores: 32 letters and digits.
    std::string storeSharedSecret;
};

const Secrets& TheSecrets();
void ReloadSecrets();  // reads them anew, as a new start of the game would

}  // namespace Slots
