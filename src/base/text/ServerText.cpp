/*
 * Leaves the choice of words to getLanguageServer, anew on each call.
 */
#include "base/text/ServerText.h"

#include "base/text/qyLanguage.h"

std::string ServerText::marked(int id) const { return getLanguageServer(told_, id); }
