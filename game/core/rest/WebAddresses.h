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
    std::string appStore;  // "https://store.example": the game's page lies below it
    std::string supportMail, supportDesk;
    std::string dataProtectionService,
        dataProtectionPortal;  // where the player's data are managed, and shown to him
    std::string analyticsCollect, analyticsEngage;
    std::string zaviruVerification, zaviruSandbox, iosVerification, iosSandbox;  // vouch for receipts
    std::string rewardsService, rewardsTerms;                                    // the first ends in a slash
    std::string contentServer;  // of the bundles; empty: the folder that the content build has made

    AUTHORED(WebAddresses, webSite, facebookPage, privacyPolicy, termsOfService, rating, appStore,
             supportMail, supportDesk, dataProtectionService, dataProtectionPortal, analyticsCollect,
             analyticsEngage, zaviruVerification, zaviruSandbox, iosVerification, iosSandbox, rewardsService,
             rewardsTerms, contentServer)
};

}  // namespace Slots
