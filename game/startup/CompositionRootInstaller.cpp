/*
 * Builds the game's services as soon as the component is created, collects them in one container
 * and hands that to `SlotsGlobalsInjector`. The secrets are read first, because the credentials,
 * the local services and the backend platform are made from them. Later steps read what earlier
 * ones left in the members or in the `LocalServices` component. An exception from any step skips
 * the rest, leaves its reason in the game state and removes the object.
 */
#include "game/startup/CompositionRootInstaller.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/storage/Preferences.h"
#include "game/backend/GameSparksInstaller.h"
#include "game/backend/IKorvanePlatform.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/facebook/FacebookWrapper.h"
#include "game/core/logging/Journal.h"
#include "game/core/logging/VexelTarget.h"
#include "game/core/stores/DataStores.h"
#include "game/core/stores/Secrets.h"
#include "game/core/tasks/AsyncManagerInstaller.h"
#include "game/identity/IdentityInstaller.h"
#include "game/identity/storage/IdentityDataStoreAccess.h"
#include "game/identity/storage/LegacyDataStoreAccess.h"
#include "game/startup/LocalServices.h"
#include "game/startup/SlotsGlobalsInjector.h"
#include "game/startup/loading/StartupController.h"
#include "game/state/GameState.h"
#include "game/store/IIAPStoreManager.h"
#include "game/store/purchase/StoreWiring.h"
#include "services/crash_reports/Crashlytics.h"
#include "services/storage/Database.h"
#include "services/stores/LocalAppStore.h"

