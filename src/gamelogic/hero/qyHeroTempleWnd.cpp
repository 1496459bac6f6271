/*
 * Shows one temple room per tab: its present and next buff, its level, and the bonuses of this
 * level beside those of the following one. A change of tab and the upgrade event both lead to
 * doSelectTab, which looks the room up afresh in the game data and keeps a copy. The offer button
 * hands that copy to the selection window, so it must be replaced on each redraw.
 */
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/GameData.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/show/qyUIAnimation.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/bag/qyItemTable.h"
#include "tables/combat/qyBuffTable.h"
#include "tables/hero/qyTempleTable.h"

namespace {

enum Text { NextBuff = 10346, OpensAtRoomLevel = 23016 };

constexpr std::string_view kAnimation = "animation/uiex/temple/temple";

struct RoomLook {
    int title;
    int caption;
    Color color;
    /// Without one the room plays the sequence that bears the name of its background.
    std::string_view sequence;
};
constexpr std::array<RoomLook, 3> kRooms{{
    {11610, 11613, FONT_COLOR_GOLD, "xuanyuan"},
    {11611, 11614, FONT_COLOR_PURPLE, ""},
    {11612, 11615, FONT_COLOR_GREEN, "chiyou"},
}};

// Looks an attribute up in a list of pairs such as [[1, 50], [4, 20]]: attribute 4 gives "20", and
// one that is not listed gives an empty text.
std::string valueAmong(const Value& bonuses, const Value& attribute) {
    const auto bonus =
        std::ranges::find(bonuses.items(), attribute, [](const Value& pair) { return pair[0]; });
    return bonus == bonuses.items().end() ? "" : (*bonus)[1].text();
}

/// The temple's three rooms, each of which strengthens the heroes of one type.
class qyHeroTempleWnd : public qyTabWnd {
public:
    qyHeroTempleWnd() : qyTabWnd("hero/temple"), animation_(addNew<qyUIAnimation>(part("animation"))) {}
    void refresh(int roomTab) { selectTab(roomTab); }

private:
    void build() override {
        onTapUnless(
            part<Button>("btnOffer"),
            [this] {
                // Reads the stored room when it is called, so it judges the tab that doSelectTab
                // drew last and not the one open at build time.
                return tellIf(templeRoomDetail_.Level >= g_TempleTable.maxLevel(), texts::HighestLevel);
            },
            [this] { showHeroTempleSelectWnd(currTab(), templeRoomDetail_); });
        on(qyGameEvent::Event_Temple_Upgrade, [this] { doSelectTab(); });
        initTab(std::ssize(kRooms));
    }

    // Paired with onHidden, which frees the animation, so each showing has to load it anew.
    void onShown() override { animation_->refresh(kAnimation); }
    void onHidden() override { animation_->free(); }

    // Tabs count from 1 and the array from 0, so tab 3 gives kRooms[2]. A tab must be selected
    // first: 0 would turn into a huge index.
    const RoomLook& look() const { return kRooms[static_cast<std::size_t>(currTab() - 1)]; }

    void doSelectTab() override {
        const auto& rooms = g_GameData.TempleInfo;
        // The search runs from the back, so the last entry counts if several have the same room
        // type.
        const auto room = std::ranges::find(rooms.rbegin(), rooms.rend(), currTab<ETempleRoomType>(),
                                            &TempleRoom::RoomType);
        // Without an entry for the room the window closes, and the copy of the room drawn before
        // stays as it was.
        if (room == rooms.rend()) return hide();
        templeRoomDetail_ = *room;
        showTitles();
        showBuffs(*room);
        showLevels(room->Level);
        // The dots of all tabs are set on each redraw, so an upgrade in one room also brings the
        // marks of the others up to date.
        for (int tab = 1; tab <= std::ssize(kRooms); ++tab)
            RedDot::on(part(fmt::format("tab{}", tab)))
                .setGrowth(g_Self->kHeroFragHandler->getHeroCanTemple(static_cast<ETempleRoomType>(tab)));
    }

    void showTitles() {
        setText("lbRoom", getStringTable(look().title));
        setText("lbBonuses", getStringTable(look().caption));
        for (const auto label : {"lbRoom", "lbBonuses"}) part(label).setColor(look().color);
    }

    void showBuffs(const TempleRoom& room) {
        const qyBuffRecord* inForce = g_BuffTable.getRecord(room.SkillId);
        setText("lbBuffCaption", getStringTable(texts::PresentEffect) + "：");
        setText("lbBuff", inForce ? inForce->description.text : getStringTable(texts::None));
        setShown("lbInForce", inForce);

        const qyBuffRecord* next = g_BuffTable.getRecord(room.NextSkillId);
        setText("lbNextCaption", getStringTable(NextBuff) + "：");
        setShown("lbNextCaption", next);
        setShown("lbNextBuff", next);
        // Without a next buff the label keeps its old text, which goes unseen because the label
        // was hidden above; lbNextLevel then says that the highest level is reached.
        if (next) setText("lbNextBuff", next->description.text);
        setText("lbNextLevel", next ? formatText(OpensAtRoomLevel, room.NextSkillUnlockLevel)
                                    : getStringTable(texts::HighestLevel));
    }

    void showLevels(int level) {
        const qyTempleRecord* now = g_TempleTable.getRecord(level);
        // No record for the following level means that the room is at the top, which hides the
        // part "next".
        const qyTempleRecord* next = g_TempleTable.getRecord(level + 1);
        setDigits("dgLevel", level);
        setDigits("dgNextLevel", level + 1);
        setShown("next", next);
        // Bonuses, background and animation sequence all come from the record, so for a level
        // without one they stay as they were and only the digits change.
        if (!now) return;
        // The default Value stands for "no next level"; showBonuses tests for it to hide the
        // arrows.
        showBonuses(now->growth.number(currTab()), next ? next->growth.number(currTab()) : Value());
        const std::string backSprite = now->backSprite.number(currTab());
        setPicture("bg0", fmt::format("image/background/temple_{}.jpg", backSprite));
        animation_->setAnimation(look().sequence.empty() ? backSprite : look().sequence, true);
    }

    void showBonuses(const Value& now, const Value& next) {
        // next is copied into the callback, since the caller may pass a temporary that ends with
        // the call.
        list().fill(now.items(), [next](Row& row, const Value& bonus) {
            row.setText("lbName", getItemPropStr(static_cast<EAttrType>(bonus[0].integer())));
            row.setText("lbNow", bonus[1].text());
            // Matched by attribute and not by position, so the two levels may list their bonuses
            // in different orders.
            row.setText("lbNext", valueAmong(next, bonus[0]));
            row.setShown("arrow", !next.isNothing());
        });
    }

    qyUIAnimation* animation_;
    TempleRoom templeRoomDetail_;
};

const RegisterWnd<qyHeroTempleWnd> registered(showHeroTempleWnd);

}  // namespace
