/*
 * Checks the platform and its keys, then shares one platform object between the container and a
 * GameSparksBehavior on the persistent object.
 */
#include "game/backend/GameSparksInstaller.h"

#include "engine/scene/SceneObject.h"
#include "game/backend/GameSparksBehavior.h"
#include "game/backend/KorvanePlatform.h"
#include "game/core/Container.h"

namespace Slots {

std::shared_ptr<IKorvanePlatform> GameSparksInstaller::ComposeDefaultKorvanePlatform(std::string apiKey,
                                                                                     std::string apiSecret,
                                                                                     bool isProduction) {
    // Both checks come before the moves, which may leave the strings empty.
    if (apiKey.empty()) throw ArgumentNullError("apiKey");
    if (apiSecret.empty()) throw ArgumentNullError("apiSecret");
    return std::make_shared<KorvanePlatform>(std::move(apiKey), std::move(apiSecret), isProduction);
}

GameSparksInstaller::GameSparksInstaller(std::shared_ptr<IKorvanePlatform> platform,
                                         Engine::SceneObject* persistentObject)
    : _platform(std::move(platform)), _persistentObject(persistentObject) {
    // This has to be the first check, because the next two read the platform. They repeat the
    // checks above, since a platform can also be made in another way.
    if (!_platform) throw ArgumentNullError("configuration ", "platformProperties properties cannot be null");
    if (_platform->ApiKey().empty()) throw ArgumentError("configuration.ApiKey properties cannot be null");
    if (_platform->ApiSecret().empty())
        throw ArgumentError("configuration.ApiSecret properties cannot be null");
    if (!_persistentObject) throw ArgumentNullError("persistentObject");
}

void GameSparksInstaller::InstallBindings(Container& container) {
    container.Bind<IKorvanePlatform>(_platform);
    // The behavior gets the object that was bound above, so whoever resolves IKorvanePlatform uses
    // the one that is updated in each frame.
    _persistentObject->Add<GameSparksBehavior>().SetPlatform(_platform);
}

}  // namespace Slots
