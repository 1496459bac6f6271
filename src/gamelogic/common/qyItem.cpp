/*
 * Draws one cell for an award, hero, unit, equipment, skill or plain picture, and answers touches
 * on it. Each refresh describes the whole cell in a Look and passes it to apply(), which resets
 * what an earlier refresh or setter left in the picture; setters for extras must therefore come
 * after the refresh. How the cell answers a finger is kept apart from that and outlives a refresh.
 * The touch handlers are bound once and read the current state when a finger comes. Two functions
 * at the end spread a list of awards over such cells.
 */
#include "gamelogic/common/qyItem.h"

#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "engine/layout/Controls.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/StarRow.h"
#include "gamebase/window/childrenOf.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/show/qyEffectSystem.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/firstAward.h"
#include "gamelogic/gift/Openers.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/welfare/Openers.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/highGrade.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroTable.h"

namespace {

constexpr std::string_view kMask = "image/icon/square_mask.png";
constexpr float kCountScale = 0.55F;
constexpr Vec2 kRarityLeft{22, 92}, kRarityBesideLevel{90, 92};

// Boxes whose contents show in place of a tip: always, and while gifts are on offer.
constexpr int kPreviewed[] = {3062471, 3062441, 3062442, 3066001, 3023031,
                              3062311, 3062323, 3062337, 3062475};
constexpr int kPreviewedOnOffer[] = {3040017, 3040018, 3023021, 3023031, 3051001, 3052001, 3053001,
                                     3054001, 3052401, 3050001, 3050002, 3050003, 3050004, 3062311,
                                     3062323, 3062337, 3062370, 3062371, 3062372, 3062373, 3062423,
                                     3062440, 3062514, 3062515, 3062516};

bool hasGiftsOnOffer() { return showGmActivityWnd.wnd() || hasDirectBuyPage(); }

/// What would be too small to read is told in units of ten thousand.
std::string countText(int count) {
    // So 9999999 still stands in full, and 10000000 is the first to be shortened.
    constexpr int kLongest = 10'000'000;
    return count < kLongest ? std::to_string(count) : amountText(count);
}

/// As awards stand in tables: "21,2030001,50".
Award sampleAward(std::string sample) {
    std::vector<Award> awards;
    // The brackets make the sample a list with one row, "[[21,2030001,50]]", the form from which a
    // list of awards is read.
    if (!sample.empty()) readCell("[[" + sample + "]]", awards);
    return firstAward(awards);
}

const engine::layout::AddControl kRegistered(
    "item", [](const engine::layout::Attributes& attributes, Size size) -> engine::layout::Made {
        // Without a width in the layout the cell gets its full size.
        auto item = make<qyItem>(size.width > 0 ? size.width : qyItem::kFullSize);
        const ItemShows shows{.name = attributes.flag("named")};
        if (const std::string sample = sampleOf(attributes); !sample.empty())
            item->refreshAward(sampleAward(sample), shows);
        return {item};
    });

}  // namespace

/// All that can be seen; what isn't said here is hidden.
struct qyItem::Look {
    std::string picture{};
    std::string frame{};
    std::string name{};
    std::string count{};
    std::string level{};
    std::string skillLevel{};
    int stars = 0;
    bool awakened = false;
    int rarity = 0;
    bool isFragment = false;
    bool isMasked = false;
    bool isGrey = false;
    bool glows = false;
};

qyItem::qyItem(float size) : Widget("common/item", "item", size) {
    root().setCascadesOpacity(true, true);
    setCascadesOpacity(true);
    setPicture("spriteCompose", getLanguageImagePath("canup.png"));
    // Needs the scale that the base class has set from the size. It runs once, as the size is
    // given only here.
    keepNameReadable();
    bindTouches();
    // Starts as an empty cell with a frame, so nothing of the layout's own content shows before
    // the first refresh.
    apply({.frame = qyColor::getEquipFrameTex(1)});
}

