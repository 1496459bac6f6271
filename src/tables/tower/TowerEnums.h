#pragma once

enum class EPataLayerType { Fight = 1, Buff = 2, Award = 3 };
