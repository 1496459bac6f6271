/*
 * Lets at most one tag per group be picked, and treats a group without a picked tag as "all". The
 * selection lives in the player's set handler and not in the window: a tap writes a flag for each
 * tag of the group, redraws the groups from those flags and only then sends the event that
 * announces the change.
 */
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/combat/qyBuffTable.h"
#include "tables/hero/qyHeroTagTable.h"

namespace {

/// Its tags are the ids that follow the one which stands for all of them.
struct TagGroup {
    int number;
    int all;
    int last;
};
// The first group has the six tags 6101 to 6106. Button names come from the same numbers: 6203 is
// "tag2.3" and 6200 is "all2".
constexpr TagGroup kGroups[] = {{1, 6100, 6106}, {2, 6200, 6210}, {3, 6300, 6306}};

int chosenOf(const TagGroup& group) {
    // The first flagged tag wins. The all id has no flag of its own; it is the result when no tag
    // in the range is flagged.
    for (int tag = group.all + 1; tag <= group.last; ++tag) {
        if (g_Self->kSetHandler->getHeroTagSelect(tag)) return tag;
    }
    return group.all;
}

/// Narrows the hero list to one tag of each group.
class qyHeroTagWnd : public qyBaseWnd {
public:
    qyHeroTagWnd() : qyBaseWnd("hero/tag_filter") {}

    void refresh() {
        for (const TagGroup& group : kGroups) showGroup(group);
    }

private:
    void build() override {
        for (const TagGroup& group : kGroups) {
            for (int id = group.all; id <= group.last; ++id) {
                if (id != group.all) button(group, id).setTitle(g_BuffTable.getOrEmpty(id).name.text);
                // The group can be captured by reference because kGroups has static storage, while
                // id changes with the loop and must be copied.
                button(group, id).onTap([this, &group, id] { onLabelTouch(group, id); });
            }
            summary(group).whole<Control>().onTap([this, &group] { onRight(group); });
        }
    }

    Button& button(const TagGroup& group, int id) {
        return part<Button>(id == group.all ? fmt::format("all{}", group.number)
                                            : fmt::format("tag{}.{}", group.number, id - group.all));
    }
    Parts summary(const TagGroup& group) { return Parts(part(fmt::format("summary{}", group.number))); }

    void showGroup(const TagGroup& group) {
        const int chosen = chosenOf(group);
        for (int id = group.all; id <= group.last; ++id) button(group, id).setSelected(id == chosen);
        Parts slot = summary(group);
        slot.setPicture("spTag", chosen == group.all ? "" : g_HeroTagTable.getHeroTagIconPath(chosen));
        slot.root().setVisible(chosen != group.all);
    }

    void onLabelTouch(const TagGroup& group, int id) {
        if (id == chosenOf(group)) return;
        // The all id matches no tag in this range, so choosing it clears each flag; choosing
        // another tag clears the old one in the same pass.
        for (int tag = group.all + 1; tag <= group.last; ++tag)
            g_Self->kSetHandler->setHeroTagSelect(tag, tag == id);
        refresh();
        g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_HeroTag);
    }

    void onRight(const TagGroup& group) { giveWayTo(showHeroTagDetailWnd(chosenOf(group))); }
};

const RegisterWnd<qyHeroTagWnd> registered(showHeroTagWnd);

}  // namespace
