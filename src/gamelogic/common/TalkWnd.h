#pragma once
#include "gamebase/window/qyBaseWnd.h"
#include "tables/common/TalkLine.h"

/// People who talk, on the left and on the right, a line a tap.
class TalkWnd : public qyBaseWnd {
public:
    TalkWnd() : qyBaseWnd("common/talk") {}

protected:
    void build() override;
    /// From the first line on; false when there is none.
    bool say(const std::vector<TalkLine>& lines);
    /// After the last line, or at once when nothing is said.
    virtual void onSaid() = 0;

private:
    bool showLine(std::size_t step);

    std::vector<TalkLine> lines_;
    std::size_t curStep_ = 0;
};
