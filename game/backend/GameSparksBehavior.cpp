/*
 * Ties the backend client to the life of the game. OnStarted describes the device to the platform
 * and then initialises GS with it, and OnFrame drives the platform. Resuming reconnects, quitting
 * disconnects, and destruction shuts GS down. SetPlatform has to come before OnStarted, which
 * otherwise throws.
 */
#include "game/backend/GameSparksBehavior.h"

#include "engine/app/Application.h"
#include "engine/app/Device.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/storage/Files.h"
#include "game/backend/DeviceDescription.h"
#include "game/core/Errors.h"
#include "services/backend/client/GS.h"

namespace Slots {

using Engine::Component;
DESCRIBED(GameSparksBehavior, Component);

// Throws only the first time, because this is called in every frame.
bool GameSparksBehavior::HasPlatform() {
    // Without a platform, the first call sets the flag and goes on to the throw. Later calls
    // return false here, so frames pass without work.
    if (_platform || std::exchange(_isMissingTold, true)) return bool(_platform);
    throw ArgumentNullError("Missing injection of gsKvnPlatform! Model:" + Engine::TheDevice().Model());
}

void GameSparksBehavior::OnStarted() {
    // Added before the platform is checked, so OnPauseChanged has to ask GS itself whether there
    // is one.
    Engine::TheApplication().PauseChanged.Add(this, &GameSparksBehavior::OnPauseChanged);
    Engine::TheApplication().Quitting.Add(this, &GameSparksBehavior::OnQuitting);
    if (!HasPlatform()) return;

    const Engine::Device& device = Engine::TheDevice();
    const KvnOs os = TranslatePlatform(device.Platform());
    _platform->SetDeviceType(device.Type());
    _platform->SetDeviceId(device.UniqueId());
    // The default is used for a value that is not a described enumerator.
    _platform->SetDeviceOS(boost::describe::enum_to_string(os, "UNKNOWN"));
    _platform->SetDeviceStats(DescribeDevice(os));
    _platform->SetPlatform(device.Platform());
    _platform->SetPersistentDataPath(Engine::Files::Persistent().Path());
    Services::GS::Initialise(*_platform);
}

void GameSparksBehavior::OnFrame() {
    if (HasPlatform()) _platform->Update();
}

void GameSparksBehavior::OnPauseChanged(bool paused) {
    if (paused || !Services::GS::HasPlatform()) return;
    try {
        Services::GS::Reconnect();
    } catch (...) {
        Engine::LogCurrentException("reconnecting to GameSparks on resume");
    }
}

void GameSparksBehavior::OnQuitting() { Services::GS::Disconnect(); }

void GameSparksBehavior::OnDestroyed() {
    if (!_platform) return;
    _platform->Update();
    Services::GS::ShutDown();
}

}  // namespace Slots
