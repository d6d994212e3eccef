#include "services/backend/book/RecordShelf.h"

namespace Services {

void RecordShelf::Erase(std::string_view name) {
    if (_slots.contains(name)) Touch(name) = {};
}

std::vector<std::string> RecordShelf::Names() const {
    std::vector<std::string> names;
    for (const auto& [name, slot] : _slots)
        if (!slot.IsEmpty()) names.push_back(name);
    return names;
}

void RecordShelf::Clear() {
    for (const auto& name : Names()) Erase(name);
}

void RecordShelf::CopyFrom(const RecordShelf& other) {
    Clear();
    for (const auto& [name, slot] : other._slots) Touch(name).text = slot.Text();
}

void RecordShelf::Load(std::string name, std::string text) {
    if (text.empty()) throw Unreadable(name, "it is empty");
    _slots[std::move(name)].text = std::move(text);
}

std::vector<std::pair<std::string, std::string>> RecordShelf::TakeChanges() {
    std::vector<std::pair<std::string, std::string>> changes;
    for (const auto& [name, saved] : std::exchange(_touched, {})) {
        Slot& slot = _slots.at(name);
        slot.text = slot.Text();
        if (slot.text != saved) changes.emplace_back(name, slot.text);
        if (slot.IsEmpty()) _slots.erase(name);
    }
    return changes;
}

std::runtime_error RecordShelf::Unreadable(std::string_view name, const char* reason) {
    return std::runtime_error("the book's record \"" + std::string(name) + "\" cannot be read: " + reason);
}

RecordShelf::Slot& RecordShelf::Touch(std::string_view name) {
    const auto& [key, slot] = *_slots.try_emplace(std::string(name)).first;
    _touched.try_emplace(key, slot.text);
    return _slots.at(key);
}

}  // namespace Services
