#pragma once
// What services of the local server are written with.
#include "data.h"
// ... and on top of that:
#include "localserver/Gains.h"
#include "localserver/Note.h"
#include "localserver/Players.h"
#include "localserver/Services.h"
