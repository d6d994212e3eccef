#include "game/retention/rewards/RewardRequests.h"

#include "engine/http/Http.h"
#include "engine/object/Log.h"
#include "engine/object/OfThisRun.h"
#include "engine/tasks/WorkerPool.h"
#include "game/core/json/JSON.h"
#include "game/core/json/RecordType.h"
#include "game/core/rest/IAuthorizationManager.h"
#include "game/core/rest/WebAddresses.h"
#include "game/core/text/Parse.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/player/IAccountManager.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

RECORD(CoordinateStruct, (), (Latitude, Longitude));
RECORD(StoreRequestStruct, (), (Coordinates));
RECORD(PurchaseRequestSturct, (),
       (PlayerId, ItemId, DeviceType, EmailAddress, UserId, PersonToken, Coordinates, RequestId));
RECORD(PurchaseHistoryRequestStruct, (), (PlayerId, PersonToken));
RECORD(RewardRequestEnvelope, (),
       (Stage, GameSparksStage, StoreRequest, PurchaseRequest, PurchaseHistoryRequest));

RECORD(StoreReponseEnvelope, (), (Status, StoreCategories, ResolvedGeoLocation));
RECORD(StorePurchaseResponseEnvelope, (), (Result, Message, VirtualItems));
RECORD(StoreHistroyReponseEnvelope, (), (History));
RECORD(RewardRequestResponseEnvelope, (), (StoreResponse, PurchaseResponse, PurchaseHistoryResponse));

