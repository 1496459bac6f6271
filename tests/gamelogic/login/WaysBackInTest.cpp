/*
 * Walks at random through the account window and checks after each step that the device agrees
 * with the test's own record of people. goSomeWay() draws a way from a table; most open the
 * sign-in, act, and report the new owner through takeOver() and arrive(). The shared state is
 * people_, last_ for whom the device would sign in, and isOver_ for a stored sign-in that no
 * longer works. A way that doesn't apply at the moment returns without doing anything.
 */
#include <random>

#include "base/util/ConfigKey.h"
#include "base/util/qyGameCore.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamecore/login/SavedAccounts.h"
#include "tests/gamelogic/login/AtAccountWindow.h"

// Several people share a device and go through the account window by chance, while the test keeps in mind who
// is who. Nobody may ever be taken for somebody else, and everybody finds back in.
namespace {

constexpr int kSteps = 40;

// What the test knows of an account, kept up to date by the ways themselves. The id stays empty
// until the account is first taken over, and must not change afterwards.
struct Person {
    std::string name;
    std::string password;
    std::string phone = {};
    bool isVisitor = false;
    std::string id = {};
    /// The name that a visitor needs to come back was shown.
    bool wasTold = false;

    // An account may be shown by name, id or phone, and each counts as the same person. Someone
    // without a phone is never matched by it.
    bool bears(std::string_view shown) const {
        return shown == name || shown == id || (!phone.empty() && shown == phone);
    }
};

class WaysBackIn : public AtAccountWindow, public testing::WithParamInterface<int> {
protected:
    using Way = void (WaysBackIn::*)();
    void goSomeWay();
    void checkWhoIsWho();

private:
    // --- the ways -----------------------------------------------------------------------------------------

    void registerName() {
        // The detour to the phone panel has to come back to the registration form, where begin()
        // then replaces the suggested name with one of its own.
        openSignIn();
        beginQuickly();
        press("btnMobileReg");
        press("btnBack");
        begin({.name = newName(), .password = newPassword()});
    }

    void beginAsVisitor() {
        // Keeps the name the form suggests and marks the person as a visitor, who must be shown
        // that name before anybody else takes over.
        openSignIn();
        beginQuickly();
        begin({.name = player.read("edAccount"), .password = newPassword(), .isVisitor = true});
    }

    void registerPhone() {
        openSignIn();
        press("btnMobileReg");
        learnName();
        const std::string phone = newPhone();
        givePhone(phone);
        giveCode();
        // The number doubles as the account's name, so either field identifies its owner.
        Person owner{.name = phone, .password = newPassword(), .phone = phone};
        givePassword(owner.password);
        takeOver(add(owner));
        arrive();
    }

    void signInByName() {
        Person* who = anybody();
        if (!who) return;
        openSignIn();
        // Somebody with a phone signs in by number about half the time, and must come in as the
        // same person as by name.
        signIn(!who->phone.empty() && happens(2) ? who->phone : who->name, who->password);
        learnName();
        takeOver(who);
        arrive();
    }

    void mistype() {
        if (people_.empty()) return;
        openSignIn();
        // A refused sign-in calls no takeOver(): the device still belongs to whoever it did
        // before, and the form stays open with the name in it.
        const std::string name = anybody()->name;
        signIn(name, "nonsense");
        learnName();
        EXPECT_TRUE(player.find("btnFastlogin")) << trail_;
        EXPECT_EQ(player.read("Login/edAccount"), name) << "what was typed stays" << trail_;
    }

    void pickFromList() {
        openSignIn();
        const auto saved = getLocalAccount();
        if (saved.empty()) return;
        const int row = pick(std::ssize(saved));
        press("btnPull");
        player.tapRow(row, "btnSel", "saved");
        player.rest(0.3);
        press("Login/btnLogin");
        learnName();
        // Relies on checkWhoIsWho(), which has made sure after the step before that every saved
        // record has an owner.
        takeOver(named(saved[row].account));
        arrive();
    }

