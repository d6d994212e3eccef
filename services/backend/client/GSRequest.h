#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "services/backend/client/GS.h"
#include "services/backend/client/GSData.h"

namespace Services {

// A request to the backend. Members are sent in the order of adding, after "@class".
class GSRequest {
public:
    explicit GSRequest(std::string_view type);  // "LogEventRequest"; sent as ".LogEventRequest"
    GSRequest(boost::json::object data, std::string_view type);
    virtual ~GSRequest() = default;

    const boost::json::object& Data() const { return _data; }
    std::string Json() const { return boost::json::serialize(_data); }
    std::string Name() const;  // the event key, or else the class; a log may show nothing else

    // Identifies what the player has asked for once. The backend books requests with the same id only once.
    // Copies keep the id, and so does a request that is made from the data of another.
    const std::string& Id() const { return _id; }
    void SetId(std::string id) { _id = std::move(id); }

    int MaxResponseTimeInSeconds() const { return _maxResponseTime; }  // 0 for what the platform allows

protected:
    boost::json::object _data;
    std::string _id;
    int _maxResponseTime = 0;
};

// A request with the type of its reply. `Self` is the derived class, so that setters can be chained. A
// `Response` is made from the data of the reply.
template <class Self, class ResponseType>
class GSTypedRequest : public GSRequest {
public:
    using Response = ResponseType;
    using GSRequest::GSRequest;

    Self& AddString(std::string_view name, std::string_view text) {
        return Add(name, boost::json::string(text));
    }
    Self& AddNumber(std::string_view name, std::int64_t number) { return Add(name, number); }
    Self& AddBoolean(std::string_view name, bool flag) { return Add(name, flag); }
    Self& AddObject(std::string_view name, const GSData& data) { return Add(name, data.Members()); }

    Self& SetScriptData(const GSData& data) { return AddObject("scriptData", data); }
    Self& SetMaxResponseTimeInSeconds(int seconds) {
        _maxResponseTime = seconds;
        return static_cast<Self&>(*this);
    }

    void Send(std::function<void(const Response&)> callback) const {
        GS::Send(*this,
                 [request = static_cast<const Self&>(*this), callback = std::move(callback)](GSData reply) {
                     if (callback) callback(request.BuildResponse(std::move(reply)));
                 });
    }

    virtual Response BuildResponse(GSData reply) const { return Response(std::move(reply)); }

private:
    Self& Add(std::string_view name, boost::json::value value) {
        _data[name] = std::move(value);
        return static_cast<Self&>(*this);
    }
};

}  // namespace Services
