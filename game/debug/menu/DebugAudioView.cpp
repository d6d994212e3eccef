/*
 * Builds a scrolling list of the loaded audio events, grouped by style under headings. Show
 * silences everything before it rebuilds the rows, which fits the switches of looping sounds, as
 * these start in the off position. The rows are copies of authored templates, filled with data
 * from DebugRows, then enlarged, and handed to the scroll view manager last. OverlayAwake has to
 * run before Show, because it finds that manager.
 */
#include "game/debug/menu/DebugAudioView.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioEvent.h"
#include "game/audio/AudioManager.h"
#include "game/ui/cells/DebugBaseCell.h"

namespace Slots {

DESCRIBED(DebugAudioView, DebugTool);

void DebugAudioView::OverlayAwake() {
    scrollViewManager = ScrollView->Get<ScrollViewManager>();
    BackButton->OnClick().Add(this, &DebugAudioView::BackButtonPressed);
}

void DebugAudioView::Show() {
    AudioManager::Instance()->StopAllAudio();
    CreateScrollList();
}

void DebugAudioView::PlaySound(const std::string& soundName, bool start,
                               const std::shared_ptr<AudioEvent>& ae) {
    // Starting needs the event itself, while stopping goes by its name.
    start ? AudioManager::Instance()->Trigger(ae) : AudioManager::Instance()->StopSound(soundName);
}

void DebugAudioView::CreateScrollList() {
    static constexpr std::pair<const char*, eAudioEventId> kSections[] = {
        {"One Shot SFX", eAudioEventId::OneShotSFX},
        {"Looped SFX", eAudioEventId::LoopedSFX},
        {"Music Loops", eAudioEventId::MusicLoop},
        {"Stingers", eAudioEventId::Stinger}};
    scrollViewManager->Clear();
    ScrollViewManager::Items rows;
    const auto add = [&](const Engine::SceneObject& cellTemplate, DebugRows::Row row) {
        auto& cell = *Engine::Content::Copy(cellTemplate, ScrollView->Find("Content")).Get<DebugBaseCell>();
        cell.Setup(std::move(row));
        cell.UpdateState();
        cell.Host().SetName(cell.Title->Text());  // lets scripts find the row
        rows.emplace_back(&cell.Host());
    };
    const auto events = AudioManager::Instance()->AllLoadedAudioEvents();
    for (const auto& [title, style] : kSections) {
        add(*DebugTitle, DebugRows::Heading(title));
        for (const auto& event : events) {
            if (event->style != style) continue;
            // The default argument lets one function serve both as a button's action, which passes
            // nothing, and as a switch's setter, which passes true or false. It shares ownership
            // of the event, so the row keeps the event alive.
            const auto play = [event](bool start = true) { PlaySound(event->id, start, event); };
            if (event->loops)
                add(*DebugToggle, DebugRows::Switch(event->id, [] { return false; }, play));
            else
                add(*DebugSingleButton, DebugRows::Button(event->id, play));
        }
    }
    ResizeScrollElements(rows);
    scrollViewManager->CreateVerticalList(std::move(rows));
}

void DebugAudioView::ResizeScrollElements(const ScrollViewManager::Items& rows) {
    constexpr float kEnlargement = 2.5f;
    for (const auto& row : rows) {
        Engine::Vector& size = row->place.size;
        // The first row ever measured sets the base height for the later ones, also after a
        // rebuild. With a first height of 40, rows become 100 high, and a row of 300 by 60 becomes
        // 500 by 100.
        if (interactiveElementHeight <= 0) interactiveElementHeight = size.y;
        const float aspect = size.x > 0 && size.y > 0 ? size.x / size.y : 1;
        const float height = kEnlargement * interactiveElementHeight;
        size = {height * aspect, height};
    }
}

}  // namespace Slots
