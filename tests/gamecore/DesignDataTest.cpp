/*
 * Expects checkPictures, given art::hasStandIn as its judge, to report nothing about the loaded
 * tables.
 */
#include <gmock/gmock.h>

#include "art/StandInArt.h"
#include "tables/common/DataCheck.h"
#include "tests/gamecore/DesignData.h"

namespace {

TEST_F(DesignData, NamesOnlyPicturesThatShowSomething) {
    EXPECT_THAT(checkPictures(art::hasStandIn), testing::IsEmpty());
}

}  // namespace
