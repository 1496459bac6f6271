/*
 * Fills one list of cells with either heads or head borders and lets a tap ask the server for the
 * change. What is worn is read from the base info, and a tap alone marks nothing: the mark moves
 * with the next refresh after the answer. Both kinds share the same cells, so each show function
 * also has to hide what the other one shows.
 */
#include "gamelogic/role/qyChangeHeadList.h"

#include "base/text/qyLanguage.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/HeadBorders.h"
#include "protocol/role/Messages.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/role/qyHeadBorderTable.h"

namespace {

enum Text { Lord = 21411, Lady = 21412 };

void showHead(Row& cell, int head) {
    const auto* hero = g_HeroTable.getRecord(head);
    const bool isWorn = head == g_GameData.BaseInfo.HeadId;
    cell.setShown("spHead", true);
    cell.setPicture("spHead", qyIconHelper::getPlayerHeadIconPath(head));
    // The lords are named by their own texts where the hero table has no record. Any head without
    // a record that isn't FEMALE_LORD is called Lord.
    cell.setText("lbHero", hero ? hero->name.text : getStringTable(head == FEMALE_LORD ? Lady : Lord));
    for (const char* others : {"spBorder", "spLock", "lbCanActivate"}) cell.setShown(others, false);
    cell.setShown("selected", isWorn);
    cell.onTap([head] {
        // Compared again at the tap, as the worn head may have changed since the cell was filled.
        if (head != g_GameData.BaseInfo.HeadId) ask::WS_Common_SetHeadId_Req(head);
    });
}

// The order matters: a border that can be activated isn't owned yet, so it must be caught before
// the test that only explains how to get it.
void chooseBorder(int border, bool canActivate) {
    if (border == g_GameData.BaseInfo.HeadBorderId) return;
    if (canActivate) return ask::WS_Common_ActHeadBorderId_Req(border);
    // Despite its name this is true for a border the player has; showBorder reads it the same way.
    if (!g_Self->isHeadBorderLocker(border))
        return g_Bubble.bubbleInfo(g_HeadBorderTable.getHeadBorderPath(border).desc);
    ask::WS_Common_SetHeadBorderId_Req(border);
}

void showBorder(Row& cell, int border) {
    const auto look = g_HeadBorderTable.getHeadBorderPath(border);
    const bool isWorn = border == g_GameData.BaseInfo.HeadBorderId;
    const bool isOwned = g_Self->isHeadBorderLocker(border);
    // Activation is offered only for a border that isn't owned, that its table record marks as
    // active and whose own condition is met.
    const bool canActivate = !isOwned && look.active && getHeadBorderCanActive(border);
    cell.setShown("spHead", false);
    cell.setText("lbHero", "");
    cell.setShown("spBorder", true);
    cell.setPicture("spBorder", look.path);
    // The worn border never shows a lock, even if it isn't counted as owned.
    cell.setShown("spLock", !isOwned && !isWorn);
    cell.setShown("lbCanActivate", canActivate);
    cell.setShown("selected", isWorn);
    cell.onTap([border, canActivate] { chooseBorder(border, canActivate); });
}

}  // namespace

void qyChangeHeadList::refresh(EHeadTab tab) {
    if (tab == EHeadTab::HeadIcon)
        cells_.fill(getHeadIconList(), showHead);
    else
        cells_.fill(getHeadBorderList(), showBorder);
    // Jumps to the top on the first call and when the tab changes. A refresh of the same tab, as
    // after a new choice, keeps the player's place.
    if (std::exchange(shown_, tab) != tab) cells_.scrollTo(0);
}

std::vector<int> qyChangeHeadList::getHeadIconList() {
    std::vector<const HeroEntry*> heroes;
    for (const HeroEntry& hero : g_GameData.HeroList) heroes.push_back(&hero);
    // Stars decide before quality: 5 stars with quality 1 come before 4 stars with quality 6.
    // Equal heroes keep the order of HeroList. Pointers are sorted, so the list itself stays as it
    // is.
    std::ranges::stable_sort(heroes, std::greater(), [](const HeroEntry* hero) {
        return std::pair(hero->HeroBaseInfo.Star, hero->HeroBaseInfo.Quality);
    });
    std::vector<int> heads{FEMALE_LORD, MALE_LORD};
    for (const HeroEntry* hero : heroes) heads.push_back(hero->id());
    return heads;
}

std::vector<int> qyChangeHeadList::getHeadBorderList() {
    // Border 0 is put in front by hand; the rest follow from the table.
    std::vector<int> borders{0};
    for (const auto& border : g_HeadBorderTable.records()) borders.push_back(border.borderId);
    return borders;
}
