/*
 * Shows notifications on the desktop over D-Bus and notices clicks on them. The slow calls, which
 * wait for the desktop's answer, run on worker threads, while TakeClick may be polled from the
 * frame loop because it neither waits nor connects. Both sides share one Desk, whose mutex guards
 * the connection, the numbers of the notifications shown and what is known of the desktop.
 * AreThere should come first: its question also finds out whether text must be escaped, which Show
 * depends on. Failures on the workers are logged and go no further.
 */
#include "engine/app/DesktopNotices.h"

#include <dbus/dbus.h>

#include <boost/algorithm/string/replace.hpp>

#include <atomic>
#include <memory>
#include <mutex>
#include <set>
#include <stdexcept>

#include "engine/object/LoadedLibrary.h"
#include "engine/object/Log.h"
#include "engine/tasks/WorkerPool.h"

namespace Engine {
namespace {

constexpr int kPatience = 3000;  // milliseconds

// Few games ever say something, so the library is not linked but loaded when it is needed.
struct BusLibrary : LoadedLibrary {
    BusLibrary() : LoadedLibrary("libdbus-1.so.3") {}

    // The header serves only for the types here: decltype doesn't evaluate its operand, so the
    // program needs no libdbus at link time. The connection is a private one because libdbus
    // doesn't let a program close a shared one, as Close does.
    decltype(&dbus_bus_get_private) open = Find("dbus_bus_get_private");
    decltype(&dbus_connection_set_exit_on_disconnect) setExit =
        Find("dbus_connection_set_exit_on_disconnect");
    decltype(&dbus_connection_get_is_connected) isConnected = Find("dbus_connection_get_is_connected");
    decltype(&dbus_connection_read_write) transfer = Find("dbus_connection_read_write");
    decltype(&dbus_connection_pop_message) take = Find("dbus_connection_pop_message");
    decltype(&dbus_bus_add_match) hear = Find("dbus_bus_add_match");
    decltype(&dbus_connection_close) close = Find("dbus_connection_close");
    decltype(&dbus_connection_unref) release = Find("dbus_connection_unref");
    decltype(&dbus_connection_send_with_reply_and_block) ask =
        Find("dbus_connection_send_with_reply_and_block");
    decltype(&dbus_message_new_method_call) newCall = Find("dbus_message_new_method_call");
    decltype(&dbus_message_is_signal) isSignal = Find("dbus_message_is_signal");
    decltype(&dbus_message_get_args) readAll = Find("dbus_message_get_args");
    decltype(&dbus_message_unref) releaseMessage = Find("dbus_message_unref");
    decltype(&dbus_message_append_args) add = Find("dbus_message_append_args");
    decltype(&dbus_message_iter_init_append) beginAdding = Find("dbus_message_iter_init_append");
    decltype(&dbus_message_iter_append_basic) addBasic = Find("dbus_message_iter_append_basic");
    decltype(&dbus_message_iter_open_container) beginList = Find("dbus_message_iter_open_container");
    decltype(&dbus_message_iter_close_container) endList = Find("dbus_message_iter_close_container");
    decltype(&dbus_message_iter_init) beginReading = Find("dbus_message_iter_init");
    decltype(&dbus_message_iter_recurse) enter = Find("dbus_message_iter_recurse");
    decltype(&dbus_message_iter_get_arg_type) typeHere = Find("dbus_message_iter_get_arg_type");
    decltype(&dbus_message_iter_get_basic) read = Find("dbus_message_iter_get_basic");
    decltype(&dbus_message_iter_next) next = Find("dbus_message_iter_next");
};
// Loads the library at the first call, from whichever thread. If the constructor throws, the next
// call tries again.
const BusLibrary& Bus() {
    static const BusLibrary loaded;
    return loaded;
}

constexpr const char* kNotifications = "org.freedesktop.Notifications";

using Message = std::unique_ptr<DBusMessage, void (*)(DBusMessage*)>;
// A null message gives an empty pointer, which callers test for a missing reply or an empty queue.
Message Owned(DBusMessage* message) {
    return {message, [](DBusMessage* done) {
                if (done) Bus().releaseMessage(done);
            }};
}

// Some desktops take a program's notifications away when its connection ends, so it is kept.
class Desk {
public:
    // Any list counts as an answer, even an empty one; only the wish for markup depends on what is
    // in it.
    bool Look() {
        const std::scoped_lock lock(_mutex);
        const Message reply = Ask(*NewCall("GetCapabilities"));
        DBusMessageIter list, item;
        if (!Bus().beginReading(reply.get(), &list) || Bus().typeHere(&list) != DBUS_TYPE_ARRAY) return false;
        // Past the last string the type is no longer DBUS_TYPE_STRING, which ends the loop.
        for (Bus().enter(&list, &item); Bus().typeHere(&item) == DBUS_TYPE_STRING; Bus().next(&item)) {
            const char* ability = "";
            Bus().read(&item, &ability);
            _readsMarkup |= ability == std::string_view("body-markup");
        }
        return true;
    }

