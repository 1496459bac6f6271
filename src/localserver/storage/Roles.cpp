#include "localserver/storage/Roles.h"

#include "base/data/Json.h"

namespace {

Role roleOf(const std::string& userId, const std::optional<Value>& document) {
    if (!document || !(*document)["Game"]["BaseInfo"].isRecord())
        throw StorageFault(EErrorCode::SaveUnreadable, "the role of " + userId + " can't be read");
    return Role(*document);
}

/// By the server, and by a client that gets it a few levels deep in a message.
bool canBeReadBack(const std::string& part) { return readJson("[[[[[" + part + "]]]]]").has_value(); }

}  // namespace

Role* Roles::find(const std::string& userId) {
    const auto found = played_.find(userId);
    return found == played_.end() ? nullptr : &found->second.role;
}

std::vector<std::string> Roles::userIds() {
    std::vector<std::string> ids;
    for (Database::Row& row : database_.query("SELECT user_id FROM roles")) ids.push_back(std::move(row[0]));
    return ids;
}

std::vector<std::int64_t> Roles::named(std::string_view part, int most) {
    std::vector<std::int64_t> ids;
    for (const auto& row : database_.query("SELECT user_id FROM players WHERE instr(base_info ->> "
                                           "'RoleName', ?1) LIMIT CAST(?2 AS INTEGER)",
                                           {part, std::to_string(most)}))
        ids.push_back(static_cast<std::int64_t>(toNumber(row[0])));
    return ids;
}

Role* Roles::load(const std::string& userId) {
    const auto row = database_.run(
        "SELECT document, (SELECT max(revision) FROM role_parts WHERE user_id = ?1) FROM roles "
        "WHERE user_id = ?1",
        {userId});
    if (!row) return nullptr;
    const std::string &document = row->at(0), &revision = row->at(1);
    // Earlier versions of the game saved it whole.
    if (!document.empty()) return &add(userId, roleOf(userId, readJson(document)));
    const auto played = played_.find(userId);
    if (played == played_.end() || played->second.revision != revision)
        played_.insert_or_assign(userId, Played{read(userId), revision});
    return find(userId);
}

Role Roles::read(const std::string& userId) {
    std::optional<Value> document = Value::record();
    for (const auto& row :
         database_.query("SELECT area, name, part FROM role_parts WHERE user_id = ?1", {userId})) {
        const auto part = readJson(row[2]);
        if (!part) return roleOf(userId, std::nullopt);
        document->member(row[0]).set(row[1], *part);
    }
    return roleOf(userId, document);
}

Role& Roles::add(const std::string& userId, Role role) {
    database_.onRollback([this, userId] { played_.erase(userId); });
    database_.run("REPLACE INTO roles VALUES (?1, '')", {userId});
    Played& played = played_.insert_or_assign(userId, Played{std::move(role), ""}).first->second;
    write(userId, played.role.document());
    return played.role;
}

void Roles::save(const std::string& userId, const Role& before) {
    Played& played = played_.at(userId);
    database_.onRollback([&played, revision = played.revision] { played.revision = revision; });
    write(userId, played.role.changesSince(before));
}

void Roles::write(const std::string& userId, const Value& document) {
    for (const auto& [area, parts] : document.members()) {
        for (const auto& [name, part] : parts.members()) {
            const std::string text = writeJson(part);
            if (!canBeReadBack(text))
                throw StorageFault(EErrorCode::IllegalRequest,
                                   fmt::format("{} of {} couldn't be read back", name, userId));
            const auto row = database_.run(
                "REPLACE INTO role_parts (user_id, area, name, part) VALUES (?1, ?2, ?3, ?4) "
                "RETURNING revision",
                {userId, area, name, text});
            played_.at(userId).revision = row->front();
        }
    }
}
