#pragma once

#include <functional>
#include <memory>
#include <tuple>

#include "game/backend/GSUtils.h"
#include "game/core/json/Record.h"

namespace Slots {

class SlotsGSPlayerState;

// Sends an event of the backend, and answers whoever asks exactly once:
//
//     void ExitMachine(std::function<void(bool)> callback) {
//         AskBackend(LogEventRequest_ExitMachine().Set_MachineName(name), std::move(callback), Success);
//     }
//
// `read` makes the answer of the reply's script data: one value, or a tuple if the callback takes several. It
// may also take the reply itself. If the backend fails, or `read` throws, all that the callback gets is none,
// false, 0 or an empty text.
struct AskingOptions {
    const char* refusal = nullptr;  // begins the log's line about a refusal, before the backend's errors
    std::shared_ptr<const GSRequestRetry> retry = nullptr;
    // The event pays or costs, and `read` credits that. A lost answer is asked for again (`UntilAnswered`),
    // and so is one at which `read` throws. If none can be relied on, the account is settled.
    bool pays = false;
};
template <class Request, class... Values, class Read>
void AskBackend(const Request& request, std::function<void(Values...)> callback, Read read,
                const AskingOptions& options = {});

// ---- Ways to read ----

inline constexpr auto Success = [](const Services::GSData&) { return true; };
inline constexpr auto Nothing = [](const Services::GSData&) {};

// The data as a record, or none of none. Throws if they are something else.
template <class T>
std::shared_ptr<T> RecordOf(const Services::GSData& data) {
    return data ? std::make_shared<T>(FromJson<T>(data.Members())) : nullptr;
}
template <class T>
inline constexpr auto TheRecord = [](const Services::GSData& scriptData) { return RecordOf<T>(scriptData); };

// One step of taking over a reply. What it throws is logged, and the next ones still count.
void Try(const char* what, const std::function<void()>& step);

// ---- Behind the template ----

std::shared_ptr<const GSRequestRetry> RetryOf(const AskingOptions& options);
bool HasSucceeded(const Services::GSResponse* response, const char* refusal);
void LogUnreadable(const Services::GSResponse& response);  // with the error that is being handled

// A request that may pay, from its sending on.
class Payment {
public:
    explicit Payment(bool pays);
    void Answered() const;
    void Failed() const;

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
