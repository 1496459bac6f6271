#include "gamecore/login/SavedAccounts.h"

#include "base/data/Json.h"
#include "base/util/Base64.h"
#include "base/util/qyGameCore.h"
#include "platform/Files.h"

namespace {

constexpr std::size_t kMost = 5;

std::string file() { return qyGameCore::Instance().writablePath("xxxac.txt"); }

/// Earlier versions wrote passwords in Base64.
std::string readPassword(const std::string& stored) {
    if (platform::Vault::isProtected(stored)) return qyGameCore::Instance().readSecret(stored);
    return decodeBase64(stored).value_or("");
}

void write(const std::vector<SavedAccount>& accounts) {
    qyGameCore& core = qyGameCore::Instance();
    if (file().empty()) return;
    Value::List list;
    for (const SavedAccount& entry : accounts)
        list.push_back(Value::record({{"account", entry.account},
                                      {"pwd", core.protect(entry.pwd)},
                                      {"token", core.protect(entry.token)}}));
    platform::writeFile(file(), writeJson(list));
}

void remove(std::vector<SavedAccount>& accounts, std::string_view account) {
    std::erase_if(accounts, [&](const SavedAccount& entry) { return entry.account == account; });
}

}  // namespace

std::vector<SavedAccount> getLocalAccount() {
    std::vector<SavedAccount> accounts;
    const auto stored = readJson(platform::readFile(file()).value_or("[]"));
    if (!stored) return accounts;
    for (const Value& entry : stored->items())
        accounts.push_back({entry["account"].text(), readPassword(entry["pwd"].text()),
                            qyGameCore::Instance().readSecret(entry["token"].text())});
    return accounts;
}

void saveLocalAccount(const SavedAccount& entry, const std::vector<std::string>& otherNames) {
    auto accounts = getLocalAccount();
    for (const std::string& name : otherNames) remove(accounts, name);
    remove(accounts, entry.account);
    accounts.insert(accounts.begin(), entry);
    if (accounts.size() > kMost) accounts.resize(kMost);
    write(accounts);
}

void delLocalAccount(std::string_view account) {
    auto accounts = getLocalAccount();
    remove(accounts, account);
    write(accounts);
}
