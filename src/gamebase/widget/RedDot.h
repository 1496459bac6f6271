#pragma once
#include "gamebase/Ui.h"

/// The pulsing mark at the upper right of a control behind which something new waits. Looks once a second,
/// and when its window comes back, whether it is still wanted.
class RedDot : public Sprite {
public:
    using IsWanted = std::function<bool()>;
    RedDot();
    /// The control's mark, made when it has none yet.
    static RedDot& on(Node& control);
    void setWanted(IsWanted isWanted);
    void setWanted(bool wanted);

protected:
    void onEnter() override { hasComeBack_ = true; }
    void update(double seconds) override;

private:
    IsWanted isWanted_;
    bool hasComeBack_ = false;
};
