/*
 * Builds the scrolling campaign map and opens the chapter the player taps. The backdrop is laid
 * out once in build, while the chapters and their trails are rebuilt in doSelectTab each time a
 * tab is chosen. The current tab is the difficulty, so progress, locks and portraits follow from
 * it without a copy being kept. Tapping a chapter hides this window and opens the chapter map,
 * marked as entered from here so that closing it leads back.
 */
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/campaign/CampaignLevel.h"
#include "gamelogic/campaign/MapMarks.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/campaign/chapterLock.h"
#include "gamelogic/city/lockTips.h"
#include "gamelogic/common/showLock.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/campaign/qyForceTable.h"
#include "tables/common/qyIconHelper.h"

namespace {

// Tabs count from 1 to this number and match the values of ELevelType, which is why the two are
// cast into each other.
constexpr int kDifficulties = 3;
constexpr int kFromPlayerLevel = 18102;

/// The road winds from west to east, and repeats its bends.
constexpr float kMargin = 200;
constexpr float kChapterStep = 246;
constexpr std::array<float, 6> kRoadHeights = {230, 410, 210, 390, 200, 400};

Vec2 placeOf(int forceId) {
    // Chapters count from 1. Chapter 1 stands at x 200 and height 230; chapter 7 at x 200 + 6 *
    // 246 = 1676, again at height 230 because the six heights start over.
    const auto passed = static_cast<std::size_t>(forceId - 1);
    return {kMargin + kChapterStep * static_cast<float>(passed), kRoadHeights[passed % kRoadHeights.size()]};
}

std::optional<EFuncType> functionOf(ELevelType levelType) {
    // The ordinary campaign is not tied to a function, so the empty result means there is no lock
    // to check.
    if (levelType == ELevelType::Normal) return {};
    return levelType == ELevelType::Elite ? EFuncType::EliteLevel : EFuncType::NightmareLevel;
}

/// The campaign map: the road through the realm, with a stronghold for each chapter. A tab for each
/// difficulty.
class qyWarPathWnd : public qyTabWnd {
public:
    qyWarPathWnd() : qyTabWnd("campaign/warpath") {}

    /// The ordinary campaign, where the player goes on, unless another difficulty is asked for.
    void refresh(ELevelType levelType, bool /*fade*/) {
        const int tab = static_cast<int>(levelType);
        // A value of 0 asks for no difficulty in particular, and testing it first keeps bopen from
        // being called for it. A difficulty that is closed also falls back to Normal.
        selectTab(tab > 0 && bopen(tab) ? levelType : ELevelType::Normal);
    }

private:
    ELevelType difficulty() const { return currTab<ELevelType>(); }
    const qyLevelMode& progress() const { return g_Self->kWarPathHandler->levelMode(difficulty()); }

    void build() override {
        // Comes before the tabs are set up because doSelectTab draws into road_ and would find it
        // null.
        unrollMap();
        for (const ELevelType harder : {ELevelType::Elite, ELevelType::Nightmare})
            lockWhileClosed(part(fmt::format("tab{}", static_cast<int>(harder))), *functionOf(harder));
        initTab(kDifficulties);
    }

    void unrollMap() {
        const auto map = make<Node>();
        // Wide enough for the last chapter plus a margin: with ten chapters, 200 + 9 * 246 + 200 =
        // 2614.
        map->setContentSize({placeOf(g_ForceTable.getMaxForceId()).x + kMargin, engine::kDesignSize.height});
        // Sheets are laid side by side until the width is covered; the last one may reach beyond
        // it.
        for (float left = 0; left < map->contentSize().width; left += engine::kDesignSize.width) {
            auto* sheet = addNew<Sprite>(*map, "image/campaign/map.jpg");
            sheet->setAnchor({0, 0});
            sheet->setPosition(left, 0);
            sheets_.push_back(sheet);
        }
        // Chapters get a node of their own, so changing tabs can clear them without removing the
        // backdrop.
        road_ = addNew<Node>(*map);
        road_->setContentSize(map->contentSize());
        part<ScrollView>("map").setContainer(map);
        part<ScrollView>("map").setBounces(false);
    }

