#include "gamebase/window/Parts.h"

#include "base/text/AmountText.h"
#include "engine/NumberText.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyTimeLabel.h"
#include "gamebase/widget/showClaim.h"
#include "gamebase/window/RowList.h"
#include "platform/Log.h"

namespace {

// The comma expression installs the formatter while statics are initialised; the constant itself
// is only there to carry that call.
const bool kLabelsWriteAmounts = (engine::setNumberText(amountText), true);

}  // namespace

void Parts::onTap(std::string_view control, std::function<void()> handler) {
    part<Control>(control).onTap(std::move(handler));
}

void Parts::setDigits(std::string_view digits, double number) { setDigits(digits, amountText(number)); }

RowList& Parts::list(std::string_view name) { return part<RowList>(name); }

void Parts::redDot(std::string_view control, std::function<bool()> isWanted) {
    RedDot::on(part(control)).setWanted(std::move(isWanted));
}

qyTimeLabel& Parts::countDown(std::string_view label, double seconds, std::function<void()> atEnd) {
    auto& time = qyTimeLabel::create(part(label));
    time.setCustomCallback(std::move(atEnd));
    time.start(seconds);
    return time;
}

void Parts::setClaim(std::string_view button, ClaimState state) { showClaim(part<Button>(button), state); }

// Names can repeat in the map, so the caller's type test picks among them; null makes the caller
// create one.
Node* Parts::spareFor(std::string_view name, bool (*fits)(Node&)) const {
    for (auto [spare, end] = spares_.equal_range(name); spare != end; ++spare)
        if (fits(*spare->second)) return spare->second.get();
    return nullptr;
}

// The log line appears once per name and type, because later requests find the entry stored here.
Node& Parts::keepSpare(std::string_view name, NodePtr spare) {
    platform::logWarning("The layout of {} has no fitting control '{}'", owner_, name);
    if (!backstage_) backstage_ = make<Node>();
    backstage_->addChild(spare);
    return *spares_.emplace(name, std::move(spare))->second;
}
