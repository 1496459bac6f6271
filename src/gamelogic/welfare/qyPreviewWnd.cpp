/*
 * Fills a list with one row for each box of the record it is handed, and keeps nothing between
 * calls.
 */
#include "gamelogic/common/firstAward.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/welfare/Openers.h"
#include "protocol/records/CipherBox.h"

namespace {

/// The boxes of an activity, each by its first award; the last one comes first.
class qyPreviewWnd : public qyBaseWnd {
public:
    qyPreviewWnd() : qyBaseWnd("welfare/box_list") {}

    void refresh(const Value& cipherBox) {
        auto boxes = readAs<CipherBox>(cipherBox).BoxList;
        // Works on a copy, so boxes 1, 2, 3 are listed as 3, 2, 1 while the record itself keeps
        // its order.
        std::ranges::reverse(boxes);
        list().fill(boxes, showBox);
    }

private:
    static void showBox(Row& cell, const CipherBox::Box& box) {
        const bool isObtained = box.State == 1;
        cell.part<qyItem>("icon").refreshAward(firstAward(box.AwardList));
        // A box without awards has nothing to picture, so its icon is hidden whatever firstAward
        // gave.
        cell.part("icon").setVisible(!box.AwardList.empty());
        cell.part("icon").setGrey(isObtained);
        cell.setShown("lbObtained", isObtained);
    }
};

const RegisterWnd<qyPreviewWnd> registered(showPreviewWnd);

}  // namespace
