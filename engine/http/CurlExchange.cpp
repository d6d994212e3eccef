/*
 * Sends HTTP requests through curl and turns whatever happens into an `HttpReply`. `Send` leases a
 * curl handle, and a `Transfer` sets its options, performs the request and collects the reply
 * through callbacks. Handles return to a list guarded by a mutex, so exchanges can run on several
 * threads, each with its own handle. Exceptions on the way become failed replies.
 */
#include "engine/http/CurlExchange.h"

#include <curl/curl.h>

#include <algorithm>
#include <stdexcept>

#include "engine/object/LoadedLibrary.h"
#include "engine/tasks/WorkerPool.h"

namespace Engine {
namespace {

constexpr long kSecondsOfSilence = 30;  // after which the other side counts as gone

// Curl brings thirty libraries along, and the game's first picture needs none of them: so it is not linked
// but loaded with the first request.
struct CurlLibrary : LoadedLibrary {
    CurlLibrary() : LoadedLibrary("libcurl.so.4") {}

    // `decltype` takes each signature from curl's header without calling the function, so nothing
    // here needs linking. The names must match the exported ones exactly.
    decltype(&curl_easy_cleanup) cleanup = Find("curl_easy_cleanup");
    decltype(&curl_easy_getinfo) getInfo = Find("curl_easy_getinfo");
    decltype(&curl_easy_init) init = Find("curl_easy_init");
    decltype(&curl_easy_nextheader) nextHeader = Find("curl_easy_nextheader");
    decltype(&curl_easy_perform) perform = Find("curl_easy_perform");
    decltype(&curl_easy_reset) reset = Find("curl_easy_reset");
    decltype(&curl_easy_setopt) setOption = Find("curl_easy_setopt");
    decltype(&curl_easy_strerror) meaningOf = Find("curl_easy_strerror");
    decltype(&curl_mime_addpart) mimeAddPart = Find("curl_mime_addpart");
    decltype(&curl_mime_data) mimeData = Find("curl_mime_data");
    decltype(&curl_mime_filename) mimeFileName = Find("curl_mime_filename");
    decltype(&curl_mime_free) mimeFree = Find("curl_mime_free");
    decltype(&curl_mime_init) mimeInit = Find("curl_mime_init");
    decltype(&curl_mime_name) mimeName = Find("curl_mime_name");
    decltype(&curl_mime_type) mimeType = Find("curl_mime_type");
    decltype(&curl_slist_append) slistAppend = Find("curl_slist_append");
    decltype(&curl_slist_free_all) slistFreeAll = Find("curl_slist_free_all");
    decltype(&curl_strequal) areEqual = Find("curl_strequal");
};
const CurlLibrary& Curl() {
    // Built by the first call, even if several threads arrive at once. If the constructor throws,
    // the next call tries again.
    static const CurlLibrary loaded;
    return loaded;
}

// One exchange, with all that curl refers to until it is over.
class Transfer {
public:
    Transfer(CURL* curl, const HttpRequest& request) : _curl(curl), _request(request) {
        SetAddress();
        SetLimits();
        for (const HttpField& header : request.headers) AddHeader(header.name, header.value);
        SetBody();
        AddHeaderLine("Expect:");  // else a large body waits a second for a server that doesn't know of it
        // Comes after `SetBody`, which may still add a Content-Type line.
        Set(CURLOPT_HTTPHEADER, _headers);
    }
    Transfer(const Transfer&) = delete;
    ~Transfer() {
        // Curl only refers to the header list and the parts, so they have to last until the
        // exchange is over. The handle is not freed here, as it belongs to the lease.
        Curl().slistFreeAll(_headers);
        Curl().mimeFree(_parts);
    }

    HttpReply Perform();

private:
    template <class Value>
    void Set(CURLoption option, Value value) {
        if (Curl().setOption(_curl, option, value) != CURLE_OK)
            throw std::invalid_argument("the request cannot be sent");
    }

    void SetAddress();
    void SetLimits();
    void AddHeader(const std::string& name, const std::string& value);
    // Appending to a null list creates it, so the returned head has to be kept.
    void AddHeaderLine(const std::string& line) { _headers = Curl().slistAppend(_headers, line.c_str()); }
    void SetBody();
    void SetParts();

    static std::size_t TakeBody(const char* data, std::size_t, std::size_t length, void* transfer);
    static std::size_t TakeHeaderLine(const char* data, std::size_t, std::size_t length, void* transfer);
    static int Watch(void* transfer, curl_off_t size, curl_off_t received, curl_off_t, curl_off_t);
    void ReadHeaders();
    HttpReply Failed(CURLcode code) const;

