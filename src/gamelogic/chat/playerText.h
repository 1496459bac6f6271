#pragma once
#include <string>

enum class E_TRAN_TYPE;
class RichLabel;
namespace engine {
class EditBox;
}

// What players write may hold colour markup, and faces as "#007".

/// The same in the markup of rich labels. From a face that there isn't on, all codes are plain text.
std::string withFaces(const std::string& text);
/// The width of what a rich label shows, if it were one line.
float widthOf(const RichLabel& label);
/// The code of a face.
std::string faceCode(int number);
/// Shows faces in an input as they will be seen. Their codes are a number of three digits within the pattern.
void showFaces(engine::EditBox& input, const std::string& pattern = R"(#(\d{3}))");
/// Writes at the end of an input that takes so many characters; nothing when they would be more.
void appendTo(engine::EditBox& input, std::string_view text, int most);

/// The bare words, on one line.
std::string bareWords(const std::string& text);
/// Whether there are words in another language than the player's.
bool isForeign(const std::string& text);
/// Has the bare words translated; the answer opens the translation window.
void askForTranslation(E_TRAN_TYPE asker, const std::string& text);
