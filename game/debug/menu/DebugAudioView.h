/*
 * Declares the audio browser of the debug menu, whose cell templates and controls come from
 * authored data and whose scroll view manager is looked up when the overlay awakes.
 */
#pragma once

#include "engine/ui/Button.h"
#include "game/debug/cells/DebugRows.h"
#include "game/debug/menu/DebugTool.h"
#include "game/ui/widgets/ScrollViewManager.h"

namespace Slots {

class AudioEvent;

// Stops all sounds, and lists all loaded audio events, so that each can be played.
class DebugAudioView : public DebugTool {
public:
    void Show();
    void BackButtonPressed() { LeaveView(); }
    static void PlaySound(const std::string& soundName, bool start, const std::shared_ptr<AudioEvent>& ae);

    void OverlayAwake() override;

private:
    void CreateScrollList();
    void ResizeScrollElements(const ScrollViewManager::Items& rows);

    Engine::Ref<Engine::SceneObject> DebugToggle, DebugSingleButton, DebugTitle, ScrollView;
    Engine::Ref<Engine::Button> BackButton;
    Engine::Ref<ScrollViewManager> scrollViewManager;
    // Height of the first row measured, before its enlargement; 0 until then. It is kept when the
    // list is rebuilt.
    float interactiveElementHeight = 0;

    AUTHORED(DebugAudioView, DebugToggle, DebugSingleButton, DebugTitle, ScrollView, BackButton, Show,
             BackButtonPressed)
};

}  // namespace Slots
