/*
 * Lists the stars above 0 in rising order, each with the bonus that its rate gives. The rows
 * depend on the star table alone, so build fills them once and refresh has nothing to do.
 */
#include "gamelogic/artifact/ArtifactCard.h"
#include "gamelogic/artifact/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/artifact/qyArtiFactStarTable.h"

namespace {

void showStar(Row& row, const qyArtiFactStarRecord* star) {
    row.setNumber("lbStar", star->star);
    row.setText("lbBonus", bonusOfRate(star->attrRate));
    // The highest star comes last after the sorting, so its row gets no line.
    row.setShown("line", star->star != g_ArtiFactStarTable.maxStar());
}

/// What every star of an artifact adds.
class qyArtifactStarUpTipWnd : public qyBaseWnd {
public:
    qyArtifactStarUpTipWnd() : qyBaseWnd("artifact/artifact_stars") {}
    void refresh() {}

private:
    void build() override {
        auto stars = g_ArtiFactStarTable.having([](const auto& star) { return star.star > 0; });
        std::ranges::sort(stars, {}, &qyArtiFactStarRecord::star);
        list().fill(stars, showStar);
    }
};

const RegisterWnd<qyArtifactStarUpTipWnd> registered(showArtifactStarUpTipWnd);

}  // namespace