    void Show(const std::string& title, std::string text) {
        const std::scoped_lock lock(_mutex);
        // The ampersand must come first, or it would spoil the signs written after it: "a<b" would
        // become "a&amp;lt;b" instead of "a&lt;b". A desktop without markup would show such codes
        // literally, so it gets the text as it is.
        if (_readsMarkup)
            for (const auto& [sign, written] : {std::pair("&", "&amp;"), {"<", "&lt;"}, {">", "&gt;"}})
                boost::algorithm::replace_all(text, sign, written);
        const Message call = NewCall("Notify");
        const char *program = title.c_str(), *icon = "applications-games", *body = text.c_str();
        // A click on the notification itself; few desktops show its name.
        const char* const click[] = {"default", "Play"};
        // libdbus takes an array as the address of a pointer to its first element, followed by the
        // count, hence this extra variable. The two strings are one action: its key and its label.
        const char* const* actions = click;
        const dbus_uint32_t replaces = 0;
        const dbus_int32_t duration = -1;  // as the desktop likes
        // The order of arguments is fixed by the Notify method: program, replaced number, icon,
        // title, body, actions, hints, duration. The title also serves as the program's name. A
        // replaced number of 0 asks for a new notification.
        Bus().add(call.get(), DBUS_TYPE_STRING, &program, DBUS_TYPE_UINT32, &replaces, DBUS_TYPE_STRING,
                  &icon, DBUS_TYPE_STRING, &program, DBUS_TYPE_STRING, &body, DBUS_TYPE_ARRAY,
                  DBUS_TYPE_STRING, &actions, std::size(click), DBUS_TYPE_INVALID);
        // The hints are a dictionary, which the call above cannot append, so an iterator adds
        // them. They stay empty but must be there, because the duration follows them.
        DBusMessageIter end, hints;
        Bus().beginAdding(call.get(), &end);
        Bus().beginList(&end, DBUS_TYPE_ARRAY, "{sv}", &hints);
        Bus().endList(&end, &hints);
        Bus().addBasic(&end, DBUS_TYPE_INT32, &duration);
        // The reply carries the number that the desktop has given, by which TakeClick later knows
        // the notification as this program's own.
        _shown.insert(NumberIn(*Ask(*call)));
    }

    bool TakeClick() {
        const std::unique_lock lock(_mutex, std::try_to_lock);  // a worker may be waiting for an answer
        // Without a connection nothing has been shown, and returning here also keeps the frame
        // loop from loading the library. Clicks that arrive while a worker holds the lock stay
        // queued for a later call.
        if (!lock || !_connection) return false;
        // A timeout of 0 takes in what has arrived and doesn't wait for more.
        Bus().transfer(_connection, 0);
        bool isClicked = false;
        // The loop goes on after a hit so that the queue is emptied; several clicks therefore
        // count as one.
        while (const Message message = Owned(Bus().take(_connection)))  // also what others have shown
            isClicked |= Bus().isSignal(message.get(), kNotifications, "ActionInvoked") &&
                         _shown.contains(NumberIn(*message));
        return isClicked;
    }

private:
    static Message NewCall(const char* method) {
        return Owned(Bus().newCall(kNotifications, "/org/freedesktop/Notifications", kNotifications, method));
    }

    // The number of a notification, with which its messages begin.
    static dbus_uint32_t NumberIn(DBusMessage& message) {
        // Stays 0 if the message doesn't begin with such a number.
        dbus_uint32_t number = 0;
        Bus().readAll(&message, nullptr, DBUS_TYPE_UINT32, &number, DBUS_TYPE_INVALID);
        return number;
    }

    // Sends a call and waits for its reply, for at most kPatience. The caller must hold the mutex.
    // A connection that has broken since the last call is replaced first. An error sent as the
    // reply comes back as null too, so it throws just like silence.
    Message Ask(DBusMessage& call) {
        if (_connection && !Bus().isConnected(_connection)) Close();
        if (!_connection) Open();
        Message reply = Owned(Bus().ask(_connection, &call, kPatience, nullptr));
        if (!reply) throw std::runtime_error("the desktop doesn't answer");
        return reply;
    }
    void Open() {
        _connection = Bus().open(DBUS_BUS_SESSION, nullptr);
        if (!_connection) throw std::runtime_error("the desktop cannot be reached");
        Bus().setExit(_connection, false);  // else the game would end with the desktop's bus
        // The rule names no sender or notification, so clicks on other programs' notifications
        // arrive too, and _shown sorts them out. Without an error to fill in, libdbus doesn't wait
        // for the bus to confirm the rule.
        Bus().hear(_connection, "type='signal',member='ActionInvoked'", nullptr);
    }
    // A private connection must be closed before its last reference is given up.
    void Close() {
        Bus().close(_connection);
        Bus().release(std::exchange(_connection, nullptr));
    }

    std::mutex _mutex;
    DBusConnection* _connection = nullptr;
    std::set<dbus_uint32_t> _shown;  // the numbers of this program's notifications
    bool _readsMarkup = false;
};
Desk& TheDesk() {
    static Desk& desk = *new Desk;  // a worker may still use it when the program ends
    return desk;
}

}  // namespace

// Answers false until a worker has heard from the desktop, so callers should ask again later. The
// exchange lets only the first call post the question; if that fails, the answer stays false for
// the rest of the program.
bool DesktopNotices::AreThere() {
    static std::atomic<bool> isAsked = false, answers = false;
    if (!isAsked.exchange(true))
        WorkerPool::Post([] {
            try {
                answers = TheDesk().Look();
            } catch (const std::exception& failure) {
                Log(LogLevel::Info, "Desktop", std::string("no notifications: ") + failure.what());
            }
        });
    return answers;
}

void DesktopNotices::Show(std::string title, std::string text) {
    WorkerPool::Post([title = std::move(title), text = std::move(text)] {
        try {
            TheDesk().Show(title, text);
        } catch (const std::exception& failure) {
            Log(LogLevel::Info, "Desktop", std::string("a notification is lost: ") + failure.what());
        }
    });
}

bool DesktopNotices::TakeClick() { return TheDesk().TakeClick(); }

}  // namespace Engine
