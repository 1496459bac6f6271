#include "localserver/welfare/StandingActivity.h"

const OperatorsFile kWelfareFile{"welfare"};
