#pragma once
struct CharData;

// Announces what a heroine's new levels have opened for her: skills to learn, and places for skills, supporters and
// weapons. Skills count from a level of their own.
void NoticeGrowth(const CharData& heroine, int levelBefore, int levelAfter, int skillsFrom);
