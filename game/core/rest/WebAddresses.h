#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/object/Class.h"
#include "engine/object/Object.h"

namespace Slots {

// The addresses of the maker's pages, mailboxes and services, from content/data/WebAddresses.json.
class WebAddresses : public Engine::Asset {
public:
    static std::shared_ptr<WebAddresses> Find();  // all addresses are empty if content has none

    std::string webSite, facebookPage, privacyPolicy, termsOfService, rating;
    std::string appStore;  // "https://store.example"; the page of the game is below it
    std::string supportMail, supportDesk;
    std::string dataProtectionService,
        dataProtectionPortal;  // where players see their data, and manage them
    std::string analyticsCollect, analyticsEngage;
    // Check receipts of purchases.
    std::string zaviruVerification, zaviruSandbox, iosVerification, iosSandbox;
    // The first one ends in a slash.
    std::string rewardsService, rewardsTerms;
    // What this device shows in place of addresses that nobody answers, by how these begin.
    std::map<std::string, std::string> pages;
    std::string contentServer;  // serves the bundles; if empty, the folder that the content build has made

    AUTHORED(WebAddresses, webSite, facebookPage, privacyPolicy, termsOfService, rating, appStore,
             supportMail, supportDesk, dataProtectionService, dataProtectionPortal, analyticsCollect,
             analyticsEngage, zaviruVerification, zaviruSandbox, iosVerification, iosSandbox, rewardsService,
             rewardsTerms, pages, contentServer)
};

}  // namespace Slots
