/*
 * Fills a card's controls from the record that the server sends about a player. `showPlayer` looks
 * each control up by name and skips those that the card lacks, so small and full cards share one
 * path. Numbers go through `showNumber`, the office badge through `showOffice`, and the head
 * through `PlayerHead`, which layouts can also create as a "head" control.
 */
#include "gamelogic/common/PlayerCard.h"

#include "base/text/AmountText.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "engine/layout/Controls.h"
#include "gamelogic/common/serverNumber.h"
#include "tables/common/qyIconHelper.h"
#include "tables/rank/qyOfficeTable.h"
#include "tables/role/qyHeadBorderTable.h"

namespace {

constexpr std::string_view MASK_HEADICON_TEX = "image/icon/headicon/mask.png";
constexpr float kInsideTheBorder = 0.88F;

const engine::layout::AddControl kRegistered(
    "head", [](const engine::layout::Attributes& attributes, Size size) -> engine::layout::Made {
        auto head = make<PlayerHead>(size.width);
        if (const std::string sample = sampleOf(attributes); !sample.empty())
            head->show(std::atoi(sample.c_str()));
        return {head};
    });

/// Digits take the bare number, a label the words around it.
void showNumber(Node& card, std::string_view name, double number, const std::string& words) {
    // Both lookups use the same name and differ in the control's class, so a layout chooses
    // between bare digits and worded text by the control it puts there.
    if (auto* digits = card.find<DigitLabel>(name)) digits->setText(amountText(number));
    if (auto* label = card.find<Label>(name)) label->setText(words);
}

std::string serverName(int serverId) {
    return serverId > 0 ? fmt::format("S-{}", serverNumber(serverId)) : "";
}

/// The server's word on the quality holds, also for an office that the table lacks.
void showOffice(Node& badge, const Value& player) {
    const auto* office = g_OfficeTable.getRecord(player["OfficeId"].integer());
    const int told = player["OfficeQuality"].integer();
    // A told quality above 0 suffices without a table record, and a record suffices without a told
    // quality.
    badge.setVisible(office || told > 0);
    if (!badge.isVisible()) return;
    // The record can be null here only if `told` is above 0, so the fallback never dereferences
    // null.
    const int quality = told > 0 ? told : static_cast<int>(office->quality);
    if (auto* shield = badge.find<Sprite>("spriteOffice"))
        shield->setPicture(fmt::format("image/office/office_{}.png", quality));
    if (auto* number = badge.find<Label>("lbOffice")) number->setText(office ? office->displayNumber : "");
}

}  // namespace

PlayerHead::PlayerHead(float size) : icon_(addNew<Sprite>(*this)), border_(addNew<Sprite>(*this)) {
    setContentSize({size, size});
    setCascadesOpacity(true);
    icon_->setMask(MASK_HEADICON_TEX);
    // At the default size of 90 the icon is 79.2 points wide, while the border takes the full 90.
    icon_->setContentSize({size * kInsideTheBorder, size * kInsideTheBorder});
    border_->setContentSize({size, size});
    for (Sprite* each : {icon_, border_}) each->setPosition(size / 2, size / 2);
}

void PlayerHead::show(int headId, int headBorderId) {
    icon_->setPicture(qyIconHelper::getPlayerHeadIconPath(headId));
    border_->setPicture(g_HeadBorderTable.getHeadBorderPath(headBorderId).path);
}

void PlayerHead::showHero(int templateId, int headBorderId) {
    icon_->setPicture(qyIconHelper::getHeroIconPath(templateId));
    border_->setPicture(g_HeadBorderTable.getHeadBorderPath(headBorderId).path);
}

void showPlayer(Node& card, const Value& player) {
    if (!player.isRecord()) return;
    const int level = player["Level"].integer(), vip = player["VipLevel"].integer();
    const double fightValue = player["FV"].number();
    if (auto* head = card.find<PlayerHead>("head"))
        head->show(player["HeadId"].integer(), player["HeadBorderId"].integer());
    if (auto* name = card.find<Label>("lbName")) name->setText(player["RoleName"].text());
    showNumber(card, "lbLevel", level, levelText(level));
    // VIP level 0 empties a label, while digits still get the 0.
    showNumber(card, "lbVip", vip, vip > 0 ? fmt::format("VIP{}", vip) : "");
    // A record without FV empties the label, so that an untold value doesn't read as a strength of
    // 0.
    showNumber(card, "lbFightValue", fightValue,
               player.has("FV") ? getStringTable(texts::FightValue) + amountText(fightValue) : "");
    if (auto* server = card.find<Label>("lbServer"))
        server->setText(serverName(player["ServerId"].integer()));
    if (Node* badge = card.find("office")) showOffice(*badge, player);
}
