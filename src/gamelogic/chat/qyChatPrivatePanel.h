#pragma once
#include "gamebase/window/qyTabWnd.h"

/// The chat window's page for private talks: with whom the player talks, the talk with one of them, and what
/// the player types.
class qyChatPrivatePanel : public Page {
public:
    explicit qyChatPrivatePanel(qyBaseWnd& window) : Page(window, "private") {}
    void build() override;
    /// Without a current partner the latest becomes that.
    void refresh() override;
    void onSecond() override;
    /// Only what the new line belongs to shows anew.
    void hear(const struct ChatMessage& message);
    void setInputBoxStr(std::string_view text);

private:
    void refreshObjPnl();
    void showPartner(Row& row, const struct ChatPartner& partner);
    void onDel();
    void onFace();
};
