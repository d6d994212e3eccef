/*
 * Sends the verification requests to the app stores and brings their answers into one form, a JSON
 * object with a "status". Both helpers go through AskVerification, which blocks until the reply
 * comes, and then VerdictIn, so they belong on a worker thread. Zaviru reports its result as the
 * HTTP status, while iOS writes it into the body. Answers that are no verdict at all become a
 * VerificationTransportError, which the validators translate into refusals.
 */
#include "game/store/purchase/validation/ValidationHttpHelpers.h"

#include <boost/json.hpp>

#include "engine/http/Http.h"
#include "game/core/rest/WebAddresses.h"
#include "services/backend/client/GSData.h"

namespace Slots {
namespace {

// The presence of a body decides the method: Zaviru's requests have none and use GET, those for
// iOS use POST.
Engine::HttpReply AskVerification(std::string url, std::optional<std::string> body = {}) {
    using namespace std::chrono_literals;
    Engine::HttpRequest request{.method = body ? "POST" : "GET", .url = std::move(url), .timeOut = 20s};
    if (body)
        request.contentType = "application/json";
    else
        request.headers = {{"Content-Type", "application/json"}};
    request.body = std::move(body);

    Engine::HttpReply reply = Engine::Http::Send(request);
    // Completed means only that an answer came, whatever its HTTP status. Judging that is left to
    // the callers.
    if (reply.outcome == Engine::HttpReply::kCompleted) return reply;
    throw VerificationTransportError(reply.outcome == Engine::HttpReply::kTimedOut
                                         ? "The request has timed out"
                                         : "The request has failed");
}

// Accepts only a successful, non-empty and readable answer, so an error page cannot be mistaken
// for a verdict.
boost::json::object VerdictIn(const Engine::HttpReply& reply) {
    if (!reply.IsSuccess())
        throw VerificationTransportError("The server has answered " + std::to_string(reply.status));
    if (reply.body.empty()) throw VerificationTransportError("Response Stream was null");
    if (const auto verdict = Services::GSData::Parse(reply.body)) return verdict.Members();
    throw VerificationTransportError("The response cannot be read");
}

std::string TokenPath(const char* operation, const std::string& token, const std::string& userId,
                      const std::string& secret) {
    using Engine::EscapeUrl;
    // The values are escaped because each must remain a single segment of the path. "verify" with
    // secret "s", user "u" and token "t" gives
    // /version/2.0/verify/developer/s/user/u/purchaseToken/t.
    return std::string("/version/2.0/") + operation + "/developer/" + EscapeUrl(secret) + "/user/" +
           EscapeUrl(userId) + "/purchaseToken/" + EscapeUrl(token);
}

}  // namespace

// ---- Zaviru Appstore ----

ZaviruIAPReceiptValidationHttpHelper::ZaviruIAPReceiptValidationHttpHelper()
    : TEST_URL(WebAddresses::Find()->zaviruSandbox), PROD_URL(WebAddresses::Find()->zaviruVerification) {}

boost::json::object ZaviruIAPReceiptValidationHttpHelper::ValidationRequest(const std::string& receipt,
                                                                            const std::string& userId,
                                                                            const std::string& secret,
                                                                            bool testEnvironment) {
    const auto reply = AskVerification((testEnvironment ? TEST_URL : PROD_URL) +
                                       TokenPath("verify", receipt, userId, secret));
    // These HTTP codes are the store's refusals, for which ThrowUnlessZaviruAgrees has its own
    // errors, so their body is not read. STATUS_OK is excluded because its body holds the fields
    // of the receipt. Codes outside both ranges go to VerdictIn, which throws unless they mean
    // success.
    const bool isVerdict =
        (reply.status != STATUS_OK && reply.status <= STATUS_INVALID_TRANSACTION) ||
        (reply.status >= STATUS_INVALID_SHARED_SECRET && reply.status <= STATUS_INTERNAL_ERROR);
    boost::json::object verdict = isVerdict ? boost::json::object() : VerdictIn(reply);
    // Written last, so that the HTTP status also replaces a "status" from the body.
    verdict["status"] = reply.status;
    return verdict;
}

std::optional<std::string> ZaviruIAPReceiptValidationHttpHelper::RenewTokenRequest(const std::string& receipt,
                                                                                   const std::string& userId,
                                                                                   const std::string& secret,
                                                                                   bool testEnvironment) try {
    const auto reply = AskVerification((testEnvironment ? TEST_URL : PROD_URL) +
                                       TokenPath("renew", receipt, userId, secret));
    // An answer without a purchaseToken gives an empty optional, just like a failed request.
    return Services::GSData(VerdictIn(reply)).GetString("purchaseToken");
} catch (const VerificationTransportError&) {
    // A failed renewal is no error of its own: the validator then keeps its first verdict, which
    // says that the token has expired.
    return std::nullopt;
}

// ---- iOS ----

IOSIAPReceiptValidationHttpHelper::IOSIAPReceiptValidationHttpHelper()
    : TEST_URL(WebAddresses::Find()->iosSandbox), PROD_URL(WebAddresses::Find()->iosVerification) {}

boost::json::object IOSIAPReceiptValidationHttpHelper::ValidationRequest(const std::string& receipt,
                                                                         const std::string&,
                                                                         const std::string& secret,
                                                                         bool testEnvironment) {
    const boost::json::object body{{"receipt-data", receipt}, {"password", secret}};
    // The status is already in the body here, so nothing is added. A wrong receipt is thus a
    // normal return, and only a failed exchange throws.
    return VerdictIn(AskVerification(testEnvironment ? TEST_URL : PROD_URL, boost::json::serialize(body)));
}

std::optional<std::string> IOSIAPReceiptValidationHttpHelper::RenewTokenRequest(const std::string&,
                                                                                const std::string&,
                                                                                const std::string&, bool) {
    // iOS receipts have no token to renew, and IOSLocalIAPReceiptValidator does not call this.
    throw std::logic_error("GetRenewTokenRequest() is not implemented for this platform");
}

}  // namespace Slots
