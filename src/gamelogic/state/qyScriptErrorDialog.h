#pragma once
#include <memory>
#include <string>

class qyBaseWnd;

/// For as long as it lives, the game goes on after an exception that escapes a frame or a handler. The fault
/// is logged; on a desktop, where developers play, it is also shown.
class qyScriptErrorDialog {
public:
    qyScriptErrorDialog();
    ~qyScriptErrorDialog();
    qyScriptErrorDialog(const qyScriptErrorDialog&) = delete;

    void show(const std::string& text);
    void hide();

private:
    void onFault(const std::string& what);

    /// Its scene alone keeps it.
    std::weak_ptr<qyBaseWnd> wnd_;
    std::string lastFault_;
    double lastFaultTime_ = 0;
};
