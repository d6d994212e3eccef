/*
 * Takes each request from SendRaw to its callback, through any repetitions. A Sending passes the
 * request to the authorization manager and the resulting task to the async manager, which brings
 * back a reply, an empty completion or an error. The first of these for the latest attempt is
 * reported to the OnLogEvent functions. Then the retry policy, through GSRetryManager, either has
 * Send() called again or lets Answer() run the callback. Both managers are shared by the requests
 * here and come from Initialize.
 */
#include "game/backend/GSUtils.h"

#include <algorithm>

#include "engine/object/OfThisRun.h"
#include "engine/tasks/MainThread.h"
#include "game/backend/GSRetryManager.h"
#include "game/core/data/DataManager.h"
#include "game/core/data/DataTable.h"
#include "game/core/data/VariableIds.h"
#include "game/core/json/Record.h"
#include "game/core/logging/Logger.h"
#include "game/core/rest/IAuthorizationManager.h"
#include "game/core/tasks/VexelSafeAsyncManager.h"
#include "game/core/text/Parse.h"
#include "game/state/player/Credit.h"
#include "services/backend/client/GSRequests.h"

namespace Slots::GSUtils {
namespace {

using Services::GSData;
using Services::GSRequest;

const Logger requestLogger("GSUtils");

auto& asyncManager = Engine::OfThisRun<std::shared_ptr<IVexelSafeAsyncManager>>();
auto& authorizationManager = Engine::OfThisRun<std::shared_ptr<IAuthorizationManager>>();

void TellFailure(const std::string& failure) {
    if (OnLogEventRequestFailure) OnLogEventRequestFailure(failure);
}

void Report(const std::string& failure) {
    requestLogger.Error(failure);
    RememberError(failure);
    TellFailure(failure);
}

// A request until it has its only answer. It may be sent several times before that.
class Sending : public std::enable_shared_from_this<Sending> {
public:
    Sending(std::shared_ptr<const GSRequest> request, RawCallBack callBack,
            std::shared_ptr<const GSRequestRetry> retry,
            const std::shared_ptr<IAuthorizationManager>& manager)
        : _request(std::move(request)),
          _text(_request->Json()),
          _callBack(std::move(callBack)),
          _retry(std::move(retry)),
          _manager(manager) {}

    void Send() {
        const auto self = shared_from_this();
        if (!asyncManager) {
            requestLogger.Error("A request before the game has started: " + _request->Name());
            // Posted rather than called, because the sender is promised its answer in a later
            // frame.
            Engine::MainThread::Post([self] { self->Answer(nullptr); });
            return;
        }
        // Attempts count from 1, so 0 in _openAttempt can mean that no result is awaited.
        const int attempt = _openAttempt = ++_attempts;
        // The reply and the end of the task arrive separately. Once attempt 1 has replied,
        // _openAttempt is 0, so the completion that follows is dropped. If the task ends without a
        // reply, its completion counts as an empty one. A late result of attempt 1 is also dropped
        // while attempt 2 is open.
        asyncManager->AddTaskCompletionInstruction(
            Begin([self, attempt](const GSData& reply) { self->TakeReply(attempt, reply); }),
            [self, attempt] { self->TakeReply(attempt, GSData()); },
            [self, attempt](const AggregateError& error) { self->TakeFailure(attempt, error); });
    }

private:
    // Turns a cancelled task into a failed one, because nobody is told about cancelled tasks.
    Task<> Begin(std::function<void(const GSData&)> takeReply) const {
        const Engine::CompletionSource<> ended;
        try {
            const auto manager = _manager.lock();
            if (!manager) throw Engine::TaskCancelled();
            const auto sent = manager->MakeAuthorizedGameSparksRequest(*_request, std::move(takeReply));
            sent.ContinueWith([ended](const Task<>& task) {
                if (task.Status() == Engine::TaskStatus::kCancelled)
                    ended.Fail(Engine::TaskCancelled());
                else
                    TaskSteps::TakeOver(ended, task);
            });
        } catch (...) {
            ended.Fail(std::current_exception());
        }
        return ended.Task();
    }

    // True only for the first result of the latest attempt. Other results are ignored.
    bool Ends(int attempt) { return attempt == _openAttempt && std::exchange(_openAttempt, 0); }

