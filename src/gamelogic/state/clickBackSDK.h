#pragma once

/// The device's back key: closes the uppermost window, if that lets itself be closed by it, and asks before
/// the player leaves the game when nothing lies on the city.
void clickBackSDK();
