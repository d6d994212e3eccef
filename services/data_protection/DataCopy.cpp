/*
 * Turns the book's records of one player into indented plain text. CopyOfData finds the account to
 * describe, and Scribe::Write gives each record that is not empty a heading. Tell, TellMember and
 * TellEntry then call each other down through lists and objects, four blanks deeper at each level,
 * until Simple words a single value by its type, its name and its size. Nothing here knows the
 * records one by one, so a new secret in any of them is written out unless its name is added to
 * `kLeftOut`.
 */
#include "services/data_protection/DataCopy.h"

#include <boost/json.hpp>

#include <cctype>
#include <ctime>

#include "services/backend/book/PlayerBook.h"
#include "services/backend/friends/Profiles.h"
#include "services/backend/offers/Offers.h"

namespace Services {
namespace {

namespace json = boost::json;

// Compared with the whole name of a member, capitals included, at whatever depth it lies.
constexpr std::string_view kLeftOut[] = {"claimCode", "seed",  // secrets
                                         "gssdk"};             // tells a reader nothing
// In the order of `Mail::Kind`.
constexpr const char* kKindsOfMail[] = {"announcement", "letter", "friend request", "gift"};
// A number that may be a moment is one, unless its name tells of a sum.
constexpr std::string_view kSums[] = {"coins", "bet", "win", "award", "experience", "vault"};
constexpr Seconds kYear = 365 * kDay;

bool IsSimple(const json::value& value) { return !value.is_structured(); }
bool IsLeftOut(std::string_view name) { return std::ranges::count(kLeftOut, name) > 0; }

// Looks all the way down: {"a": 0, "b": []} is empty, since `all_of` is true for a list without
// entries. Members that are left out count as empty, so a record with nothing but a seed does not
// get a bare heading.
bool IsEmpty(const json::value& value) {
    if (const auto* entries = value.if_array()) return std::ranges::all_of(*entries, IsEmpty);
    if (const auto* members = value.if_object())
        return std::ranges::all_of(
            *members, [](const auto& member) { return IsLeftOut(member.key()) || IsEmpty(member.value()); });
    return value.is_null() || value == json::value(false) || value == json::value(0) ||
           value == json::value("");
}

// "lastLobbyCollect" becomes "last lobby collect", and "HarbourLights" becomes "Harbour Lights".
std::string Words(std::string_view name) {
    // The first letter decides for the whole name whether later words keep their capitals. A blank
    // is put in only between a small letter and a capital, so "Store_NewData" becomes "Store New
    // Data", without a second blank after the one that replaces the underscore.
    const bool isTitle = !name.empty() && std::isupper(std::uint8_t(name.front()));
    std::string words;
    for (const char letter : name) {
        const bool begins =
            std::isupper(std::uint8_t(letter)) && !words.empty() && std::islower(std::uint8_t(words.back()));
        if (begins) words += ' ';
        words += begins && !isTitle               ? char(std::tolower(std::uint8_t(letter)))
                 : letter == '_' || letter == '.' ? ' '
                                                  : letter;
    }
    return words;
}

class Scribe {
public:
    Scribe(const Errand& errand, const std::string& player)
        : _errand(errand), _player(player), _created(errand.book.Open(player).Details().created) {}

    std::string Write() {
        _text = fmt::format(
            "LANTERN QUAY SLOTS\n\n"
            "This is what the game knows about you, as of {}. All times are universal time.\n"
            "What is none, or has never happened, is left out. Your account's id is {}.\n"
            "What you have written to the support, and what the game has reported while you\n"
            "played, lies in the folder \"services\" beside this file, as it was sent.\n",
            Moment(_errand.now), _player);
        for (const auto& [name, record] : _errand.book.TellAll(_player)) {
            if (IsEmpty(record)) continue;
            // Words has to come before the capitals, because it finds the words by the change from
            // small letters to large ones.
            std::string heading = Words(name);
            std::ranges::transform(heading, heading.begin(),
                                   [](std::uint8_t c) { return char(std::toupper(c)); });
            _text += "\n\n" + heading + "\n\n";
            if (IsSimple(record))
                _text += Simple(name, record) + "\n";
            else
                Tell(record, "");
        }
        return std::move(_text);
    }

private:
    static std::string Moment(Seconds moment) {
        const std::time_t time = moment;
        std::tm parts{};
        gmtime_r(&time, &parts);
        char text[64];
        // The day is taken from `tm_mday` because %d would write 4 as 04. Moment(0) gives "1
        // January 1970, 00:00".
        return std::to_string(parts.tm_mday) + " " +
               std::string(text, std::strftime(text, sizeof text, "%B %Y, %H:%M", &parts));
    }

    // Messages have ids that only the game needs.
    bool IsHidden(std::string_view name, const json::value& value) const {
        // For the player "p7", an id "p7-12" is hidden, while an id of any other form is shown.
        return IsLeftOut(name) || IsEmpty(value) ||
               (name == "id" && value.is_string() && value.get_string().starts_with(_player + "-"));
    }

