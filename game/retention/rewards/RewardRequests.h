#pragma once

#include <functional>
#include <optional>

#include "engine/object/Routine.h"
#include "game/state/rewards/RealWorldRewards.h"

// The game's requests to the rewards service, where players spend their ruror (a currency that they earn by
// playing).
namespace Slots {

using RewardCategories = std::vector<std::shared_ptr<RewardTileCategoryInformation>>;
using RewardHistory = std::vector<std::shared_ptr<RewardTileHistoryElement>>;
using RWRVirtualItems = std::vector<std::shared_ptr<RWRVirtualItem>>;

struct CoordinateStruct {
    float Latitude = 0, Longitude = 0;
};
struct StoreRequestStruct {
    CoordinateStruct Coordinates;
};
struct PurchaseRequestSturct {
    std::string PlayerId;
    std::int32_t ItemId = 0;
    std::string DeviceType, EmailAddress, UserId, PersonToken;
    CoordinateStruct Coordinates;
    std::string RequestId;
};
struct PurchaseHistoryRequestStruct {
    std::string PlayerId, PersonToken;
};
struct RewardRequestEnvelope {  // holds exactly one of the three requests
    std::string Stage = "dev", GameSparksStage = "preview";
    std::shared_ptr<StoreRequestStruct> StoreRequest;
    std::shared_ptr<PurchaseRequestSturct> PurchaseRequest;
    std::shared_ptr<PurchaseHistoryRequestStruct> PurchaseHistoryRequest;
};

struct StoreReponseEnvelope {
    std::string Status;
    std::optional<RewardCategories> StoreCategories;
    Slots::ResolvedGeoLocation ResolvedGeoLocation;
};
struct StorePurchaseResponseEnvelope {
    std::string Result, Message;
    RWRVirtualItems VirtualItems;
};
struct StoreHistroyReponseEnvelope {
    RewardHistory History;
};
struct RewardRequestResponseEnvelope {
    std::shared_ptr<StoreReponseEnvelope> StoreResponse;
    std::shared_ptr<StorePurchaseResponseEnvelope> PurchaseResponse;
    std::shared_ptr<StoreHistroyReponseEnvelope> PurchaseHistoryResponse;
};

namespace RealWorldRewardUtils {

std::string GetURL();
inline std::string GetEnvironmentTag() { return "prod"; }
inline std::string GetGameSparksStage() { return "live"; }
RewardRequestEnvelope GetBasicStoreRequest();

// Each of these routines calls exactly one of its callbacks.
Engine::Routine GetStoreItems(float latitude, float longitude,
                              std::function<void(const StoreReponseEnvelope&)> successCallback,
                              std::function<void(const std::string&, bool isNetworkError)> errorCallback);
Engine::Routine GetItemHistory(std::function<void(RewardHistory)> successCallback,
                               std::function<void(const std::string&)> errorCallback);
// Buys from the location of the last store request. Repeated requests with the same `requestId` are charged
// only once.
Engine::Routine PurchaseItem(
    std::int32_t purchaseId, std::string emailAddress, std::string requestId,
    std::function<void(RWRVirtualItems)> successCallback,
    std::function<void(const std::string&, RWRPurchaseErrorType, bool debited)> errorCallback);

// For developers: a text like "50.1,-5" replaces the position of the device. Returns false if the text is not
// two numbers.
bool OverrideGPSLocation(std::string_view text);
void ClearGPSOveride();

}  // namespace RealWorldRewardUtils
}  // namespace Slots