// Writes every part, also those that the Look leaves at their defaults, so a cell can be used
// again for another kind of thing. It doesn't touch tapped_, needsTip_, tipsByTap_ or
// showsGetWay_: those belong to the owner of the cell.
void qyItem::apply(const Look& look, std::function<void()> tip) {
    auto& icon = part<Sprite>("spriteIcon");
    icon.setPicture(look.picture);
    icon.setMask(look.isMasked ? kMask : "");
    icon.setGrey(look.isGrey);
    part<Button>("btnFrame").setPicture(look.frame);
    setShown("spriteFrag", look.isFragment);
    // These two marks have no field in the Look and go off with each refresh; setItemCanCompose()
    // brings the first back.
    setShown("spriteCompose", false);
    setShown("lbTaken", false);

    setText("lbName", look.name);
    setText("lbSkillLv", look.skillLevel);
    part<Label>("lbSkillLv").setColor(look.isGrey ? FONT_COLOR_RED : FONT_COLOR_WHITE);
    setItemNumber(look.count);
    setItemLevel(look.level);
    setShown("spriteRarity", look.rarity > 0);
    setPicture("spriteRarity", fmt::format("image/bar/bar_rarity{}.png", look.rarity));
    // With a level in the corner the rarity moves right, from x 22 to 90.
    part("spriteRarity").setPosition(look.level.empty() ? kRarityLeft : kRarityBesideLevel);
    part<StarRow>("nodeStar").show(look.stars, look.awakened);
    setGlow(look.glows);
    setMore(0, {});

    root().setVisible(true);
    tip_ = std::move(tip);
    award_ = {};
}

// --- what it shows

void qyItem::refreshAward(const Award& award, ItemShows shows) {
    // A hero shows no count, and anything else shows no rarity, whatever the caller asks for.
    const bool isHero = award.awardType == ECommonAwardType::Hero;
    apply({.picture = award.icon(),
           .frame = qyColor::getEquipFrameTex(award.colour()),
           .name = shows.name ? award.name() : "",
           .count = shows.count && !isHero ? countText(award.awardCount) : "",
           .rarity = shows.rarity && isHero ? g_HeroTable.getHeroRarity(award.awardId) : 0,
           .isFragment = award.isFragment(),
           .isMasked = award.isHero(),
           .glows = shows.glow},
          [award] { showAwardTip(award.awardType, award.awardId); });
    if (!shows.tip) tip_ = {};
    // Must follow apply(), which clears it. showBoxPreview() recognizes a box by it.
    award_ = award;
}

void qyItem::refreshHeroFrag(const Award& award, bool showStars, bool showName) {
    refreshAward(award, {.name = showName, .count = false});
    // After the refresh, which sets the stars to none.
    if (showStars) setStarVisible(award);
}

void qyItem::refreshHero(const HeroEntry::Base& hero, bool showRarity) {
    apply({.picture = qyIconHelper::getHeroIconPath(hero.TemplateId),
           .frame = qyColor::getHeroFrameTex(hero.Quality),
           .level = std::to_string(hero.Level),
           .stars = hero.Star,
           .awakened = hero.isAwake(),
           .rarity = showRarity ? g_HeroTable.getHeroRarity(hero.TemplateId) : 0,
           .isMasked = true},
          [hero] { showHeroTip(hero); });
}

void qyItem::refreshNpc(int templateId, int quality, int level) {
    apply({.picture = qyIconHelper::getHeroIconPath(templateId),
           .frame = qyColor::getHeroFrameTex(quality),
           .level = std::to_string(level),
           .isMasked = true});
}

void qyItem::refreshEquip(const EquipEntry& equip, int heroTemplateId, EEquipType place) {
    apply({.picture = qyIconHelper::getItemIconPath(equip.TemplateId),
           .frame = qyColor::getEquipFrameTex(static_cast<int>(equip.Quality)),
           .level = std::to_string(equip.Level)},
          [equip, heroTemplateId, place] { showEquipTipsWnd(equip, heroTemplateId, place); });
}

