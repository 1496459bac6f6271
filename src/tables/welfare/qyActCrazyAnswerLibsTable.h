#pragma once
#include "base/data/CsvTable.h"

/// A question of the quiz.
struct qyActCrazyAnswerLibsRecord {
    int index = 0;
    int libId = 0;
    LocText content;
    Columns<LocText, 4> answersItem;
    /// The right one, from 1. Only the server looks.
    int answerIndex = 0;
};
extern KeyedTable<&qyActCrazyAnswerLibsRecord::index> g_ActCrazyAnswerLibsTable;
