/*
 * Reads and changes the text that players write: face codes, colour markup and the language of the
 * words. The chat lines and the marquee turn codes into rich label markup here, while inputs show
 * them as pictures over the typed text. Judging the language and translating both work on the bare
 * words, so that codes and markup don't count as letters.
 */
#include "gamelogic/chat/playerText.h"

#include <regex>

#include "engine/EditPictures.h"
#include "gamebase/widget/RichLabel.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/login/loginServerMessages.h"
#include "platform/Utf8.h"
#include "tables/chat/ChatLimits.h"

std::string withFaces(const std::string& text) {
    static const std::regex code(R"(#(\d{3}))");
    std::string marked;
    auto rest = text.begin();
    for (std::sregex_iterator face(text.begin(), text.end(), code), end; face != end; ++face) {
        const int number = std::stoi((*face)[1]);
        // Stops at the first number that isn't a face; the rest is then appended unchanged. So
        // "#007 #000 #001" becomes "[face=7] #000 #001".
        if (number < 1 || number > FACE_PNG) break;
        marked.append(rest, (*face)[0].first).append(fmt::format("[face={}]", number));
        rest = (*face)[0].second;
    }
    return marked.append(rest, text.end());
}

float widthOf(const RichLabel& label) { return Label::measure(label.text(), label.style()).width; }

std::string faceCode(int number) { return fmt::format("#{:03}", number); }

void showFaces(engine::EditBox& input, const std::string& pattern) {
    // The first group of the pattern must hold the digits, as std::stoi throws when it finds none.
    // Position and length are those of the whole match, counted in bytes.
    addNew<engine::EditPictures>(input, [code = std::regex(pattern)](const std::string& text) {
        std::vector<engine::EditPictures::Code> faces;
        for (std::sregex_iterator face(text.begin(), text.end(), code), end; face != end; ++face) {
            const int number = std::stoi((*face)[1]);
            if (number < 1 || number > FACE_PNG) continue;
            faces.push_back({static_cast<std::size_t>(face->position()),
                             static_cast<std::size_t>(face->length()), fmt::format("face/{}.png", number)});
        }
        return faces;
    });
}

void appendTo(engine::EditBox& input, std::string_view text, int most) {
    const std::string longer = input.text() + std::string(text);
    // Counts characters, not bytes, so a Chinese character is one and not three. With a limit of
    // 10 and 7 characters written, "#007" would make 11 and is dropped whole instead of being cut.
    if (std::ssize(platform::decodeUtf8(longer)) <= most) input.setText(longer);
}

std::string bareWords(const std::string& text) {
    // Without an end to the color, a long text would exhaust the stack.
    static const std::regex markup(R"(\[color=0x[[:alnum:]]{1,16}\]|\[/color\])"), face(R"(#\d{3})"),
        lineEnd("\r?\n");
    // Works from the inside out: markup, then faces, then line ends, each of which becomes one
    // space. "[color=0xff0000]Hi[/color]#012", a line break and "you" give "Hi you".
    return std::regex_replace(std::regex_replace(std::regex_replace(text, markup, ""), face, ""), lineEnd,
                              " ");
}

bool isForeign(const std::string& text) {
    const std::u32string words = platform::decodeUtf8(bareWords(text));
    const bool isInChinese =
        std::ranges::any_of(words, [](char32_t c) { return c >= 0x3400 && c <= 0x9FFF; });
    const bool hasLetters = std::ranges::any_of(
        words, [](char32_t c) { return c >= 0xC0 || (c < 0x80 && std::isalpha(static_cast<int>(c))); });
    // For a player who reads Chinese, "hello" is foreign, but "123" isn't, nor is a mix of "hello"
    // and Chinese characters. For others a single Chinese character is enough.
    return isChinese(g_eLanguage) ? hasLetters && !isInChinese : isInChinese;
}

void askForTranslation(E_TRAN_TYPE asker, const std::string& text) {
    const std::string words = bareWords(text);
    AS_CommonTranslate_Req(words, g_Self->kChatHandler->defaultTransLan, asker, words);
}
