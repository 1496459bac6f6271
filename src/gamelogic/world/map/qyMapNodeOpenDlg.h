#pragma once
#include "gamebase/window/Parts.h"

struct qyWorldNodeRecord;

/// Offers to open a place for food, or tells how good the scouts must be.
class qyMapNodeOpenDlg : public Node {
public:
    qyMapNodeOpenDlg();

    void setlayerVisible(bool shown) { layer_.root().setVisible(shown); }
    void refresh(const qyWorldNodeRecord& node);

private:
    Parts layer_;
};
