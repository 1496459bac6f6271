/*
 * Types into an edit box through the stage and compares the stored text with what its label shows.
 * The fixture puts the box on the scene, taps it for focus and counts change callbacks, so each
 * test starts with an empty, focused box. Pictures, input modes and the ways of losing focus build
 * on that state.
 */
#include "engine/EditBox.h"
#include "engine/EditPictures.h"
#include "tests/engine/StageFixture.h"

namespace {
using namespace engine;

class EditBoxTest : public StageTest {
protected:
    EditBoxTest() {
        scene->addChild(box);
        box->setPlaceholder("name");
        box->onChange([this] { ++changes; });
        tap({50, 10});
    }
    std::string shown() const {
        // The label is reached by its place in the tree; the cast to a reference throws if another
        // kind of node sits there.
        return dynamic_cast<const Label&>(*box->children()[0]->children()[0]).text();
    }
    std::shared_ptr<EditBox> box = make<EditBox>(Size{200, 40});
    int changes = 0;
};

TEST_F(EditBoxTest, TakesWhatIsTypedByTheCharacter) {
    EXPECT_TRUE(box->isFocused());
    EXPECT_EQ(shown(), "name");
    box->setMaximumLength(3);
    stage.typeText("曹a操\n操");
    // The limit counts characters, not bytes: three fit, while the line break and the last one are
    // dropped.
    EXPECT_EQ(box->text(), "曹a操");
    stage.pressKey(Key::Backspace);
    EXPECT_EQ(box->text(), "曹a");
    // One change for the whole typed string and one for Backspace.
    EXPECT_EQ(changes, 2);
    // Text set by code may exceed the limit and calls no change callback; typing into the overlong
    // text then alters nothing.
    box->setText("longer by code");
    stage.typeText("x");
    EXPECT_EQ(shown(), "longer by code");
    EXPECT_EQ(changes, 2);
}

TEST_F(EditBoxTest, ShowsCodesAsPicturesAndErasesThemWhole) {
    addNew<EditPictures>(*box, [](const std::string& text) {
        std::vector<EditPictures::Code> codes;
        // In "a#1b#1" this finds codes at 1 and 4, each two characters long.
        for (auto at = text.find("#1"); at != text.npos; at = text.find("#1", at + 1))
            codes.push_back({at, 2, "face/1.png"});
        return codes;
    });
    stage.typeText("a#1b#1");
    // Each code is shown as one wide space, over which its picture lies.
    EXPECT_EQ(shown(), "a　b　");
    const Node& label = *box->children()[0]->children()[0];
    ASSERT_EQ(label.children().size(), 2u);
    EXPECT_LT(label.children()[0]->position().x, label.children()[1]->position().x);
    stage.pressKey(Key::Backspace);
    stage.pressKey(Key::Backspace);
    // The first Backspace took the whole second code, the next one the "b".
    EXPECT_EQ(box->text(), "a#1");
    EXPECT_EQ(label.children().size(), 1u);
}

TEST_F(EditBoxTest, ModesFilterAndMask) {
    box->setInputMode(InputMode::Numeric);
    stage.typeText("1a2 三-3");
    EXPECT_EQ(box->text(), "123");
    box->setInputMode(InputMode::Password);
    EXPECT_EQ(shown(), "●●●");
    box->setInputMode(InputMode::Capitals);
    stage.typeText("pass");
    EXPECT_EQ(shown(), "123pass") << "a password shown for a moment stays what it was";
}

TEST_F(EditBoxTest, LosesFocusBesideItByReturnAndByLeaving) {
    tap({50, 20});
    EXPECT_TRUE(box->isFocused());
    tap({500, 500});
    EXPECT_FALSE(box->isFocused());
    stage.typeText("nobody hears");
    EXPECT_EQ(box->text(), "");

    box->focus();
    int returns = 0;
    box->onReturn([&returns] { ++returns; });
    stage.pressKey(Key::Enter);
    EXPECT_EQ(returns, 1);
    EXPECT_FALSE(box->isFocused());

    box->focus();
    // The callback takes the box off the scene and drops the fixture's pointer while the typed
    // text is still being handled; the stage must not keep it as its text input.
    box->onChange([this] {
        box->remove();
        box.reset();
    });
    stage.typeText("frees itself");
    EXPECT_EQ(stage.textInput(), nullptr);
}

}  // namespace
