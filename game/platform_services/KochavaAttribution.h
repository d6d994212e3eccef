#pragma once

#include <memory>
#include <string>

// The attribution service's data about an installation: which advertisement has led to it.
namespace Slots {

struct InstallMeta {
    std::string DeviceId;
};
struct Install {
    std::shared_ptr<InstallMeta> Meta;
};

struct KochavaAttribution {
    std::shared_ptr<Slots::Install> Install;
    std::string AttributionAction;  // "install"
    std::string Id, DateProcessed, Identifiers, IdType, InstallCreative, Network, Date, Campaign, Creative,
        AgencyNetworkId, InstallMatchedBy, CampaignId, Tier, Price, SiteId, AttributionPrompt, Country,
        KoClickId, InstallNetwork, DeviceVer, InstallCampaign, InstallSite, Tracker;
};

}  // namespace Slots
