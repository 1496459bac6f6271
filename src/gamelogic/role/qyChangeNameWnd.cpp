/*
 * One window serves five changes: the player's name, the legion's name, sex, signature and a
 * redeem code. refresh picks the layer by type and fills it; the buttons are wired once and look
 * at the type when tapped. Names take the longest way: they are checked for sameness, signs and
 * words, then for the price, and are sent together with the deal the window had shown. The free
 * first rename and the waiting time come from CDInfo.
 */
#include "base/text/TextCheck.h"
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/told.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/role/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "platform/CodePage.h"
#include "protocol/legion/Messages.h"
#include "protocol/records/CDInfo.h"
#include "protocol/role/Messages.h"
#include "protocol/welfare/Messages.h"
#include "tables/legion/LegionSettings.h"
#include "tables/role/RoleEnums.h"

namespace {

using enum EChangeBaseInfoType;

enum Text {
    NoName = 10312,
    NoCode = 10318,
    CostsDiamonds = 10896,
    FirstIsFree = 10897,
    StillCooling = 10898,
    SameName = 21410
};

// Both kinds of names share one layer, so what one of them sets there has to be set by the other,
// too.
struct Mode {
    EChangeBaseInfoType type;
    std::string_view layer;
    int title;
};
constexpr Mode kModes[] = {
    {E_NAME, "nameLayer", 21404}, {E_LEGION, "nameLayer", 21405}, {E_SEX, "sexLayer", 21406},
    {E_SIGN, "signLayer", 21407}, {E_CODE, "codeLayer", 21408},
};

int legionPrice() { return m_kLegionBaseCfg.nameChange.costDiamond; }
// The first change of the player's own name is free, which shows in ChangeName being 0. A legion
// pays each time.
int priceOf(EChangeBaseInfoType type) {
    if (type == E_LEGION) return legionPrice();
    return told(&CDInfo::ChangeName) ? CHANGE_NAME_COST_DIAMOND : 0;
}

std::string presentName(EChangeBaseInfoType type) {
    return type == E_LEGION ? g_Self->kLegionHandler->detail().LegionBaseInfo.LegionName
                            : g_GameData.BaseInfo.RoleName;
}

/// Why a name can't be had; 0 when it can.
int faultOf(const std::string& name) {
    // Signs are tested first, so a name with both faults is told of its signs.
    if (filter_spec_chars(name).changed) return texts::WrongSignsInName;
    return qyUtil::isName(name) ? 0 : texts::ForbiddenWords;
}

/// Changes one thing about the player or the legion, or takes a redeem code.
class qyChangeNameWnd : public qyBaseWnd {
public:
    qyChangeNameWnd() : qyBaseWnd("role/change_name") {}

    void refresh(EChangeBaseInfoType changeType) {
        type_ = changeType;
        const auto mode = std::ranges::find(kModes, changeType, &Mode::type);
        if (mode == std::end(kModes)) return;
        setText("lbTitle", getStringTable(mode->title));
        // A layer is shown alone, so the fields of the other changes are out of sight.
        showAlone(part(mode->layer));
        if (type_ == E_NAME) showRoleName();
        if (type_ == E_LEGION) showLegionName();
        if (type_ == E_SEX) chooseSex(g_GameData.BaseInfo.Sex);
        // Has to come after the name and price were filled in, since renaming reads the edit box.
        // sendName later sends these terms along.
        shown_ = dealOf(renaming());
    }

private:
    void build() override {
        // Every layer has its own confirm button, and all lead to the same two methods. While
        // whatLacks returns a text, onSure isn't reached.
        for (const char* layer : {"nameLayer", "sexLayer", "signLayer", "codeLayer"})
            onTapUnless(
                part<Button>(fmt::format("{}.btnSure", layer)), [this] { return whatLacks(); },
                [this] { onSure(); });
        for (const char* layer : {"sexLayer", "signLayer", "codeLayer"})
            onTap(fmt::format("{}.btnCancel", layer), [this] { hide(); });
        part<PlayerHead>("girlHead").show(FEMALE_LORD);
        part<PlayerHead>("boyHead").show(MALE_LORD);
        onTap("btnGirl", [this] { chooseSex(0); });
        onTap("btnBoy", [this] { chooseSex(1); });
    }

    void onSecond() override {
        // Lets the waiting time count down and frees the button when it ends. A legion's name has
        // none.
        if (type_ == E_NAME) showCooling();
    }

