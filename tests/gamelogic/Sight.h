#pragma once
#include "engine/ScrollView.h"
#include "engine/Stage.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "protocol/Frame.h"
#include "testbed/LocalGame.h"

/// What the screen says, by place.
using Sight = std::map<std::string, std::string>;

inline void readSight(const Node& node, const std::string& place, Sight& into) {
    // People come, talk and go, and some things are shown for a moment.
    constexpr std::string_view kPassing[] = {"plate", "lbSeen", "layerBulletList", "layerChange",
                                             "lbRecover"};
    if (!node.isVisible() || std::ranges::count(kPassing, node.name())) return;
    into[place] = node.words();
    if (const auto* button = dynamic_cast<const Button*>(&node)) into[place] = button->isGrey() ? "grey" : "";
    // A list's rows aren't in order: those that scroll out at one end come in at the other.
    const bool holdsRows = dynamic_cast<const engine::ScrollView*>(node.parent()) != nullptr;
    if (holdsRows) into[place] = fmt::format("{:.0f} high", node.contentSize().height);
    int number = 0;
    for (const auto& child : node.children()) {
        const std::string rank =
            holdsRows ? fmt::format("({:.0f},{:.0f})", child->position().x, child->position().y)
                      : std::to_string(number++);
        readSight(*child, fmt::format("{}/{}{}", place, rank, child->name()), into);
    }
}

inline Sight readScreen() {
    Sight screen;
    readSight(*engine::Stage::instance().scene(), "", screen);
    return screen;
}

/// Of all that it says what stands still, unlike countdowns.
inline Sight readStill(LocalGame& game) {
    constexpr double kCountdownMoves = 1.5;
    Sight still = readScreen();
    game.player.rest(kCountdownMoves);
    const Sight later = readScreen();
    std::erase_if(still, [&](const auto& said) {
        const auto found = later.find(said.first);
        // Who has won a draw lately takes turns more slowly.
        return said.first.find("winners/") != std::string::npos || found == later.end() ||
               found->second != said.second;
    });
    return still;
}

/// What the screen says, though it isn't so: the client asks for everything that it has asked for so far, as
/// far as that only reads, and what it hears changes these.
inline std::vector<std::string> liesOnScreen(LocalGame& game) {
    const Sight still = readStill(game);
    const auto windows = visibleWindows();
    std::set<MessageId> asked;
    for (const std::string& sent : game.lines().sent)
        if (const auto frame = readFrame(sent)) asked.insert(frame->id);
    for (const MessageId request : asked) WS_SyncData_Ntf(Value::record({{"SyncId", messageName(request)}}));
    game.player.rest(1);

    std::vector<std::string> lies;
    if (visibleWindows() != windows) return lies;  // an application may be approved just now
    for (const auto& [place, text] : readScreen()) {
        const auto said = still.find(place);
        if (said != still.end() && said->second != text)
            lies.push_back(fmt::format("{}: {} in place of {}", place, said->second, text));
    }
    return lies;
}
