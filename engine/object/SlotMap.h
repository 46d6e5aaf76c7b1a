/*
 * Keeps a small map in a vector of optional slots, searched from the front by comparing keys.
 * Erase empties a slot and notes its index in free_, which operator[] uses up before it lengthens
 * the vector.
 */
#pragma once
#include <cstddef>
#include <optional>
#include <utility>
#include <vector>

// A map walked in the order of insertion, where a new entry takes the place freed last. For small maps.
template <class Key, class Value>
class SlotMap {
 public:
  Value* Find(const Key& key) {
    for (auto& slot : slots_)
      if (slot && slot->first == key) return &slot->second;
    return nullptr;
  }
  const Value* Find(const Key& key) const { return const_cast<SlotMap*>(this)->Find(key); }
  bool Contains(const Key& key) const { return Find(key); }

  // Adds an empty value for a new key. The reference holds only until the vector grows.
  Value& operator[](const Key& key) {
    if (Value* value = Find(key)) return *value;
    if (free_.empty()) {
      slots_.emplace_back(std::in_place, key, Value{});
      return slots_.back()->second;
    }
    // After a, b, c with a and then b erased, d takes the place of b, and the walk gives d, c.
    auto& slot = slots_[free_.back()];
    free_.pop_back();
    slot.emplace(key, Value{});
    return slot->second;
  }

  void Erase(const Key& key) {
    for (std::size_t i = 0; i < slots_.size(); ++i) {
      if (!slots_[i] || slots_[i]->first != key) continue;
      slots_[i].reset();
      free_.push_back(i);
      // Key may lie in the erased entry, so it is not read again.
      return;
    }
  }

  void Clear() {
    slots_.clear();
    free_.clear();
  }

  // Holds because each empty slot is in free_ exactly once.
  std::size_t size() const { return slots_.size() - free_.size(); }
  bool empty() const { return size() == 0; }

  // Entries may come and go meanwhile.
  template <class F>
  void ForEach(F visit) {
    // Goes by index, with the size read anew, because visit may add slots; an entry put into a
    // slot already passed is not visited.
    for (std::size_t i = 0; i < slots_.size(); ++i)
      if (slots_[i]) visit(slots_[i]->first, slots_[i]->second);
  }
  template <class F>
  void ForEach(F visit) const {
    // Here visit must not add entries, as growth would invalidate the iterators.
    for (const auto& slot : slots_)
      if (slot) visit(slot->first, slot->second);
  }

 private:
  std::vector<std::optional<std::pair<Key, Value>>> slots_;
  std::vector<std::size_t> free_;
};
