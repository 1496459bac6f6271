/*
 * Keeps players' roles in the database as separate JSON parts and holds the ones in use as objects
 * in played_. load fills that cache, callers change the object it hands out, and save writes the
 * parts that differ from the copy of the last write, then refreshes the pages that others can
 * read. Writes register their undoing with onRollback, so what is remembered of the database
 * follows it back when a transaction fails. save and saved need an entry that load or add has put
 * there.
 */
#include "localserver/storage/Roles.h"

#include "base/data/Json.h"
#include "localserver/Players.h"
#include "localserver/ownNumber.h"
#include "platform/Log.h"

namespace {

Role roleOf(const std::string& userId, const std::optional<Value>& document) {
    // A role without a BaseInfo record counts as unreadable, so an account with a row in roles but
    // no parts ends in this fault and not in a blank role.
    if (!document || !(*document)["Game"]["BaseInfo"].isRecord())
        throw StorageFault(EErrorCode::SaveUnreadable, "the role of " + userId + " can't be read");
    return Role(*document);
}

/// By the server, and by a client that gets it a few levels deep in a message.
bool canBeReadBack(const std::string& part) { return isJson("[[[[[" + part + "]]]]]"); }

}  // namespace

Role* Roles::find(const std::string& userId) {
    const auto found = played_.find(userId);
    return found == played_.end() ? nullptr : &found->second.role;
}

std::vector<std::string> Roles::userIds() {
    std::vector<std::string> ids;
    for (Database::Row& row : database_.query("SELECT user_id FROM roles WHERE user_id > 0"))
        ids.push_back(std::move(row[0]));
    return ids;
}

std::vector<ToldId> Roles::named(std::string_view part, int most) {
    std::vector<ToldId> ids;
    for (const auto& row : database_.query("SELECT user_id FROM players WHERE instr(base_info ->> "
                                           "'RoleName', ?1) LIMIT CAST(?2 AS INTEGER)",
                                           {part, std::to_string(most)}))
        ids.push_back(ownNumber(row[0]));
    return ids;
}

bool Roles::isNameTaken(std::string_view name) {
    return database_.run("SELECT 1 FROM players WHERE base_info ->> 'RoleName' = ?1", {name}).has_value();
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
    // The newest revision in the database tells whether the object in memory is still current. If
    // it equals the one noted at the last read or write, the object stays, with whatever unsaved
    // changes it has; otherwise it is replaced whole, and shown starts empty again.
    if (played == played_.end() || played->second.revision != revision) {
        Role role = read(userId);
        played_.insert_or_assign(userId, Played{.role = role, .saved = role, .revision = revision});
    }
    played_.at(userId).used = ++uses_;
    return find(userId);
}

Role Roles::read(const std::string& userId) {
    std::optional<Value> document = Value::record();
    for (const auto& row :
         database_.query("SELECT area, name, part FROM role_parts WHERE user_id = ?1", {userId})) {
        const auto part = readJson(row[2]);
        // One unreadable part fails the whole role; skipping it would yield a role that silently
        // lacks that part.
        if (!part) return roleOf(userId, std::nullopt);
        document->member(row[0]).set(row[1], *part);
    }
    return roleOf(userId, document);
}

Role& Roles::add(const std::string& userId, Role role) {
    database_.onRollback([this, userId] { played_.erase(userId); });
    database_.run("REPLACE INTO roles VALUES (?1, '')", {userId});
    // The entry has to exist before write, which notes the revision in played_.at(userId).
    Played& played = played_.insert_or_assign(userId, Played{.role = std::move(role)}).first->second;
    write(userId, played.role.document());
    played.saved = played.role;
    show(userId, played);
    return played.role;
}

void Roles::save(const std::string& userId) {
    Played& played = played_.at(userId);
    // Takes back what is remembered of the database, but not the role itself: after a rollback its
    // changes count as unwritten, and the next save tries them again.
    database_.onRollback([&played, saved = played.saved, revision = played.revision] {
        played.saved = saved;
        played.revision = revision;
    });
    if (write(userId, played.role.changesSince(played.saved))) show(userId, played);
    played.saved = played.role;
}

bool Roles::write(const std::string& userId, const Value& document) {
    bool isChanged = false;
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
            // The statement hands back the new revision of the part. The last one stays as the
            // role's, for load to compare with the maximum in the database.
            played_.at(userId).revision = row->front();
            isChanged = true;
        }
    }
    return isChanged;
}

void Roles::show(const std::string& userId, Played& played) {
    // Whoever stands at the beginning of their story has no name yet, and is in no list.
    if (played.role.game.BaseInfo.RoleName.empty()) return;
    Value pages = Value::record();
    OnShown::run(played.role, pages);
    // Empty means unknown: after a rollback the next call sends the pages again, and the WHERE of
    // the upsert leaves equal content untouched.
    database_.onRollback([&played] { played.shown = {}; });
    for (const auto& [page, content] : pages.members()) {
        if (played.shown[page] == content) continue;
        database_.run(
            "INSERT INTO shown VALUES (?1, ?2, ?3) ON CONFLICT DO UPDATE "
            "SET content = excluded.content WHERE content <> excluded.content",
            {page, userId, writeJson(content)});
    }
    played.shown = std::move(pages);
}

void Roles::showAll() {
    if (std::exchange(isAllShown_, true)) return;
    database_.onRollback([this] { isAllShown_ = false; });
    for (const auto& row : database_.query(
             "SELECT user_id FROM players WHERE base_info ->> 'RoleName' <> '' AND user_id NOT IN "
             "(SELECT user_id FROM shown)")) {
        // A role that can't be read is logged and passed over, so that it doesn't keep the others
        // from being listed.
        try {
            load(row[0]);
            show(row[0], played_.at(row[0]));
        } catch (const StorageFault& fault) {
            platform::logInfo("{} isn't listed: {}", row[0], fault.what());
        }
    }
}

std::vector<std::pair<ToldId, Value>> Roles::shown(std::string_view page) {
    showAll();
    std::vector<std::pair<ToldId, Value>> all;
    for (const auto& row :
         database_.query("SELECT user_id, content FROM shown WHERE page = ?1 AND content <> 'null'", {page}))
        all.emplace_back(ownNumber(row[0]), readJson(row[1]).value_or(Value()));
    return all;
}

Value Roles::shownBy(const ToldId& userId, std::string_view page) {
    showAll();
    const auto row =
        database_.run("SELECT content FROM shown WHERE page = ?1 AND user_id = ?2", {page, userId.text()});
    return row ? readJson(row->front()).value_or(Value()) : Value();
}

void Roles::forgetBut(const std::function<bool(const std::string& userId)>& isNeeded) {
    constexpr std::int64_t kUsesKept = 20;
    std::erase_if(played_, [&](const auto& entry) {
        // With uses_ at 50, roles last loaded at use 29 or before go unless they are needed, and
        // those from 30 on stay. add doesn't count as a use.
        return entry.second.used < uses_ - kUsesKept && !isNeeded(entry.first);
    });
}
