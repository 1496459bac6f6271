/*
 * Fills the mailbox of new roles through two hooks, one for newcomers and one for veterans, both
 * of them calling `sendMail`.
 */
#include "localserver/mail/Mailbox.h"
#include "localserver/role/NewRole.h"

// What a player finds in the mailbox at first.
namespace {

using enum ECommonAwardType;

constexpr int kWelcome = 1, kArenaDay = 2, kHeroSummoned = 13, kPostDestroyed = 36;
constexpr int kGuanYu = 2002;

void welcome(Role& role) {
    // An award is its kind, an id and an amount; money has no id, hence the 0.
    sendMail(role, kWelcome, {{Diamond, 0, 100}, {Gold, 0, 50000}, {Food, 0, 20000}});
}

void writeToVeteran(Role& role) {
    // Ids count upwards in the order of sending, so the arena's mail is the newest.
    sendMail(role, kPostDestroyed);
    sendMail(role, kHeroSummoned, {{Hero, kGuanYu, 1}});
    sendMail(role, kArenaDay, {{Gold, 0, 80000}, {Diamond, 0, 50}});
}

const OnNewRole toNewcomer{welcome};
const VeteranShare toVeteran{writeToVeteran};

}  // namespace