    // --- names ------------------------------------------------------------------------------------------

    void showRoleName() {
        part<EditBox>("edName").setText(presentName(E_NAME));
        setNumber("lbCost", CHANGE_NAME_COST_DIAMOND);
        // The hint says that the first change is free or what it costs; the number in lbCost is
        // the full price in both cases.
        setText("lbFirst", told(&CDInfo::ChangeName) ? formatText(CostsDiamonds, CHANGE_NAME_COST_DIAMOND)
                                                     : getStringTable(FirstIsFree));
        showCooling();
    }

    void showLegionName() {
        part<EditBox>("edName").setText(presentName(E_LEGION));
        setNumber("lbCost", legionPrice());
        setText("lbFirst", "");
        // Clears what an earlier opening for the player's own name may have left, such as a hidden
        // confirm button.
        setCooling(0);
    }

    void showCooling() { setCooling(secondsUntil(told(&CDInfo::LastChangeTm))); }

    void setCooling(double seconds) {
        const bool isCooling = seconds > 0;
        // At 0 seconds or below, the text is emptied and the button comes back.
        setText("lbCooling", isCooling ? formatText(StillCooling, qyUtil::timeLeftText(seconds)) : "");
        setShown("cooling", isCooling);
        setShown("nameLayer.btnSure", !isCooling);
    }

    // Spaces around the name don't count, so " Ann " is the same name as "Ann" in every check and
    // in the request.
    std::string typedName() { return std::string(trimmed(part<EditBox>("edName").text())); }

    void sendName() {
        const std::string name = typedName();
        // The name is judged before the price, so nobody is led to buy diamonds for a name that
        // can't be had.
        if (const int fault = faultOf(name)) return g_Bubble.bubbleInfo(fault);
        if (!canPayOrOffer(inDiamonds(priceOf(type_)))) return;
        // The deal from refresh goes with the request, so the terms are those the player saw, not
        // those of this moment.
        send(renaming(), shown_);
        hide();
    }

    UnsentRequest renaming() {
        return type_ == E_LEGION ? request::WS_Legion_NameChange(typedName())
                                 : request::WS_Common_SetRoleName(typedName());
    }

    // --- the others -------------------------------------------------------------------------------------

    void chooseSex(int sex) {
        // 0 is the girl, anything else the boy. Nothing is sent before the confirm button.
        sex_ = sex;
        setShown("girlChosen", sex == 0);
        setShown("boyChosen", sex != 0);
    }

    void sendSex() {
        // The request names no sex, so it may go out only when the choice differs from the present
        // one.
        if (sex_ != g_GameData.BaseInfo.Sex) ask::WS_Common_SetSex_Req();
        hide();
    }

    void sendSignature() {
        ask::WS_Common_SetSignature_Req(a2u(part<EditBox>("edSign").text()));
        hide();
    }

    void sendCode() {
        const std::string& code = part<EditBox>("edCode").text();
        // Unlike a name, a code with special signs isn't refused: they are filtered out and the
        // rest is sent.
        ask::WS_ActivityAct_RedeemCode_Req(a2u(filter_spec_chars(code).text));
        hide();
    }

    // An empty answer means that nothing is lacking. Sex and signature have no conditions; a code
    // must not be empty, and a name must be neither empty nor the present one.
    std::string whatLacks() {
        if (type_ == E_CODE) return tellIf(part<EditBox>("edCode").text().empty(), NoCode);
        if (type_ != E_NAME && type_ != E_LEGION) return "";
        const std::string name = typedName();
        return name.empty() ? getStringTable(NoName) : tellIf(name == presentName(type_), SameName);
    }

    void onSure() {
        if (type_ == E_SEX) return sendSex();
        if (type_ == E_SIGN) return sendSignature();
        if (type_ == E_CODE) return sendCode();
        // What remains are the two kinds of names.
        sendName();
    }

    EChangeBaseInfoType type_{};
    int sex_ = 0;
    Deal shown_;
};

const RegisterWnd<qyChangeNameWnd> registered(showChangeName);

// Gives the price as a function, so it is worked out anew each time and is no longer 0 once the
// free change is used up.
const AskFirst terms = {
    {MSG_ID::WS_Common_SetRoleName_Req, {.price = [](const Value&) { return inDiamonds(priceOf(E_NAME)); }}}};

}  // namespace
