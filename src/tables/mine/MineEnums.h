#pragma once

/// How much is to be had on a server's map.
enum class EServerMineState { Idle = 1, Normal, Busy, Protect };

/// What an altar helps: the points of one row or of one column.
enum class EMineLine { Row = 1, Column };
