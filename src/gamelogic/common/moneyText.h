#pragma once

/// A price that is paid in the store, as players read it.
inline std::string moneyText(int price) { return fmt::format("￥{}", price); }
