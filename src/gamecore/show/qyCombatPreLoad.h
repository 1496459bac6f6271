#pragma once
#include <deque>

#include "engine/Node.h"
#include "engine/Texture.h"

class qyHero;

/// Loads what a battle's skills can show and the fighters' own sounds while the units walk in, a little in
/// every frame, and keeps the pictures loaded for as long as it lives: no cast waits for its effect.
class qyCombatPreLoad final : public engine::Node {
public:
    void add(const qyHero& hero);
    /// For the window before a battlefield, which stands still while the player reads.
    void addScene(int sceneId);

    struct Task {
        std::string path;
        engine::TextureLook look;
        /// On the battlefield.
        float scale = 1;

        bool operator==(const Task&) const = default;
    };
    const std::vector<Task>& taskList() const { return taskList_; }
    const std::deque<std::string>& soundsLeft() const { return sounds_; }

private:
    /// Only drawing tells how fine the screen needs them.
    void draw(engine::Renderer& renderer) override;
    void addEffect(int effectId);
    void addTask(Task task);
    void addSounds(const qyHero& hero);
    void addSound(const std::string& path);

    std::vector<Task> taskList_;
    std::size_t next_ = 0;
    std::deque<std::string> sounds_;
};
