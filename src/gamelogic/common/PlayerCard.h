#pragma once
#include "gamebase/Ui.h"

class Value;

/// A player's round head in its border. In layouts: <head name="head" size="90,90"/>.
class PlayerHead : public Node {
public:
    explicit PlayerHead(float size = 90);
    void show(int headId, int headBorderId = 0);
    /// A boss isn't known by a head but by the hero.
    void showHero(int templateId, int headBorderId = 0);

private:
    Sprite* icon_;
    Sprite* border_;
};

/// Shows a player as the server tells of one (RoleName, Level, VipLevel, HeadId, HeadBorderId, FV, OfficeId,
/// ServerId) in those of these controls that a card has: "head", "lbName", "lbLevel", "lbVip",
/// "lbFightValue", "lbServer" and the <office> "office". <player name="player"/> has them all. Without a
/// record the card keeps what it showed.
///
///     showPlayer(row.part("player"), entry["PlayerBaseInfo"]);
void showPlayer(Node& card, const Value& player);
