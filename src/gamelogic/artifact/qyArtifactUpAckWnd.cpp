/*
 * Celebrates a risen artifact with a sound, its name and icon, and its values before and after.
 * The entry given to refresh is the new state, while the old one is read from the handler's
 * preArtiFactInfo, which must be filled before the window opens.
 */
#include "base/text/AmountText.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/ui/qyColor.h"
#include "gamecore/player/artifact/qyArtiFactHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/artifact/ArtifactCard.h"
#include "gamelogic/artifact/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/artifact/qyArtiFactTable.h"
#include "tables/artifact/qyArtiFactUpGradeTable.h"

namespace {

/// An artifact before and after the level that it has just risen.
class qyArtifactUpAckWnd : public qyBaseWnd {
public:
    qyArtifactUpAckWnd() : qyBaseWnd("artifact/artifact_risen") {}

    void refresh(const ArtifactEntry& now) {
        g_Audio.playSound(AudioDefine::UI_NEWHERO);
        setPicture("spTitle", getLanguageImagePath("artifact_suc.png"));
        const auto& before = g_Self->kArtiFactHandler->preArtiFactInfo;
        // Without an earlier state there is nothing to compare, so only the sound and the title
        // come.
        if (!before) return;
        const qyArtiFactRecord& record = g_ArtiFactTable.getOrEmpty(now.Id);
        setText("lbName", record.name.text);
        part("lbName").setColor(qyColor::getItemColor(static_cast<int>(record.quality)));
        setPicture("spIcon", record.icon);
        setText("lbLevel", levelText(now.Level));
        setNumber("level.lbBefore", before->Level);
        setNumber("level.lbNow", now.Level);
        setNumber("fightValue.lbBefore", before->FV);
        setNumber("fightValue.lbNow", now.FV);
        // The earlier entry goes in as "now" and the risen one as "then", so that each row reads
        // from old to new.
        showArtifactSkills(*this, *before, now);
        if (const auto* level = g_ArtiFactUpGradeTable.getRecord(now.Level))
            setText("lbPhase", qyArtiFactHandler::getArtiFactPhaseAttr(now, level->phase).text());
    }
};

const RegisterWnd<qyArtifactUpAckWnd> registered(showArtifactUpAckWnd);

}  // namespace
