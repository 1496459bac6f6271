#pragma once
#include "engine/Touch.h"
#include "gamebase/Ui.h"

class qyBaseWnd;

inline constexpr std::string_view UI_SEQUENCE_SHOW = "animation_01";
inline constexpr std::string_view UI_SEQUENCE_HIDE = "animation_02";

/// The way in and out of a full-screen window: its layers ride on the bones of a fade skeleton while the
/// background fades. The application takes no touches until the window is half-way in.
class WndFade {
public:
    static constexpr std::string_view kSkeleton = "effect/peijingxiaoguo/peijingxiaoguo";
    /// The window counts as fading, and refuses the back key, this long after its way in.
    static constexpr double kSettleSeconds = 1;

    /// Null when the layout has no background to fade.
    static std::unique_ptr<WndFade> make(qyBaseWnd& wnd);

    void startIn();
    void startOut();
    void stop();
    /// What the clouds do while the window stands.
    void driftClouds();
    bool isActive() const { return phase_ != Phase::None; }
    bool isLeaving() const { return phase_ == Phase::Out; }
    /// Only windows that once faded in also fade out.
    bool hasFadedIn() const { return hasFadedIn_; }
    void step(double seconds);

private:
    /// Parked: built and laid out, but not drawn yet, so that the first frames don't stutter.
    enum class Phase { None, Parked, In, Out };
    struct Layer {
        Node* node = nullptr;
        Vec2 place;
        std::string bone;
    };

    explicit WndFade(qyBaseWnd& wnd, Node& background);
    void addLayer(std::string_view name, std::string_view bone);
    void slideIn();
    void moveLayers();
    void playClouds(std::string_view first, std::string_view then = "");
    double halfTime() const;

    qyBaseWnd& wnd_;
    Node& background_;
    std::vector<Layer> layers_;
    std::vector<Skeleton*> clouds_;
    std::shared_ptr<Skeleton> skeleton_;
    std::optional<engine::TouchLock> touchLock_;
    Phase phase_ = Phase::None;
    int frames_ = 0;
    double time_ = 0;
    bool halfWay_ = false;
    bool hasFadedIn_ = false;
};
