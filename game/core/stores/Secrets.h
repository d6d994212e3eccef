#pragma once

#include <string>

namespace Slots {

// Keys and pass phrases of this installation. The first start makes them up at random and keeps them in the
// file "secrets.json" among the game's files; to work with a service that has its own, put its values there.
// Those of the data store are nobody else's: changed by hand they count as damaged, and come back from the
// copy beside the file. They must appear in no log.
struct Secrets {
    std::string dataStorePassword;  // of the encrypted data store
    std::string dataStoreSalt;      // 8 bytes
    std::string dataStoreMarker;    // 4 characters that mark its file

    std::string backendApiKey;     // 12 letters and digits
    std::string backendApiSecret;  // 32 letters and digits

    std::string identityApplicationId;  // a GUID
    std::string identitySharedKey;      // a GUID
    std::string identityClientSecret;   // 72 bytes

    std::string analyticsKey;   // 32 letters and digits
    std::string supportApiKey;  // likewise

    std::string storeSharedSecret;  // for the app stores' verification services: 32 letters and digits
};

const Secrets& TheSecrets();
void ReloadSecrets();  // as at a new start

}  // namespace Slots
