#pragma once

#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "services/backend/book/RecordJson.h"

namespace Services {

// The kinds of record that a feature keeps in the book. It declares them in its own files, with a name that
// never changes and a described struct; a member that is added later has its default in older records.
//
//     struct WheelRun { Seconds lastSpin = 0; int days = 0; };
//     BOOST_DESCRIBE_STRUCT(WheelRun, (), (lastSpin, days))
//     constexpr Mark<WheelRun> kWheelRun{"wheel run"};
//
//     if (player.Read(kWheelRun).lastSpin < today) ++player.Change(kWheelRun).days;
template <class T>
struct Mark {  // one for each player: what he has got and reached. It stays when he is forgotten
    const char* name;
};
template <class T>
struct Personal {  // one for each player: what tells who he is. It goes when he is forgotten
    const char* name;
};
template <class T>
struct Shared {  // any number, each under a key, and nobody's own: receipts, clubs
    const char* name;
};

// Records under their names, as the book holds them in memory. Each is read from its text when it is first
// asked for, which throws if it cannot be. A reference holds until the request ends or the record is erased.
class RecordShelf {
public:
    template <class T>
    const T* Find(std::string_view name) const {
        const auto found = _slots.find(name);
        return found == _slots.end() ? nullptr : RecordIn<T>(found->first, found->second);
    }
    template <class T>
    const T& Read(std::string_view name) const {  // a new one if there is none
        static const T none{};
        const T* record = Find<T>(name);
        return record ? *record : none;
    }
    template <class T>
    T& Change(std::string_view name) {
        Slot& slot = Touch(name);
        if (slot.IsEmpty()) slot.held = std::make_unique<Held<T>>();
        return *RecordIn<T>(name, slot);
    }
    void Erase(std::string_view name);
    std::vector<std::string> Names() const;  // sorted

    void Clear();
    void CopyFrom(const RecordShelf& other);  // instead of its own

    // ---- For the book ----

    void Load(std::string name, std::string text);
    bool IsTouched() const { return !_touched.empty(); }
    // The names and texts of the records that now differ from the file; an erased one has no text.
    std::vector<std::pair<std::string, std::string>> TakeChanges();

private:
    struct AnyHeld {
        virtual ~AnyHeld() = default;
        virtual std::string Text() const = 0;
    };
    template <class T>
    struct Held : AnyHeld {
        std::string Text() const override { return WriteRecord(record); }
        T record{};
    };
    struct Slot {
        std::string text;  // until it is read, and as long as it is not changed
        mutable std::unique_ptr<AnyHeld> held;

        bool IsEmpty() const { return !held && text.empty(); }
        std::string Text() const { return held ? held->Text() : text; }
    };

    template <class T>
    static T* RecordIn(std::string_view name, const Slot& slot) try {
        if (slot.IsEmpty()) return nullptr;
        if (!slot.held) {
            auto held = std::make_unique<Held<T>>();
            ReadRecord(boost::json::parse(slot.text), held->record);
            slot.held = std::move(held);
        }
        return &dynamic_cast<Held<T>&>(*slot.held).record;  // throws if two kinds have one name
    } catch (const std::exception& error) {
        throw Unreadable(name, error.what());
    }
    static std::runtime_error Unreadable(std::string_view name, const char* reason);
    Slot& Touch(std::string_view name);

    std::map<std::string, Slot, std::less<>> _slots;
    std::map<std::string, std::string, std::less<>> _touched;  // with the text that the file has
};

}  // namespace Services
