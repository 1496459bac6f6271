#include "localserver/login/Accounts.h"

#include <algorithm>

#include "base/data/Json.h"
#include "localserver/login/Secrets.h"
#include "platform/Digest.h"
#include "platform/Files.h"
#include "platform/Uuid.h"

namespace {

constexpr int kFirstUserId = 100001;
constexpr std::size_t kLongestName = 64;

Account* find(std::deque<Account>& accounts, std::string Account::*field, std::string_view value) {
    const auto found = std::ranges::find(accounts, value, field);
    return found == accounts.end() ? nullptr : &*found;
}

}  // namespace

Accounts::Accounts(std::string file) : file_(std::move(file)) {
    const auto stored = readJson(platform::readFile(file_).value_or("[]"));
    if (!stored) return;
    for (const Value& account : stored->items()) accounts_.push_back(readAs<Account>(account));
}

bool Accounts::isFree(std::string_view name) {
    return !name.empty() && name.size() <= kLongestName && !withName(name);
}

Account& Accounts::add(std::string name) {
    Account account;
    account.UserId = std::to_string(kFirstUserId + accounts_.size());
    account.Guid = platform::makeUuid();
    account.Name = std::move(name);
    return accounts_.emplace_back(std::move(account));
}

Account& Accounts::addVisitor() {
    std::size_t number = kFirstUserId + accounts_.size();
    while (!isFree("visitor" + std::to_string(number))) ++number;
    Account& visitor = add("visitor" + std::to_string(number));
    visitor.IsVisitor = true;
    return visitor;
}

Account* Accounts::withName(std::string_view name) {
    if (name.empty()) return nullptr;
    Account* named = find(accounts_, &Account::Name, name);
    return named ? named : find(accounts_, &Account::Phone, name);
}

Account* Accounts::withUserId(std::string_view userId) { return find(accounts_, &Account::UserId, userId); }

void Accounts::save() const {
    Value::List stored;
    for (const Account& account : accounts_) stored.push_back(toValue(account));
    platform::writeFile(file_, writeJsonIndented(stored));
}

std::string issueSecret(std::string& hash) {
    const std::string secret = randomHex(16);
    hash = platform::sha256(secret);
    return secret;
}

bool isSecret(std::string_view secret, std::string_view hash) {
    return !hash.empty() && platform::sha256(secret) == hash;
}
