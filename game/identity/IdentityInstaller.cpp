/*
 * Binds the identity services in sequence: session and data stores, the three API clients, the
 * optional Facebook and GameSparks services, then the token handler and the managers. Constructor
 * arguments are looked up in the container at the moment of construction, so the order matters: a
 * service that is bound later would arrive as null. A binding that the game made beforehand stays,
 * and the services built afterwards receive that one.
 */
#include "game/identity/IdentityInstaller.h"

#include "engine/scene/SceneObject.h"
#include "game/backend/IKorvanePlatform.h"
#include "game/core/Container.h"
#include "game/core/facebook/IFacebookWrapper.h"
#include "game/core/stores/IDataStore.h"
#include "game/core/tasks/VexelSafeAsyncManager.h"
#include "game/identity/AccountManager.h"
#include "game/identity/AccountServiceAccess.h"
#include "game/identity/AuthorizationManager.h"
#include "game/identity/FacebookAccess.h"
#include "game/identity/GameSparksAccess.h"
#include "game/identity/IdentityBroadcaster.h"
#include "game/identity/IdentityTokenHandler.h"
#include "game/identity/SessionManager.h"
#include "game/identity/storage/DataStoreHandler.h"
#include "game/identity/storage/IdentityDataStoreAccess.h"
#include "game/identity/storage/LegacyDataStoreAccess.h"

namespace Slots {
namespace {

// Converts to any service that a constructor takes: the container's service, or null if there is none.
struct AnyService {
    // The compiler deduces Interface from the parameter being filled, so one object can stand for
    // several different arguments.
    template <class Interface>
    operator std::shared_ptr<Interface>() const {
        return container.IsBound<Interface>() ? container.Resolve<Interface>() : nullptr;
    }
    // A reference, so this object must not outlive the container.
    const Container& container;
};

// Binds an implementation, unless the game has bound its own.
template <class Interface, class Implementation, class... Parts>
void Bind(Container& container, Parts&&... parts) {
    // The check comes before make_shared, so an implementation that the game has replaced is not
    // even constructed.
    if (!container.IsBound<Interface>())
        container.Bind<Interface>(std::make_shared<Implementation>(std::forward<Parts>(parts)...));
}

}  // namespace

void IdentityInstaller::InstallBindings(Container& container) {
    // Runs before the pointers in the configuration are dereferenced below.
    _configuration.Validate();
    const AnyService any{container};

    Bind<ISessionManager, SessionManager>(container);
    _configuration.PersistentObjectToAttachComponent->Add<SessionBehavior>().SetSessionManager(any);

    // The older account system has no accounts on this platform.
    if (!container.IsBound<ILegacyDataStoreAccess>()) container.Bind<ILegacyDataStoreAccess>(nullptr);
    Bind<IIdentityDataStoreAccess, IdentityDataStoreAccess>(container, any, any);
    Bind<IDataStoreHandler, DataStoreHandler>(container, any, any);

    // One client, with one address and one timeout, is shared by the three APIs.
    const auto transport = std::make_shared<const RestServiceClient>(_configuration.IdentityUri,
                                                                     _configuration.ApiTimeOutMilliseconds);
    Bind<IApplicationTokenApi, ApplicationTokenApi>(container, transport);
    Bind<IPersonTokenApi, PersonTokenApi>(container, transport);
    Bind<IPersonApi, PersonApi>(container, transport);

    if (_configuration.FacebookEnabled)
        Bind<IFacebookAccess, FacebookAccess>(
            container, any, false, std::vector<std::string>{"public_profile", "email", "user_friends"});
    // When this is off and the game has bound no IGameSparksAccess itself, the token handler gets
    // null for it, which its constructor accepts.
    if (_configuration.GameSparksEnabled) {
        Bind<IGameSparksWrapper, GameSparksWrapper>(container);
        Bind<IGameSparksAccess, GameSparksAccess>(container, any, any, any, any);
    }

    Bind<IIdentityBroadcaster, IdentityBroadcaster>(container, any);
    Bind<IAuthorizationServiceAccess, AuthorizationServiceAccess>(container, any, any,
                                                                  *_configuration.ApplicationCredentials);
    // The first three arguments must be bound by now, because the constructor throws
    // ArgumentNullError if one of them is null.
    Bind<IIdentityTokenHandler, IdentityTokenHandler>(container, any, any, any, any);
    Bind<IAuthorizationManager, AuthorizationManager>(container, any, any, any, any, any, any);
    Bind<IAccountServiceAccess, AccountServiceAccess>(container, any, any, any);
    Bind<IAccountManager, AccountManager>(container, any, any, any, any, any, any, any);
}

}  // namespace Slots
