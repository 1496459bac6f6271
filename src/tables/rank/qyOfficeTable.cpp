#include "tables/rank/qyOfficeTable.h"

/// The highest office comes first.
void qyOfficeTable::afterLoad() {
    sortRecords([](const auto& office) { return -office.officeId; });
}
