#pragma once
#include "gamebase/window/qyTabWnd.h"

struct Award;

// The pages of the decompose centre.
std::unique_ptr<Page> createHeroDecomposeWnd(qyBaseWnd& centre);
std::unique_ptr<Page> createEquipDecomposeWnd(qyBaseWnd& centre);
std::unique_ptr<Page> createGemsDecomposeWnd(qyBaseWnd& centre);
std::unique_ptr<Page> createHeroResetWnd(qyBaseWnd& centre);
std::unique_ptr<Page> createHeroChuangongWnd(qyBaseWnd& centre);
std::unique_ptr<Page> createEquipChuangongWnd(qyBaseWnd& centre);

/// What the server says that a reset would bring back.
void showReturns(Page& resetPage, const std::vector<Award>& returns);
