#pragma once

// The id of a campaign level is made of its chapter and its number there: 30006 is the sixth of the third.

constexpr int kLevelsInChapterId = 10'000;
constexpr int levelIdOf(int chapter, int number) { return chapter * kLevelsInChapterId + number; }
constexpr int chapterOf(int levelId) { return levelId / kLevelsInChapterId; }
constexpr int numberInChapter(int levelId) { return levelId % kLevelsInChapterId; }
