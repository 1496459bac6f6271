#include "gamelogic/home/EntryBar.h"

#include "base/text/qyLanguage.h"
#include "gamebase/widget/RedDot.h"

EntryBar::EntryBar(Node& holder, const engine::Layout& layout, std::vector<HomeEntry> entries, Order order)
    : holder_(holder) {
    if (order == Order::FromTheRight) std::ranges::reverse(entries);
    for (HomeEntry& entry : entries) {
        const NodePtr node = layout.buildTemplate("entry");
        node->setName(std::string(entry.name));
        holder.addChild(node);
        if (auto* control = dynamic_cast<Control*>(node.get())) control->onTap(entry.open);

        Parts button(node, "a home entry");
        button.setPicture("icon", fmt::format("image/main/feature/{}.png", entry.picture));
        entries_.push_back({std::move(entry), std::move(button)});
    }
}

void EntryBar::refresh() {
    for (Shown& shown : entries_) refresh(shown);
    arrange(holder_);
}

bool EntryBar::isEmpty() const {
    return std::ranges::none_of(entries_, [](const Shown& each) { return each.button.root().isVisible(); });
}

bool EntryBar::hasRedDot() const {
    return std::ranges::any_of(entries_, [](const Shown& each) {
        return each.button.root().isVisible() && each.entry.hasRedDot && each.entry.hasRedDot();
    });
}

void EntryBar::refresh(Shown& shown) {
    auto& [entry, button] = shown;
    const EntryLook look = entry.look ? entry.look() : EntryLook();
    button.root().setVisible(look.shown);
    if (!look.shown) return;

    button.setText("lbCaption", look.caption.empty() ? getStringTable(entry.caption) : look.caption);
    if (entry.hasRedDot) RedDot::on(button.part("icon")).setWanted(entry.hasRedDot());
    if (entry.canGrow) RedDot::on(button.part("icon")).setGrowth(entry.canGrow());
    if (auto* badge = button.root().find("badgeNew")) badge->setVisible(look.isNew);
    if (auto* time = button.root().find<Label>("lbTime")) {
        time->parent()->setVisible(!look.time.empty());
        time->setText(look.time);
        time->setColor(styleColor(look.isOver ? "red" : "green"));
    }
}
