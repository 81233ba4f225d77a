#pragma once
// Keeps what was used last, by three numbers, and lets go of what has not been used for longest.
//
//   ObjectHolder<engine::Ref<engine::GameObject>> bodies(2);
#include <list>
#include <string>

namespace game {

template <class T>
class ObjectHolder {
 public:
  explicit ObjectHolder(size_t maxCount) : m_maxCount(maxCount) {}   // 0: unlimited

  T GetObject(int id0, int id1, int id2) {   // an empty T when it is not here
    for (auto held = m_holders.begin(); held != m_holders.end(); ++held) {
      if (!held->EqualHolder(id0, id1, id2)) continue;
      m_holders.splice(m_holders.begin(), m_holders, held);
      return held->m_object;
    }
    return T{};
  }
  void AddObject(T object, int id0, int id1, int id2) {
    if (m_maxCount > 0 && m_holders.size() >= m_maxCount) m_holders.pop_back();
    m_holders.push_front({std::move(object), id0, id1, id2});
  }
  void Clear() { m_holders.clear(); }

  struct Holder {
    T m_object;
    int m_id0, m_id1, m_id2;
    bool EqualHolder(int id0, int id1, int id2) const { return m_id0 == id0 && m_id1 == id1 && m_id2 == id2; }
    std::string ToString() const {   // for things that have a name
      std::string text = "[" + (m_object ? m_object->name : "null");
      for (int id : {m_id0, m_id1, m_id2}) text += "," + std::to_string(id);
      return text + "]";
    }
  };

 private:
  std::list<Holder> m_holders;   // the one used last comes first
  size_t m_maxCount;
};

}  // namespace game
