#include "testbed/vip/payInStore.h"

#include "testbed/Traveller.h"

void payInStore(Traveller& player) { player.tap("btnYes"); }
