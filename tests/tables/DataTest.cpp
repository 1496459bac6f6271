#include <gmock/gmock.h>

#include "gamecore/table/DataCheck.h"

namespace {

TEST(Data, HasNoBrokenRowAndNoIdThatPointsNowhere) { EXPECT_THAT(checkData(), testing::IsEmpty()); }

}  // namespace
