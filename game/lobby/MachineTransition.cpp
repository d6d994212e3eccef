/*
 * Unloads the content of the machine being left and then moves on to the target scenes. The game
 * state supplies both the old machine and the destination, so the targets must be set before this
 * scene starts. If the game view is among them, the current machine is kept, because it is the one
 * about to be played.
 */
#include "game/lobby/MachineTransition.h"

#include "engine/object/Described.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/core/collections/Lists.h"
#include "game/core/content/BundleManager.h"
#include "game/core/text/Format.h"
#include "game/state/GameState.h"
#include "game/state/MasterSceneNames.h"
#include "game/state/machines/MachineProfile.h"
#include "game/ui/SlotsUtils.h"

namespace Slots {

using Engine::Component;
DESCRIBED(MachineTransition, Component);

bool MachineTransition::IsGoingIntoMachine() {
    return Contains(TheGameState().TargetSceneNames, std::string(MasterSceneNames::s_GameView));
}

void MachineTransition::OnStarted() {
    GameState& state = TheGameState();
    if (state.CurrentMachineProfile && !IsGoingIntoMachine()) {
        // A copy, so that the scene bundle added next does not end up in the profile.
        auto bundles = state.CurrentMachineProfile->assetBundles;
        bundles.push_back(Format("{0}-scene", state.GetCurrentTheme()));
        // Stops the sounds that are still playing there.
        AudioManager::Instance()->UnloadAllTransientAudioEventSets();
        BundleManager::Instance()->UnloadBundles(bundles);
        // Cleared only after its bundle list and the theme have been read.
        state.CurrentMachineProfile = nullptr;
    }
    SlotsUtils::LoadScenes(state.TargetSceneNames, nullptr, true);
}

void MachineTransition::LoadTransientAudioForMachine() {
    const auto load = [](std::string_view bundle, const std::string& path) {
        AudioManager::Instance()->LoadAudioEventSet(
            BundleManager::Instance()->LoadAsset<AudioEventSet>(bundle, path), true);
    };
    // The shared set is loaded even without a current machine. For a machine named X, the second
    // path is "X/Audio/AES_X".
    load(SlotsUtils::AUDIO_MACHINE, "Audio/AES_0_Game");
    if (const auto& machine = TheGameState().CurrentMachineProfile)
        load(machine->name, Format("{0}/Audio/AES_{0}", machine->name));
}

}  // namespace Slots
