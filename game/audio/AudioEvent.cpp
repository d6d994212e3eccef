/*
 * Finds events by name and reads event sets from JSON in two passes: the first makes a named but
 * otherwise default event for each entry, the second fills in the fields. During the second pass
 * `setBeingRead` points to the list, and `AudioEvent::Find` then looks only there, so an event can
 * link to one further down.
 */
#include "game/audio/AudioEvent.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/ContentChecks.h"
#include "game/audio/AudioEventSet.h"

namespace Slots {

DESCRIBED(AudioEvent, Engine::Asset);
DESCRIBED(AudioEventSet, Engine::Asset);

std::shared_ptr<Engine::AudioClip> AudioEvent::GetEditorPreviewAudioClip() const {
    if (audioClip || audioClips.empty()) return audioClip;
    return audioClips.front();
}

namespace {

// The set whose events are being read, because they may link to each other in any order.
const AudioEventList* setBeingRead = nullptr;

std::shared_ptr<AudioEvent> FindIn(const AudioEventList& events, const std::string& name) {
    const auto found = std::ranges::find(events, name, [](const auto& event) { return event->Name(); });
    return found != events.end() ? *found : nullptr;
}

void ReadFields(AudioEvent& event, const boost::json::object& fields, Engine::Reading& reading) {
    for (const auto& [name, value] : fields) {
        const Engine::Field* field = Engine::ClassOf(event).FindField(name);
        // A misspelled field stops the reading here; otherwise the event would silently keep the
        // default value.
        if (!field) Engine::ThrowNoSuchMember(name);
        const Engine::Content::BeingRead inField(name);
        field->type->read(field->at(event), value, reading);
    }
}

}  // namespace

std::shared_ptr<AudioEvent> AudioEvent::Find(const std::string& name) {
    // A name that is missing from the set being read gives null, even if another set has it.
    if (setBeingRead) return FindIn(*setBeingRead, name);
    for (Engine::ResourceFile* file : Engine::Resources::All("data")) {
        if (!file->name.starts_with("AES_")) continue;
        const auto set = Engine::Content::FindData<AudioEventSet>(file->name);
        file->kept = set;  // makes the next search faster
        if (const auto event = set ? FindIn(set->AudioEvents, name) : nullptr) return event;
    }
    return nullptr;
}

}  // namespace Slots

void Engine::Value<Slots::AudioEventList>::Read(Slots::AudioEventList& events, const boost::json::value& json,
                                                Reading& reading) {
    events.clear();
    for (const auto& [name, fields] : json.as_object()) {
        events.push_back(std::make_shared<Slots::AudioEvent>());
        events.back()->SetName(name);
        events.back()->id = name;
    }
    const auto* outer = std::exchange(Slots::setBeingRead, &events);
    // The deleter runs even though the pointer is null, so the previous value comes back on every
    // way out, also after an exception or when one reading is nested in another.
    const std::shared_ptr<void> whenDone(nullptr, [=](void*) { Slots::setBeingRead = outer; });
    for (const auto& event : events) try {
            const Content::BeingRead inEvent(event->Name());
            Slots::ReadFields(*event, json.at(event->Name()).as_object(), reading);
        } catch (const std::exception& e) {
            // The first bad event ends the reading; its name is put in front, because the inner
            // error may not tell which event it was.
            throw std::runtime_error(event->Name() + ": " + e.what());
        }
}
