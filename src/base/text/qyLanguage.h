#pragma once
#include <string>
#include <string_view>

#include "base/data/Value.h"
#include "base/text/formatText.h"

// The door to every text the player sees. The texts are spreadsheets below config/language/chinese:
//
//     interface.csv   texts of the screens by number                  getStringTable(10013)
//     data/*.csv      names and descriptions of the tables, by key    getConfigTable("hero.name.501")
//     errors.csv      what the servers refuse, by code                getErrorCodeMap(4031)
//     captions.csv    foreign captions of layouts                     getLayoutCaption("Notice")
//
// A feature's own texts and refusals lie in interface/<feature>.csv and errors/<feature>.csv.

/// As servers and links name the languages.
enum class ELanguageType { zh_cn = 1, zh_tw, en, ja, ko, vi, th, ru, ph, ms, id };

/// Only Chinese has tables; the language decides how server texts are read and how words join and wrap.
inline ELanguageType g_eLanguage = ELanguageType::zh_cn;

inline bool isChinese(ELanguageType language) {
    return language == ELanguageType::zh_cn || language == ELanguageType::zh_tw;
}

/// Reads them now rather than at first need, and so tells what is wrong with their files.
void loadInterfaceTexts();

/// "" for an id or key without a text.
const std::string& getStringTable(int id);
const std::string& getConfigTable(std::string_view key);
/// The code's number when it has no text.
std::string getErrorCodeMap(int code);
/// The caption itself when it is no foreign one.
std::string getLayoutCaption(std::string_view caption);

/// That interface text with its placeholders filled: formatText(10015, rounds).
template <class... Values>
std::string formatText(int id, const Values&... values) {
    return formatText(std::string_view(getStringTable(id)), values...);
}

/// The display text of a text that a server sent: a plain text "中文#English", or a record that names a data
/// text and the values of its placeholders. Where server texts aren't translated, the interface text `id`
/// stands in.
std::string getLanguageServer(const Value& serverText, int id = 0);

std::string getLanguageFontName();
/// The path of a picture that carries written text.
std::string getLanguageImagePath(std::string_view name);
/// The table of the parts of random role names.
std::string getLanguageRandomName();
