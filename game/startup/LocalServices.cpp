/*
 * Runs the servers of the game inside its own process. `Start` creates each service, keeps its
 * data in the "services" folder and registers it under the address or SDK through which the game
 * reaches it. The identity service comes first, because the backend and the data protection
 * service use its mint. `Start` must be done before `FindPlayer`, `LookForLosses` or the routine
 * that drives the backend, since they use `_identity` and `_backend` without a check.
 * `OnDestroyed` withdraws the registrations.
 */
#include "game/startup/LocalServices.h"

#include "engine/app/Application.h"
#include "engine/app/Device.h"
#include "engine/http/Http.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/rest/WebAddresses.h"
#include "game/core/stores/Secrets.h"
#include "game/identity/IdentityConfiguration.h"
#include "game/identity/storage/LegacyDataStoreAccess.h"
#include "game/state/GameState.h"
#include "services/backend/LocalBackend.h"
#include "services/data_protection/DataProtectionService.h"
#include "services/identity/IdentityService.h"
#include "services/location/LocalLocation.h"
#include "services/rewards/RewardsService.h"
#include "services/social/FacebookPeople.h"
#include "services/social/LocalFacebook.h"
#include "services/stores/LocalAppStore.h"
#include "services/stores/VerificationService.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LocalServices, Component);

namespace {

// Answers like the older account system, from which the game takes the ids of a player whom it does not know.
class KnownPlayer : public ILegacyDataStoreAccess {
public:
    KnownPlayer(std::optional<Guid> guest, std::optional<Guid> person) : _guest(guest), _person(person) {}

    std::optional<Guid> GetApplicationGuestId() override { return _guest; }
    std::optional<Guid> GetApplicationPersonId() override { return _person; }
    // Only the ids of this application are known, so the shared pair is always absent.
    std::optional<Guid> GetSharedGuestId() override { return std::nullopt; }
    std::optional<Guid> GetSharedPersonId() override { return std::nullopt; }

private:
    std::optional<Guid> _guest, _person;
};

// Gives one entry for each guest of the device. Two guests of the same person yield that person
// twice.
std::vector<std::string> PersonsOf(Services::IdentityService& identity) {
    std::vector<std::string> persons;
    for (auto& guest : identity.GuestsOfDevice()) persons.push_back(std::move(guest.person));
    return persons;
}

}  // namespace

// Defaulted here, where the included headers complete the service types; a `std::unique_ptr` needs
// the complete type to delete its object.
LocalServices::~LocalServices() = default;

// Searches the world on each call and throws if the component is not there, so callers never have
// to test for null.
LocalServices& LocalServices::Instance() {
    if (auto* services = Engine::TheWorld().FindComponent<LocalServices>()) return *services;
    throw std::runtime_error("the services do not run on this machine");
}

void LocalServices::Start(const ApplicationCredentials& identity, const std::string& apiKey,
                          const std::string& apiSecret) {
    const Engine::Folder books = Engine::Files::Persistent().Below("services");
    // The folder must exist before a service opens its book in it. A failure throws a
    // `filesystem_error`, from which `CompositionRootInstaller` takes the path for its message.
    std::filesystem::create_directories(books.Path());

    const auto& [applicationId, semanticVersion, sharedKey, clientSecret] = identity;
    // Ownership is shared: the HTTP registration and the unlinking callback below hold this
    // service, too.
    _identity = std::make_shared<Services::IdentityService>(
        books.PathOf("identity.db"),
        Services::GameCredentials{std::string(applicationId.Text()), semanticVersion,
                                  std::string(sharedKey.Text()), clientSecret});
    Engine::Http::Serve(IdentityConfiguration::DefaultUriPathString, _identity);

    // `book` is data that changes on this device, while `offers` is a folder of the game's
    // content, which the Facebook, store and rewards services use as well.
    Services::BackendSettings settings;
    settings.book = books.PathOf("accounts.db");
    settings.offers = Engine::TheApplication().ContentFolder() / "backend";
    // Each start draws a new seed, so the backend's random sequence is not tied to that of the
    // last run.
    settings.seed = Engine::Random()();
    settings.firstCoins = FirstCoins;
    settings.firstLevel = FirstLevel;
    settings.isTestAccount = IsTestAccount;
    settings.apiKey = apiKey;
    settings.apiSecret = apiSecret;
    _backend = std::make_unique<Services::LocalBackend>(settings, _identity->Mint());
    // Lets the backend undo a Facebook link in the identity service. The lambda captures a shared
    // pointer instead of `this`, so the service lives as long as the callback.
    _backend->SetUnlinking(
        [identity = _identity](const std::string& person) { identity->UnlinkFacebook(person); });
    Services::GS::ConnectThrough(_backend->Lines());

    // The address is kept in a member because `OnDestroyed` must withdraw exactly the one that was
    // registered.
    _dataProtectionAddress = WebAddresses::Find()->dataProtectionService;
    Engine::Http::Serve(_dataProtectionAddress,
                        std::make_shared<Services::DataProtectionService>(
                            books.PathOf("data_protection.json"), _identity->Mint(),
                            Engine::Files::Persistent().PathOf("My Data.txt"), _backend->Errands()));

    _facebook = std::make_shared<Services::LocalFacebook>(settings.offers / "facebook.json",
                                                          books.PathOf("facebook.json"));
    // The identity service and the backend get the same lookup, so a token leads both to the same
    // Facebook user.
    const auto findUser = [facebook = _facebook](const std::string& token) {
        return facebook->FindUser(token);
    };
    _identity->SetFacebook(findUser);
    _backend->SetFacebook(findUser);
    Services::FacebookSdk::ConnectTo(_facebook);
    // The object that serves the SDK also answers the web requests, so both see the same people.
    Engine::Http::Serve(std::string(Services::FacebookPeople::kGraphAddress), _facebook);

    const auto appStore = std::make_shared<Services::LocalAppStore>(
        books.PathOf("app_store.db"), settings.offers / "store.json",
        DeviceManager::Instance().BundleIdentifier());
    // From here on the store is found through the static calls, which `LookForLosses` and the
    // installer's store rules rely on.
    Services::LocalAppStore::Install(appStore);
    const auto addresses = WebAddresses::Find();
    _verificationAddresses = {addresses->zaviruVerification, addresses->zaviruSandbox,
                              addresses->iosVerification, addresses->iosSandbox};
    const auto verification =
        std::make_shared<Services::VerificationService>(appStore, TheSecrets().storeSharedSecret);
    // All four addresses, sandbox or not, lead to one service, and thus to the same app store.
    for (const std::string& address : _verificationAddresses) Engine::Http::Serve(address, verification);

    _rewardsAddress = addresses->rewardsService;
    _rewards = std::make_shared<Services::RewardsService>(_rewardsAddress, settings.offers / "pictures",
                                                          _backend->Errands());
    Engine::Http::Serve(_rewardsAddress, _rewards);
    Services::LocalLocation::OnThisDevice().KeepPermissionIn(books.PathOf("location_permission"));
}

