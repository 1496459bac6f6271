#pragma once
#include <stdexcept>

#include "gamebase/Ui.h"

class DirectLines;

/// Says where the road ended.
struct Lost : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// Plays the game as a player would, only faster: looks for controls on the screen, taps them, and waits for
/// what should come. Taps slip a little, and a thumb rests on the black bar all the time. Controls are named
/// as in their layouts; "panel/btnOk" is one inside another.
class Traveller {
public:
    /// `frame` lets one frame pass.
    explicit Traveller(std::function<void()> frame);
    static constexpr double kFrame = 1.0 / 30;

    /// On a phone's line it begins when all answers are there.
    void rest(double seconds);
    /// Lets time pass until something holds; throws `Lost` when it doesn't within that many seconds.
    void waitFor(std::string_view what, const std::function<bool()>& holds, double seconds = 30);
    /// The same, but answers whether it did.
    bool comesTrue(const std::function<bool()>& holds, double seconds);
    /// Until it can be seen, stands still and may be touched.
    Node& waitForControl(std::string_view control, double seconds = 30);
    /// Until the window of that class can be seen whole.
    void waitForWindow(std::string_view wndClass, double seconds = 30);

    /// The middle of a control, after waiting for it and scrolling it into view.
    Vec2 placeOf(std::string_view control);
    void tap(std::string_view control);
    void tapEach(std::initializer_list<std::string_view> controls);
    /// The uppermost button or label that says just this.
    void tapText(std::string_view text);
    void hold(std::string_view control, double seconds = 1);
    void tapAt(Vec2 place);
    void drag(Vec2 from, Vec2 to);
    void dragOnto(std::string_view control, std::string_view target);
    /// Spreads two fingers over a control to that many times their distance.
    void pinch(std::string_view control, float factor);
    void turnWheel(std::string_view control, float notches);
    void type(std::string_view control, std::string_view text);
    void pressBack();

    /// Scrolls a <list> or <cells> to an entry, counted from 0. Its node shows it until the list moves again.
    Node& row(int index, std::string_view list = "list");
    /// The same for the first entry in which a label contains the text.
    Node& row(std::string_view text, std::string_view list = "list");
    /// Taps a control in such a row, or without one the row itself.
    void tapRow(auto which, std::string_view control = "", std::string_view list = "list") {
        tapAt(middleOf(inRow(which, control, list)));
    }
    std::string readRow(auto which, std::string_view label, std::string_view list = "list") {
        return textOf(&inRow(which, label, list));
    }
    /// Of the uppermost visible list of that name.
    static int countRows(std::string_view list = "list");
    /// Drags a list beyond its end, where it loads more.
    void pullBeyondEnd(std::string_view list = "list");

    /// The uppermost visible control of that name, or null.
    static Node* find(std::string_view control);
    static bool seesWindow(std::string_view wndClass);
    /// Whether any visible label contains the text.
    static bool seesText(std::string_view text);
    /// What the uppermost visible label, digits, button or edit box of that name says.
    /// Of a label, a button or a field; empty for anything else.
    static std::string textOf(const Node* node);
    static std::string read(std::string_view label) { return textOf(find(label)); }
    static std::string toast() { return read("lbContent"); }
    static Vec2 middleOf(const Node& node);

    /// For whoever looks on.
    std::function<void()> afterEachFrame;
    std::function<void(Vec2 place)> beforeEachTap;
    bool isTouching() const { return isTouching_; }
    /// On whose late answers the player waits, as people do.
    const DirectLines* lines = nullptr;

private:
    /// What an answer changes in a row comes a little later.
    Node& inRow(auto which, std::string_view control, std::string_view list) {
        comesTrue([&] { return findInside(row(which, list), control) != nullptr; }, kRowPatience);
        return inside(row(which, list), control);
    }
    static constexpr double kRowPatience = 5;
    void pass(double seconds);
    void passFrame();
    void touch(engine::TouchPhase phase, Vec2 place);
    Node& waitForNode(std::string_view what, const std::function<Node*()>& look, double seconds = 30);
    static Node* findInside(Node& row, std::string_view control);
    static Node& inside(Node& row, std::string_view control);

    std::function<void()> frame_;
    bool isTouching_ = false;
};