    void deleteRecord() {
        openSignIn();
        const auto saved = getLocalAccount();
        if (saved.empty()) return;
        press("btnPull");
        player.tapRow(0, "btnDel", "saved");
        press("btnSure");
        // Without the record the device can no longer sign that person in, so it counts as having
        // nobody. The person stays in people_ and may come back by name.
        if (last_ && last_ == named(saved[0].account)) last_ = nullptr;
    }

    void findPassword() {
        Person* who = anybody();
        // Only a bound phone can receive the code, so others are passed over.
        if (!who || who->phone.empty()) return;
        openSignIn();
        press("btnFindBackPwd");
        if (player.find("btnOther")) press("btnOther");
        givePhone(who->phone);
        learnName();
        giveCode();
        who->password = newPassword();
        givePassword(who->password);
        takeOver(who);
        arrive();
    }

    void changePassword() {
        if (!isSignedIn()) return;
        leaveWindows();
        inAccountCentre("btnChangePwd");
        // Stores the new password and hands back the old one, which the form asks for as well. The
        // check after the step then expects the saved record to hold the new one.
        const std::string before = std::exchange(last_->password, newPassword());
        fill("oldPwd/edPwd", before);
        fill("newPwd/edPwd", last_->password);
        press("btnChange");
    }

    void bind() {
        if (!isSignedIn() || !last_->phone.empty()) return;
        leaveWindows();
        inAccountCentre("btnAcUp");
        // A visitor gets a proper name and password, somebody already named gets a phone. The
        // Person stays the same, so its id has to outlast the change.
        if (last_->isVisitor) {
            press("btnBind");
            takeName();
        } else {
            last_->phone = newPhone();
            givePhone(last_->phone);
            giveCode();
        }
    }

    void bindBeforeLeaving() {
        if (!last_ || !last_->isVisitor) return;
        leaveWindows();
        inAccountCentre("btnChangeAc");
        press("LeaveVisitor/btnBind");
        // With a stored sign-in that has run out, the visitor can't be bound on the spot and is
        // sent to the sign-in instead; the record then stays a visitor's.
        if (isOver_)
            EXPECT_TRUE(player.find("btnFastlogin")) << "the password is asked for" << trail_;
        else
            takeName();
    }

    /// Opens a panel in vain.
    void lookAround() {
        openSignIn();
        press(happens(2) ? "Login/btnMobileReg" : "btnFindBackPwd");
        learnName();
        leaveWindows();
    }

    /// Leaves whatever is open, and taps on.
    void enter() {
        leaveWindows();
        if (isSignedIn()) return;
        press("btnLogin");
        comeBack();
    }

    void startAgain() {
        // The token is spoilt, in one of four restarts, between the restart and entering the login
        // state, so the client finds it when it tries to sign in. Half the time nobody waits for
        // that, and the next way interrupts it.
        game.restartClient();
        if (last_ && happens(4)) signInElsewhere();
        g_GameStateMachine->setStateImmediate(GameState_Login);
        player.rest(0.3);
        if (happens(2)) comeBack();  // or somebody taps at once
    }

    // --- what all do --------------------------------------------------------------------------------------

    /// Another device has got a new token since.
    void signInElsewhere() {
        qyGameCore::Instance().setSecretValue(CONFIG_KEY_TOKEN, "of an earlier sign-in");
        isOver_ = true;
    }

    void beginQuickly() {
        press("btnFastlogin");
        learnName();
        player.waitForControl("btnReg");
    }

    void takeName() {
        last_->name = newName();
        last_->password = newPassword();
        last_->isVisitor = false;
        fill("AcUpNormal/edAccount", last_->name);
        fill("AcUpNormal/edPwd", last_->password);
        press("AcUpNormal/btnComplete");
        EXPECT_FALSE(player.seesWindow("qyAccountWnd")) << trail_;
    }