namespace RealWorldRewardUtils {
namespace {

constexpr std::chrono::seconds kPatience(20);  // short, because the player waits behind a loading indicator

auto& fakeCoordinates = Engine::OfThisRun<std::optional<CoordinateStruct>>();
auto& previousCoordinates = Engine::OfThisRun<CoordinateStruct>();

std::string PlayerId() {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    return player ? player->userId : "";
}

// Runs on a worker thread, because the player's token may have to be fetched first.
Engine::Task<Engine::HttpReply> Post(RewardRequestEnvelope envelope) {
    const TokenProvider token =
        SlotsGlobals::AuthorizationManagerInstance->WayToEnsureAuthorizedPersonToken();
    return Engine::WorkerPool::Run([envelope, token, url = GetURL()]() -> Engine::HttpReply {
        try {
            if (envelope.PurchaseRequest) envelope.PurchaseRequest->PersonToken = token();
            if (envelope.PurchaseHistoryRequest) envelope.PurchaseHistoryRequest->PersonToken = token();
        } catch (const std::exception&) {
            return {.outcome = Engine::HttpReply::kFailed, .error = "The player could not be identified"};
        }
        return Engine::Http::Send({.method = "POST",
                                   .url = url,
                                   .body = ToJson(envelope),
                                   .contentType = "application/json",
                                   .timeOut = kPatience});
    });
}

std::optional<std::string> FailureOf(const Engine::HttpReply& reply) {
    if (reply.IsSuccess()) return std::nullopt;
    std::string error = reply.status ? std::to_string(reply.status) + " " + reply.statusText : reply.error;
    Engine::LogWarning("The rewards service: " + error);
    return error;
}

RewardRequestResponseEnvelope ResponsesIn(const Engine::HttpReply& reply) {
    return JSON::GetTemplatedTypeForJson<RewardRequestResponseEnvelope>(reply.body)
        .value_or(RewardRequestResponseEnvelope());
}

template <class List>
List WithoutGaps(List list) {
    std::erase(list, nullptr);
    return list;
}

}  // namespace

std::string GetURL() { return WebAddresses::Find()->rewardsService + GetEnvironmentTag(); }

RewardRequestEnvelope GetBasicStoreRequest() {
    RewardRequestEnvelope envelope;
    envelope.Stage = GetEnvironmentTag();
    envelope.GameSparksStage = GetGameSparksStage();
    return envelope;
}

Engine::Routine GetStoreItems(float latitude, float longitude,
                              std::function<void(const StoreReponseEnvelope&)> successCallback,
                              std::function<void(const std::string&, bool)> errorCallback) {
    previousCoordinates = fakeCoordinates.value_or(CoordinateStruct{latitude, longitude});
    RewardRequestEnvelope envelope = GetBasicStoreRequest();
    envelope.StoreRequest = std::make_shared<StoreRequestStruct>(previousCoordinates);
    const Engine::HttpReply reply = co_await Post(envelope);
    if (const auto failure = FailureOf(reply)) co_return errorCallback(*failure, true);
    const auto store = ResponsesIn(reply).StoreResponse;
    if (!store) co_return errorCallback("No store response", true);

    currentLocation = store->ResolvedGeoLocation;
    const std::string& status = store->Status;
    const bool isKnown =
        status == "Success" || status == "UnavailableLocation" || status == "InvalidCoordinates";
    if (!isKnown) Engine::LogWarning("Unexpected geolocation status:" + status);
    IsLocationValid = isKnown ? status == "Success" : store->StoreCategories.has_value();
    if (!IsLocationValid)
        co_return errorCallback("Invalid Location " + status, status == "InvalidCoordinates");

    store->StoreCategories = WithoutGaps(store->StoreCategories.value_or(RewardCategories()));
    for (const auto& category : *store->StoreCategories) category->Items = WithoutGaps(category->Items);
    successCallback(*store);
}

Engine::Routine GetItemHistory(std::function<void(RewardHistory)> successCallback,
                               std::function<void(const std::string&)> errorCallback) {
    RewardRequestEnvelope envelope = GetBasicStoreRequest();
    envelope.PurchaseHistoryRequest = std::make_shared<PurchaseHistoryRequestStruct>(PlayerId(), "");
    const Engine::HttpReply reply = co_await Post(envelope);
    if (const auto failure = FailureOf(reply)) co_return errorCallback(*failure);
    const auto response = ResponsesIn(reply).PurchaseHistoryResponse;
    if (!response) co_return errorCallback("Did not get a response");
    successCallback(WithoutGaps(response->History));
}

Engine::Routine PurchaseItem(
    std::int32_t purchaseId, std::string emailAddress, std::string requestId,
    std::function<void(RWRVirtualItems)> successCallback,
    std::function<void(const std::string&, RWRPurchaseErrorType, bool)> errorCallback) {
    using enum RWRPurchaseErrorType;
    Overlays::ShowLoadingIndicatorOverlay();
    RewardRequestEnvelope envelope = GetBasicStoreRequest();
    envelope.PurchaseRequest = std::make_shared<PurchaseRequestSturct>(
        PurchaseRequestSturct{.PlayerId = PlayerId(),
                              .ItemId = purchaseId,
                              .DeviceType = "Android",
                              .EmailAddress = std::move(emailAddress),
                              .UserId = std::string(SlotsGlobals::AccountManagerInstance->PersonId().Text()),
                              .PersonToken = {},
                              .Coordinates = fakeCoordinates.value_or(previousCoordinates),
                              .RequestId = std::move(requestId)});
    const Engine::HttpReply reply = co_await Post(envelope);
    Overlays::HideLoadingIndicatorOverlay();

    if (const auto failure = FailureOf(reply)) co_return errorCallback(*failure, CONNECTION_ERROR, false);
    const auto response = ResponsesIn(reply).PurchaseResponse;
    if (!response) co_return errorCallback("Did not get a response", CONNECTION_ERROR, false);
    if (response->Result == "Success") co_return successCallback(WithoutGaps(response->VirtualItems));
    if (response->Result == "Error") co_return errorCallback(response->Message, ERROR_CHARGED, true);
    errorCallback(response->Message,
                  response->Result == "PurchaseLimit" ? ERROR_PURCHASE_LIMIT : ERROR_NO_CHARGE, false);
}

bool OverrideGPSLocation(std::string_view text) {
    const auto comma = text.find(',');
    if (comma == std::string_view::npos || comma != text.rfind(',')) return false;
    const auto latitude = ParseNumber<float>(text.substr(0, comma));
    const auto longitude = ParseNumber<float>(text.substr(comma + 1));
    if (!latitude || !longitude) return false;
    fakeCoordinates = {*latitude, *longitude};
    return true;
}

void ClearGPSOveride() { fakeCoordinates.reset(); }

}  // namespace RealWorldRewardUtils
}  // namespace Slots
