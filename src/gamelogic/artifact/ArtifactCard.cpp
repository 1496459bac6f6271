/*
 * Fills the controls that the artifact windows have in common: cards, the stage, skill rows, set
 * marks and bonus texts. Table records are looked up by id and written to named controls through
 * Parts, and nothing is remembered between calls. The functions for sets read the player's state
 * through g_Self, so they need a self role.
 */
#include "gamelogic/artifact/ArtifactCard.h"

#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/StarRow.h"
#include "gamecore/player/artifact/qyArtiFactHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "tables/artifact/qyArtiFactSetTable.h"
#include "tables/artifact/qyArtiFactSkillTable.h"
#include "tables/artifact/qyArtiFactTable.h"

namespace {

constexpr std::size_t kSkillRows = 4;

enum Text { TotalFightValue = 11802 };

Color colorOf(EItemQuality quality) { return qyColor::getItemColor(static_cast<int>(quality)); }

/// White and green artifacts share one.
std::string backgroundOf(EItemQuality quality) {
    // Quality 1 is lifted to 2 and gives picture 1, quality 3 gives picture 2, and nothing goes
    // above MaxNum - 1.
    const int number = std::clamp(static_cast<int>(quality), 2, static_cast<int>(EItemQuality::MaxNum)) - 1;
    return fmt::format("image/artifact/ariti_bg{}.jpg", number);
}

void showNameAndIcon(Parts& parts, const qyArtiFactRecord& record) {
    parts.setText("lbName", record.name.text);
    parts.part("lbName").setColor(colorOf(record.quality));
    parts.setPicture("spIcon", record.icon);
}

}  // namespace

void showArtifactCard(Node& card, const ArtifactEntry& artifact) {
    Parts parts(card);
    card.setGrey(artifact.Level == 0);
    parts.setNumber("lbLevel", artifact.Level);
    parts.part<StarRow>("stars").show(artifact.Star);
    if (const auto* record = g_ArtiFactTable.getRecord(artifact.Id)) {
        showNameAndIcon(parts, *record);
        parts.setPicture("spBack", backgroundOf(record->quality));
    }
}

void showArtifact(Parts& parts, const ArtifactEntry& artifact) {
    Parts stage(parts.part("stage"));
    if (const auto* record = g_ArtiFactTable.getRecord(artifact.Id)) showNameAndIcon(stage, *record);
    stage.setText("lbLevel", levelText(artifact.Level));
    stage.part("spIcon").setGrey(artifact.Level < 1);
    parts.part<StarRow>("stars").show(artifact.Star);
    parts.setShown("stars", artifact.Star > 0);
    if (parts.hasPart("lbFightValue"))
        parts.setText("lbFightValue", getStringTable(texts::FightValue) + amountText(artifact.FV));
    if (parts.hasPart("lbTotal"))
        parts.setText("lbTotal", formatText(TotalFightValue, g_Self->kArtiFactHandler->getArtiCountFv()));
}

// Both columns come from the same valueAt and differ only by the Level and Star of the two
// entries. The skills and quality are those of now.Id, so both entries should be the same
// artifact.
void showArtifactSkills(Parts& parts, const ArtifactEntry& now, const ArtifactEntry& then) {
    const qyArtiFactRecord& record = g_ArtiFactTable.getOrEmpty(now.Id);
    for (std::size_t place = 0; place < kSkillRows; ++place) {
        const std::string row = fmt::format("skill.{}", place + 1);
        const auto* skill = place < record.skillList.size()
                                ? g_ArtiFactSkillTable.getRecord(record.skillList[place])
                                : nullptr;
        // A row beyond the skill list, or whose skill has no record, is hidden: with two skills,
        // rows 3 and 4 go.
        parts.setShown(row, skill);
        if (!skill) continue;
        const auto valueAt = [&](const ArtifactEntry& height) {
            return qyArtiFactHandler::getArtiFactLvAttr(height.Level, *skill, record.quality, height.Star);
        };
        parts.setText(row + ".lbNow", skill->name.text + valueAt(now));
        parts.setText(row + ".lbThen", valueAt(then));
        // Hides the second value when both texts are equal, as when an artifact at its top level
        // is compared with itself.
        parts.setShown(row + ".then", valueAt(then) != valueAt(now));
    }
}

// A set that the handler doesn't know leaves the mark untouched. One without a table record still
// gets its greying and the passive picture.
void showSetSkill(Node& mark, int setId) {
    const ArtifactSet* set = g_Self->kArtiFactHandler->getArtiSetInfo(setId);
    if (!set) return;
    Parts parts(mark);
    parts.part("content").setGrey(set->SetLevel <= 0);
    parts.setPicture("spPassive", getLanguageImagePath("passive.png"));
    const auto* record = g_ArtiFactSetTable.getRecord(setId);
    if (!record) return;
    parts.setPicture("spSetIcon", record->icon);
    parts.setText("lbSetName", record->name.text);
    parts.setText("lbSetLevel", levelText(set->SetLevel));
    for (const auto* label : {"lbSetName", "lbSetLevel"})
        parts.part(label).setColor(colorOf(record->quality));
}

void markSetSkill(Node& mark, int setId) {
    // Captures the id and looks the set up at each check, so the mark follows the set's current
    // state.
    RedDot::on(mark).setGrowth([setId] {
        const ArtifactSet* set = g_Self->kArtiFactHandler->getArtiSetInfo(setId);
        return set && qyArtiFactHandler::setCanUpgrade(*set);
    });
}

// A rate of 1.1 gives 10.000000000000009 in double arithmetic; 14 significant digits turn that
// into "+10%".
std::string bonusOfRate(double rate) { return fmt::format("+{:.14g}%", (rate - 1) * 100); }
