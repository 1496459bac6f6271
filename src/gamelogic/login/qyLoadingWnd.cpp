#include "base/data/Json.h"
#include "base/text/qyLanguage.h"
#include "engine/Stage.h"
#include "engine/Texture.h"
#include "gamelogic/login/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/state/enterGame.h"
#include "platform/Clock.h"
#include "platform/Files.h"

namespace {

constexpr int kBackgrounds = 7;
constexpr double kUsualFrame = 1.0 / 30;
constexpr double kLoadingFrame = 1.0 / 60;

/// The pictures of the first screens.
std::vector<std::string> logingameRes() {
    std::vector<std::string> paths;
    const auto list = readJson(platform::readFile("config/login/loadingRes.json").value_or("[]"));
    if (!list) return paths;
    for (const Value& path : list->items()) paths.push_back(path.text());
    return paths;
}

/// Loads one picture a frame, so that the bar keeps moving, and then lets the player into the game.
class qyLoadingWnd : public qyBaseWnd {
public:
    qyLoadingWnd() : qyBaseWnd("login/loading") {}

    void beginLoad() {
        engine::Stage::instance().setFrameInterval(kLoadingFrame);
        paths_ = logingameRes();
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
        engine::TextureCache::instance().keep(paths_[curCount_++]);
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
    bool finish_ = false;
};

const RegisterWnd<qyLoadingWnd> registered(showLoadingWnd);

}  // namespace