    void TakeReply(int attempt, const GSData& reply) {
        if (!Ends(attempt)) return;
        // An empty reply is treated like a request that could not be sent: the policy sees an
        // AggregateError, and without a repetition the callback gets null.
        if (!reply) {
            constexpr const char* kFailure = "Identity Request Failed";
            requestLogger.Error(kFailure);
            return Fail(AggregateError({std::make_exception_ptr(std::runtime_error(kFailure))}), kFailure);
        }
        if (reply.ContainsKey("error")) {
            const GSData errors = reply.GetGSData("error");
            requestLogger.Error("SendGSRequest has Errors: " + errors.Json());
            Guarded([&] {
                Report("Gamesparks Request Failed response = " + errors.Json() +
                       " request = " + _request->Name());
            });
            // For {"error": {"error": "timeout"}}, GSRequestTimeoutRetry sends again. If the
            // policy declines or its attempts are used up, the reply goes on to the callback with
            // its errors.
            if (IsSentAgain(errors.GetString("error").value_or(""))) return;
        } else {
            Guarded([&] { TellSuccess(reply); });
            Guarded([&] { GSRetryManager::Instance().RetrySuccessful(_text); });
        }
        Answer(&reply);
    }

    void TakeFailure(int attempt, const AggregateError& error) {
        if (Ends(attempt)) Fail(error, "Failure Exception: " + std::string(error.what()));
    }
    // Listeners hear of each failed attempt, even when another follows. The callback gets null
    // only if none does.
    void Fail(const AggregateError& error, const std::string& failure) {
        Guarded([&] { TellFailure(failure); });
        if (!IsSentAgain(error)) Answer(nullptr);
    }

    void TellSuccess(const GSData& reply) const {
        if (!OnLogEventRequestSuccess) return;
        const bool isEvent = _request->Data().at("@class") == ".LogEventRequest";
        OnLogEventRequestSuccess(Services::LogEventResponse(isEvent ? reply : GSData()));
    }

    template <class Failure>
    bool IsSentAgain(const Failure& failure) {
        bool isSent = false;
        Guarded([&] {
            if (!_retry) return;
            // An earlier failure may have opened a prompt. This one ends the repetitions, so count
            // and prompt have to go.
            if (!_retry->IsRetryTriggered(failure)) return GSRetryManager::Instance().RequestEnded(_text);
            // RetryGSRequest calls this before it returns or not at all, so isSent can be captured
            // by reference and is final afterwards.
            GSRetryManager::Instance().RetryGSRequest(_text, *_retry, [&] {
                isSent = true;
                Send();
            });
        });
        return isSent;
    }

    // The policy is compared by pointer, so only the object from UntilAnswered() leads to
    // Settle(), which runs before the callback. The first UnreadableReply sends the request again.
    // The second runs the callback with null, and if that throws too, nothing more is sent because
    // reply is null.
    void Answer(const GSData* reply) try {
        // The repeated answer of the backend has the balances of the time when it was first given.
        if (_attempts > 1 && _retry == UntilAnswered()) Settle();
        if (_callBack) _callBack(reply);
    } catch (const UnreadableReply&) {
        if (reply) std::exchange(_wasUnreadable, true) ? Answer(nullptr) : Send();
    } catch (...) {
        Engine::LogCurrentException("the answer to " + _request->Name());
    }

    // Runs a step whose errors must not keep the caller from getting an answer.
    void Guarded(const std::function<void()>& step) const try { step(); } catch (...) {
        const std::string failure =
            "SendGSRequest Failed: " + Engine::TextOf(std::current_exception()) + "\n\n" + _request->Name();
        try {
            Report(failure);
        } catch (...) {
            Engine::LogCurrentException(failure);
        }
    }

