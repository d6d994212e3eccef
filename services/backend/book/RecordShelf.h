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
struct Mark {  // one for each player: belongings and progress. Stays when the personal data are deleted
    const char* name;
};
template <class T>
struct Personal {  // one for each player: looks, friends and post. Goes when the personal data are deleted
    const char* name;
};
template <class T>
struct Shared {  // any number, each under a key, that belong to no player: receipts, clubs
    const char* name;
};

// Records by name, as the book holds them in memory. A record is parsed when it is first needed, and counts
// as missing if it cannot be read. References are valid until the request ends or the record is erased.
class RecordShelf {
public:
    template <class T>
    const T* Find(std::string_view name) const {
        const auto found = _slots.find(name);
        return found == _slots.end() ? nullptr : RecordIn<T>(found->first, found->second);
    }
    template <class T>
    const T& Read(std::string_view name) const {  // a new record if there is none
        static const T none{};
        const T* record = Find<T>(name);
        return record ? *record : none;
    }
    template <class T>
    T& Change(std::string_view name) {
        Slot& slot = Touch(name);
        if (T* known = RecordIn<T>(name, slot)) return *known;
        slot.held = std::make_unique<Held<T>>();
        return *RecordIn<T>(name, slot);
    }
    void Erase(std::string_view name);
    std::vector<std::string> Names() const;         // sorted
    std::string Text(std::string_view name) const;  // as the book writes it; empty if there is none
    template <class T>
    std::vector<std::string> NamesOf() const {  // sorted, without records that cannot be read
        std::vector<std::string> names = Names();
        std::erase_if(names, [this](const std::string& name) { return !Find<T>(name); });
        return names;
    }

    void Clear();
    void CopyFrom(const RecordShelf& other);  // replaces all records

    // ---- For the book ----

    void Load(std::string name, std::string text);
    bool IsTouched() const { return !_touched.empty(); }
    struct Difference {
        std::string name, text;  // the text is empty if the record was erased
        bool replacesDamaged;    // the file has an unreadable text there
        bool operator==(const Difference&) const = default;
    };
    std::vector<Difference> TakeChanges();  // the records that differ from the file since the last call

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
        std::string text;  // the record as written; valid until it is changed
        mutable std::unique_ptr<AnyHeld> held;
        mutable bool isDamaged = false;

        bool IsEmpty() const { return !held && (text.empty() || isDamaged); }
        std::string Text() const { return held ? held->Text() : isDamaged ? std::string() : text; }
    };

    template <class T>
    static T* RecordIn(std::string_view name, const Slot& slot) {
        if (slot.IsEmpty()) return nullptr;
        if (!slot.held) try {
                auto held = std::make_unique<Held<T>>();
                ReadRecord(boost::json::parse(slot.text), held->record);
                slot.held = std::move(held);
            } catch (const std::exception& damage) {
                PassOver(name, slot, damage.what());
                return nullptr;
            }
        if (auto* held = dynamic_cast<Held<T>*>(slot.held.get())) return &held->record;
        throw std::logic_error("two kinds of record are called \"" + std::string(name) + "\"");
    }
    static void PassOver(std::string_view name, const Slot& slot, const char* reason);
    Slot& Touch(std::string_view name);

    std::map<std::string, Slot, std::less<>> _slots;
    std::map<std::string, std::string, std::less<>> _touched;  // changed records, with their text in the file
};

}  // namespace Services
