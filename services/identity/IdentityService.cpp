/*
 * Answers the login requests of the game from a database of persons, credentials and settings. A
 * signed request brings an application token, with which the game asks for a person token as a
 * guest; that login records the session which a Facebook login needs. A credential leads to a
 * person, and a merged person leads on to a successor, so a login compares the id that the client
 * claims with the last person of that chain. The public methods that use the database take the
 * mutex, and the private ones rely on it.
 */
#include "services/identity/IdentityService.h"

#include <functional>
#include <numeric>

#include "engine/object/Log.h"
#include "engine/storage/Cryptography.h"
#include "services/identity/Guid.h"

namespace Services {
namespace {

using Engine::HttpReply;
using Engine::HttpRequest;

// Stands before the guest id in the name of a credential. GuestsOfDevice cuts it off by its
// length, and the LIKE pattern there must agree with it.
constexpr std::string_view kGuest = "guest:";

// IF NOT EXISTS lets the first step run on files that already have the tables.
constexpr const char* kIdentitySteps[] = {
    // 1: the first files have these tables, but no version.
    R"(
    CREATE TABLE IF NOT EXISTS person (id TEXT PRIMARY KEY, enabled INTEGER, merged_into TEXT) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS credential (name TEXT PRIMARY KEY, person TEXT) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS setting (name TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID;
)",
    // 2: an interrupted first login has left a person without a credential, as whom nobody can log in.
    "DELETE FROM person WHERE id NOT IN (SELECT person FROM credential)",
    // 3: books have a copy, which earlier games would leave behind. So they must not open them.
    "",
};

// A missing field and an empty one both give an empty text, so callers cannot tell them apart. Of
// several fields with the name, the first counts.
std::string ValueOf(const std::vector<Engine::HttpField>& fields, std::string_view name) {
    const auto found = std::ranges::find(fields, name, &Engine::HttpField::name);
    return found == fields.end() ? std::string() : found->value;
}

HttpReply Reply(int status, const boost::json::object& body = {}) {
    HttpReply reply;
    reply.status = status;
    reply.headers = {{"Content-Type", "application/json"}};
    if (!body.empty()) reply.body = boost::json::serialize(body);
    return reply;
}

// Clients look for exactly this text, with its blanks.
HttpReply Unauthorized(std::string_view token, std::string_view reason) {
    // The body is put together by hand, without escaping, so both texts must be free of quotes and
    // backslashes.
    HttpReply reply = Reply(401);
    reply.body = fmt::format(R"({{"{}" : "{}"}})", token, reason);
    return reply;
}

std::string Moment(Engine::Instant moment) {
    const std::time_t seconds =
        std::chrono::duration_cast<std::chrono::seconds>(moment.time_since_epoch()).count();
    std::tm parts{};
    gmtime_r(&seconds, &parts);
    char text[32];
    // The text has 20 characters and fits the buffer with its final zero. Fractions are dropped:
    // 90.7 seconds after the epoch ends in "00:01:30Z".
    return {text, std::strftime(text, sizeof text, "%Y-%m-%dT%H:%M:%SZ", &parts)};
}

// The HMAC-SHA256, as Base64, of the texts in UTF-16 with commas between them.
std::string Signature(const std::string& secret, std::initializer_list<std::string_view> texts) {
    std::string content;
    for (const auto text : texts) {
        // The length is given because the zero byte would otherwise end the literal. The texts "a"
        // and "b" become the bytes 61 00 2c 00 62 00.
        if (!content.empty()) content.append(",\0", 2);
        for (const char letter : text) content.append({letter, '\0'});
    }
    return Engine::Base64(Engine::HmacSha256(content, secret));
}

}  // namespace

IdentityService::IdentityService(const std::filesystem::path& book, GameCredentials credentials)
    : _database(book, kIdentitySteps), _credentials(std::move(credentials)) {
    // This has to wait until the database is open, as MintKey reads a table that the steps create.
    _mint = std::make_shared<const TokenMint>(MintKey());
}

// A random key that is made at the first start. It must stay secret.
std::string IdentityService::MintKey() {
    constexpr const char* kName = "mint key";
    auto find = _database.Prepare("SELECT value FROM setting WHERE name = ?");
    // An empty value counts as missing and is replaced. Tokens signed with another key are no
    // longer accepted, so the key has to outlast a restart.
    if (find(kName).Next() && !find.Text(0).empty()) return std::string(find.Text(0));
    const auto key = Engine::Hexadecimal(Engine::RandomBytes(36));
    _database.Prepare("INSERT OR REPLACE INTO setting VALUES (?, ?)")(kName, key).Run();
    return key;
}

// An operator locks out a version by the setting "disabled 1.2.0", and all of them by "disabled".
bool IdentityService::IsGameEnabled() {
    // The mere presence of a row counts, whatever its value. SetGameEnabled removes only the row
    // of this version, so "disabled" alone still locks the game out.
    auto find = _database.Prepare("SELECT 1 FROM setting WHERE name IN ('disabled', 'disabled ' || ?)");
    return !find(_credentials.semanticVersion).Next();
}

HttpReply IdentityService::Send(const HttpRequest& request) {
    // One lock covers the whole request, so nothing comes between the look-ups of a handler and
    // its writes. The mutex is not recursive: handlers must not call the public methods that lock
    // it.
    const std::scoped_lock lock(_mutex);
    try {
        return Answer(request);
    } catch (...) {
        // Whatever a handler throws becomes status 500, so the client gets an answer instead of an
        // exception.
        Engine::LogCurrentException("the identity service");
        return Reply(500);
    }
}

HttpReply IdentityService::Answer(const HttpRequest& request) {
    using Handler = HttpReply (IdentityService::*)(const HttpRequest&);
    constexpr struct {
        const char *method, *path;
        Handler answer;
        bool needsGame = true;
    } kOperations[] = {
        {"GET", "/ApplicationToken", &IdentityService::GetApplicationToken, false},
        {"GET", "/PersonToken/Guest", &IdentityService::GetGuestToken},
        {"GET", "/PersonToken/Facebook", &IdentityService::GetFacebookToken},
        {"DELETE", "/Person", &IdentityService::MergePerson},
    };
    for (const auto& [method, path, answer, needsGame] : kOperations) {
        // Only the end of the address is compared, so a host and a prefix may stand before the
        // path. A known path with another method ends in 404.
        if (request.method != method || !request.url.ends_with(path)) continue;
        if (needsGame) {
            // This check comes before the handler, so that the handlers need not repeat it. The
            // operation that gives out application tokens is exempt, as its caller cannot have one
            // yet.
            const auto game = _mint->Read(ValueOf(request.headers, "ApplicationToken"));
            if (!game || game->kind != TokenMint::kApplication)
                return Unauthorized("ApplicationToken", "Token is invalid.");
            if (game->isExpired) return Unauthorized("ApplicationToken", "Token is expired.");
        }
        return (this->*answer)(request);
    }
    return Reply(404);
}

// ---- Tokens ----

HttpReply IdentityService::GetApplicationToken(const HttpRequest& request) {
    // The names are bound by the order of the fields in GameCredentials. All are strings, so the
    // compiler would not notice if two changed places.
    const auto& [id, version, sharedKey, secret] = _credentials;
    // The order of the checks decides the answer: 404 for another game or version, 403 for a
    // locked one, and only then 401 for a wrong signature.
    if (ValueOf(request.query, "applicationId") != id || ValueOf(request.query, "semanticVersion") != version)
        return Reply(404);
    if (!IsGameEnabled()) return Reply(403);
    const auto nonce = ValueOf(request.query, "nonce");
    if (ValueOf(request.query, "signature") != Signature(secret, {id, version, sharedKey, nonce}))
        return Unauthorized("Signature", "Signature is invalid.");
    // Taken once, so that the token and the time told to the client agree.
    const auto expires = Expiry();
    return Reply(
        200, {{"token", _mint->Issue(TokenMint::kApplication, id, expires)}, {"expiresAt", Moment(expires)}});
}

HttpReply IdentityService::GetGuestToken(const HttpRequest& request) {
    const auto guest = ValueOf(request.query, "guestId");
    const auto id = ValueOf(request.query, "personId");
    const auto session = ValueOf(request.query, "sessionId");
    // FindDamagedCopy takes a guest credential without a well-formed id for a damaged one, so no
    // such id may get into the book.
    if (!IsGuid(guest) || !IsGuid(id)) return Reply(400);

    const std::string credential = std::string(kGuest) + guest;
    auto owner = FindOwner(credential);
    if (!owner) {
        // An unknown device brings a new player. It cannot claim a known one by the id alone, unless the book
        // is damaged and has lost to whom the device belongs.
        owner = FindPerson(id);
        // No value means that the claim is refused. A value allows it, even if it is an empty
        // text.
        const auto damaged = owner ? FindDamagedCopy(credential, id) : std::nullopt;
        if (owner && !damaged) return Unauthorized("GuestId", "Guest is unknown.");
        // The person and the credential are stored together, so an interruption leaves no person
        // as whom nobody can log in.
        Transaction transaction(_database);
        if (damaged) _database.PutRowsAside("credential", "name = ?", *damaged);
        if (!owner) _database.Prepare("INSERT INTO person VALUES (?, 1, '')")(id).Run();
        Link(credential, id);
        transaction.Commit();
        // After a repair the owner is the person with the claimed id, so the device goes on below
        // like a known one.
        if (!owner) return PersonReply(201, id, session);
    }

    // If the device belongs to A, who was merged into B, then a claim to be B gives 200, A gives
    // 301 with the id of B, and any other id gives 409 with a token for B.
    const auto survivor = Survivor(*owner);
    if (id == survivor) return PersonReply(200, id, session);
    const auto expires = Expiry();
    if (id == owner->id)  // the old id of a player who was merged into another
        return Reply(301, {{"otherPersonId", survivor},
                           {"readOnlyPersonToken", _mint->Issue(TokenMint::kFormerPerson, id, expires)},
                           {"expiresAt", Moment(expires)}});
    // MergePerson accepts this token as that of the successor, so the client can go on to merge
    // its own player into the other one.
    return Reply(409, {{"otherPersonToken", _mint->Issue(TokenMint::kPerson, survivor, expires)},
                       {"expiresAt", Moment(expires)}});
}

HttpReply IdentityService::GetFacebookToken(const HttpRequest& request) {
    const auto user =
        _findFacebookUser ? _findFacebookUser(ValueOf(request.query, "facebookAccessToken")) : std::string();
    if (user.empty()) return Reply(404);
    const auto id = ValueOf(request.query, "personId");
    const auto session = ValueOf(request.query, "sessionId");
    // An account can be linked only to the player who has logged in in the same session.
    if (const auto known = _sessions.find(session); known == _sessions.end() || known->second != id)
        return Unauthorized("SessionId", "Session is unknown.");

    const auto owner = FindOwner("facebook:" + user);
    if (!owner) {
        // An unknown account is linked without further proof, as the session has shown above who
        // the player is.
        Link("facebook:" + user, id);
        return PersonReply(201, id, session);
    }
    const auto survivor = Survivor(*owner);
    if (survivor == id) return PersonReply(200, id, session);
    const auto expires = Expiry();
    return Reply(409, {{"otherPersonToken", _mint->Issue(TokenMint::kPerson, survivor, expires)},
                       {"expiresAt", Moment(expires)}});
}

HttpReply IdentityService::PersonReply(int status, const std::string& id, const std::string& session) {
    // The person must exist, as the result is used without a check. A disabled one is turned away
    // before the session is recorded, so a refused login opens no session for linking an account.
    if (!FindPerson(id)->isEnabled) return Reply(403, {{"Person", "Person is disabled."}});
    _sessions[session] = id;
    const auto expires = Expiry();
    return Reply(status,
                 {{"token", _mint->Issue(TokenMint::kPerson, id, expires)}, {"expiresAt", Moment(expires)}});
}

// ---- Persons ----

HttpReply IdentityService::MergePerson(const HttpRequest& request) {
    const auto leaving = _mint->Read(ValueOf(request.headers, "PersonToken"));
    const auto successor = _mint->Read(ValueOf(request.query, "successorPersonToken"));
    // The read-only token of a former person passes here, and can get as far as the 400 below.
    if (!leaving || leaving->kind == TokenMint::kApplication)
        return Unauthorized("PersonToken", "Token is invalid.");
    if (leaving->isExpired) return Unauthorized("PersonToken", "Token is expired.");
    if (!successor || successor->kind != TokenMint::kPerson || successor->isExpired ||
        successor->id == leaving->id)
        return Reply(403);
    const auto person = FindPerson(leaving->id);
    if (!person) return Reply(403);
    // A second merge would overwrite the first, and the devices of this person would then lead to
    // another player.
    if (!person->mergedInto.empty()) return Reply(400, {{"Person", "The person is already merged."}});
    // Only this pointer is written. The credentials stay with the person who leaves, and Survivor
    // leads them on at each login.
    _database.Prepare("UPDATE person SET merged_into = ? WHERE id = ?")(successor->id, leaving->id).Run();
    return Reply(204);
}

void IdentityService::UnlinkFacebook(const std::string& person) {
    const std::scoped_lock lock(_mutex);
    // Follows the merges backwards: if A was merged into B and B into C, then C gives C, B and A,
    // but A gives only itself. UNION drops ids that were found before, so even a circle comes to
    // an end.
    _database
        .Prepare(
            "WITH RECURSIVE merged (id) AS (SELECT ? UNION "
            "SELECT person.id FROM person, merged WHERE person.merged_into = merged.id) "
            "DELETE FROM credential WHERE name LIKE 'facebook:%' AND person IN merged")(person)
        .Run();
    _database.DeleteRowsAside("credential", "name LIKE 'facebook:%'");
}

std::optional<IdentityService::Person> IdentityService::FindPerson(const std::string& id) {
    auto find = _database.Prepare("SELECT enabled, merged_into FROM person WHERE id = ?");
    if (!find(id).Next()) return std::nullopt;
    // Any value but 0 counts as enabled.
    return Person{id, find.Text(0) != "0", std::string(find.Text(1))};
}

std::optional<IdentityService::Person> IdentityService::FindOwner(const std::string& credential) {
    auto find = _database.Prepare("SELECT person FROM credential WHERE name = ?");
    return find(credential).Next() ? FindPerson(std::string(find.Text(0))) : std::nullopt;
}

bool IdentityService::IsKnown(const std::string& credential) {
    // Does not look at the person, and so tells a lost person from an unknown device, where
    // FindOwner has no value for either.
    return _database.Prepare("SELECT 1 FROM credential WHERE name = ?")(credential).Next();
}

// Nobody can guess two thirds of a credential, so one that is so similar is a damaged copy, and so is one
// that no guest can have. Everybody has begun as a guest, so a person without such a credential has lost it
// by damage, too: then the name is empty.
std::optional<std::string> IdentityService::FindDamagedCopy(const std::string& credential,
                                                            const std::string& person) {
    if (IsKnown(credential)) return credential;  // but not to whom it belongs
    constexpr int kDamagedLetters = 12;
    auto credentials = _database.Prepare("SELECT name FROM credential WHERE person = ?");
    bool hasGuest = false;
    for (credentials(person); credentials.Next();) {
        const std::string_view name = credentials.Text(0);
        const bool isGuest = name.starts_with(kGuest) && IsGuid(name.substr(kGuest.size()));
        hasGuest |= isGuest;
        if (!isGuest && !name.starts_with("facebook:")) return std::string(name);
        // Counts the places where the letters differ. Two guests share the prefix, so the
        // differences lie in the 36 characters of the id: with 12 it is a damaged copy, with 13
        // another device. The sizes must be equal, as the second text is read to the length of the
        // first.
        if (name.size() == credential.size() &&
            std::inner_product(name.begin(), name.end(), credential.begin(), 0, std::plus(),
                               std::not_equal_to()) <= kDamagedLetters)
            return std::string(name);
    }
    return hasGuest ? std::nullopt : std::optional<std::string>("");
}

bool IdentityService::KnowsDevice(const std::string& id) {
    const std::scoped_lock lock(_mutex);
    constexpr const char* kName = "device";
    auto find = _database.Prepare("SELECT value FROM setting WHERE name = ?");
    // The call also stores the id, so a change is told only once. If "a" is stored, "b" gives
    // false, and the next call with "b" gives true. The first start of all counts as known.
    const std::string known = find(kName).Next() ? std::string(find.Text(0)) : "";
    if (known != id) _database.Prepare("INSERT OR REPLACE INTO setting VALUES (?, ?)")(kName, id).Run();
    return known.empty() || known == id;
}

std::vector<IdentityService::Guest> IdentityService::GuestsOfDevice() {
    const std::scoped_lock lock(_mutex);
    std::vector<Guest> guests;
    auto credentials = _database.Prepare("SELECT name, person FROM credential WHERE name LIKE 'guest:%'");
    // A guest whose person is lost is left out.
    while (credentials.Next())
        if (const auto person = FindPerson(std::string(credentials.Text(1))))
            guests.push_back({std::string(credentials.Text(0).substr(kGuest.size())), Survivor(*person)});
    return guests;
}

void IdentityService::Link(const std::string& credential, const std::string& person) {
    // The person that it belongs to has been lost.
    _database.PutRowsAside("credential", "name = ?", credential);
    // The name is the primary key, so this would fail if an old row were still there.
    _database.Prepare("INSERT INTO credential VALUES (?, ?)")(credential, person).Run();
}

std::string IdentityService::Survivor(const Person& person) {
    // The ids already passed end the walk if the merges form a circle: from A to B and back to A,
    // the answer is B. A successor who cannot be found ends it, too, and the last one found is the
    // answer.
    std::set<std::string> passed = {person.id};
    std::string id = person.id;
    for (auto next = FindPerson(person.mergedInto); next && passed.insert(next->id).second;
         next = FindPerson(next->mergedInto))
        id = next->id;
    return id;
}

// ---- What tests and scripts change ----

void IdentityService::SetFacebook(std::function<std::string(const std::string&)> findUser) {
    const std::scoped_lock lock(_mutex);
    // It is called from within Send, with the mutex held, so it must not call this service.
    _findFacebookUser = std::move(findUser);
}

void IdentityService::SetTokenLife(std::chrono::seconds life) {
    const std::scoped_lock lock(_mutex);
    // Tokens carry their own expiry, so those already issued keep it. A life of zero gives tokens
    // that are expired at once.
    _tokenLife = life;
}

void IdentityService::SetGameEnabled(bool enabled) {
    const std::scoped_lock lock(_mutex);
    // Only GetApplicationToken asks for this, so application tokens already issued work until they
    // expire.
    _database
        .Prepare(enabled ? "DELETE FROM setting WHERE name = 'disabled ' || ?"
                         : "INSERT OR REPLACE INTO setting VALUES ('disabled ' || ?, '')")(
            _credentials.semanticVersion)
        .Run();
}

void IdentityService::SetPersonEnabled(const std::string& person, bool enabled) {
    const std::scoped_lock lock(_mutex);
    // This takes effect at the next login, in PersonReply. An unknown id changes nothing.
    _database.Prepare("UPDATE person SET enabled = ? WHERE id = ?")(enabled, person).Run();
}

}  // namespace Services
