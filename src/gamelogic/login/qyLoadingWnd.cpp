#include "base/text/qyLanguage.h"
#include "engine/Preload.h"
#include "engine/Stage.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/login/cityPictures.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/state/enterGame.h"
#include "platform/Clock.h"

namespace {

constexpr int kBackgrounds = 7;
constexpr double kUsualFrame = 1.0 / 30;
constexpr double kLoadingFrame = 1.0 / 60;

/// Most have loaded while the player signed in.
constexpr std::size_t kPicturesInFrame = 5;

/// Waits for the pictures, a few of them a frame so that the bar keeps moving, and then lets the player into
/// the game.
class qyLoadingWnd : public qyBaseWnd {
public:
    qyLoadingWnd() : qyBaseWnd("login/loading") {}
    /// The server may send the player away before everything is loaded.
    ~qyLoadingWnd() override {
        if (!finish_) engine::Stage::instance().setFrameInterval(kUsualFrame);
    }

    void beginLoad() {
        engine::Stage::instance().setFrameInterval(kLoadingFrame);
        paths_ = cityPictures();
        curCount_ = 0;
        finish_ = false;
        showShare(0);
    }

protected:
    void onShown() override {
        const int number = static_cast<int>(std::ceil(os_timenow())) % kBackgrounds;
        setPicture("spriteBg", fmt::format("image/login/loading/loadingbg{}.jpg", number));
        setPicture("spriteTitle", getLanguageImagePath(fmt::format("loading{}.png", number)));
    }

    void onFrame(double) override {
        if (finish_) return;
        if (curCount_ == paths_.size()) return finishLoad();
        const std::size_t end = std::min(curCount_ + kPicturesInFrame, paths_.size());
        while (curCount_ < end && engine::keepPicture(paths_[curCount_])) ++curCount_;
        showShare(static_cast<double>(curCount_) / static_cast<double>(paths_.size()));
    }

private:
    void showShare(double share) {
        const auto percent = static_cast<float>(std::floor(share * 100));
        auto& bar = part<Progress>("spriteBar");
        bar.setPercent(percent);
        Node& glow = part("nodeEffect");
        const float start = bar.position().x - bar.anchor().x * bar.contentSize().width;
        glow.setPosition(start + bar.contentSize().width * percent / 100, glow.position().y);
    }

    void finishLoad() {
        finish_ = true;
        engine::Stage::instance().setFrameInterval(kUsualFrame);
        hide();
        enterGame();
    }

    std::vector<std::string> paths_;
    std::size_t curCount_ = 0;
    bool finish_ = true;  ///< nothing is loading
};

const RegisterWnd<qyLoadingWnd> registered(showLoadingWnd);

}  // namespace
