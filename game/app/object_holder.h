#pragma once
// Keeps what was used last, by three numbers, and lets go of what has not been used for longest.
#include <array>
#include <list>
#include <string>

namespace game {

template <class T>
class ObjectHolder {
 public:
  explicit ObjectHolder(size_t maxCount) : m_maxCount(maxCount) {}   // 0: unlimited

  T GetObject(int id0, int id1, int id2) {   // an empty T when it is not here
    for (auto held = m_holders.begin(); held != m_holders.end(); ++held) {
      if (held->id != Id{id0, id1, id2}) continue;
      m_holders.splice(m_holders.begin(), m_holders, held);
      return held->object;
    }
    return T{};
  }
  void AddObject(T object, int id0, int id1, int id2) {
    if (m_maxCount > 0 && m_holders.size() >= m_maxCount) m_holders.pop_back();
    m_holders.push_front({{id0, id1, id2}, std::move(object)});
  }
  void Clear() { m_holders.clear(); }

 private:
  using Id = std::array<int, 3>;
  struct Holder {
    Id id;
    T object;
  };
  std::list<Holder> m_holders;   // the one used last comes first
  size_t m_maxCount;
};

}  // namespace game
