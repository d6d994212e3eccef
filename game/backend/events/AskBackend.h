#pragma once

#include <functional>
#include <memory>
#include <tuple>

#include "engine/object/Event.h"
#include "game/backend/GSUtils.h"
#include "game/core/json/Record.h"

namespace Slots {

class SlotsGSPlayerState;

// Sends an event to the backend, and calls back exactly once:
//
//     void ExitMachine(std::function<void(bool)> callback) {
//         AskBackend(LogEventRequest_ExitMachine().Set_MachineName(name), std::move(callback), Success);
//     }
//
// `read` turns the reply's script data into the callback's argument, or into a tuple if the callback has
// several. It may also take the reply itself. If the backend fails or `read` throws, the callback gets
// default values: null, false, 0 or an empty text.
struct AskingOptions {
    // Text for the log before the backend's errors, if it refuses the request; null to log nothing.
    const char* refusal = nullptr;
    std::shared_ptr<const GSRequestRetry> retry = nullptr;
    // For events that pay or cost something, which `read` has to credit. If the answer is lost, or if `read`
    // throws, the request is repeated (`UntilAnswered`). If no answer can be used, the account is settled.
    bool pays = false;
};
template <class Request, class... Values, class Read>
void AskBackend(const Request& request, std::function<void(Values...)> callback, Read read,
                const AskingOptions& options = {});

// ---- Functions for `read` ----

inline constexpr auto Success = [](const Services::GSData&) { return true; };
inline constexpr auto Nothing = [](const Services::GSData&) {};

// Null if there are no data. Throws if they don't fit the record.
template <class T>
std::shared_ptr<T> RecordOf(const Services::GSData& data) {
    return data ? std::make_shared<T>(FromJson<T>(data.Members())) : nullptr;
}
template <class T>
inline constexpr auto TheRecord = [](const Services::GSData& scriptData) { return RecordOf<T>(scriptData); };

// Runs one step of taking over a reply. Its errors are only logged, so that the next steps still run.
void Try(const char* what, const std::function<void()>& step);

// ---- Behind the template ----

std::shared_ptr<const GSRequestRetry> RetryOf(const AskingOptions& options);
bool HasSucceeded(const Services::GSResponse* response, const char* refusal);
void LogUnreadable(const Services::GSResponse& response);  // also logs the current exception

// Follows a request that may pay something, and settles the account if necessary.
class Payment {
public:
    explicit Payment(bool pays);
    void Answered() const;
    void Failed() const;

    static inline Engine::Event<> NothingWasPaid;  // the sender hears of it right afterwards

private:
    bool _pays;
    std::shared_ptr<const SlotsGSPlayerState> _player;
};

template <class Answer, class Response, class Read>
Answer ReadAnswer(const Response& response, const Read& read) {
    const auto readReply = [&]() -> decltype(auto) {
        if constexpr (std::is_invocable_v<const Read&, const Response&>)
            return read(response);
        else
            return read(response.ScriptData());
    };
    if constexpr (std::tuple_size_v<Answer> == 0)
        return readReply(), Answer();
    else if constexpr (std::tuple_size_v<Answer> == 1)
        return Answer(readReply());
    else
        return readReply();
}

template <class Request, class... Values, class Read>
void AskBackend(const Request& request, std::function<void(Values...)> callback, Read read,
                const AskingOptions& options) {
    using Response = typename Request::Response;
    using Answer = std::tuple<std::decay_t<Values>...>;
    GSUtils::SendGSRequest(
        request,
        [callback = std::move(callback), read = std::move(read), options,
         payment = Payment(options.pays)](const Response* response) {
            Answer answer;
            payment.Answered();
            try {
                if (HasSucceeded(response, options.refusal))
                    answer = ReadAnswer<Answer>(*response, read);
                else
                    payment.Failed();
            } catch (...) {
                LogUnreadable(*response);
                if (options.pays) throw GSUtils::UnreadableReply();
            }
            if (callback) std::apply(callback, std::move(answer));
        },
        RetryOf(options));
}

}  // namespace Slots
