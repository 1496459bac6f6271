/*
 * Builds a button for each home entry and keeps it in step with the entry's callbacks. The
 * constructor makes the nodes and wires the taps; refresh asks each entry for its look and stores
 * visibility, rank and urgency. shareWith and firstCallIn decide from that stored state, so they
 * should follow a refresh.
 */
#include "gamelogic/home/EntryBar.h"

#include "base/text/qyLanguage.h"
#include "gamebase/widget/RedDot.h"
#include "gamelogic/common/showLock.h"

EntryBar::EntryBar(Node& holder, const engine::Layout& layout, std::vector<HomeEntry> entries, Kind kind)
    : holder_(holder) {
    // The handlers below keep references to elements of this vector. Without the reserve, a
    // reallocation in emplace_back would leave them dangling.
    entries_.reserve(entries.size());
    for (HomeEntry& entry : entries) {
        const NodePtr node = layout.buildTemplate("entry");
        node->setName(std::string(entry.name));
        holder.addChild(node, static_cast<int>(entries_.size()));  // in which order they stand, wherever
        Parts button(node, "a home entry");
        button.setPicture("icon", fmt::format("image/main/feature/{}.png", entry.picture));
        Shown& shown = entries_.emplace_back(std::move(entry), std::move(button));
        auto* control = dynamic_cast<Control*>(node.get());
        if (!control) continue;
        const auto enter = [&shown] {
            shown.call.look();
            shown.entry.open();
        };
        if (shown.entry.feature)
            onTapWhenOpen(*control, *shown.entry.feature, enter);
        else
            control->onTap(enter);
    }
    for (Shown& each : entries_) {
        if (!each.entry.countCalls) continue;
        RedDot& dot = RedDot::on(each.button.part("icon"));
        dot.takeTurns(kind == Kind::Events ? "events" : "features");
        // Reads the urgency through the reference, so the dot sees the value of the latest
        // refresh.
        dot.setUrgency([&each] { return each.urgency; });
    }
}

void EntryBar::refresh() {
    for (Shown& shown : entries_) refresh(shown);
    arrange(holder_);
}

void EntryBar::shareWith(Node& other, int most) {
    for (const Shown& each : entries_) {
        Node& button = each.button.root();
        // Hidden buttons return to the holder without using up a place, and those ahead go to the
        // other bar, also uncounted. With most at 2 and A, B (ahead), C and D visible, A and C
        // stay while B and D move.
        Node& holder = !button.isVisible() || (!each.isAhead && --most >= 0) ? holder_ : other;
        if (button.parent() != &holder) holder.addChild(button.shared_from_this());
    }
    arrange(holder_);
    arrange(other);
}

std::optional<Urgency> EntryBar::firstCallIn(const Node& holder) const {
    std::optional<Urgency> first;
    for (const Shown& each : entries_) {
        const Node& button = each.button.root();
        // The lowest urgency value wins, wherever its button stands in the row.
        if (button.parent() == &holder && button.isVisible() && each.isCalling)
            first = std::min(first.value_or(each.urgency), each.urgency);
    }
    return first;
}

void EntryBar::refresh(Shown& shown) {
    // Bound by position, so these names must follow the order of the fields in Shown.
    auto& [entry, button, isCalling, isAhead, urgency, call] = shown;
    const EntryLook look = entry.look ? entry.look() : EntryLook();
    button.root().setVisible(look.shown);
    isAhead = look.isAhead;
    urgency = look.urgency;
    // A hidden entry is not asked for calls or growth and keeps its last isCalling, which is why
    // firstCallIn tests visibility as well.
    if (!look.shown) return;

    button.setText("lbCaption", look.caption.empty() ? getStringTable(entry.caption) : look.caption);
    if (entry.countCalls) {
        isCalling = call.isNew(entry.countCalls());
        RedDot::on(button.part("icon")).setWanted(isCalling);
    }
    if (entry.canGrow) RedDot::on(button.part("icon")).setGrowth(entry.canGrow());
    // The badge and the time are optional in the template, hence the lookups that may find
    // nothing.
    if (auto* badge = button.root().find("badgeNew")) badge->setVisible(look.isNew);
    if (auto* time = button.root().find<Label>("lbTime")) {
        time->parent()->setVisible(!look.time.empty());
        time->setText(look.time);
        time->setColor(styleColor(look.isOver ? "red" : "green"));
    }
}
