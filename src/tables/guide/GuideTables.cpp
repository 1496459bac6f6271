/*
 * Registers the tutorial's conversations, with names and lines as translated texts.
 */
#include "tables/common/DesignData.h"
#include "tables/guide/GuideSettings.h"

SETTINGS(m_kGuideTalkTable, "guide/guidetalk", {"talk.name", "talk.desc"});
