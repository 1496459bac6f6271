/*
 * Checks that roles and accounts outlive restarts, damage, a full disk, a second server and a
 * sudden kill. Tests work on one folder: they play through requests, close the server, change the
 * SQLite file or its copy behind its back, and open a server again. What was confirmed must come
 * back, and what can't be read must be reported and left as it is. A server has to be closed
 * before its file is compared, replaced or taken across a fork. Some tests run servers in child
 * processes, which end only by being killed or by _exit.
 */
#include <sqlite3.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <random>

#include "localserver/storage/Checksums.h"
#include "platform/Files.h"
#include "platform/Log.h"
#include "protocol/login/Messages.h"
#include "tests/localserver/ServerFixture.h"

namespace {

using enum EErrorCode;

/// No file can grow while it lives.
class FullDisk {
public:
    FullDisk() {
        getrlimit(RLIMIT_FSIZE, &before_);
        // Only the soft limit is lowered. The hard one stays, as a process without privileges
        // could not raise it again in the destructor.
        const rlimit nothing{0, before_.rlim_max};
        setrlimit(RLIMIT_FSIZE, &nothing);
    }
    ~FullDisk() {
        // The limit is raised before the signal gets its old handler back, so no write in between
        // can end the process.
        setrlimit(RLIMIT_FSIZE, &before_);
        std::signal(SIGXFSZ, handler_);
    }

private:
    rlimit before_{};
    // Set before the constructor's body lowers the limit. A write beyond the limit raises SIGXFSZ,
    // which would end the process; when it is ignored, the write fails with an error instead, as
    // the server is to see it.
    void (*handler_)(int) = std::signal(SIGXFSZ, SIG_IGN);
};

class Saves : public LocalServerTest {
protected:
    // The sink that counts errors holds a pointer to this fixture, so the former one must be back
    // before the fixture is gone.
    ~Saves() override { platform::setLogSink(sink); }

    static EErrorCode refusal(const Value& answer) {
        // Answers to posts carry their result as "status", those to requests as "RetCode". Without
        // either error the result is EErrorCode{}.
        return readAs<EErrorCode>(answer[answer.has("status") ? "status" : "RetCode"]);
    }
    void restart() {
        // The old server is closed first, so that it has finished with the files when the new one
        // opens them. The session isn't renewed here; enterAgain() does that.
        server.reset();
        server = std::make_unique<LocalServer>(folder);
    }
    // Logs in to an account that exists already and opens a new session. The answer is handed back
    // whole, so a test can look at a refusal as well.
    Value enterAgain(const std::string& name = "liubei") {
        const Value ticket =
            ticketFor(post("/user/login", {{"account", name}, {"password", "taoyuan"}}))["Msg"];
        session = connect();
        return ask("WS_Login_Game_Req",
                   Value::record({{"AccountId", ticket["AccountId"]}, {"Ticket", ticket["Ticket"]}}));
    }
    Value sign(const std::string& words) {
        return ask("WS_Common_SetSignature_Req", Value::record({{"Signature", words}}));
    }
    std::string signature() {
        return ask("WS_SyncData_GameInfo_Req")["RetData"]["BaseInfo"]["Signature"].text();
    }
    /// Behind the server's back. Answers the first cell of the result.
    std::string sql(const char* statement, std::string_view value) {
        Database database(file);
        const auto run = [&] {
            // A statement without a result row gives one empty cell, so changes can go through
            // here as well as queries. The value is bound to ?1.
            return Value(database.run(statement, {value}).value_or(Database::Row(1))[0]);
        };
        return database.transaction(run).data.text();
    }

