#include "gamelogic/common/firstAward.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/welfare/Openers.h"

namespace {

/// The boxes of an activity, each by its first award; the last one comes first.
class qyPreviewWnd : public qyBaseWnd {
public:
    qyPreviewWnd() : qyBaseWnd("welfare/box_list") {}

    void refresh(Value activity) {
        Value::List boxes = activity["BoxList"].items();
        std::ranges::reverse(boxes);
        list().fill(boxes, showBox, false);
    }

private:
    static void showBox(Row& cell, const Value& box) {
        const bool isObtained = box["State"].integer() == 1;
        const auto awards = readAwards(box["AwardList"]);
        cell.part<qyItem>("icon").refreshAward(firstAward(awards));
        cell.part("icon").setVisible(!awards.empty());
        cell.part("icon").setGrey(isObtained);
        cell.setShown("lbObtained", isObtained);
    }
};

const RegisterWnd<qyPreviewWnd> registered(showPreviewWnd);

}  // namespace
