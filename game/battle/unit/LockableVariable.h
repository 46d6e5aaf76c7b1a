#pragma once

// A value that can be locked against Set. Assigning Value itself ignores the lock.
template <class T>
struct sLockableVariable {
  bool IsLock = false;
  T Value{};

  void Set(const T& value) {
    if (!IsLock) Value = value;
  }
  void Lock() { IsLock = true; }
  void Unlock() { IsLock = false; }
};
