/*
 * Binds the tables and settings of combat to their design data: buffs, effects, sounds, animation
 * times, scenes and talk. Two of them are checked here: buff descriptions against the buff's
 * strength, and animation rows against the known avatars.
 */
#include "tables/combat/CombatSettings.h"
#include "tables/combat/qyAnimationTable.h"
#include "tables/combat/qyAvatarSoundTable.h"
#include "tables/combat/qyBuffLookTable.h"
#include "tables/combat/qyBuffTable.h"
#include "tables/combat/qyBulletScreenTable.h"
#include "tables/combat/qyEffectTable.h"
#include "tables/combat/qyStrikeOffsetTable.h"
#include "tables/common/DesignData.h"

TABLE(g_BuffTable, "combat/buff");
TABLE(g_EffectTable, "combat/effect");
TABLE(g_BulletScreenTable, "combat/bulletscreen");
TABLE(g_BuffLookTable, "combat/buffLook");
TABLE(g_BuffEffectTable, "combat/buffEffect");
TABLE(g_AvatarSoundTable, "combat/avatarsound");
TABLE(g_AnimationTable, "combat/animation");
TABLE(g_StrikeOffsetTable, "combat/strikeOffset");
SETTINGS(kSceneTable, "combat/scene");
// The paths spell the members from CombatTalk down to the single line, so renaming one there means
// changing it here.
SETTINGS(m_kCombatTalkTable, "combat/combattalk", {"talk.content.name", "talk.content.desc"});

namespace {

/// Of a buff that lends another's rules a strength of its own.
double strengthOf(const qyBuffRecord& buff) { return buff.id == buff.buffType ? 0 : buff.param1; }

}  // namespace

CHECKS() {
    Rows(g_BuffTable, &qyBuffRecord::id).needTold(&qyBuffRecord::description, strengthOf);
    Rows(g_AnimationTable, &qyAnimationRecord::avatarId)
        .need("avatar", isAvatar, &qyAnimationRecord::avatarId);
}
