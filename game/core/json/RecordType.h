#pragma once

#include <boost/describe.hpp>
#include <boost/mp11.hpp>

#include "game/core/json/RecordValue.h"

// Describes a record in a source file, once, for all operations on it: its base class, if any, and its
// members in the order in which they are written.
//
//     RECORD(FriendRequest, (), (playerId, timestamp));
//
// In JSON the members have their own names, or one that is given here:
//
//     RECORD(InboxMessages, (), (Messages, GiftingInfo)).Named("Messages", "messages");
//
// If the header describes the class already, because content uses it too, the name is enough:
// RECORD(WheelTier);
#define RECORD(T, ...) DESCRIBE_RECORD(T, ::Slots::RecordStyle::kPlain, __VA_ARGS__)

// Like `RECORD`, for a model of the maker's services: in JSON its members begin with a small letter, and
// absent ones are left out.
#define MODEL(T, ...) DESCRIBE_RECORD(T, ::Slots::RecordStyle::kModel, __VA_ARGS__)

#define DESCRIBE_RECORD(T, style, ...)                                                             \
    __VA_OPT__(BOOST_DESCRIBE_STRUCT(T, __VA_ARGS__))                                              \
    [[maybe_unused]] static const ::Slots::RecordType& RECORD_NAME(describedRecord, __COUNTER__) = \
        ::Slots::DescribeRecord<T>(style)
#define RECORD_NAME(name, number) RECORD_NAME_OF(name, number)
#define RECORD_NAME_OF(name, number) name##number

namespace Slots {

enum class RecordStyle { kPlain, kModel };

struct RecordField {
    std::string_view name;
    std::string jsonName;
    std::size_t offset;
    const RecordValue* type;

    const void* In(const void* record) const { return static_cast<const std::byte*>(record) + offset; }
    void* In(void* record) const { return static_cast<std::byte*>(record) + offset; }
};

// The description of a record class at run time.
struct RecordType {
    std::string name;  // "Slots::SpinModel::ScatterResult"
    const std::type_info* type;
    // Points to the place of the base's description, which may be registered later; null if there is no base.
    const RecordType* const* base;
    RecordStyle style;
    std::vector<RecordField> fields;  // without the fields of the base
    std::shared_ptr<void> (*create)();
    // The actual class, which may be derived from this one.
    const std::type_info& (*classOf)(const void* record);
    const RecordValue* value;  // describes a member of this class

    RecordType& Named(std::string_view member, std::string jsonName);

    const RecordType* Base() const;
    std::string_view ShortName() const;
    bool IsA(const RecordType& ancestor) const;
    const RecordType& ActualOf(const void* record) const;
};

// Searches by the full name; null if there is no such record.
const RecordType* FindRecordType(std::string_view name);

// ---- Behind the macros ----

RecordType& RegisterRecord(RecordType type);
std::string NameInJson(std::string_view member, RecordStyle style);
std::size_t Distance(const void* record, const void* member);

template <class T, class... Bases, class... Members>
RecordType& DescribeRecord(RecordStyle style, boost::mp11::mp_list<Bases...>,
                           boost::mp11::mp_list<Members...>) {
    static_assert(sizeof...(Bases) <= 1, "a record has one base class at most");
    static_assert((... && (std::is_polymorphic_v<T> == std::is_polymorphic_v<typename Bases::type>)),
                  "a record must begin with its base class");
    const RecordType* const* base = nullptr;
    ((base = &recordType<typename Bases::type>), ...);

    [[maybe_unused]] const T record{};
    RecordType& type = RegisterRecord(
        {{},
         &typeid(T),
         base,
         style,
         {{Members::name, NameInJson(Members::name, style), Distance(&record, &(record.*Members::pointer)),
           &recordValue<std::remove_cvref_t<decltype(record.*Members::pointer)>>}...},
         []() -> std::shared_ptr<void> { return std::make_shared<T>(); },
         [](const void* actual) -> const std::type_info& { return typeid(*static_cast<const T*>(actual)); },
         &recordValue<T>});
    recordType<T> = &type;
    return type;
}

template <class T>
RecordType& DescribeRecord(RecordStyle style) {
    using namespace boost::describe;
    using boost::mp11::mp_list;
    using boost::mp11::mp_rename;
    return DescribeRecord<T>(style, mp_rename<describe_bases<T, mod_any_access>, mp_list>(),
                             mp_rename<describe_members<T, mod_any_access>, mp_list>());
}

}  // namespace Slots