    /// Before somebody else takes the place of a visitor.
    void learnName() {
        // The notice may appear only for a visitor who still holds the device, and has to show
        // that visitor's name. Having seen it is what takeOver() later demands.
        if (!player.find("btnNoted")) return;
        EXPECT_TRUE(last_ && last_->isVisitor && last_->name == player.read("LeaveVisitor/lbAccount"))
            << trail_;
        if (last_) last_->wasTold = true;
        press("btnNoted");
    }

    void leaveWindows() {
        // Closes at most three windows, so one that ignores the back key can't keep the test here
        // forever.
        for (int i = 0;
             i < 3 && (player.seesWindow("qyAccountWnd") || player.seesWindow("qyServerNoticeWnd")); ++i) {
            player.pressBack();
            player.rest(0.3);
        }
    }

    void openSignIn() {
        if (player.find("btnFastlogin")) return;
        leaveWindows();
        press("accountBtn");
        // While somebody holds the device, the account centre opens rather than the sign-in, and
        // that account has to be left first. A visitor is then shown the name to note.
        if (last_) press("btnChangeAc");
        learnName();
        ASSERT_TRUE(player.find("btnFastlogin")) << trail_;
        if (last_ && !last_->isVisitor)
            EXPECT_EQ(player.read("Login/edAccount"), getLocalAccount().at(0).account) << trail_;
    }

    void begin(const Person& person) {
        fill("edAccount", person.name);
        fill("edPwd", person.password);
        press("btnReg");
        // The account exists as soon as it is registered, before the question about a phone is
        // answered. One time in three the question is closed with the back key, and no ticket is
        // awaited then.
        takeOver(add(person));
        if (player.find("btnNotNow") && happens(3)) return leaveWindows();  // without binding a phone or not
        if (player.find("btnNotNow")) press("btnNotNow");
        arrive();
    }

    /// The last account signs in by itself, or whoever is there must say who they are.
    void comeBack() {
        // The stored sign-in is tried only after a pause, so its refusal needs these four seconds
        // to show.
        if (last_ && isOver_) player.rest(4);
        if (!last_ || isOver_) {
            EXPECT_TRUE(player.find("btnFastlogin")) << "the sign-in opens" << trail_;
            return;
        }
        const std::string shown = player.read("lbAccount");
        // The label puts "正在" and more behind the name, so the text is cut there: "player1正在…"
        // becomes "player1". Without it the whole text is compared.
        EXPECT_TRUE(last_->bears(shown.substr(0, shown.find("正在"))))
            << shown << " for " << last_->name << trail_;
        arrive();
    }

    void arrive() {
        // Waits for the ticket and compares its account with the id known so far. takeOver() has
        // usually stored the platform's id already, so this also checks that platform and login
        // server mean the same account.
        const std::string id = getsTicket(8);
        if (last_->id.empty()) last_->id = id;
        EXPECT_EQ(id, last_->id) << "somebody else comes in than " << last_->name << trail_;
    }

    /// The platform has agreed to them: the device remembers one only.
    void takeOver(Person* who) {
        // A visitor who is replaced without having seen the name would have no way back, so this
        // fails at the moment of the loss. The fresh sign-in also makes up for a token that had
        // run out.
        if (last_ && last_ != who && last_->isVisitor)
            EXPECT_TRUE(last_->wasTold) << last_->name << " can't come back" << trail_;
        last_ = who;
        isOver_ = false;
        if (who->id.empty()) who->id = g_GlobalUtil->getUserId();
    }

    bool isSignedIn() const { return last_ && g_GlobalUtil->getLoginState(); }
    // The count must not be zero; callers check for an empty list first. happens(4) is true when
    // pick(4) gives 0, about one time in four.
    int pick(std::ptrdiff_t count) { return static_cast<int>(chance_() % static_cast<unsigned>(count)); }
    bool happens(int oneIn) { return pick(oneIn) == 0; }
    // One counter serves names, passwords and phones, so no two are ever alike: player1, secret2,
    // then 13800100003 with the number padded to five digits.
    std::string newName() { return fmt::format("player{}", ++made_); }
    std::string newPassword() { return fmt::format("secret{}", ++made_); }
    std::string newPhone() { return fmt::format("138001{:05}", ++made_); }