namespace Slots {

using Engine::Component;
DESCRIBED(CompositionRootInstaller, Component);

constexpr int kRequestTimeoutSeconds = 30;

void CompositionRootInstaller::OnCreated() {
    // The object must outlive the first scene, since several installers below receive it as the
    // host of their services.
    Engine::TheScenes().KeepAcrossScenes(Host());
    // Logging is set up before the `try`, so the targets are in place when a service fails.
    ConfigureLogging();
    try {
        InstallBindings();
        // Injection comes last, when the container holds every binding.
        Get<SlotsGlobalsInjector>()->Inject(_container);
    } catch (const std::exception& failure) {
        // The cast gives null for other kinds of failure, so the flag is set only if the save
        // comes from a later version.
        TheGameState().SavedGameIsOfLaterVersion = dynamic_cast<const Services::LaterVersion*>(&failure);
        // Failures of the file system also name the path, as in "services/identity.db: Permission
        // denied". The folder that `LocalServices::Start` creates is one possible source.
        if (const auto* closed = dynamic_cast<const std::filesystem::filesystem_error*>(&failure))
            TheGameState().WhySavedGameIsClosed =
                fmt::format("{}: {}", closed->path1().string(), closed->code().message());
        Engine::LogError(std::string("The game's services cannot be made: ") + failure.what());
        Host().SetActive(false);  // no component of this object may start without the services
        Engine::Destroy(&Host());
    }
}

// ---- Logging ----

// Whoever starts the game from an icon sees no console.
struct CrashReportTarget : LogTarget {
    void Write(const LogEvent& logEvent) override {
        Services::Crashlytics::Log(logEvent.message, logEvent.level, logEvent.logger);
    }
};

// Both targets receive events from Warn up to Fatal; lower levels reach neither.
void CompositionRootInstaller::ConfigureLogging() {
    LoggingConfiguration configuration;
    configuration.AddTarget("VexelTarget", std::make_shared<VexelTarget>());
    configuration.AddTarget("CrashReports", std::make_shared<CrashReportTarget>());
    // These names must match those given to `AddTarget` above, because a rule finds its target by
    // name.
    for (const char* target : {"VexelTarget", "CrashReports"})
        configuration.AddRule(LogLevel::Warn, LogLevel::Fatal, target);
    Journal::Initialize(std::make_shared<LogVexel>(), InitJournalDelegate);
    configuration.Install();
    Services::Crashlytics::SetKeyValue("Location", "First");  // a crash is reported from here on
}

// Uses the same lower limit as the rules of the log targets.
void CompositionRootInstaller::InitJournalDelegate() { Journal::SetPrioritiesToLog(Journal::WARNING); }

// ---- The services ----

void CompositionRootInstaller::InstallBindings() {
    // The order matters. The credentials step needs the secrets and starts the local services, the
    // data stores then ask these for a known player, the identity rules take the finished
    // credentials, and the store rules need the app store which that start installed.
    SetUpEnvironment();
    SetUpApplicationCredentialsRules();
    SetUpAsyncRules();
    SetUpDataStoresRules();
    SetUpGameSparksRules();
    SetUpFacebookRules();
    SetUpIdentityRules();
    SetUpIAPRules();
}

void CompositionRootInstaller::SetUpEnvironment() {
    useIapSandbox = false;
    // The secrets are loaded afresh before anything is copied from them.
    ReloadSecrets();
    gameSparksSDKId = TheSecrets().backendApiKey;
    gameSparksSecret = TheSecrets().backendApiSecret;
    // An empty value is logged but does not stop the start; the later steps receive the empty
    // string.
    if (gameSparksSDKId.empty()) Engine::LogError("Invalid gameSparksSDKId: ");
    if (gameSparksSecret.empty()) Engine::LogError("Invalid gameSparksSecret: ");
}

void CompositionRootInstaller::SetUpApplicationCredentialsRules() {
    const Secrets& secrets = TheSecrets();
    // Text that is not a valid id gives a default `Guid` instead of an exception.
    const auto guid = [](const std::string& text) { return Guid::Parse(text).value_or(Guid()); };
    // The order is application id, version, shared key and client secret; `LocalServices::Start`
    // unpacks the fields by position.
    _applicationCredentials = {guid(secrets.identityApplicationId), "1.0.0.0",
                               guid(secrets.identitySharedKey), secrets.identityClientSecret};
    // The component is optional. Without it nothing is started here, and the data store rules go
    // on without a known player.
    if (auto* services = Get<LocalServices>())
        services->Start(_applicationCredentials, gameSparksSDKId, gameSparksSecret);
}

void CompositionRootInstaller::SetUpAsyncRules() {
    AsyncManagerInstaller(AsyncManagerConfiguration(&Host())).InstallBindings(_container);
}

// Gives the person of the saved identity record, or nothing if there is no record; `LookForLosses`
// then checks the persons of the device alone.
static std::optional<std::string> PersonIn(const std::shared_ptr<IApplicationDataStore>& store) {
    const auto record = IdentityDataStoreAccess(store).GetIdentityRecord();
    return record ? std::optional(std::string(record->PersonId.Text())) : std::nullopt;
}

// No older account system exists on this platform. But the services on this machine know its player, too.
void CompositionRootInstaller::SetUpDataStoresRules() {
    const auto store = std::make_shared<AndroidApplicationFileDataStore>(
        DeviceManager::Instance().BundleIdentifier(), "encryptedData", IdentityDataStoreAccess::Check);
    const auto* services = Get<LocalServices>();
    const auto known = services ? services->FindPlayer() : nullptr;
    _container.Bind<IApplicationDataStore>(store);
    // `known` may be null, and is bound even so.
    _container.Bind<ILegacyDataStoreAccess>(known);
    if (services) services->LookForLosses(PersonIn(store));
    // A damaged store counts as a lost account only if the services cannot name the player.
    // Otherwise the ids come back through the legacy access bound above.
    if (store->WasDamaged() && !known) TheGameState().NoteLoss(SavedGameLoss::Account);
    RememberLoss();
}

// Carries a loss over to later starts until the player has been told. The stored number is noted
// first, so that the value written back also takes account of an earlier loss. Nothing is erased
// here: a start that finds no new damage still reports the old one.
void CompositionRootInstaller::RememberLoss() {
    const char* const name = StartupController::kMustTellOfDamage;
    // Zero means that no loss is waiting to be told.
    if (const auto untold = Engine::Preferences::GetInteger(name))
        TheGameState().NoteLoss(SavedGameLoss(untold));
    if (const auto loss = TheGameState().SavedGameLoss; loss != SavedGameLoss::None)
        Engine::Preferences::SetInteger(name, std::int64_t(loss));
    Engine::Preferences::Flush();
}

void CompositionRootInstaller::SetUpGameSparksRules() {
    const auto platform =
        GameSparksInstaller::ComposeDefaultKorvanePlatform(gameSparksSDKId, gameSparksSecret, true);
    // The limit is set before the installer receives the platform.
    platform->SetRequestTimeoutSeconds(kRequestTimeoutSeconds);
    GameSparksInstaller(platform, &Host()).InstallBindings(_container);
}

void CompositionRootInstaller::SetUpFacebookRules() {
    _container.Bind<IFacebookWrapper>(std::make_shared<FacebookWrapper>());
}

void CompositionRootInstaller::SetUpIdentityRules() {
    IdentityInstaller(IdentityConfiguration(_applicationCredentials, false, true, true, &Host()))
        .InstallBindings(_container);
}

// The public key of the local app store is known only where that store is installed. Any other device sells
// nothing.
void CompositionRootInstaller::SetUpIAPRules() {
    // Binds an explicit null, so users of the store manager must expect one. Returning here also
    // keeps the code below from asking a store that is not installed for its key.
    if (!::Services::LocalAppStore::IsInstalled()) return _container.Bind<IIAPStoreManager>(nullptr);
    // The editor's store is accepted only with a test account. Otherwise the exception ends in the
    // `catch` of `OnCreated`, and no other store is chosen instead.
    if (StoreWiring::Chosen.store == StoreWiring::kEditor && !LocalServices::IsTestAccount)
        throw std::runtime_error("--store editor needs the development program: ./play --dev");
    StoreWiring::Chosen.Install(_container, Host(), ::Services::LocalAppStore::OnThisDevice()->PublicKey(),
                                useIapSandbox);
}

}  // namespace Slots
