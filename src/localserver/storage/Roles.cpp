#include "localserver/storage/Roles.h"

#include "base/data/Json.h"

namespace {

Role readRole(const std::string& userId, std::string_view text) {
    const auto document = readJson(text);
    if (!document || !(*document)["Game"]["BaseInfo"].isRecord())
        throw StorageFault(EErrorCode::SaveUnreadable, "the role of " + userId + " can't be read");
    return Role(*document);
}

/// By the server, and by a client that gets it a few levels deep in a message.
bool canBeReadBack(const std::string& text) { return readJson("[[[" + text + "]]]").has_value(); }

}  // namespace

Role* Roles::find(const std::string& userId) {
    const auto found = played_.find(userId);
    return found == played_.end() ? nullptr : &found->second.role;
}

std::vector<std::string> Roles::userIds() {
    const auto row = database_.run("SELECT json_group_array(user_id) FROM roles");
    return row ? readAs<std::vector<std::string>>(readJson(row->front()).value_or(Value()))
               : std::vector<std::string>();
}

Role* Roles::load(const std::string& userId) {
    const auto row = database_.run("SELECT document FROM roles WHERE user_id = ?1", {userId});
    if (!row) return nullptr;
    const std::string& text = row->front();
    if (!played_.contains(userId) || played_[userId].stored != text)
        played_.insert_or_assign(userId, Played{readRole(userId, text), text});
    return find(userId);
}

Role& Roles::add(const std::string& userId, Role role) {
    played_.insert_or_assign(userId, Played{std::move(role), ""});
    save(userId);
    return *find(userId);
}

void Roles::save(const std::string& userId) {
    Played& played = played_.at(userId);
    database_.onRollback([this, userId, before = played.stored] {
        if (before.empty())
            played_.erase(userId);
        else
            played_[userId] = {readRole(userId, before), before};
    });
    played.stored = writeJson(played.role.document());
    if (!canBeReadBack(played.stored))
        throw StorageFault(EErrorCode::IllegalRequest, "the role of " + userId + " couldn't be read back");
    database_.run("REPLACE INTO roles VALUES (?1, ?2)", {userId, played.stored});
}
