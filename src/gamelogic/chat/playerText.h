#pragma once
#include <string>

enum class E_TRAN_TYPE;

// What players write may hold colour markup, and faces as "#007".

/// The same in the markup of rich labels.
std::string withFaces(const std::string& text);
/// The bare words, on one line.
std::string bareWords(const std::string& text);
/// Has the bare words translated; the answer opens the translation window.
void askForTranslation(E_TRAN_TYPE asker, const std::string& text);
