/*
 * Answers requests about consent and about a player's data, and keeps both in one JSON file. Send
 * locks and turns exceptions into replies, and Answer sorts the requests: GET tells the version or
 * the status of a claim code, while the others need an application token and a player in the body
 * before AnswerPlayer handles them. No timer works on a filed request: TellStatus derives its
 * progress from its age, and writes the copy of the data only when it is asked.
 */
#include "services/data_protection/DataProtectionService.h"

#include <boost/json.hpp>

#include "engine/object/Log.h"
#include "engine/storage/Cryptography.h"
#include "engine/storage/Files.h"
#include "services/data_protection/DataCopy.h"

namespace Services {
namespace {

namespace json = boost::json;
using Engine::HttpReply;

// Seconds after the request.
constexpr std::int64_t kOpened = 60, kCompleted = 300, kClosed = 28 * 24 * 3600;

HttpReply Reply(int status, const json::object& body) {
    HttpReply reply;
    reply.status = status;
    reply.headers = {{"Content-Type", "application/json"}};
    reply.body = json::serialize(body);
    return reply;
}

HttpReply Refuse(int status, const char* type, const char* message) {
    return Reply(status, {{"errorType", type}, {"errorKey", type}, {"message", message}});
}

// Clients look for exactly this text, with its blanks.
HttpReply Unauthorized(std::string_view reason) {
    // Put together by hand because `json::serialize` writes no blanks. The reason is not escaped,
    // so it must not contain quotation marks.
    HttpReply reply;
    reply.status = 401;
    reply.body = fmt::format(R"({{"ApplicationToken" : "{}"}})", reason);
    return reply;
}

// The id under which the player is known here: that of the person, or else the first in the request.
std::string PlayerOf(const std::string& body) {
    // A body that is not JSON gives an empty name, which Answer refuses with 400. JSON without the
    // expected members throws instead, and Send makes that a 500.
    boost::system::error_code error;
    const auto request = json::parse(body, error);
    std::string player;
    if (error) return player;
    for (const auto& identifier : request.at("identifiers").as_array()) {
        const auto& value = identifier.at("value").as_string();
        // With "x" of another type first and "y" as PersonId after it, the player is "y", and the
        // order does not matter. Of several PersonIds the last one counts.
        if (player.empty() || identifier.at("type").as_string() == "PersonId") player = value;
    }
    return player;
}

}  // namespace

DataProtectionService::DataProtectionService(std::filesystem::path book,
                                             std::shared_ptr<const TokenMint> mint,
                                             std::filesystem::path copy, ErrandRunner backend)
    : _path(std::move(book)), _copy(std::move(copy)), _backend(std::move(backend)), _mint(std::move(mint)) {
    Engine::ReadKeptFile(_path, [this](const std::string& text) {
        const auto kept = json::parse(text);
        // Held back in a local until the requests are read, too, so that a file with a broken half
        // changes neither member.
        auto consents = kept.at("consents").as_object();
        _requests = kept.at("requests").as_object();
        _consents = std::move(consents);
    });
}

void DataProtectionService::Save() const {
    Engine::ReplaceFile(_path,
                        json::serialize(json::object{{"consents", _consents}, {"requests", _requests}}));
}

HttpReply DataProtectionService::Send(const Engine::HttpRequest& request) {
    // Held for the whole request, so that a change of the tables and its Save are not mixed with
    // another request's.
    const std::scoped_lock lock(_mutex);
    try {
        return Answer(request);
    } catch (const std::exception& failure) {
        Engine::Log(Engine::LogLevel::Warn, "DataProtectionService", failure.what());
        return Refuse(500, "ServerError", "The request could not be handled.");
    }
}

HttpReply DataProtectionService::Answer(const Engine::HttpRequest& request) {
    const std::size_t start = request.url.find("/api/");
    if (start == request.url.npos) return Refuse(404, "NotFound", "There is nothing here.");
    // 5 is the length of "/api/": "/api/gdpr/ab12" leaves "gdpr/ab12", and TellStatus gets "ab12".
    // The view points into the request's own text.
    const std::string_view path = std::string_view(request.url).substr(start + 5);
    if (request.method == "GET") {
        if (path == "version") return Reply(200, {{"version", "1.0"}});
        constexpr std::string_view kStatus = "gdpr/";
        if (path.starts_with(kStatus)) return TellStatus(Engine::UnescapeUrl(path.substr(kStatus.size())));
        return Refuse(404, "NotFound", "There is nothing here.");
    }

    const auto token = std::ranges::find(request.headers, "ApplicationToken", &Engine::HttpField::name);
    const auto game = token == request.headers.end() ? std::nullopt : _mint->Read(token->value);
    // A missing header, an unreadable token and one of another kind all get this answer. Only a
    // real application token can be told that it has expired.
    if (!game || game->kind != TokenMint::kApplication) return Unauthorized("Token is invalid.");
    if (game->isExpired) return Unauthorized("Token is expired.");
    const std::string player = PlayerOf(request.body.value_or(""));
    if (player.empty()) return Refuse(400, "BadRequest", "The player has no name.");
    return AnswerPlayer(path, player);
}

HttpReply DataProtectionService::AnswerPlayer(std::string_view operation, const std::string& player) {
    if (operation == "checkConsentStatus") return Reply(200, {{"granted", _consents.contains(player)}});
    if (operation == "consent") {
        // Consenting again only renews the moment; checkConsentStatus looks at nothing but whether
        // there is an entry.
        _consents[player] = Engine::SecondsNow();
        Save();
        return Reply(200, {{"statusCode", 200}});
    }
    if (operation == "portability" || operation == "rtbf") return FileRequest(operation, player);
    return Refuse(404, "NotFound", "There is nothing here.");
}

HttpReply DataProtectionService::FileRequest(std::string_view type, const std::string& player) {
    // Either kind of request ends the consent, and it is no error if there was none.
    _consents.erase(player);
    if (type == "rtbf") std::filesystem::remove(_copy);
    // Eight bytes give 16 digits. The code is the key of the entry, and so the only way to find
    // the request again.
    const std::string claimCode = Engine::Hexadecimal(Engine::RandomBytes(8));
    _requests[claimCode] = {{"type", type}, {"player", player}, {"time", Engine::SecondsNow()}};
    // Saved before the code is handed out, so that a code which a player holds is still known
    // after a restart.
    Save();
    return Reply(200, {{"claimCode", claimCode}});
}

HttpReply DataProtectionService::TellStatus(std::string_view claimCode) const {
    const auto* request = _requests.if_contains(claimCode);
    if (!request) return Refuse(404, "NotFound", "Nobody has this claim code.");
    const std::int64_t age = Engine::SecondsNow() - request->at("time").as_int64();
    // An age of 59 seconds is "Initiated", 60 is "In Progress", 300 is "Completed", and from
    // 2,419,200, which is 28 days, it is "Closed".
    const char* status = age < kOpened      ? "Initiated"
                         : age < kCompleted ? "In Progress"
                         : age < kClosed    ? "Completed"
                                            : "Closed";
    const json::string& type = request->at("type").as_string();
    // The same limits as for "Completed", so files are listed only with that status. Each such
    // question writes the copy anew, with the data of that moment and not of the request.
    const bool hasCopy = type == "portability" && age >= kCompleted && age < kClosed;
    return Reply(200, {{"requestStatus", status},
                       {"fileList",
                        hasCopy ? WriteCopy(std::string(request->at("player").as_string())) : json::array()},
                       {"type", type}});
}

// On this machine a file is known by its address.
json::array DataProtectionService::WriteCopy(const std::string& player) const {
    // CopyOfData needs the book and the offers of an errand, so it runs inside one. An errand
    // answers with an object, which is why the text is wrapped in one and taken out again below.
    const auto written = _backend("", [&](Errand& errand) -> json::object {
        return {{"text", CopyOfData(errand, player)}};
    });
    Engine::ReplaceFile(_copy, written.Result().at("text").as_string());
    return {{{"fileId", Engine::FileUrl(_copy)}, {"fileName", _copy.string()}}};
}

}  // namespace Services
