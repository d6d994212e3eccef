/*
 * Gives the game one place to reach the backend's data, behind interfaces. `Instance` returns the
 * repository of this run, and each getter creates its implementation through `Made` at the first
 * call and returns the same object afterwards. Exchanging an implementation therefore touches only
 * its getter and its include here.
 */
#include "game/backend/data_retrieval/ExternalDataRepository.h"

#include "engine/object/OfThisRun.h"
#include "game/backend/data_retrieval/GameSparksClubAccess.h"
#include "game/backend/data_retrieval/GameSparksClubSettings.h"
#include "game/backend/data_retrieval/GameSparksInboxAccess.h"
#include "game/backend/data_retrieval/GameSparksLobbyInformation.h"
#include "game/backend/data_retrieval/GameSparksPlayerInformation.h"
#include "game/backend/data_retrieval/GameSparksSocialAccess.h"
#include "game/backend/data_retrieval/GameSparksStoreInformation.h"
#include "game/backend/data_retrieval/GameSparksVideoForVirtualCurrencyInformation.h"

namespace Slots {
namespace {

// The getter names `Implementation`, and `Interface` follows from the member. No lock is taken, so
// the first call for a member must not run on two threads at once. A constructor must not ask for
// its own getter either: `single` is still empty then, and the calls would recurse.
template <class Implementation, class Interface>
Interface& Made(std::unique_ptr<Interface>& single) {
    if (!single) single = std::make_unique<Implementation>();
    return *single;
}

}  // namespace

ExternalDataRepository::ExternalDataRepository() = default;
// Destroying the `unique_ptr` members needs the complete types, which the includes above bring in.
ExternalDataRepository::~ExternalDataRepository() = default;

ExternalDataRepository& ExternalDataRepository::Instance() {
    static auto& repository = Engine::OfThisRun<ExternalDataRepository>();
    return repository;
}

ILobbyInformation& ExternalDataRepository::LobbyInformation() {
    return Made<GameSparksLobbyInformation>(_lobbyInformation);
}
IPlayerInformation& ExternalDataRepository::PlayerInformation() {
    return Made<GameSparksPlayerInformation>(_playerInformation);
}
IVideoForVirtualCurrencyInformation& ExternalDataRepository::VideoForVirtualCurrencyInformation() {
    return Made<GameSparksVideoForVirtualCurrencyInformation>(_videoForVirtualCurrencyInformation);
}
IClubSettings& ExternalDataRepository::ClubSettings() { return Made<GameSparksClubSettings>(_clubSettings); }
IClubsAccess& ExternalDataRepository::ClubsAccess() { return Made<GameSparksClubAccess>(_clubsAccess); }
IStoreInformation& ExternalDataRepository::StoreInformation() {
    return Made<GameSparksStoreInformation>(_storeInformation);
}
IInboxAccess& ExternalDataRepository::InboxAccess() { return Made<GameSparksInboxAccess>(_inboxAccess); }
ISocialAccess& ExternalDataRepository::SocialAccess() { return Made<GameSparksSocialAccess>(_socialAccess); }

}  // namespace Slots