// Compares the books of the services with each other and notes in the game state what is missing.
// `player` is the person in the game's own saved record, if it has one.
void LocalServices::LookForLosses(std::optional<std::string> player) const {
    const auto appStore = Services::LocalAppStore::OnThisDevice();
    // Orders that the store still lists but whose booking the backend has lost are held again,
    // before the backend's bookings are used for the check of purchases below.
    for (const Services::AppStoreOrder& order : appStore->Ledger())
        if (_backend->HasLostBookingOf(order)) appStore->HoldAgain(order);

    std::vector<std::string> players = PersonsOf(*_identity);
    // The saved player may already be among the guests' persons; the list is not cleared of
    // duplicates.
    if (player) players.push_back(*player);
    // A lost account hides lost rows, so at most one of these two is noted. Purchases are checked
    // separately: a lost account with lost orders gives two notes, `Account` and then `Purchases`.
    if (_backend->HasLostAccountOf(players))
        TheGameState().NoteLoss(SavedGameLoss::Account);
    else if (_backend->HasLostRows())
        TheGameState().NoteLoss(SavedGameLoss::Part);
    if (appStore->MayHaveLostOrders(_backend->BookedOrders()))
        TheGameState().NoteLoss(SavedGameLoss::Purchases);
}

// Picks the person with the newest account among the guests of this device, then the first guest
// who belongs to that person. With guests g1 of p1 and g2 of p2, and p2 the newest, the answer
// holds g2 and p2. The result is null if the device is unknown or no guest matches.
std::shared_ptr<ILegacyDataStoreAccess> LocalServices::FindPlayer() const {
    if (!_identity->KnowsDevice(Engine::TheDevice().UniqueId())) return nullptr;
    const std::string player = _backend->NewestAccountOf(PersonsOf(*_identity));
    for (const auto& guest : _identity->GuestsOfDevice())
        if (guest.person == player)
            return std::make_shared<KnownPlayer>(Guid::Parse(guest.id), Guid::Parse(player));
    return nullptr;
}

void LocalServices::OnStarted() {
    Engine::TheApplication().PauseChanged.Add(this, &LocalServices::OnPauseChanged);
    StartRoutine(LetTheTownLive());
}

Engine::Routine LocalServices::LetTheTownLive() {
    constexpr double kPause = 5;  // seconds
    // The wait stands in the loop's step, so the backend runs once immediately and then after each
    // pause of five seconds. The routine has no end of its own.
    for (;; co_await Engine::Seconds(kPause)) _backend->GoOn();
}

// The device may end a paused game without notice. Then damage in the log would cost what it has.
void LocalServices::OnPauseChanged(bool paused) {
    // Only the change to paused empties the log; resuming does nothing.
    if (paused) _backend->EmptyLog();
}

// Replaces what `Start` registered with null or empty connections, so that no address or SDK still
// leads to these services. A new registration in `Start` needs its counterpart here.
void LocalServices::OnDestroyed() {
    Engine::Http::Serve(_rewardsAddress, nullptr);
    for (const std::string& address : _verificationAddresses) Engine::Http::Serve(address, nullptr);
    Services::LocalAppStore::Install(nullptr);
    Services::FacebookSdk::ConnectTo(nullptr);
    Engine::Http::Serve(std::string(Services::FacebookPeople::kGraphAddress), nullptr);
    // The lines came from `_backend`, which belongs to this component, so they must not stay in
    // use after it.
    Services::GS::ConnectThrough({});
    Engine::Http::Serve(_dataProtectionAddress, nullptr);
    Engine::Http::Serve(IdentityConfiguration::DefaultUriPathString, nullptr);
}

}  // namespace Slots