    Person* add(const Person& person) { return &people_.emplace_back(person); }
    Person* anybody() { return people_.empty() ? nullptr : &people_[pick(std::ssize(people_))]; }
    Person* named(std::string_view name) {
        const auto found =
            std::ranges::find_if(people_, [&](const Person& each) { return each.bears(name); });
        return found == people_.end() ? nullptr : &*found;
    }

    // Seeded with the test's parameter, so a failing run repeats the same choices when run again.
    std::mt19937 chance_{static_cast<unsigned>(GetParam())};
    // A deque, because last_ and the pointers handed out by add(), anybody() and named() must stay
    // valid while more people are appended. Nobody is ever removed.
    std::deque<Person> people_;
    /// Whom the device signs in by itself.
    Person* last_ = nullptr;
    /// The device doesn't know yet that it no longer can.
    bool isOver_ = false;
    int made_ = 0;
    // Grows by the name of each way taken and ends the failure messages, such as ", after a new
    // name, the list,".
    std::string trail_ = ", after";
};

void WaysBackIn::goSomeWay() {
    static const std::pair<std::string_view, Way> kWays[] = {
        {"a new name", &WaysBackIn::registerName},
        {"a visitor", &WaysBackIn::beginAsVisitor},
        {"a new phone", &WaysBackIn::registerPhone},
        {"signing in", &WaysBackIn::signInByName},
        {"mistyping", &WaysBackIn::mistype},
        {"the list", &WaysBackIn::pickFromList},
        {"deleting a record", &WaysBackIn::deleteRecord},
        {"finding a password", &WaysBackIn::findPassword},
        {"changing a password", &WaysBackIn::changePassword},
        {"binding", &WaysBackIn::bind},
        {"binding before leaving", &WaysBackIn::bindBeforeLeaving},
        {"looking around", &WaysBackIn::lookAround},
        {"entering", &WaysBackIn::enter},
        {"a new start", &WaysBackIn::startAgain},
    };
    // The name goes into the trail before the way is taken, so a failure inside it already
    // mentions it.
    const auto& [name, way] = kWays[pick(std::size(kWays))];
    trail_ += fmt::format(" {},", name);
    (this->*way)();
}

void WaysBackIn::checkWhoIsWho() {
    // The platform's id must be that of the person the device belongs to, or empty if it belongs
    // to nobody.
    if (isSignedIn()) EXPECT_EQ(g_GlobalUtil->getUserId(), last_->id) << "the account centre's" << trail_;
    if (!last_) EXPECT_EQ(g_GlobalUtil->getUserId(), "") << "the account centre works for nobody" << trail_;
    std::set<const Person*> listed;
    // Each saved record must lead to a known person, hold that person's current password, and be
    // the only one for them. The owner is asserted first, since the lines after it use the
    // pointer.
    for (const SavedAccount& saved : getLocalAccount()) {
        const Person* owner = named(saved.account);
        ASSERT_TRUE(owner) << saved.account << " is nobody's name" << trail_;
        EXPECT_EQ(saved.pwd, owner->password) << "lets " << saved.account << " in" << trail_;
        EXPECT_TRUE(listed.insert(owner).second) << saved.account << " stands there twice" << trail_;
    }
}

TEST_P(WaysBackIn, LeadEverybodyToTheirOwnAccount) {
    // Stops after the first failure, as later steps would build on a record of people that no
    // longer fits the device.
    for (int step = 0; step < kSteps && !HasFailure(); ++step) {
        goSomeWay();
        checkWhoIsWho();
    }
}

// Eight walks of up to 40 steps each, with the seeds 0 to 7.
INSTANTIATE_TEST_SUITE_P(Chance, WaysBackIn, testing::Range(0, 8));

}  // namespace
