/*
 * Gathers the pictures and sounds that a battle may need and loads them in small portions from
 * draw. The add methods only fill two lists without duplicates: sounds are taken off theirs once
 * loaded, while picture tasks stay and are gone through again and again. A picture's task includes
 * its look and scale, because each combination is asked for separately.
 */
#include "gamecore/show/qyCombatPreLoad.h"

#include "battle/Battle.h"
#include "engine/Layout.h"
#include "engine/Preload.h"
#include "engine/Renderer.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamecore/show/UltimateSplash.h"
#include "gamecore/show/qyCombatScene.h"
#include "gamecore/show/qyEffectSystem.h"
#include "tables/combat/qyAvatarSoundTable.h"
#include "tables/combat/qyEffectTable.h"
#include "tables/hero/qyAvatarTable.h"

void qyCombatPreLoad::add(const qyHero& hero) {
    for (const auto& skill : hero.skillList) {
        const qyHeroSkillRecord& record = *skill->skillRecord;
        for (const int effectId : {record.riseEffectId, record.riseAttackEffectId, record.flyEffectId,
                                   record.hitEffectId, record.targetEffectId})
            addEffect(effectId);
    }
    addEffect(kHeavyBlowEffect);
    addSounds(hero);
    // An id of 0 means that the side has no treasure. Treasure 3 gives the effects 6630100 and
    // 6630101.
    if (const int treasure = hero.battle.getCombatPlayer(hero.forceType).legend.getId()) {
        const int opening = 6'600'100 + treasure * 10'000;
        for (const int effectId : {opening, opening + 1}) addEffect(effectId);
    }
    // Outside PvP only the left side goes on to the pictures of the splash.
    if (hero.forceType != ForceType::Left && !hero.battle.options.isPvP()) return;

    const float portraitScale = UltimateSplash::kPortraitScale;
    addTask({g_AvatarTable.getRecord(hero.avatarId)->iconPath,
             {.mask = UltimateSplash::kPortraitMask},
             portraitScale});
    // The frame is a child of the portrait in the splash and so is shown at the portrait's scale.
    addTask({UltimateSplash::kPortraitFrame, {}, portraitScale});
    for (std::string& picture : engine::skeletonPictures(UltimateSplash::kBand))
        addTask({std::move(picture), {}, 1});
}

void qyCombatPreLoad::addScene(int sceneId) {
    const std::string picture = qyCombatScene::backgroundOf(sceneId);
    if (picture.empty()) return;
    // The size is needed to find the scale at which the picture is as wide as the design. A width
    // of 0 is skipped, as it would divide by zero.
    const float width = engine::TextureCache::instance().get(picture)->size().width;
    if (width > 0) addTask({picture, {}, engine::kDesignSize.width / width});
}

/// Effects grow and shrink: a coarse and a fine picture serve all their sizes.
void qyCombatPreLoad::addEffect(int effectId) {
    const qyEffectRecord* record = g_EffectTable.getRecord(effectId);
    if (!record) return;
    addSound(record->sound);
    if (record->skeletonPath.empty()) return;
    for (const std::string& picture : engine::skeletonPictures(record->skeletonPath)) {
        for (const float scale : {0.5F, 2.0F}) addTask({picture, {}, scale});
    }
}

void qyCombatPreLoad::addSounds(const qyHero& hero) {
    const int look = g_AvatarTable.getRecord(hero.avatarId)->templateId;
    for (const auto& [sequence, record] : g_AvatarSoundTable.getSoundList(look)) {
        addSound(record->sound);
        addSound(record->attackSound);
    }
    if (hero.forceType == ForceType::Left)
        addSound(g_AvatarTable.getAvatarSoundPath(hero.avatarId, EAvatarSoundType::Skill));
}

void qyCombatPreLoad::addSound(const std::string& path) {
    // Compares only with sounds still waiting; one that has been loaded can be queued again.
    if (!path.empty() && std::ranges::count(sounds_, path) == 0) sounds_.push_back(path);
}

void qyCombatPreLoad::addTask(Task task) {
    // The same picture at another scale or with another mask is a task of its own.
    if (std::ranges::find(taskList_, task) == taskList_.end()) taskList_.push_back(std::move(task));
}

void qyCombatPreLoad::draw(engine::Renderer& renderer) {
    if (!sounds_.empty()) {
        g_Audio.preloadSound(sounds_.front());
        sounds_.pop_front();
    }
    const auto until = std::chrono::steady_clock::now() + std::chrono::milliseconds(2);
    // The clock is read before each picture, so the last one may run past the 2 milliseconds. The
    // count stops a frame from going round the list more than once, and with an empty list the
    // remainder is never taken.
    for (std::size_t i = 0; i < taskList_.size() && std::chrono::steady_clock::now() < until; ++i) {
        // Goes on where the last frame stopped, so pictures at the end of a long list get their
        // turn too.
        const Task& task = taskList_[next_++ % taskList_.size()];
        engine::preloadPicture(task.path, task.look, task.scale * renderer.scale());
    }
}
