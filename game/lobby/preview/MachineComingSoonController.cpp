/*
 * Fills and closes the window that announces a machine. Show sets the picture first and then, for
 * a promised tile whose league perk is configured, replaces the authored title and text. The back
 * key is polled on each frame and ends in CloseWindow, which destroys the host object.
 */
#include "game/lobby/preview/MachineComingSoonController.h"

#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/core/content/BundleManager.h"
#include "game/core/text/Format.h"
#include "game/lobby/tiles/LobbyTileInformation.h"
#include "game/lobby/tiles/TileBundles.h"
#include "game/state/social/LeagueConfig.h"
#include "game/state/social/LeagueRecords.h"
#include "game/ui/dialogs/OverlayManager.h"

namespace Slots {

using Engine::Component;
DESCRIBED(MachineComingSoonController, Component);

void MachineComingSoonController::Show(const LobbyTileInformation& tile) {
    // A link may lead here before the machine's tile has loaded its picture.
    const auto picture = BundleManager::Instance()->LoadAsset<Engine::Picture>(
        TileBundles::OfShortTile(tile.MachineId).front(), tile.MachineId + "/Lobby/ShortTile", false);
    // Without a picture the event is not raised either, so the window keeps its authored look.
    if (picture) {
        _machinePicture->SetPicture(picture);
        _machineShown();
    }
    const LeagueConfig* leagues = LeagueConfig::Instance();
    const auto perk =
        leagues ? leagues->GetLeagueTierDataForPerk(LeaguePerk::LEAGUE_PERK_GOLD_EARLY_ACCESS) : std::nullopt;
    if (!tile.IsPromised() || !perk) return;
    _titleText->SetText(_promisedTitle);
    // The star index counts from zero, so index 2 is shown as 3. A tile without a banner moment
    // falls back to a default Instant.
    _text->SetText(Format(_promisedText, perk->LeagueTierData.Name, perk->LeagueStarIndex + 1,
                          ToLocal(tile.BannerMoment().value_or(Engine::Instant()))));
}

void MachineComingSoonController::OnStarted() {
    AudioManager::Instance()->TriggerOneShot("perk_machine_coming_window_event");
}

void MachineComingSoonController::OnFrame() {
    if (OverlayManager::Instance()->TakeBackKey()) CloseWindow();
}

void MachineComingSoonController::CloseWindow() {
    AudioManager::Instance()->TriggerOneShot("perk_machine_coming_window_close_event");
    Engine::Destroy(&Host());
}

}  // namespace Slots