    const std::string file = folder + "/saves.sqlite";
    int errors = 0;
    // Counts messages at the level of errors only. It keeps the former sink for the destructor.
    platform::LogSink sink = platform::setLogSink(
        [this](platform::LogLevel level, std::string_view) { errors += level == platform::LogLevel::Error; });
};

TEST_F(Saves, ReportsARoleThatCannotBeReadAndLeavesItAlone) {
    enter("guanyu");
    enter();
    // JSON that breaks off, JSON that is no record, and no text at all. guanyu entered first and
    // has the id 100001, so 100002 is the player who enters again below.
    for (const char* damaged : {R"({"Level": 3, "RoleN)", "7", ""}) {
        sql("UPDATE role_parts SET part = ?1 WHERE user_id = 100002 AND name = 'BaseInfo'", damaged);
        restart();
        errors = 0;
        EXPECT_EQ(refusal(enterAgain()), SaveUnreadable) << damaged;
        EXPECT_EQ(errors, 1);
        // After the refused login the session has no role, so nothing can be written over the
        // damaged part.
        EXPECT_EQ(refusal(sign("in all the same")), NotLoginGame);
        EXPECT_EQ(sql("SELECT part FROM role_parts WHERE user_id = ?1 AND name = 'BaseInfo'", "100002"),
                  damaged);
    }
    EXPECT_TRUE(enterAgain("guanyu").has("RetData"));
}

TEST_F(Saves, TakeOverRolesThatEarlierVersionsSavedWhole) {
    enter();
    sign("from long ago");
    const std::string whole = writeJson(role().document());
    // Without its parts the role exists only as the whole document in the table of roles, which is
    // how it was once saved.
    sql("DELETE FROM role_parts WHERE user_id = ?1", "100001");
    // Half a document can't be parsed, while "{}" can but holds no role. Both must be refused and
    // stay as they are.
    for (const std::string& damaged : {whole.substr(0, whole.size() / 2), std::string("{}")}) {
        sql("UPDATE roles SET document = ?1", damaged);
        restart();
        EXPECT_EQ(refusal(enterAgain()), SaveUnreadable);
        EXPECT_EQ(sql("SELECT document FROM roles WHERE user_id = ?1", "100001"), damaged);
    }
    sql("UPDATE roles SET document = ?1", whole);
    EXPECT_EQ(sql("SELECT base_info ->> 'Signature' FROM players WHERE user_id = ?1", "100001"),
              "from long ago");
    // The first round reads the whole document and signs anew. The second must find the new words,
    // not those of the old document, which is still to be read only when there is nothing newer.
    for (const char* words : {"from long ago", "from today"}) {
        restart();
        enterAgain();
        EXPECT_EQ(signature(), words);
        sign("from today");
    }
}

TEST_F(Saves, WriteOnlyWhatHasChanged) {
    enter();
    const auto newest = [&] {
        return sql("SELECT max(revision) FROM role_parts WHERE user_id = ?1", "100001");
    };
    // The first heartbeat may still change something, so the newest revision is taken after it.
    // From then on heartbeats and reading must write nothing.
    ask("WS_Common_HeartBeat_Req");
    const std::string before = newest();
    ask("WS_Common_HeartBeat_Req");
    ask("WS_SyncData_GameInfo_Req");
    EXPECT_EQ(newest(), before);
    sign("one part");
    // A signature changes one part, so the newest revision goes up by exactly one.
    EXPECT_EQ(toNumber(newest()), toNumber(before) + 1);
}

TEST_F(Saves, ReportsADamagedFileAndLeavesItAlone) {
    enter();
    server.reset();
    const std::string whole = *platform::readFile(file);
    // One file is cut in half, the other has seven bytes in front that move everything else.
    for (const std::string& damaged : {whole.substr(0, whole.size() / 2), "rubbish" + whole}) {
        platform::writeFile(file, damaged);
        restart();
        EXPECT_EQ(refusal(registerAs("guanyu")), SaveUnreadable);
        server.reset();
        // Compared inside EXPECT_TRUE so that a failure doesn't print two whole databases.
        EXPECT_TRUE(platform::readFile(file) == damaged);
    }
}

/// BYTES=1000 changes so many, one at a time.
int bytesToChange() {
    const char* wanted = std::getenv("BYTES");
    // Text that is no number gives 0, which leaves only the round without damage.
    return wanted ? std::atoi(wanted) : 40;
}

TEST_F(Saves, AreAsTheyWereOrGoBackToTheirCopyWhateverByteHasChanged) {
    const Value ticket = ticketFor(registerAs("liubei"))["Msg"];
    const auto play = [&] {
        session = connect();
        const Value game =
            ask("WS_Login_Game_Req",
                Value::record({{"AccountId", ticket["AccountId"]}, {"Ticket", ticket["Ticket"]}}));
        // The whole role as text, or nothing when the login was refused, so one comparison covers
        // all of it.
        return game.has("RetData") ? writeJson(role().document()) : "";
    };
    play();
    sign("sound");
    server.reset();
    const std::string copy = folder + "/saves.copy.sqlite";
    const std::string whole = *platform::readFile(file), copied = *platform::readFile(copy);
    // A fixed seed changes the same bytes in each run, so a failure can be repeated.
    std::mt19937 dice(1);
    std::string before;
    for (int change = -1; change < bytesToChange(); ++change) {
        std::string damaged = whole;
        // The first is none, and the next are in the file's head, on which all else hangs.
        const std::size_t place = change < 20 ? dice() % 100 : dice() % whole.size();
        // Adds 1 to 255 to the byte. Only 0 or 256 would give the same value again, so the byte is
        // always another one.
        if (change >= 0) damaged[place] = static_cast<char>(damaged[place] + 1 + dice() % 255);
        platform::writeFile(file, damaged);
        // The copy is put back as well, since the server of the round before may have renewed it.
        platform::writeFile(copy, copied);
        server = std::make_unique<LocalServer>(folder);
        // A sound copy is offered only when the file was found damaged. Otherwise the server plays
        // on with the changed file, and the role must still be the same as without damage.
        if (server->saves().soundCopy()) {
            server->saves().goBackToCopy();
            EXPECT_TRUE(platform::readFile(folder + "/saves.damaged.sqlite") == damaged);
        }
        const std::string played = play();
        // The round with change -1 has no damage and gives the role that all others are compared
        // with.
        if (change < 0) before = played;
        EXPECT_FALSE(played.empty()) << "locked out by byte " << place;
        EXPECT_TRUE(played == before) << "changed by byte " << place;
        server.reset();
    }
}

TEST_F(Saves, AreNotTakenForDamagedWhenTheDiskIsFull) {
    enter();
    sign("kept");
    server.reset();
    const std::string whole = *platform::readFile(file);
    {
        const FullDisk disk;
        server = std::make_unique<LocalServer>(folder);
        EXPECT_FALSE(server->saves().soundCopy());
        // Who wants to go back all the same loses nothing by it.
        EXPECT_FALSE(server->saves().goBackToCopy());
        // Closed while the disk is still full, so that whatever closing tries to write fails too.
        server.reset();
    }
    EXPECT_TRUE(platform::readFile(file) == whole);
    server = std::make_unique<LocalServer>(folder);
    enterAgain();
    EXPECT_EQ(signature(), "kept");
}

TEST_F(Saves, ThatAreGoneAreNotBegunAnewSilently) {
    enter();
    server.reset();
    std::filesystem::remove(file);
    server = std::make_unique<LocalServer>(folder);
    EXPECT_EQ(refusal(registerAs("guanyu")), SaveUnreadable);
    // A missing file counts like a damaged one: registering is refused until the player goes back
    // to the copy, and then the role is there again.
    ASSERT_TRUE(server->saves().soundCopy());
    EXPECT_TRUE(server->saves().goBackToCopy());
    EXPECT_TRUE(enterAgain().has("RetData"));
}

TEST_F(Saves, OfVersionsWithoutChecksumsLoadAndGetSome) {
    enter();
    // Each change below is made to the file that the rounds before have left, so they add up.
    sign("from long ago");
    // The others are what a version does that knows none.
    for (const char* change : {"DROP TABLE checksums", "UPDATE accounts SET token = 'renewed'",
                               "INSERT INTO accounts (guid, name) VALUES ('new', 'guanyu')",
                               "REPLACE INTO role_parts (user_id, area, name, part) "
                               "SELECT user_id, area, name, part FROM role_parts WHERE name = 'BaseInfo'"}) {
        server.reset();
        sqlite3* other = nullptr;
        // A plain connection writes the rows without keeping the checksums up to date, yet the
        // server must not take this for damage.
        sqlite3_open(file.c_str(), &other);
        sqlite3_exec(other, change, nullptr, nullptr, nullptr);
        sqlite3_close(other);
        server = std::make_unique<LocalServer>(folder);
        EXPECT_FALSE(server->saves().soundCopy());
        // The comparison in SQL gives 1 for true, so more than 20 parts of roles must have a
        // checksum again.
        EXPECT_EQ(sql("SELECT count(*) > 20 FROM checksums WHERE of LIKE ?1", "role_parts %"), "1");
    }
}

TEST_F(Saves, NeverHandsOutAnIdAgain) {
    EXPECT_EQ(enter()["BaseInfo"]["PlayerId"].integer(), 100001);
    sql("DELETE FROM accounts WHERE name = ?1", "liubei");
    // The account with the highest id is gone, yet after a restart the next one must get 100002
    // and not 100001 again.
    restart();
    EXPECT_EQ(enter("guanyu")["BaseInfo"]["PlayerId"].integer(), 100002);
}

TEST_F(Saves, StoresNoTextThatCouldNotBeReadBack) {
    enter();
    sign("sound");
    // The byte FF occurs nowhere in valid UTF-8.
    EXPECT_EQ(refusal(registerAs("a\xFF")), IllegalRequest);
    EXPECT_EQ(refusal(sign("a\xFF")), IllegalRequest);
    EXPECT_EQ(signature(), "sound");
    // IS NOT also counts a name that is NULL, so an account stored without its name would be found
    // too.
    EXPECT_EQ(sql("SELECT count(*) FROM accounts WHERE name IS NOT ?1", "liubei"), "0");
}

TEST_F(Saves, StoresNothingNestedTooDeepToReachThePlayerAgain) {
    enter();
    Value goods = 1;
    for (int depth = 1; depth <= 64; ++depth) {
        goods = Value::List(1, goods);
        // Sends depths 51 to 64, to meet the limit from both sides. Their answers don't matter:
        // whatever was stored must be readable after the restart and fit into a frame that can be
        // read back.
        if (depth > 50) ask("WS_Vip_ActivateGrowthGift_Req", Value::record({{"GoodsId", goods}}));
    }
    restart();
    const Value game = enterAgain();
    EXPECT_TRUE(game.has("RetData"));
    EXPECT_TRUE(readFrame(writeFrame(MSG_ID::WS_Login_Game_Ack, game)));
}

TEST_F(Saves, TwoServersShareOneFolder) {
    auto otherServer = std::make_unique<LocalServer>(folder);
    auto otherSession = connect();
    // Server and session change together, as a session belongs to the server it was opened on and
    // the helpers use whichever pair is current.
    const auto changeSides = [&] {
        std::swap(server, otherServer);
        std::swap(session, otherSession);
    };
    enter("liubei");
    changeSides();
    // The second server must know of the account that the first has made, or it would hand out
    // 100001 too.
    EXPECT_EQ(enter("guanyu")["BaseInfo"]["PlayerId"].integer(), 100002);
    enterAgain("liubei");
    sign("from the second");
    changeSides();
    // The first server still has liubei's session from before the second one signed. Its change of
    // the name must not bring back the older signature, so both changes are expected below.
    ask("WS_Common_SetRoleName_Req", Value::record({{"RoleName", "first"}}));

    restart();
    EXPECT_TRUE(enterAgain("guanyu").has("RetData"));
    EXPECT_EQ(enterAgain("liubei")["RetData"]["BaseInfo"]["RoleName"].text(), "first");
    EXPECT_EQ(signature(), "from the second");
}

TEST_F(Saves, ConfirmsNothingThatWasNotWritten) {
    enter();
    sign("kept");
    Value change, registration;
    {
        const FullDisk disk;
        // The answers are only collected here and judged once the disk has room again.
        change = sign("lost");
        registration = registerAs("guanyu");
    }
    EXPECT_EQ(refusal(change), SaveFailed);
    EXPECT_EQ(refusal(registration), SaveFailed);
    // The server must also have dropped the refused change from the role it holds in memory.
    EXPECT_EQ(signature(), "kept");

    // The name is still free, so the failed registration has left nothing behind.
    EXPECT_EQ(refusal(registerAs("guanyu")), EErrorCode{});
    sign("room again");
    restart();
    enterAgain();
    EXPECT_EQ(signature(), "room again");
}

/// Tells of each change that was served. An exception ends the process, not only the test in it.
template <class Serve>
[[noreturn]] void serveUntilKilled(int ear, Serve&& serve) noexcept {
    for (int change = 1; serve(change); ++change)
        if (write(ear, &change, sizeof change) != sizeof change) break;
    // Leaves without the cleanup of exit(), which would run the handlers and flush the buffers
    // inherited from the test's process.
    _exit(1);
}

/// Lets a process of its own serve one change after another, and kills it in the middle of whatever it does
/// once it has confirmed so many. Answers the last that it has confirmed.
template <class Serve>
int killWhileServing(int enough, Serve&& serve) {
    int ends[2];
    if (pipe(ends) != 0) return -1;
    const pid_t server = fork();
    if (server == 0) serveUntilKilled(ends[1], serve);
    // The parent must close its own writing end, or its reads would never see the end of the pipe
    // after the child has died.
    close(ends[1]);
    int last = 0;
    while (last < enough && read(ends[0], &last, sizeof last) == sizeof last) continue;
    if (server > 0) {
        // Waits 1.7 milliseconds for each change asked for, so the kill comes at another moment of
        // the work each time.
        usleep(static_cast<useconds_t>(enough) * 1700);
        kill(server, SIGKILL);
        // Waits until the child is really gone, so it no longer holds the files. The loop below
        // then reads what was confirmed between the last read and the kill.
        waitpid(server, nullptr, 0);
    }
    while (read(ends[0], &last, sizeof last) == sizeof last) continue;
    close(ends[0]);
    return last;
}

/// Of the copy alone; empty when it is sound.
std::string damageOfCopy(const std::string& copy) {
    const std::string moved = copy + ".moved";
    // The check opens a duplicate, so it neither locks nor changes the copy that others are just
    // making. Each look overwrites the one before.
    std::filesystem::copy_file(copy, moved, std::filesystem::copy_options::overwrite_existing);
    sqlite3* connection = nullptr;
    sqlite3_open(moved.c_str(), &connection);
    std::string damage = damageOf(connection);
    sqlite3_close(connection);
    return damage;
}

TEST_F(Saves, KeepASoundCopyWhoeverElseMakesOneAndWheneverThatEnds) {
    enter();
    // An SQLite connection must not be carried across a fork, so the server is closed before the
    // children begin.
    server.reset();
    const auto copyForEver = [&]() noexcept {
        // Opens a server, runs an empty transaction and closes it, over and over. It never
        // returns, so a child doesn't go on with the loop that forks the others.
        for (;;) LocalServer(folder).saves().transaction([] { return Value(); });
    };
    for (int round = 1; round <= 10; ++round) {
        pid_t others[3];
        for (pid_t& other : others)
            if (other = fork(); other == 0) copyForEver();
        std::string damage;
        for (int look = 0; look < 20 && damage.empty(); ++look) {
            // The pause grows from 0.3 to 3 milliseconds with the rounds, so the looks fall on
            // different moments of the copying.
            usleep(static_cast<useconds_t>(round) * 300);
            damage = damageOfCopy(folder + "/saves.copy.sqlite");
        }
        // The children are ended before the assertion, which leaves the test on failure and would
        // otherwise let them run on.
        for (const pid_t other : others) {
            kill(other, SIGKILL);
            waitpid(other, nullptr, 0);
        }
        ASSERT_EQ(damage, "") << "round " << round;
    }
    restart();
    EXPECT_TRUE(enterAgain().has("RetData"));
}

TEST_F(Saves, LoseNothingConfirmedWhenTheServerIsKilled) {
    enter();
    for (int enough = 1; enough <= 4; ++enough) {
        server.reset();
        const int confirmed = killWhileServing(enough, [&](int change) {
            // Runs in the child: its first change opens a server of its own, as the parent has
            // closed the one from before the fork. The parent's pointer stays null meanwhile.
            if (!server) {
                restart();
                enterAgain();
            }
            const std::string name = fmt::format("p{}n{}", enough, change);
            // A change counts as confirmed only when both the signature and the account were
            // accepted.
            return sign(name).has("RetData") && refusal(registerAs(name)) == EErrorCode{};
        });
        ASSERT_GE(confirmed, enough) << "the server gave up by itself";
        restart();
        enterAgain();
        const std::string last = signature();
        // The kill may come after a change was written but before it was told. If 5 was the last
        // confirmed in round 2, both "p2n5" and "p2n6" are right; anything older would be a loss.
        EXPECT_TRUE(last == fmt::format("p{}n{}", enough, confirmed) ||
                    last == fmt::format("p{}n{}", enough, confirmed + 1))
            << last << " after " << confirmed;
        // The account of the last confirmed change must be there as well, not only the signature.
        EXPECT_TRUE(enterAgain(fmt::format("p{}n{}", enough, confirmed)).has("RetData"));
    }
}

}  // namespace
