#pragma once

#include <memory>
#include <string>

#include "engine/object/Class.h"
#include "engine/object/Object.h"

namespace Slots {

// The maker's pages and mailboxes: content/data/WebAddresses.json.
class WebAddresses : public Engine::Asset {
public:
    static std::shared_ptr<WebAddresses> Find();  // without content all of them are empty

    std::string webSite, facebookPage, privacyPolicy, termsOfService, rating;
    std::string supportMail;
    std::string contentServer;  // of the bundles; empty: the folder that the content build has made

    AUTHORED(WebAddresses, webSite, facebookPage, privacyPolicy, termsOfService, rating, supportMail,
             contentServer)
};

}  // namespace Slots
