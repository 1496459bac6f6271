/*
 * Checks what is kept on the device: settings in a JSON file, and secrets encrypted with a key
 * from a file of its own. A restart is played by opening a second object on the same file. The
 * tests share one folder, which is emptied at the start of each.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "platform/Files.h"
#include "platform/SettingsStore.h"
#include "platform/Vault.h"
#include "tests/Warnings.h"

namespace {

namespace fs = std::filesystem;
using platform::SettingsStore;
using platform::Vault;

// Removes what an earlier test or run has left; the folder itself isn't made, so the stores have
// to do that.
std::string freshFolder() {
    const std::string folder = testing::TempDir() + "stored_on_device";
    fs::remove_all(folder);
    return folder + '/';
}

TEST(SettingsStore, GivesEveryTextBackAfterARestart) {
    const std::string file = freshFolder() + "settings.json";
    // Quotes, a backslash, a line break, a control character and bytes that aren't UTF-8 would all
    // break a JSON text if written as they are.
    const std::vector<std::pair<std::string, std::string>> texts = {
        {"plain", "1"}, {"键", "名字\n\"x\" \\ \x01"}, {"gbk", "\xC3\xFB"}, {"emptied", ""}};
    {
        SettingsStore store(file);
        EXPECT_EQ(store.get("plain"), "");
        // Is overwritten with an empty text below, which must replace the old value and not be
        // skipped.
        store.set("emptied", "full");
        for (const auto& [key, text] : texts) store.set(key, text);
    }
    const SettingsStore restarted(file);
    for (const auto& [key, text] : texts) EXPECT_EQ(restarted.get(key), text) << key;
    EXPECT_EQ(restarted.get("never set"), "");
}

TEST(SettingsStore, StartsAnewOverADamagedFile) {
    expectWarning("is damaged");
    const std::string file = freshFolder() + "settings.json";
    for (const char* damage : {"", "{\"a\":", "[1]", "\0"}) {
        platform::writeFile(file, damage);
        SettingsStore store(file);
        EXPECT_EQ(store.get("a"), "");
        store.set("a", "b");
        // Reads the file while the first store is still open, so the value must have been written
        // at once.
        EXPECT_EQ(SettingsStore(file).get("a"), "b");
    }
}

TEST(SettingsStore, TwoWindowsKeepWhatTheOtherHasWrittenAndGoOnAsWhoTheyAre) {
    const std::string file = freshFolder() + "settings.json";
    const auto signIn = [](SettingsStore& window, const std::string& name, const std::string& token) {
        window.set("name", name);
        window.set("token", token);
    };
    SettingsStore first(file);
    signIn(first, "liubei", "1");
    // Both windows stay open on one file from here on, each with its own idea of who is signed in.
    SettingsStore second(file);
    signIn(second, "caocao", "2");
    second.set("sound", "off");

    // Writes one key after the other window has signed in. This window stays liubei, but its old
    // name and token must not go back into the file along with the music.
    first.set("music", "off");
    EXPECT_EQ(first.get("name") + first.get("token"), "liubei1");
    const SettingsStore next(file);
    EXPECT_EQ(next.get("name") + next.get("token"), "caocao2") << "the last to sign in";
    EXPECT_EQ(next.get("music") + next.get("sound"), "offoff");

    // Signing in again does write name and token, and both must replace those of the other window.
    signIn(first, "liubei", "3");
    const SettingsStore last(file);
    EXPECT_EQ(last.get("name") + last.get("token"), "liubei3")
        << "never the one's name with the other's token";
}

TEST(Vault, OnlyThisDeviceReadsWhatItProtected) {
    const std::string folder = freshFolder();
    const std::string secret = "pass wörd", file = folder + "device.key";
    const std::string text = Vault(file).protect(secret);
    EXPECT_TRUE(Vault::isProtected(text));
    EXPECT_EQ(text.find("wörd"), std::string::npos);
    // Same secret, same key, yet another text.
    EXPECT_NE(text, Vault(file).protect(secret)) << "equal passwords must not look equal";
    // Nobody but the owner may read or write the key.
    EXPECT_EQ(fs::status(file).permissions(), fs::perms::owner_read | fs::perms::owner_write);

    Vault restarted(file);
    EXPECT_EQ(restarted.reveal(text), secret);
    std::string forged = text;
    // Picks a digit that differs from the last one, so exactly one character changes.
    forged.back() = forged.back() == '0' ? '1' : '0';
    // Forged, cut off, empty, unreadable or never protected: all give an empty text instead of an
    // error.
    for (const std::string& foreign : {forged, text.substr(0, 20), std::string("vault1:"),
                                       std::string("vault1:xyz"), std::string("plain")})
        EXPECT_EQ(restarted.reveal(foreign), "") << foreign;
    // Another file means another key, which can't open the text.
    EXPECT_EQ(Vault(folder + "other.key").reveal(text), "");
    EXPECT_EQ(restarted.protect(""), "");
}

TEST(Vault, KeepsItsKeyAsSoonAsThereIsRoom) {
    const std::string place = freshFolder() + "full", file = place + "/device.key";
    // A file stands where the key's folder has to be, so the vault can't store its key when it is
    // made.
    platform::writeFile(place, "in the way");
    expectWarning("can't be written");
    Vault vault(file);
    fs::remove(place);
    // The way is free now, and protecting must store the key as well; otherwise the second vault
    // would have another key and couldn't read the text.
    const std::string text = vault.protect("taoyuan");
    EXPECT_EQ(Vault(file).reveal(text), "taoyuan");
}

}  // namespace
