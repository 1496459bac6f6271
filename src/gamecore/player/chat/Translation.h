#pragma once
#include <optional>
#include <string>
#include <vector>

#include "base/text/qyLanguage.h"

enum class E_TRAN_TYPE { CHAT = 1, COMMENT, MAIL };

/// Into which players may have a text translated.
struct TranslationLanguage {
    /// As its speakers call it.
    std::string str;
    ELanguageType lan;
    /// As the translating service names it.
    std::string t_lan;
};
