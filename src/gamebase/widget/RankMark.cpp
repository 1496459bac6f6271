/*
 * Shows a rank as a single centred child: a medal picture, the number as text, or the words for
 * unranked.
 */
#include "gamebase/widget/RankMark.h"

#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "engine/layout/Controls.h"

namespace {

constexpr std::string_view kMedals[] = {"image/common/1st.png", "image/common/2nd.png",
                                        "image/common/3rd.png"};

const engine::layout::AddControl kRegistered(
    "rank", [](const engine::layout::Attributes& attributes, Size size) -> engine::layout::Made {
        auto mark = make<RankMark>();
        mark->setContentSize(size);
        // The layout's sample goes through the same show; text that is no number reads as 0 and so
        // shows as unranked.
        if (const std::string sample = sampleOf(attributes); !sample.empty())
            mark->show(std::atoi(sample.c_str()));
        return {mark};
    });

}  // namespace

void RankMark::show(int rank) {
    // Clears the last mark first, so that show can be called again without stacking them.
    removeAllChildren();
    Node* shown = nullptr;
    if (rank >= 1 && rank <= static_cast<int>(std::size(kMedals)))
        shown = addNew<Sprite>(*this, kMedals[rank - 1]);
    else if (rank > 0)
        shown = addNew<Label>(*this, std::to_string(rank), textStyle("heading"));
    else
        shown = addNew<Label>(*this, getStringTable(texts::Unranked), textStyle("small"));
    // Uses the size of this moment, so the size must be set before show; a later change doesn't
    // move the child.
    shown->setPosition(contentSize().width / 2, contentSize().height / 2);
}
