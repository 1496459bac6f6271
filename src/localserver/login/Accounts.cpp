/*
 * Keeps accounts as rows of a database and hands them out as copies. A new account begins as a row
 * with nothing but its guid, then gets a name and is saved. A change to a copy, a freshly issued
 * secret's hash included, is lost unless `save` follows. Tokens, tickets and device names are
 * stored as SHA-256 hashes, so a check hashes what it is given and compares.
 */
#include "localserver/login/Accounts.h"

#include "localserver/login/Secrets.h"
#include "platform/Digest.h"
#include "platform/Utf8.h"
#include "platform/Uuid.h"

namespace {

// Counted in bytes, so a name of Chinese characters, at three bytes each, may have 21 of them.
constexpr std::size_t kLongestName = 64;

std::optional<Account> accountIn(const std::optional<Database::Row>& found) {
    if (!found) return std::nullopt;
    const Database::Row& row = *found;
    // Columns are taken by position, as both `SELECT *` and `RETURNING *` deliver them. A column
    // put in between would shift every field after it.
    return Account{row[0], row[1], row[2], row[3], row[4], row[5], row[6], row[7] == "1"};
}

/// Anything else would spoil every answer that tells it.
bool isUtf8(std::string_view text) { return platform::encodeUtf8(platform::decodeUtf8(text)) == text; }

}  // namespace

bool Accounts::isFree(std::string_view name) {
    return !name.empty() && name.size() <= kLongestName && !withName(name);
}

// Doesn't look whether the name is taken: callers ask `isFree` first.
Account Accounts::add(std::string name) {
    Account account = reserve();
    account.Name = std::move(name);
    save(account);
    return account;
}

Account Accounts::addVisitor() {
    Account visitor = reserve();
    visitor.IsVisitor = true;
    // User id 12 becomes "visitor12". Should someone bear that name already, eight random hex
    // digits take the id's place until a name is free.
    visitor.Name = "visitor" + visitor.UserId;
    while (!isFree(visitor.Name)) visitor.Name = "visitor" + randomHex(4);
    save(visitor);
    return visitor;
}

Account Accounts::reserve() {
    return accountIn(
               database_.run("INSERT INTO accounts (guid) VALUES (?1) RETURNING *", {platform::makeUuid()}))
        .value();
}

// Since phones are searched too, `isFree` also refuses a name that is somebody's phone number.
std::optional<Account> Accounts::withName(std::string_view name) {
    return accountIn(database_.run("SELECT * FROM accounts WHERE name = ?1 OR phone = ?1", {name}));
}

std::optional<Account> Accounts::withUserId(std::string_view userId) {
    return accountIn(database_.run("SELECT * FROM accounts WHERE user_id = ?1", {userId}));
}

void Accounts::save(const Account& account) {
    if (!isUtf8(account.Name) || !isUtf8(account.Phone))
        throw StorageFault(EErrorCode::IllegalRequest, "a name that is no UTF-8 couldn't be read back");
    // An empty phone is stored as NULL. The guid isn't written, so it stays as `reserve` made it.
    database_.run(
        "UPDATE accounts SET name = ?2, phone = nullif(?3, ''), password = ?4, token = ?5, ticket = ?6, "
        "is_visitor = ?7 WHERE user_id = ?1",
        {account.UserId, account.Name, account.Phone, account.Password, account.Token, account.Ticket,
         account.IsVisitor ? "1" : "0"});
}

void Accounts::noteDevice(const Account& account, std::string_view device) {
    if (!device.empty())
        database_.run("INSERT OR IGNORE INTO devices VALUES (?1, ?2)",
                      {account.UserId, platform::sha256(device)});
}

// `noteDevice` skips an empty device, so a form that names none isn't recognised by it.
bool Accounts::knowsDevice(const Account& account, std::string_view device) {
    return database_
        .run("SELECT 1 FROM devices WHERE user_id = ?1 AND device = ?2",
             {account.UserId, platform::sha256(device)})
        .has_value();
}

std::string issueSecret(std::string& hash) {
    const std::string secret = randomHex(16);
    hash = platform::sha256(secret);
    return secret;
}

bool isSecret(std::string_view secret, std::string_view hash) {
    // An empty hash means that no secret was issued yet, and then nothing fits.
    return !hash.empty() && platform::sha256(secret) == hash;
}
