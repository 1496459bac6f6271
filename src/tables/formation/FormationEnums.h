#pragma once

/// The formation's support slots 10 to 12.
enum class EParterAttrType { Attack = 1, Defend, HP };

enum class EFormationTip { Arena = 1, Friend, Stranger };
