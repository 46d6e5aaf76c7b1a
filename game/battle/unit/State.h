#pragma once
#include <cstdint>
#include <functional>
#include <utility>
#include <vector>

// The phases of an action, each with a guard that may refuse the change or do what it brings about.
class State {
 public:
  using Guard = std::function<bool(bool)>;

  // The first phase bound is the current one until a change succeeds. The same id twice keeps the first.
  template <class E>
  void Bind(E id, Guard guard = {}) {
    for (const sStateData& phase : m_list)
      if (phase.id == static_cast<std::int32_t>(id)) return;
    m_list.push_back({static_cast<std::int32_t>(id), std::move(guard)});
  }
  template <class E, class T>
  void Bind(E id, T* self, bool (T::*guard)(bool)) {
    Bind(id, [self, guard](bool param) { return (self->*guard)(param); });
  }
  void Clear() {
    m_list.clear();
    m_currentIndex = 0;
  }

  template <class E>
  E current() const {
    return static_cast<E>(m_list[m_currentIndex].id);
  }
  template <class E>
  void ChangeState(E id, bool param) {
    for (std::size_t i = 0; i < m_list.size(); ++i)
      if (m_list[i].id == static_cast<std::int32_t>(id) && (!m_list[i].callback || m_list[i].callback(param)))
        m_currentIndex = i;
  }

 private:
  struct sStateData {
    std::int32_t id;
    Guard callback;
  };
  std::vector<sStateData> m_list;
  std::size_t m_currentIndex = 0;
};
