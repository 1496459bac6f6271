/*
 * Puts a title and a text into the labels of one layout, and each refresh replaces both of them.
 */
#include "gamelogic/common/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Tells something under a title.
class qyHintWnd : public qyBaseWnd {
public:
    qyHintWnd() : qyBaseWnd("common/hint") {}

    void refresh(std::string title, std::string text) {
        setText("lbTitle", title);
        setText("lbPreview", text);
    }
};

const RegisterWnd<qyHintWnd> registered(showHintWnd);

}  // namespace
