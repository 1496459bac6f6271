#include <gmock/gmock.h>

#include "engine/art/StandInArt.h"
#include "gamecore/table/DataCheck.h"
#include "tests/gamecore/DesignData.h"

namespace {

TEST_F(DesignData, NamesOnlyPicturesThatShowSomething) {
    EXPECT_THAT(checkPictures(engine::hasStandIn), testing::IsEmpty());
}

}  // namespace