    CURL* _curl;
    // A reference, so the request has to outlive the transfer. Curl reads the body straight from
    // it.
    const HttpRequest& _request;
    std::string _url, _form;
    curl_slist* _headers = nullptr;
    curl_mime* _parts = nullptr;
    char _error[CURL_ERROR_SIZE] = "";
    HttpReply _reply;
};

// ---- The request ----

void Transfer::SetAddress() {
    _url = _request.url;
    // An address that already has a query is continued: "/a?x=1" with y=2 becomes "/a?x=1&y=2",
    // while "/a" becomes "/a?y=2".
    if (!_request.query.empty()) _url += (_url.find('?') == _url.npos ? "?" : "&") + Escaped(_request.query);
    Set(CURLOPT_URL, _url.c_str());
    Set(CURLOPT_PROTOCOLS_STR, _request.mayReadFiles ? "http,https,file" : "http,https");
    // A redirect is not followed but returned to the caller, with its status and headers.
    Set(CURLOPT_FOLLOWLOCATION, 0L);
    Set(CURLOPT_SSL_VERIFYPEER, 1L);
    // With 2, the certificate also has to be for the host that was asked.
    Set(CURLOPT_SSL_VERIFYHOST, 2L);
}

void Transfer::SetLimits() {
    Set(CURLOPT_NOSIGNAL, 1L);  // signals and threads don't mix
    // Limits the whole exchange, in milliseconds. Curl takes 0 as no limit.
    Set(CURLOPT_TIMEOUT_MS, long(_request.timeOut.count()));
    Set(CURLOPT_CONNECTTIMEOUT, kSecondsOfSilence);
    // Less than one byte a second for the whole period ends the exchange. A long download that
    // keeps moving is not cut off by this.
    Set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    Set(CURLOPT_LOW_SPEED_TIME, kSecondsOfSilence);
}

void Transfer::AddHeader(const std::string& name, const std::string& value) {
    // The length is given because the text contains a null character, where it would end
    // otherwise. A null has to be refused too, since `c_str` would cut the header off there.
    constexpr std::string_view kLineBreaks("\r\n\0", 3);
    if (name.find_first_of(kLineBreaks) != name.npos || value.find_first_of(kLineBreaks) != value.npos)
        throw std::invalid_argument("the header " + EscapeUrl(name) + " holds a line break");
    // Curl takes "Name;" as a header with an empty value, whereas "Name:" would remove the header.
    AddHeaderLine(value.empty() ? name + ";" : name + ": " + value);
}

void Transfer::SetBody() {
    const std::string& method = _request.method;
    // An explicit body comes first, then files together with the form, then the form alone.
    const bool hasParts = !_request.body && !_request.files.empty();
    const bool hasForm = !_request.body && !hasParts && !_request.form.empty();
    if (hasParts) {
        SetParts();
    } else if (_request.body || hasForm || method == "POST" || method == "PUT" || method == "PATCH") {
        if (hasForm) _form = Escaped(_request.form);
        // Refers to the request or to `_form`, and not to a local copy, because curl does not copy
        // what CURLOPT_POSTFIELDS points to. The size is passed separately, so the body may
        // contain null characters. A POST without any body is sent with size 0.
        const std::string& body = _request.body ? *_request.body : _form;
        Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(body.size()));
        Set(CURLOPT_POSTFIELDS, body.data());
        if (!_request.contentType.empty())
            AddHeader("Content-Type", _request.contentType);
        else if (!hasForm)
            AddHeaderLine("Content-Type:");  // else it would be called a form
    }
    // CURLOPT_CUSTOMREQUEST changes only the word that is sent. For HEAD, curl also has to know
    // that no body follows, or it would wait for one. The other methods are named explicitly, so
    // that a PUT with a body does not go out as POST.
    if (method == "HEAD")
        Set(CURLOPT_NOBODY, 1L);
    else
        Set(CURLOPT_CUSTOMREQUEST, method.c_str());
}

void Transfer::SetParts() {
    _parts = Curl().mimeInit(_curl);
    for (const HttpField& field : _request.form) {
        curl_mimepart* const part = Curl().mimeAddPart(_parts);
        Curl().mimeName(part, field.name.c_str());
        Curl().mimeData(part, field.value.data(), field.value.size());
    }
    for (const HttpFile& file : _request.files) {
        curl_mimepart* const part = Curl().mimeAddPart(_parts);
        Curl().mimeName(part, file.name.c_str());
        // The file name is what makes this part an upload and not a plain field.
        Curl().mimeFileName(part, file.fileName.c_str());
        if (!file.contentType.empty()) Curl().mimeType(part, file.contentType.c_str());
        Curl().mimeData(part, file.content.data(), file.content.size());
    }
    Set(CURLOPT_MIMEPOST, _parts);
}

// ---- The reply ----

HttpReply Transfer::Perform() {
    Set(CURLOPT_WRITEFUNCTION, &TakeBody);
    Set(CURLOPT_WRITEDATA, this);
    Set(CURLOPT_HEADERFUNCTION, &TakeHeaderLine);
    Set(CURLOPT_HEADERDATA, this);
    Set(CURLOPT_XFERINFOFUNCTION, &Watch);
    Set(CURLOPT_XFERINFODATA, this);
    // Progress is off by default in curl, and `Watch` would not be called.
    Set(CURLOPT_NOPROGRESS, 0L);
    Set(CURLOPT_ERRORBUFFER, _error);

    const CURLcode code = Curl().perform(_curl);
    if (code != CURLE_OK) return Failed(code);

    long status = 0;
    Curl().getInfo(_curl, CURLINFO_RESPONSE_CODE, &status);
    _reply.status = status ? int(status) : 200;  // a file has no status
    ReadHeaders();
    // `Watch` reports nothing while the size is unknown, so the end is set here.
    if (_request.progress) *_request.progress = 1;
    return std::move(_reply);
}

std::size_t Transfer::TakeBody(const char* data, std::size_t, std::size_t length, void* transfer) {
    static_cast<Transfer*>(transfer)->_reply.body.append(data, length);
    // Any other number than the length received would make curl end the transfer with an error.
    return length;
}

// Curl passes each header line here. Of "HTTP/1.1 404 Not Found" it tells only the number by itself, so the
// reason is taken from the line.
std::size_t Transfer::TakeHeaderLine(const char* data, std::size_t, std::size_t length, void* transfer) {
    std::string_view line(data, length);
    if (!line.starts_with("HTTP/")) return length;
    // Removes the version and the number, which leaves "Not Found". In "HTTP/2 200" no space
    // follows the number, so the rest of the line goes and the reason is empty. When several
    // status lines arrive, such as an interim one, the last one counts.
    for (int word = 0; word < 2; ++word) line.remove_prefix(std::min(line.find(' '), line.size() - 1) + 1);
    while (!line.empty() && line.back() <= ' ') line.remove_suffix(1);
    static_cast<Transfer*>(transfer)->_reply.statusText = line;
    return length;
}

int Transfer::Watch(void* transfer, curl_off_t size, curl_off_t received, curl_off_t, curl_off_t) {
    const auto& progress = static_cast<Transfer*>(transfer)->_request.progress;
    if (progress && size > 0) *progress = float(double(received) / double(size));
    // A value other than 0 makes curl give up, which `Failed` reports as `kAborted`. So a request
    // does not hold up workers that are stopping.
    return WorkerPool::IsStopping();
}

void Transfer::ReadHeaders() {
    curl_header* header = nullptr;
    // The -1 selects the last response, so headers of an interim one are left out.
    while ((header = Curl().nextHeader(_curl, CURLH_HEADER, -1, header))) {
        const auto known = std::ranges::find_if(_reply.headers, [&](const HttpField& field) {
            return Curl().areEqual(field.name.c_str(), header->name);
        });
        if (known == _reply.headers.end())
            _reply.headers.push_back({header->name, header->value});
        else
            known->value += std::string(",") + header->value;
    }
}

HttpReply Transfer::Failed(CURLcode code) const {
    HttpReply reply;
    if (code == CURLE_FILE_COULDNT_READ_FILE) {  // a folder answers as a server would
        reply.status = 404;
        return reply;
    }
    reply.outcome = code == CURLE_OPERATION_TIMEDOUT    ? HttpReply::kTimedOut
                    : code == CURLE_ABORTED_BY_CALLBACK ? HttpReply::kAborted
                                                        : HttpReply::kFailed;
    // The buffer holds curl's detailed message. If curl wrote none, the general meaning of the
    // code is used.
    reply.error = *_error ? _error : Curl().meaningOf(code);
    return reply;
}

}  // namespace