    // Has to be declared before _text, which is initialised from it: members are initialised in
    // the order of their declarations.
    const std::shared_ptr<const GSRequest> _request;
    const std::string _text;  // identifies the request for the retries
    const RawCallBack _callBack;
    const std::shared_ptr<const GSRequestRetry> _retry;
    const std::weak_ptr<IAuthorizationManager> _manager;  // weak, because it keeps the open requests
    int _attempts = 0, _openAttempt = 0;
    bool _wasUnreadable = false;  // one reply was unreadable already, so the next one is the last
};

}  // namespace

void Initialize(std::shared_ptr<IVexelSafeAsyncManager> newAsyncManager,
                std::shared_ptr<IAuthorizationManager> newAuthorizationManager) {
    asyncManager = std::move(newAsyncManager);
    authorizationManager = std::move(newAuthorizationManager);
}

void SendRaw(std::shared_ptr<const GSRequest> request, RawCallBack callBack,
             std::shared_ptr<const GSRequestRetry> requestRetry,
             std::shared_ptr<IAuthorizationManager> manager) {
    // Only the closures made in Send() keep the Sending alive, so it lasts as long as a result can
    // still come. shared_from_this() needs the shared_ptr made here.
    std::make_shared<Sending>(std::move(request), std::move(callBack), std::move(requestRetry),
                              manager ? manager : authorizationManager)
        ->Send();
}

void GetPropertySet(const std::string& shortCode, const GSData& requestData,
                    std::function<void(const GSData&)> callback) {
    Services::PropertySetRequest request;
    request.SetShortCode(shortCode);
    if (requestData) request.SetScriptData(requestData);
    SendGSRequest(
        request,
        [callback = std::move(callback)](const Services::PropertySetResponse* response) {
            // A null response and one with errors both become empty data, so the callback has one
            // case to test.
            if (callback) callback(response && !response->HasErrors() ? response->PropertySet() : GSData());
        },
        std::make_shared<GSRequestErrorRetry>());
}

void RememberError(const std::string& errorMessage) {
    const auto& tables = DataManager::Instance();
    if (!tables) return;
    if (DataTable* slots = tables->GetTableByName(DataTable::SLOTS))
        slots->GetString(SlotsStrings::UI_GS_REQUEST_ERROR, true)->SetValue(errorMessage);
}

// The list is made on first use, so AddConnectionExceptions can be called even while the globals
// of other files are being initialised. Its bool result can serve as such an initialiser.
static std::vector<std::type_index>& ConnectionExceptions() {
    static std::vector<std::type_index> exceptions{typeid(TimeoutError)};
    return exceptions;
}
bool AddConnectionExceptions(std::initializer_list<std::type_index> exceptions) {
    ConnectionExceptions().insert(ConnectionExceptions().end(), exceptions);
    return true;
}

bool IsConnectionException(const std::exception_ptr& exception) {
    if (!exception) return false;
    try {
        std::rethrow_exception(exception);
    } catch (const std::exception& error) {
        // typeid gives the exact type that was thrown, so a class derived from TimeoutError is not
        // found unless it was added itself.
        return std::ranges::count(ConnectionExceptions(), std::type_index(typeid(error)));
    } catch (...) {
        return false;
    }
}

const JsonSettings& JsonSerializerSettings() {
    static const JsonSettings settings{.typeNames = "Slots::SpinModel"};
    return settings;
}

// ---- Dictionaries ----

Dictionary Flatten(const Dictionary& dictionary) {
    Dictionary flat;
    for (const auto& [name, value] : dictionary) {
        if (!value.is_object()) {
            flat[name] = value;
            continue;
        }
        // For {"a": {"b": {"c": 1}}}, the inner call returns "b.c", which becomes "a.b.c" here. An
        // empty object leaves no entry, so UnFlatten cannot restore it.
        for (auto& [path, leaf] : Flatten(value.get_object()))
            flat[std::string(name) + "." + std::string(path)] = leaf;
    }
    return flat;
}

Dictionary UnFlatten(const Dictionary& dictionary) {
    Dictionary nested;
    for (const auto& [path, leaf] : dictionary) {
        auto steps = Split(path, ".");
        const std::string_view name = steps.back();
        steps.pop_back();
        Dictionary* place = &nested;
        // For "a.b.c", this walks through the objects a and b, making those that are new. Then c
        // is set in b.
        for (const std::string_view step : steps) {
            boost::json::value& inner = (*place)[step];
            if (inner.is_null()) inner.emplace_object();
            // Happens for {"a": 1, "a.b": 2}, since a already holds a number. In the opposite
            // order, the emplace below finds a taken and refuses it.
            if (!inner.is_object())
                throw ArgumentError("a value and values below it are both called " + std::string(step));
            place = &inner.get_object();
        }
        if (!place->emplace(name, leaf).second)
            throw ArgumentError("there are two values called " + std::string(path));
    }
    return nested;
}

}  // namespace Slots::GSUtils
