#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/PataInfo.h"

/// A buff on sale, on a layer of the climb or of a sweep: a "buff" of tower_parts.xml.
class qyPataWnd_BuffItem : public Parts {
public:
    explicit qyPataWnd_BuffItem(Node& cell, EPataStateType mode = EPataStateType::Normal);
    void refresh(const PataInfo::Offer& offer);

private:
    void buy() const;

    EPataStateType mode_;
    PataInfo::Offer offer_;
};

/// Each offer goes to the item of its place.
void showOffers(std::vector<qyPataWnd_BuffItem>& items, const std::vector<PataInfo::Offer>& offers);
