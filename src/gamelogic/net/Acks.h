#pragma once
#include "gamecore/net/MessageHandlers.h"
#include "platform/Registered.h"

struct WndEntry;
template <class Signature>
struct Opener;

/// An answer as its handler sees it: the whole message, the RetData in it, and what the request was called
/// with that it answers, by the names of its line in the feature's Messages.h. Nobody need leave a note for it.
struct Answer {
    const Value& msg;
    const Value& data;
    const Value& asked;
};
using AckStep = std::function<void(const Answer& answer)>;

/// What each answer does, as the steps to take in order. A feature's answers stand in its folder, in a file
/// …Answers.cpp:
///
///     static const Acks registered = {
///         {MSG_ID::WS_ActivityAct_LoginDiamondAward_Ack,
///          {store("ActivityAct.LoginDiamond", "LoginDiamond"), change,
///           tell(qyGameEvent::Event_Activity_Ack)}},
///         {MSG_ID::WS_Tech_Upgrade_Ack, {[](const Answer& answer) { ... }}},
///     };
///
/// What a request needs beyond its arguments:
///
///     static const BeforeSending prepared = {
///         {MSG_ID::WS_Pata_NextLayer_Req, [](Value& request, const Value& call) { ...; return true; }},
///     };
using Acks = platform::Registered<std::pair<MessageId, std::vector<AckStep>>>;
using BeforeSending = platform::Registered<std::pair<MessageId, MessageHandlers::Prepare>>;

/// What to take back when an answer is refused, malformed or never comes.
using Failures = platform::Registered<std::pair<MessageId, std::function<void()>>>;

/// The handler that takes the steps.
MessageHandlers::Handle inOrder(std::vector<AckStep> steps);

/// Hands everything registered to the channel. Once, at start-up. A message twice is an error.
void plugAcks(MessageHandlers& into);

// The steps that most answers are made of. A field is a member of RetData; "" means RetData itself.

/// Replaces a member of the game data record, "ActivityAct.DailySign" one of a member of it. A field that the
/// answer lacks empties it.
AckStep store(std::string path, std::string field);
/// The same for members that bear the names of their fields.
AckStep storeEach(std::vector<std::string> fields);
/// The same, "VipInfo.Subscribe" too, but what the answer lacks stays as it was.
AckStep storeGiven(std::vector<std::string> paths);
/// What features tell of themselves, whatever its name. What has a fixed shape is the player's possessions,
/// which change through their own answers.
void storeFeatures(const Answer& answer);
/// Takes in the new wealth and possessions, and shows what was gained.
void change(const Answer& answer);
/// The same where the answer's own window tells of the gains, but for new heroes.
void changeShowingHeroes(const Answer& answer);
/// The same, as long as that window is up: who has closed it sees the gains as everywhere else.
AckStep changeToldBy(bool (*isWindowUp)());
/// The same for a window that the answer opens itself, unless the player has gone on.
AckStep changeToldBy(const WndEntry& wnd);
/// The same where the window presents the heroes, too.
void changeUnshown(const Answer& answer);
/// Takes in the player's name, level and experience; a new level is celebrated by whoever comes next.
void takeBaseInfo(const Answer& answer);
/// Lets the windows know.
AckStep tell(GameEvent event);
/// The step is taken also when the answer got lost, once the next game login shows its effects: windows would
/// offer again what is done. It must need nothing but what the login tells.
AckStep anyway(AckStep step);
AckStep tellAnyway(GameEvent event);
/// Shows an interface text.
AckStep toast(int text);
/// Opens a window through the main scene, with a field as its argument. As every window that an answer to a
/// question opens, it stays away when the player has gone on.
AckStep open(const Opener<void(Value)>& opener, std::string field);
/// Unless the player has opened it anew since they asked. Anyway, too: what was confirmed isn't offered a
/// second time.
AckStep hide(const WndEntry& wnd);

/// Takes those steps of an answer that count although it got lost.
void makeUpFor(MessageId lostAnswer, const Value& asked);
