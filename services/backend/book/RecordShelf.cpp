/*
 * Follows which records change during a request. `Touch` must come before each change, for it
 * notes the text that the file has; `TakeChanges` later compares that with the new text and hands
 * over the differences.
 */
#include "services/backend/book/RecordShelf.h"

#include "engine/object/Log.h"

namespace Services {

void RecordShelf::Erase(std::string_view name) {
    if (!_slots.contains(name)) return;
    Slot& slot = Touch(name);
    const bool isDamaged = slot.isDamaged;
    slot = {};
    slot.isDamaged = isDamaged;  // so that the damaged text stays in the file
}

std::vector<std::string> RecordShelf::Names() const {
    std::vector<std::string> names;
    for (const auto& [name, slot] : _slots)
        if (!slot.IsEmpty()) names.push_back(name);
    return names;
}

std::string RecordShelf::Text(std::string_view name) const {
    const auto found = _slots.find(name);
    return found == _slots.end() ? std::string() : found->second.Text();
}

void RecordShelf::Clear() {
    // The names exist already, so `Touch` adds no slot to the map that this loop walks through.
    for (auto& [name, slot] : _slots) Touch(name) = {};  // damaged records, too
}

void RecordShelf::CopyFrom(const RecordShelf& other) {
    Clear();
    for (const auto& [name, slot] : other._slots) Touch(name).text = slot.Text();
}

void RecordShelf::Load(std::string name, std::string text) {
    Slot& slot = _slots[name];
    slot.text = std::move(text);
    if (slot.text.empty()) PassOver(name, slot, "it is empty");
}

std::vector<RecordShelf::Difference> RecordShelf::TakeChanges() {
    std::vector<Difference> changes;
    // Emptying the list here starts the next request's count. A record that was touched but reads
    // as before is left out, unless it replaces a damaged one.
    for (const auto& [name, saved] : std::exchange(_touched, {})) {
        Slot& slot = _slots.at(name);
        const bool replacesDamaged = std::exchange(slot.isDamaged, false);
        slot.text = slot.Text();
        if (slot.text != saved || replacesDamaged) changes.push_back({name, slot.text, replacesDamaged});
        // Erased records keep an empty slot until now, because `at` above needs it.
        if (slot.IsEmpty()) _slots.erase(name);
    }
    return changes;
}

void RecordShelf::PassOver(std::string_view name, const Slot& slot, const char* reason) {
    Engine::LogError("the book's record \"" + std::string(name) + "\" cannot be read: " + reason);
    slot.isDamaged = true;
}

RecordShelf::Slot& RecordShelf::Touch(std::string_view name) {
    const auto& [key, slot] = *_slots.try_emplace(std::string(name)).first;
    // A second touch changes nothing here: the text from before the first change stays.
    _touched.try_emplace(key, slot.text);
    return _slots.at(key);
}

}  // namespace Services
