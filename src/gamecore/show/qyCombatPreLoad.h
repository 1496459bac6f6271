#pragma once
#include <vector>

#include "engine/Texture.h"

class qyHero;

/// Loads the pictures that a battle's skills can show while the units walk in, a little in every frame, and
/// keeps them loaded for as long as it lives: no cast waits for its effect.
class qyCombatPreLoad {
public:
    /// `screenScale`: how many pixels a point of the battlefield covers.
    void add(const qyHero& hero, float screenScale);
    /// Once a frame.
    void update();

    struct Task {
        std::string path;
        engine::TextureLook look;
        float scale = 1;

        bool operator==(const Task&) const = default;
    };
    const std::vector<Task>& taskList() const { return taskList_; }

private:
    void addEffect(int effectId);
    void addTask(Task task);

    std::vector<Task> taskList_;
    std::size_t next_ = 0;
};
