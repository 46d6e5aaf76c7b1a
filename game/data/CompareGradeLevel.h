#pragma once

inline int Compare(int a, int b) {
  return (a > b) - (a < b);
}

// Weapons, gems and cards sort alike: with sortUp the higher grade first, then the lower row id, then the higher level.
template <class T>
int CompareGradeLevel(const T& a, const T& b, bool sortUp) {
  int order = 0;
  if (a.TableData && b.TableData) order = Compare(b.TableData->Grade, a.TableData->Grade);
  if (order == 0) order = Compare(a.TableID, b.TableID);
  if (order == 0) order = Compare(b.Level, a.Level);
  return sortUp ? order : -order;
}