    // A ranking has the points of all its players.
    bool IsAnothersResult(const json::value& entry) const {
        // Only entries with both points and an id are judged, so lists of other things stay whole.
        const auto* members = entry.if_object();
        return members && members->contains("points") && members->contains("id") &&
               members->at("id") != json::value(_player);
    }

    std::string Simple(std::string_view name, const json::value& value) const {
        if (value.is_bool()) return "yes";
        if (value.is_string()) return NameOf(value.get_string());
        if (!value.is_int64()) return fmt::format("{}", value.to_number<double>());
        const std::int64_t number = value.get_int64();
        // The cast turns a negative number into a huge one, so a single comparison guards both
        // ends of the table. Kind 3 gives "gift".
        if (name == "kind" && std::size_t(number) < std::size(kKindsOfMail)) return kKindsOfMail[number];
        const bool isDay = name == "day" || name.ends_with("Day");
        // Days are counted, not seconds, so they need their own range: 20,000 becomes 4 October
        // 2024. A smaller number under such a name goes on to the checks below.
        if (isDay && number > 10'000 && number < 100'000) return Moment(number * kDay);  // since 1970
        const bool isSum = std::ranges::any_of(
            kSums, [&](std::string_view sum) { return name.find(sum) != std::string_view::npos; });
        // For an account created at 1,700,000,000 and a copy made at 1,720,000,000, numbers from
        // 1,668,464,000 to just below 1,751,536,000 are written as moments. A count such as 1500
        // lies far below and becomes "1,500". Entries of a list come without a name, so for them
        // this range alone decides.
        const bool isMoment = !isSum && number >= _created - kYear && number < _errand.now + kYear;
        return isMoment ? Moment(number) : fmt::format("{}", fmt::group_digits(number));
    }

    // Of players and machines the name that they show, instead of the id.
    std::string NameOf(std::string_view text) const {
        // Is asked about the names of members as well as about values, because a record may use
        // ids as keys. Text that is no known id comes back unchanged, which TellMember relies on.
        if (text == _player) return "you";
        if (const auto* machine = _errand.offers.FindMachine(text))
            return TextIn(machine->profile, "displayName");
        const Player* other = _errand.book.FindPlayer(std::string(text));
        return other ? Services::NameOf(*other) : std::string(text);
    }

    // Takes only lists and objects; the callers hand simple values to Simple, as `get_object` must
    // not be used on them.
    void Tell(const json::value& record, const std::string& indent) {
        if (const auto* entries = record.if_array()) {
            for (const auto& entry : *entries)
                if (!IsAnothersResult(entry)) TellEntry(entry, indent);
        } else {
            for (const auto& [name, value] : record.get_object()) TellMember(name, value, indent);
        }
    }

    void TellMember(std::string_view name, const json::value& value, const std::string& indent) {
        if (IsHidden(name, value)) return;
        // A key that is an id gets the name that is shown for it. If NameOf changes nothing, the
        // key is an ordinary name and is split into words.
        std::string label = NameOf(name);
        if (label == name) label = Words(name);
        label[0] = char(std::toupper(std::uint8_t(label[0])));
        _text += indent + label + ":";
        if (IsSimple(value)) {
            _text += " " + Simple(name, value) + "\n";
        } else {
            _text += "\n";
            Tell(value, indent + "    ");
        }
    }

    // An entry without lists of its own takes a single line.
    void TellEntry(const json::value& entry, const std::string& indent) {
        std::string line = IsSimple(entry) ? Simple("", entry) : "";
        bool isLong = entry.is_array();
        if (const auto* members = entry.if_object())
            for (const auto& [name, value] : *members) {
                // Hidden members are passed over before the entry can become long. So {"at": 5,
                // "gifts": []} stays on one line as "- at: 5", but with [3] as its gifts the line
                // is dropped and Tell writes the members below the dash.
                if (IsHidden(name, value)) continue;
                isLong |= !IsSimple(value);
                if (!isLong) line += (line.empty() ? "" : ", ") + Words(name) + ": " + Simple(name, value);
            }
        _text += indent + "-" + (isLong ? "" : " " + line) + "\n";
        if (isLong) Tell(entry, indent + "    ");
    }

    // Both refer to what CopyOfData was given, so a Scribe must not outlive that call.
    const Errand& _errand;
    const std::string& _player;
    const Seconds _created;
    std::string _text;
};

}  // namespace

// Follows merged accounts to the last one, whose id the text then names. This ends only as long as
// no chain of `mergedInto` leads back to its beginning.
std::string CopyOfData(const Errand& errand, const std::string& player) {
    const std::string& heir = errand.book.Open(player).Details().mergedInto;
    return heir.empty() ? Scribe(errand, player).Write() : CopyOfData(errand, heir);
}

}  // namespace Services