    bool bopen(int tab) override {
        const auto function = functionOf(static_cast<ELevelType>(tab));
        // The number is checked first, so a tab beyond the last is refused without asking about a
        // function.
        return tab <= kDifficulties && !(function && qyFunHelper::isLockAndTip(*function));
    }

    void doSelectTab() override {
        constexpr std::array<Color, kDifficulties> kLight = {engine::kWhite, Color::hex(0xCFD8F2),
                                                             Color::hex(0xD9A0A0)};
        // Tabs start at 1 and the array at 0. White leaves the picture as drawn, and the other two
        // colours tint it.
        for (Sprite* sheet : sheets_) sheet->setColor(kLight[currTab() - 1]);
        markTabs();
        road_->removeAllChildren();
        for (const qyForceRecord& chapter : g_ForceTable.records()) addChapter(chapter);

        auto& map = part<ScrollView>("map");
        // Brings the current chapter to the middle of the view: chapter 3 stands at x 692, so a
        // view 1000 wide is moved by 500 - 692 = -192.
        map.setContentOffset({map.contentSize().width / 2 - placeOf(progress().curForceId).x, 0});
    }

    void markTabs() {
        for (int tab = 1; tab <= kDifficulties; ++tab) {
            const qyLevelMode& mode = g_Self->kWarPathHandler->levelMode(static_cast<ELevelType>(tab));
            // Each tab looks through its own difficulty, so awards waiting in one that is not
            // selected are marked too.
            RedDot::on(part(fmt::format("tab{}", tab)))
                .setWanted(std::ranges::any_of(mode.visibleForces,
                                               [&](int forceId) { return mode.hasAnyAward(forceId); }));
        }
    }

    void addChapter(const qyForceRecord& chapter) {
        const bool isOpen = g_Self->kWarPathHandler->isVisibleForce(difficulty(), chapter.id);
        // The trail starts at the chapter with the id just below, so ids have to run on from 1
        // without gaps. The first has no trail.
        if (chapter.id > 1) addTrail(*road_, placeOf(chapter.id - 1), placeOf(chapter.id), isOpen);
        Parts place = addPlace(*road_, layout()->buildTemplate("chapter"),
                               fmt::format("chapter.{}", chapter.id), placeOf(chapter.id));
        // Closed chapters can be tapped as well; enter does the check. The id is copied because
        // the handler outlives this call.
        place.whole<Control>().onTap([this, id = chapter.id] { enter(id); });

        // The chapter's last level stands for the whole: its leader gives the portrait, and its
        // stars tell whether the chapter is finished.
        const CampaignLevel last{difficulty(), chapter.id, g_ForceSetTable.getLastLevelId(chapter.id)};
        place.setPicture("spHold",
                         chapter.id % 2 ? "image/campaign/camp.png" : "image/campaign/fortress.png");
        place.setPicture("spLord", qyIconHelper::getHeroIconPath(last.leader()));
        place.setText("lbName", fmt::format("{} {}", chapter.id, chapter.name.text));
        place.part("sight").setGrey(!isOpen);
        place.setShown("spriteLock", !isOpen);
        // Marks the chapter to play now. The mark goes once its last level is won, even if the
        // player's current chapter has not moved on.
        place.setShown("next", isOpen && chapter.id == progress().curForceId && last.stars() == 0);

        const auto stars = progress().getForceStarCount(chapter.id);
        place.setShown("starCount", isOpen);
        place.setText("lbStars", fmt::format("{}/{}", stars.won, stars.most));
        place.setShown("spBox", progress().hasAnyAward(chapter.id));
        // Shown only while the player's level is too low. A chapter closed for another reason
        // shows just its lock.
        place.setShown("opens", !isOpen && g_Self->getLevel() < chapter.loginLevel);
        place.setText("lbOpens", formatText(kFromPlayerLevel, chapter.loginLevel));
    }

    void enter(int forceId) {
        if (isChapterLockAndTip(difficulty(), forceId)) return;
        // Hidden only after the lock check, so a refused tap leaves the map open.
        hide(false);
        showWarForce(difficulty(), forceId, EForceEnterWay::Map);
    }

    std::vector<Sprite*> sheets_;
    Node* road_ = nullptr;
};

const RegisterWnd<qyWarPathWnd> registered(showWarPath);

}  // namespace