// ---- Curl's handles, each for one exchange at a time ----

class CurlExchange::Lease {
public:
    explicit Lease(CurlExchange& owner) : _owner(owner) {
        const std::lock_guard lock(owner._mutex);
        if (owner._idle.empty()) {
            _curl = Curl().init();
            return;
        }
        // Takes the handle returned last. It may still have a connection open to the same server,
        // which saves connecting again.
        _curl = owner._idle.back();
        owner._idle.pop_back();
    }
    Lease(const Lease&) = delete;
    ~Lease() {
        // Done before the handle is listed, while no other thread can take it. It also drops the
        // pointers to the transfer, which has ended by then.
        Curl().reset(_curl);  // forgets the options, and keeps open connections
        const std::lock_guard lock(_owner._mutex);
        _owner._idle.push_back(_curl);
    }

    CURL* Get() const { return _curl; }

private:
    CurlExchange& _owner;
    CURL* _curl;
};

CurlExchange::~CurlExchange() {
    // Only idle handles are closed, so each `Send` must have returned before. If there are none,
    // curl is not loaded just for this.
    for (void* curl : _idle) Curl().cleanup(curl);
}

HttpReply CurlExchange::Send(const HttpRequest& request) {
    try {
        const Lease curl(*this);
        // The transfer is a temporary and ends before the lease does, so its headers and parts are
        // freed before another exchange can get the handle.
        return Transfer(curl.Get(), request).Perform();
    } catch (const std::exception& failure) {
        HttpReply reply;
        reply.outcome = HttpReply::kFailed;
        reply.error = failure.what();
        return reply;
    }
}

}  // namespace Engine
