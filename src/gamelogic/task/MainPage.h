#pragma once
#include "gamebase/window/qyTabWnd.h"

/// The goals that lead a player through the game, one of each chain.
class MainPage : public Page {
public:
    explicit MainPage(qyBaseWnd& window) : Page(window, "main") {}
    void refresh() override;
};
