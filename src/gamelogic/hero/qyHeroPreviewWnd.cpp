/*
 * Shows the heroes of one country as a row of heads, with the chosen hero's poster, stars, tags
 * and skills beside it and a voice line played on each choice. Both refresh and a tap on a head
 * end in onHeroSelected, which looks up the record, keeps it in hero_ and redraws everything from
 * there. hero_ is null when the id has no record, so code that reads it has to check first. The
 * marked skill place outlives a change of hero, as long as the next hero has a skill there.
 */
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/RichLabel.h"
#include "gamebase/widget/StarRow.h"
#include "gamebase/widget/edgeArrows.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/heroPoster.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyAvatarTable.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/hero/qyHeroTagTable.h"

namespace {

constexpr int kSkillPlaces = 5;

/// The heroes of a country one at a time, owned or not.
class qyHeroPreviewWnd : public qyBaseWnd {
public:
    qyHeroPreviewWnd() : qyBaseWnd("hero/preview") {}

    /// Without a hero it begins with the country's first.
    void refresh(ECountryType country, int heroId) {
        // The same list supplies the heads, the fallback hero and the index to scroll to, so the
        // three can't disagree about order.
        const auto heroes = g_HeroTable.getHeroHandbookList(country);
        showCountry(country);
        list().fill(heroes, [this](Row& cell, const qyHeroRecord* hero) { showHead(cell, *hero); });
        // Id 0 means no wish. With heroes 11, 12 and 13 it becomes 11; with an empty list 0 goes
        // through, which keeps front() from being called on nothing.
        onHeroSelected(heroId != 0 || heroes.empty() ? heroId : heroes.front()->id);
        // The search compares record addresses, not ids. A hero from another country isn't in the
        // list, and then the list stays where it is.
        if (const auto place = std::ranges::find(heroes, hero_); place != heroes.end())
            list().startAt(static_cast<int>(place - heroes.begin()));
    }

private:
    void build() override {
        for (int slot = 1; slot <= kSkillPlaces; ++slot)
            skillPlace(slot).whole<Control>().onTap([this, slot] { onSkill(slot); });
        onTap("btnComment", [this] { onHeroComment(); });
        showEdgeArrows(list(), part("spBefore"), part("spBehind"));
    }

    Parts skillPlace(int slot) { return Parts(part(fmt::format("skill.{}", slot))); }
    // Gives 0 both when no hero is chosen and when the hero has no skill in that place, so callers
    // need one test only.
    int skillAt(int slot) const { return hero_ ? hero_->skills.number(slot).skillId : 0; }

    void showCountry(ECountryType country) {
        const auto shown = qyIconHelper::getHeroCountryBgAndText(country);
        setPicture("bg0", shown.background);
        setText("lbTitle", shown.name);
    }

    void showHead(Row& cell, const qyHeroRecord& hero) {
        cell.setPicture("spHead", qyIconHelper::getHeroIconPath(hero.id));
        cell.setText("lbHero", hero.name.text);
        cell.setPicture("spFrame", qyColor::getHeroFrameTex(hero.quality));
        cell.setShown("selected", &hero == hero_);
        // The tap keeps the id and looks the record up again, so it holds no reference to the
        // row's data.
        cell.onTap([this, id = hero.id] { onHeroSelected(id); });
    }

    void onHeroSelected(int heroId) {
        hero_ = g_HeroTable.getRecord(heroId);
        setShown("hero", hero_);
        // The heads compare themselves with hero_, so they are redrawn after it changes; otherwise
        // the mark would stay on the former head.
        list().refill();
        if (hero_) refreshHero(*hero_);
    }

    void refreshHero(const qyHeroRecord& hero) {
        // Stopping the former voice first keeps two heroes from talking at once when the player
        // taps quickly.
        g_Audio.stopSound(voice_);
        voice_ = g_Audio.playSound(g_AvatarTable.getAvatarSoundPath(hero.avatarId, EAvatarSoundType::Click));
        showHeroPoster(*this, hero);
        // The hero's own country replaces the one refresh was given, which matters if the two
        // differ.
        showCountry(hero.country);
        setText("lbDescription", hero.description0.text);
        setPicture("spQuality", fmt::format("image/hero/quality_up_{}.png", hero.qualityUpId));
        part<StarRow>("stars").show(hero.star);
        showTags(g_HeroTable.getTagListByHeroId(hero.id));
        showSkills();
        popIn(part("spCard"));
    }

    void showTags(const std::vector<int>& tags) {
        fillPlaces<Sprite>("spTag.", tags, [](Sprite& icon, int tag) {
            icon.setPicture(g_HeroTagTable.getHeroTagIconPath(tag));
        });
    }

    void showSkills() {
        for (int slot = 1; slot <= kSkillPlaces; ++slot) {
            Parts place = skillPlace(slot);
            place.root().setVisible(skillAt(slot) != 0);
            if (skillAt(slot) != 0)
                place.setPicture("spSkill", qyIconHelper::getSkillIconPath(skillAt(slot)));
        }
        // Stays on the marked place if the new hero has a skill there, else goes back to the
        // first: with place 4 marked, a hero with skills in places 1 to 3 starts at 1.
        onSkill(skillAt(markedSlot_) != 0 ? markedSlot_ : 1);
    }

    void onSkill(int slot) {
        markedSlot_ = slot;
        for (int each = 1; each <= kSkillPlaces; ++each) skillPlace(each).setShown("selected", each == slot);
        // The id may be 0 here, when even the first place has no skill, hence a lookup that yields
        // a record in any case.
        const qyHeroSkillRecord& skill = g_HeroSkillTable.getOrEmpty(skillAt(slot));
        setText("lbSkillName", skill.name.text);
        part<RichLabel>("txtSkill").setRichString(skill.descBase.text);
    }

    void onHeroComment() {
        if (!hero_) return;
        // The comment window is opened without arguments and the hero's id is left in the handler,
        // so this has to come before the call.
        g_Self->kHeroHandler->commentHeroTemlatedId = hero_->id;
        showHeroCommentWnd();
    }

    const qyHeroRecord* hero_ = nullptr;
    int markedSlot_ = 1;
    int voice_ = -1;
};

const RegisterWnd<qyHeroPreviewWnd> registered(showHeroPreview);

}  // namespace
