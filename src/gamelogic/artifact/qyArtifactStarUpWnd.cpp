/*
 * Shows an artifact's stars and its progress to the next one, and sends requests to temper it once
 * or several times. refresh keeps a copy of the artifact and its set id, and the show methods draw
 * from that copy. An answer or a change of wealth leads to showAnew, which fetches the current
 * entry from the handler and goes through refresh again, so the window doesn't work out the new
 * state itself.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/AmountText.h"
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/StarRow.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/artifact/Events.h"
#include "gamecore/player/artifact/qyArtiFactHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/artifact/ArtifactCard.h"
#include "gamelogic/artifact/Openers.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/artifact/Messages.h"
#include "tables/artifact/qyArtiFactQualityTable.h"
#include "tables/artifact/qyArtiFactStarTable.h"
#include "tables/artifact/qyArtiFactTable.h"

namespace {

enum Text { TemperTimes = 11804 };

constexpr int kMostAtOnce = 10;

int priceOf(const ArtifactEntry& artifact) {
    const auto* record = g_ArtiFactTable.getRecord(artifact.Id);
    const auto* quality = record ? g_ArtiFactQualityTable.getRecord(record->quality) : nullptr;
    // Falls back to 1 when the artifact or its quality has no record.
    return quality ? quality->cuilianCost : 1;
}

/// Tempers an artifact, once or several times at once; enough temperings bring a star.
class qyArtifactStarUpWnd : public qyBaseWnd {
public:
    qyArtifactStarUpWnd() : qyBaseWnd("artifact/artifact_star") {}

    void refresh(int setId, const ArtifactEntry& artifact) {
        artifact_ = artifact;
        setId_ = setId;
        showArtifact(*this, artifact);
        showStars();
        showProgress();
        // What is still missing for the highest star caps the second button. If that star needs
        // 34, a CExp of 27 leaves 7 and offers 7 times; a CExp of 10 leaves 24 and offers 10. The
        // clamp keeps the offer at 1 or more once nothing is left.
        const int left = qyArtiFactHandler::getStarUpgradeNum(g_ArtiFactStarTable.maxStar()) - artifact.CExp;
        showTempering("temper1", 1);
        showTempering("temper2", std::clamp(left, 1, kMostAtOnce));
    }

private:
    void build() override {
        onTap("btnView", [] { showArtifactStarUpTipWnd(); });
        on({qyGameEvent::Event_Artifact_Cuilian_Ack, qyGameEvent::Event_Update_Wealth},
           [this] { showAnew(); });
    }

    void showAnew() {
        // If the handler doesn't find the artifact, the window keeps its last state.
        if (const auto* artifact = g_Self->kArtiFactHandler->getArtiFactInfo(setId_, artifact_.Id))
            refresh(setId_, ArtifactEntry(*artifact));
    }

    bool isAtTop() const { return artifact_.Star >= g_ArtiFactStarTable.maxStar(); }
    // Stays at the highest star once that is reached, so no star above it is looked up.
    int nextStar() const { return std::min(artifact_.Star + 1, g_ArtiFactStarTable.maxStar()); }

    /// At the top the last star stands alone, and the row closes up around it.
    void showStars() {
        for (const auto* name : {"starsNow", "spArrow", "temper1", "temper2"}) setShown(name, !isAtTop());
        setShown("lbMax", isAtTop());
        part<StarRow>("starsNow").show(artifact_.Star);
        part<StarRow>("starsNext").show(nextStar());
        if (const auto* star = g_ArtiFactStarTable.getRecord(artifact_.Star))
            setText("lbBonus", bonusOfRate(star->attrRate));
    }

    void showProgress() {
        // At least 1, so that percentOf gets a whole above zero even if the table gives 0.
        const int needed = std::max(qyArtiFactHandler::getStarUpgradeNum(nextStar()), 1);
        // CExp is set against the full amount for the next star, not just the part since the last
        // one: with stars at 10 and 20, a CExp of 15 counts as 15 of 20.
        const double percent = isAtTop() ? 100 : percentOf(artifact_.CExp, needed);
        part<Progress>("barGlow").setPercent(percent);
        setText("lbProgress", isAtTop() ? getStringTable(texts::HighestStar) : numberText(percent) + "%");
    }

    void showTempering(std::string_view name, int times) {
        Parts panel(part(name));
        const double held = g_GameData.Wealth[ECommonAwardType::ArtifactMoney];
        const int price = priceOf(artifact_) * times;
        panel.setText("lbCost", fmt::format("{}/{}", amountText(held), price));
        panel.part("lbCost").setColor(price <= held ? FONT_COLOR_GREEN : FONT_COLOR_RED);
        panel.part<Button>("btnTemper").setTitle(formatText(TemperTimes, times));
        // The whole count must be affordable: ten times at a price of 3 needs 30, so with 20 held
        // the button is off, though six times could be paid.
        panel.part<Button>("btnTemper").setEnabled(price <= held);
        // Set again at each refresh, because the number of times changes with the progress.
        panel.onTap("btnTemper", [this, times] { temper(times); });
    }

    void temper(int times) {
        // showStars hides both panels at the top; this keeps a tap that still arrives from sending
        // a request.
        if (isAtTop()) return g_Bubble.bubbleInfo(texts::HighestStar);
        ask::WS_Artifact_Cuilian_Req(artifact_.Id, times);
    }

    ArtifactEntry artifact_;
    int setId_ = 0;
};

const RegisterWnd<qyArtifactStarUpWnd> registered(showArtifactStarUpWnd);

}  // namespace
