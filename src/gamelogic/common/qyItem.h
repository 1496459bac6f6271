#pragma once
#include "gamebase/window/Widget.h"
#include "protocol/records/HeroEntry.h"
#include "tables/common/Award.h"

/// What the icon of an award shows beside its picture.
struct ItemShows {
    bool name = true;
    bool count = true;
    bool rarity = false;
    bool tip = true;
    bool glow = false;
};

/// The square cell that stands for one thing: an award, a hero, a piece of equipment, a skill. A finger on it
/// brings its tip until it is lifted; inside a list that scrolls, a tap does. Every refresh starts from an
/// empty cell. In layouts: <item name="icon" size="90"/>.
///
///     part<qyItem>("icon").refreshAward(award);
class qyItem : public Widget {
public:
    static constexpr float kFullSize = 110;
    explicit qyItem(float size = kFullSize);

    void refreshAward(const Award& award, ItemShows shows = {});
    /// The fragments that a hero takes, with the stars that it will have.
    void refreshHeroFrag(const Award& award, bool showStars = true, bool showName = true);
    void refreshHero(const HeroEntry::Base& hero, bool showRarity = false);
    /// A unit of the enemy, of which nothing more is told.
    void refreshNpc(int templateId, int quality, int level = 1);
    /// The tip tells whose it is and which place it has, where it is worn.
    void refreshEquip(const EquipEntry& equip, int heroTemplateId = 0, EEquipType place = {});
    void refreshSkill(const HeroEntry::Skill& skill);
    void refreshOther(std::string_view picture, std::string_view count = "",
                      std::string_view frame = "image/frame/frame_5.png");

    // Afterwards, what the refresh didn't know.
    void setItemNumber(std::string_view count);
    /// "==" masks it.
    void setItemLevel(std::string_view level);
    /// Marks it while the bag holds all that the item is made of.
    void setItemCanCompose(int itemId);
    /// "+7": so many more have no place beside it. A tap shows all of them, unless it does something else.
    void setMore(std::size_t left, const std::vector<Award>& all);
    /// The shine around the frame of what is precious.
    void setGlow(bool glows);
    /// The stars with which the hero of an award comes.
    void setStarVisible(const Award& award);

    // How it answers a finger, whatever it shows.
    void setNeedTip(bool needed) { needsTip_ = needed; }
    /// Whether the tip comes with a tap and stays, as it does in lists.
    void setSupportTouchTip(bool byTap) { tipsByTap_ = byTap; }
    /// A tap tells where to get the item or hero in place of showing the tip; 0 does neither. `need` is what
    /// the player lacks.
    void setShowGetWay(int id, EGetWayType kind = EGetWayType::NormalItem, const Award& need = {});
    /// A tap does this in place of showing the tip.
    void onTap(std::function<void()> handler) { tapped_ = std::move(handler); }
    /// Stands for 0.9 seconds, then fades for that long.
    void fadeOut(double seconds);

private:
    struct Look;
    void apply(const Look& look, std::function<void()> tip = {});
    void keepNameReadable();
    void bindTouches();
    bool tipsByTap() const;
    void showTip() const;
    bool showBoxPreview() const;

    std::function<void()> tip_;
    std::function<void()> tapped_;
    std::function<void()> more_;
    Node* glow_ = nullptr;
    Award award_;
    bool needsTip_ = true;
    bool showsGetWay_ = false;
    std::optional<bool> tipsByTap_;
};

/// Fills the icons of a row with awards; icons left over hide, and the others close up. Awards left over are
/// counted on the last icon.
///
///     <awards name="awards" max="4" item="80"/>      showAwards(part("awards"), awards);
void showAwards(Node& row, const std::vector<Award>& awards, ItemShows shows = {.name = false});
/// The first of them alone, which counts the others.
void showFirstAward(qyItem& icon, const std::vector<Award>& awards, ItemShows shows);
