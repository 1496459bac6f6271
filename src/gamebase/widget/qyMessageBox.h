#pragma once
#include <functional>
#include <string_view>

/// Asks the player to agree before something happens. A new question takes the place of the last one, which
/// then gets no answer. The back key says no.
///
///     g_MessageBox.showYesNo(formatText(10735, price, name), [] { buy(); });
class qyMessageBox {
public:
    /// The text may have the tags of rich labels; `useColor` shows it without.
    void showYesNo(std::string_view text, std::function<void()> onYes = {}, std::function<void()> onNo = {},
                   bool useColor = false);
    bool isAsking() const;
    void hide();
};
inline qyMessageBox g_MessageBox;
