/*
 * Tells how a portrait frame shows, and orders the frames by sortId.
 */
#include "tables/role/qyHeadBorderTable.h"

#include "base/text/qyLanguage.h"

qyHeadBorderTable::Shown qyHeadBorderTable::getHeadBorderPath(int borderId) const {
    constexpr int kPlainName = 10995;
    constexpr int kPlainDesc = 10996;
    const auto* border = getRecord(borderId);
    if (!border) {
        // Uses picture 0 whatever the id was: a missing border 7 must not ask for 7.png.
        return {"image/icon/headborder/0.png", getStringTable(kPlainName), EItemQuality::White,
                getStringTable(kPlainDesc), false};
    }
    // The row holds no path; the picture is found by the border's id.
    return {fmt::format("image/icon/headborder/{}.png", borderId), border->name, border->quality,
            border->desc, border->active};
}

void qyHeadBorderTable::afterLoad() { sortRecords(&qyHeadBorderRecord::sortId); }
