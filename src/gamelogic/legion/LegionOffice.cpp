/*
 * Writes an office's name and colour gradient into a label, both taken from one table row.
 */
#include "gamelogic/legion/LegionOffice.h"

#include "base/text/qyLanguage.h"
#include "gamebase/ui/qyColor.h"

namespace {

struct Look {
    ELegionOffice office;
    int name;
    Color top, bottom;
};
constexpr Look kLooks[] = {
    {ELegionOffice::Member, 11499, LABEL_COLOR_GREEN_TOP, LABEL_COLOR_GREEN_BOTTOM},
    {ELegionOffice::Adviser, 11500, LABEL_COLOR_SKYEY_TOP, LABEL_COLOR_SKYEY_BOTTOM},
    {ELegionOffice::Leader, 11501, LABEL_COLOR_DEFAULT_TOP, LABEL_COLOR_DEFAULT_BOTTOM},
};

}  // namespace

void showLegionOffice(Label& label, ELegionOffice office) {
    const auto* look = std::ranges::find(kLooks, office, &Look::office);
    // An office without a row leaves the label's text and colours untouched, so a new office needs
    // its own row in kLooks.
    if (look == std::end(kLooks)) return;
    label.setText(getStringTable(look->name));
    label.setGradient(look->top, look->bottom);
}