void qyItem::refreshSkill(const HeroEntry::Skill& skill) {
    // Level 0 means not learnt: the icon turns grey, and a red word takes the place of the level.
    const bool isLearnt = skill.Level > 0;
    apply({.picture = qyIconHelper::getSkillIconPath(skill.SkillId),
           .frame = qyColor::getEquipFrameTex(1),
           .skillLevel = isLearnt ? levelText(skill.Level) : getStringTable(texts::Locked),
           .isMasked = true,
           .isGrey = !isLearnt},
          [skill] { showSkillTip(skill.SkillId, skill.Level); });
}

void qyItem::refreshOther(std::string_view picture, std::string_view count, std::string_view frame) {
    apply({.picture = std::string(picture), .frame = std::string(frame), .count = std::string(count)});
}

/// As large below a small icon as below a full one.
void qyItem::keepNameReadable() {
    auto& name = part<Label>("lbName");
    // Undoes the shrinking of the cell, but not below 0.7: at a scale of 0.8 the name grows by
    // 1.25.
    const float larger = 1 / std::clamp(root().scaleX(), 0.7F, 1.0F);
    const Size room = name.contentSize();
    // The room narrows by the same factor by which the label grows, so the name stays as wide as
    // the layout meant it.
    name.setContentSize({room.width / larger, room.height});
    name.setScale(larger);
    part("lbTaken").setScale(larger);
    name.setPosition(name.position().x, -3 - room.height / 2 * larger);
}

/// As large in a small icon as in a full one, as far as there is room.
void qyItem::setItemNumber(std::string_view count) {
    constexpr float kWidest = 92;
    auto& number = part<DigitLabel>("lbNum");
    number.setText(count);
    // At least 1, because an empty text would lead to a division by zero below.
    const float width = std::max(number.contentSize().width, 1.0F);
    // In a cell at scale 0.8 the digits get 0.55 / 0.8 = 0.6875. A number 160 wide would then pass
    // the edge and gets 92 / 160 = 0.575.
    number.setScale(std::min(kCountScale / std::clamp(root().scaleX(), 0.7F, 1.0F), kWidest / width));

    Node& shade = part("countShade");
    shade.setVisible(!count.empty());
    // Measured after scaling, so the shade fits the digits as they are seen.
    shade.setContentSize({number.boundingBox().size.width + 6, number.boundingBox().size.height + 2});
}

void qyItem::setItemLevel(std::string_view level) { setDigits("lbLv", level); }

void qyItem::setItemCanCompose(int itemId) {
    // Without a player there is no bag to ask, and the mark stays off.
    setShown("spriteCompose", g_Self && g_Self->kBagItemHandler->getItemCanCompose(itemId));
}

void qyItem::setMore(std::size_t left, const std::vector<Award>& all) {
    setShown("more", left > 0);
    // Dropped even when nothing is left over, or a tap would still open the list of an earlier
    // refresh.
    more_ = nullptr;
    if (left == 0) return;
    setText("lbMore", fmt::format("+{}", left));
    // Holds its own copy of the awards, so the caller's list needn't last until the tap.
    more_ = [all] { showOnlineAwardWnd(all); };
}

void qyItem::setGlow(bool glows) {
    // Created only when there is none yet, so repeated calls don't pile up effects. glow_ is null
    // exactly while the cell doesn't shine.
    if (glows && !glow_) glow_ = &qyEffectSystem::creatScrollEffect(root());
    if (!glows && glow_) std::exchange(glow_, nullptr)->remove();
}

void qyItem::setStarVisible(const Award& award) {
    const auto* hero = award.isHero() ? g_HeroTable.getRecord(award.awardId) : nullptr;
    // For an award without a hero the stars stay as they are.
    if (hero) part<StarRow>("nodeStar").show(hero->star);
}

