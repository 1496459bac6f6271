/*
 * Lists the steps that run on the answers to an artifact upgrade, a set upgrade and a tempering.
 * For upgrade and tempering, the artifact is copied into preArtiFactInfo before storeArtifacts,
 * and the last step compares that copy with the entry found afterwards. The order of the steps
 * matters: a copy taken after storing would show no rise.
 */
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/artifact/Events.h"
#include "gamecore/player/artifact/qyArtiFactHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/artifact/Openers.h"
#include "gamelogic/net/cheer.h"
#include "protocol/artifact/Messages.h"

namespace {

using namespace MSG_ID;

// Finds the artifact by the Id in the last call of this request. The result is a copy that later
// changes to the entry don't touch; it is empty without a self role or a matching artifact.
std::optional<ArtifactEntry> artifactOf(MessageId request) {
    const ArtifactEntry* artifact =
        g_Self ? g_Self->kArtiFactHandler->findArtifact(g_WsMsgHandler->lastCall(request)["Id"].integer())
               : nullptr;
    return artifact ? std::optional(*artifact) : std::nullopt;
}

/// Only an answer leaves a trace, so a refused request cheers nothing later.
AckStep rememberArtifact(MessageId request) {
    return [request](const Answer&) {
        if (g_Self) g_Self->kArtiFactHandler->preArtiFactInfo = artifactOf(request);
    };
}

/// Compares the artifact with what it was before the answer.
AckStep cheerRise(MessageId request, void (*cheer)(const ArtifactEntry& before, const ArtifactEntry& now)) {
    return [request, cheer](const Answer&) {
        const auto now = artifactOf(request);
        // A present now implies that g_Self is set, since artifactOf returns nothing without it.
        if (now && g_Self->kArtiFactHandler->preArtiFactInfo)
            cheer(*g_Self->kArtiFactHandler->preArtiFactInfo, *now);
    };
}

void cheerLevel(const ArtifactEntry& before, const ArtifactEntry& now) {
    if (now.Level <= before.Level) return;
    if (before.Level == 0)
        showEffectUIPlayWnd(EChengGongFX::Jihuo);
    else
        showArtifactUpAckWnd(now);
}

void cheerStar(const ArtifactEntry& before, const ArtifactEntry& now) {
    // A tempering that only adds progress leaves Star equal and shows nothing.
    if (now.Star > before.Star) showEffectUIPlayWnd(EChengGongFX::Shengxing);
}

const AckStep storeArtifacts = storeGiven({"ArtifactInfo"});

const Acks registered = {
    {WS_Artifact_Upgrade_Ack,
     {rememberArtifact(WS_Artifact_Upgrade_Req), storeArtifacts, change,
      tell(qyGameEvent::Event_Artifact_Upgrade_Ack), cheerRise(WS_Artifact_Upgrade_Req, cheerLevel)}},
    {WS_Artifact_UpgradeSet_Ack,
     {storeArtifacts, change, cheer(EChengGongFX::Qianghua),
      tell(qyGameEvent::Event_Artifact_UpgradeSet_Ack)}},
    {WS_Artifact_Cuilian_Ack,
     {rememberArtifact(WS_Artifact_Cuilian_Req), storeArtifacts, change,
      tell(qyGameEvent::Event_Artifact_Cuilian_Ack), cheerRise(WS_Artifact_Cuilian_Req, cheerStar)}},
};

}  // namespace
