/*
 * Lets a new player pick one of two figures and a name, then asks the server to create the role.
 * Choosing a figure changes the scene, the portraits and the effects, and replaces a suggested
 * name but not a typed one. The name is checked here and confirmed in a question before it is
 * sent. The window closes only when the player really has a name, whichever of two events tells
 * it.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/TextCheck.h"
#include "base/text/texts.h"
#include "base/util/qyUtil.h"
#include "gamebase/channel/qyGlobalUtil.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/Events.h"
#include "gamecore/player/role/qyNameHelper.h"
#include "gamecore/show/qyCombatScene.h"
#include "gamecore/show/qyUIAnimation.h"
#include "gamelogic/combat/CombatScenes.h"
#include "gamelogic/role/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "platform/Log.h"
#include "protocol/common/Messages.h"
#include "protocol/role/Messages.h"
#include "tables/guide/GuideEnums.h"
#include "tables/role/RoleEnums.h"

namespace {

enum Text { NoName = 10310, ReallyThatName = 11193, TypeAName = 11194 };

/// A new player chooses a figure and a name.
class qyRoleCreateWnd : public qyBaseWnd {
public:
    qyRoleCreateWnd() : qyBaseWnd("role/role_create") {}

    // The figure comes first, because a random name depends on it. The name is drawn separately,
    // as choose does nothing if the male figure is already chosen.
    void refresh() {
        onMale();
        onRandomName();
        openEyeAnim();
    }

private:
    void build() override {
        // The scene and the figure are created once; setSelect later loads their content.
        backdrop_ = addNew<qyCombatScene>(part("field"));
        avatar_ = addNew<qyUIAnimation>(part("figure"));
        inputName_.setPlaceholder(formatText(TypeAName, 14));
        onTap("btnRandom", [this] { onRandomNameCall(); });
        onTap("btnCreate", [this] { onCreateReq(); });
        onTap("btnMale", [this] { onMale(); });
        onTap("btnFemale", [this] { onFemale(); });
        onTap("btnAvator", [this] { onAvator(); });
        on(qyGameEvent::Event_FirstRoleInfoSet_Ack, [this] { onFirstRoleInfoAck(); });
        // After a lost answer the next login tells the name.
        on(qyGameEvent::Event_Update_BaseInfo, [this] { onFirstRoleInfoAck(); });
    }

    /// Touches wait until the player's eyes are open.
    void openEyeAnim() {
        auto& eye = part<Skeleton>("eye");
        Node& shield = part("btnTransparent");
        shield.setVisible(true);
        eye.setVisible(true);
        eye.play("animation_1", false);
        // Drops the timer of an earlier opening, which would otherwise lift the shield too soon.
        eye.stopActions();
        // The wait is 43 / 12, about 3.58; written with whole numbers it would be cut to 3. Then
        // the eye is hidden and the shield taken away.
        eye.run(sequence(engine::wait(43.0 / 12), engine::hideNode(),
                         engine::call([&shield] { shield.setVisible(false); })));
    }

    // --- the figure -------------------------------------------------------------------------------------

    void onMale() { choose(MALE_LORD); }
    void onFemale() { choose(FEMALE_LORD); }
    void choose(int avatarId) {
        // Stores the new figure and compares with the old in one step, so a tap on the chosen
        // figure doesn't start the animations again.
        if (std::exchange(avatarId_, avatarId) == avatarId) return;
        setSelect();
        // A name that was only suggested gives way to one that suits the new figure.
        if (inputName_.text() == suggested_) onRandomName();
    }

    void setSelect() {
        const bool isMale = avatarId_ == MALE_LORD;
        part<Skeleton>("uiEffect").play("animation", false);
        backdrop_->load(isMale ? COMBAT_SCENE_CHIBI : COMBAT_SCENE_MOSHEN);
        const Node& chosen = part(isMale ? "btnMale" : "btnFemale");
        Node& marker = part("nodeSelect");
        // The marker only moves up or down to the chosen button; its x stays.
        marker.setPosition(marker.position().x, chosen.position().y);
        for (const auto& [portrait, isChosen] :
             {std::pair("spriteMale", isMale), {"spriteFemale", !isMale}}) {
            part(portrait).setGrey(!isChosen);
            part(portrait).setScale(isChosen ? 1 : 0.85F);
        }
        // The effects are named after the lords' ids, one behind the figure and one before it, and
        // only those of the chosen lord are shown.
        for (const char* effects : {"behind", "before"}) {
            setShown(fmt::format("{}.{}", effects, MALE_LORD), isMale);
            setShown(fmt::format("{}.{}", effects, FEMALE_LORD), !isMale);
        }
        // The figure has to be changed before playOnce, which sets the blend on the skeleton it
        // finds.
        avatar_->refreshAvatarId(avatarId_);
        playOnce("win");
    }

    void onAvator() {
        constexpr const char* kActs[] = {"phyattack", "skill1", "skill2", "skill3"};
        // The range has to fit the four entries of kActs.
        playOnce(kActs[qyUtil::random(0, 3)]);
    }

    void playOnce(std::string_view sequence) {
        // Blends the act into the idle pose that follows. The skeleton may be missing, and then
        // only the blend is left out.
        if (avatar_->skeleton()) avatar_->skeleton()->setBlend(sequence, "idle", 0.2);
        avatar_->playAnimationOnce(sequence, "idle");
    }

    // --- the name ---------------------------------------------------------------------------------------

    void onRandomName() {
        // Bounds the search, so a table without a usable name can't hold up the window. When all
        // draws fail, the old text and suggestion stay.
        constexpr int kMostDraws = 100;
        for (int draws = 0; draws < kMostDraws; ++draws) {
            const std::string name = nameHelper_.randomName(avatarId_ == MALE_LORD);
            if (!qyUtil::isName(name)) continue;
            inputName_.setText(name);
            // Read back from the box, because choose compares it with what the box holds.
            suggested_ = inputName_.text();
            return;
        }
        platform::logWarning("No name of the table may be used");
    }

    void onRandomNameCall() {
        onRandomName();
        auto& button = part<Button>("btnRandom");
        // A tap during a turn starts afresh from upright. 1440 degrees are four full turns, so the
        // button ends upright, too.
        button.stopActions();
        button.setRotation(0);
        button.run(sequence(engine::easeSineOut(engine::rotateTo(0.4, 1440)), engine::call([this, &button] {
                                // Counts only turns that were finished: after the first comes
                                // random2, after the second random1, and so on.
                                const bool isEven = ++randomCount_ % 2 == 0;
                                button.setPicture(isEven ? "image/role/random1.png"
                                                         : "image/role/random2.png");
                            })));
    }

    void onCreateReq() {
        g_GlobalUtil->GameCallSDKFunction("hideNavigation");
        const std::string name(trimmed(inputName_.text()));
        // Each check ends with its own message, and the question is reached only by a name that
        // passed them all.
        if (name.empty()) return g_Bubble.bubbleInfo(NoName);
        if (filter_spec_chars(name).changed) return g_Bubble.bubbleInfo(texts::WrongSignsInName);
        if (!qyUtil::isName(name)) {
            // Forbidden words empty the box, while wrong signs leave the name there to be
            // corrected.
            inputName_.setText("");
            return g_Bubble.bubbleInfo(texts::ForbiddenWords);
        }
        // Figure and name are copied into the answer, so what is sent is what the question showed,
        // even if the window changes meanwhile.
        g_MessageBox.showYesNo(formatText(ReallyThatName, name),
                               [avatarId = avatarId_, name] { ask::WS_Common_SetFirst_Req(avatarId, name); });
    }

    void onFirstRoleInfoAck() {
        // Two events lead here. An update that comes before the role has a name is passed over,
        // and once the window is hidden the second event does nothing.
        if (!isShow() || g_Self->getName().empty()) return;
        hide();
        showNewRoleWnd(avatarId_);
        ask::WS_Common_ProcessTracking_Req(EProcessTracking::FirstRoleNameEnd);
    }

    EditBox& inputName_ = part<EditBox>("inputName");
    qyCombatScene* backdrop_ = nullptr;
    qyUIAnimation* avatar_ = nullptr;
    qyNameHelper nameHelper_;
    // The last name that was drawn, not typed; empty until a draw succeeds.
    std::string suggested_;
    // 0 until the first figure is chosen.
    int avatarId_ = 0;
    int randomCount_ = 0;
};

const RegisterWnd<qyRoleCreateWnd> registered(showRoleCreateWnd);

}  // namespace
