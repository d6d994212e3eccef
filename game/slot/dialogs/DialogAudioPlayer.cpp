/*
 * Plays a sound at each of four moments of the dialog on the same object, by subscribing to the
 * dialog's events once, on creation.
 */
#include "game/slot/dialogs/DialogAudioPlayer.h"

#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/slot/dialogs/BaseDialog.h"

namespace Slots {

using Engine::Component;
DESCRIBED(DialogAudioPlayer, Component);

void DialogAudioPlayer::OnCreated() {
    auto* dialog = Get<BaseDialog>();
    if (!dialog) throw std::runtime_error("it stands beside no dialog");
    const auto play = [this](Engine::Event<>& moment, const std::shared_ptr<AudioEvent>& sound) {
        // A moment without a sound gets no listener and stays silent.
        if (sound) moment.Add(this, [sound] { AudioManager::Instance()->Trigger(sound); });
    };
    play(dialog->OnShowing, _showing);
    play(dialog->OnShowingFinished, _showingFinished);
    play(dialog->OnHiding, _hiding);
    play(dialog->OnHidingFinished, _hidingFinished);
}

}  // namespace Slots