void qyItem::fadeOut(double seconds) {
    // A second call during the fade begins again from full opacity.
    stopActions();
    setOpacity(255);
    run(sequence(engine::wait(0.9), engine::fadeTo(seconds, 0),
                 engine::call([this] { root().setVisible(false); })));
}

// --- what it tells

void qyItem::bindTouches() {
    auto& frame = part<Button>("btnFrame");
    frame.setMoveTolerance(engine::MOVE_TEST_DELTA);
    frame.on(ControlEvent::Down, [this] {
        // A finger held down brings the tip only if a tap has no other meaning. The way to get a
        // thing is the exception: there both work.
        if (!tipsByTap() && !more_ && (!tapped_ || showsGetWay_)) showTip();
    });
    frame.on(ControlEvent::End, [this] {
        if (!tipsByTap() && !tapped_ && g_MainScene) g_MainScene->hideCommonTip();
    });
    frame.onTap([this] {
        // The owner's handler goes before the list of further awards, and that before the tip. The
        // handler is copied, so it may refresh this very cell and replace the stored one while it
        // runs.
        if (const auto handler = tapped_ ? tapped_ : more_) return handler();
        if (tipsByTap()) showTip();
    });
}

// Asked at each touch, not once, so it holds wherever the cell has been put since. A choice made
// by setSupportTouchTip() goes first.
bool qyItem::tipsByTap() const { return tipsByTap_.value_or(ScrollView::around(*this) != nullptr); }

void qyItem::setShowGetWay(int id, EGetWayType kind, const Award& need) {
    // Stays so through later refreshes. With id 0 a tap is still taken, but does nothing.
    needsTip_ = false;
    showsGetWay_ = true;
    onTap([id, kind, need] {
        if (id == 0 || !g_Self) return;
        if (kind == EGetWayType::Hero)
            showHeroGetWay(id);
        else
            openGetWay(id, nullptr, need);
    });
}

void qyItem::showTip() const {
    // A box is tried first, so its preview opens even where the plain tip is switched off.
    if (!g_MainScene || showBoxPreview()) return;
    if (const auto tip = needsTip_ ? tip_ : nullptr) tip();
}

bool qyItem::showBoxPreview() const {
    const auto isAmong = [this](const auto& boxes) { return std::ranges::count(boxes, award_.awardId) > 0; };
    // The type is checked before the number, as the lists hold ids of items alone.
    if (award_.awardType != ECommonAwardType::Item) return false;
    if (!isAmong(kPreviewed) && !(isAmong(kPreviewedOnOffer) && hasGiftsOnOffer())) return false;
    const qyItemRecord* box = g_ItemTable.getRecord(award_.awardId);
    if (box) showBoxPreViewWnd(box);
    // False for a box without a record, so that showTip() goes on to the usual tip.
    return box != nullptr;
}

void showAwards(Node& row, const std::vector<Award>& awards, ItemShows shows) {
    const std::vector<qyItem*> icons = childrenOf<qyItem>(row);
    std::size_t next = 0;
    for (qyItem* icon : icons) {
        icon->setVisible(next < awards.size());
        // The awards have run out: this icon was just hidden, and those after it will be too.
        if (next == awards.size()) continue;
        ItemShows shown = shows;
        // The caller only allows the shine; each award must also be of high grade to get it.
        shown.glow = shows.glow && isHighGrade(awards[next]);
        icon->refreshAward(awards[next++], shown);
    }
    // After the loop, since a refresh clears the mark. With 4 icons and 6 awards the last icon
    // shows the fourth award and "+2", and a tap on it lists all 6.
    if (!icons.empty() && next < awards.size()) icons.back()->setMore(awards.size() - next, awards);
    arrange(row);
}

void showFirstAward(qyItem& icon, const std::vector<Award>& awards, ItemShows shows) {
    icon.refreshAward(firstAward(awards), shows);
    // Three awards give "+2"; a single one leaves the icon without a mark.
    if (awards.size() > 1) icon.setMore(awards.size() - 1, awards);
}
