#pragma once
// A value of the session that remembers the one before, and tells its listeners about each new one.
#include <memory>
#include <utility>
#include <vector>

#include "engine/core/stream.h"

namespace game {

// Whom to tell once the session has ended, and whether it ended well.
class GameStateParamManager {
 public:
  using CallbackFinish = void (*)(bool);
  static void AddFinish(CallbackFinish callback) {   // each once
    RemoveFinish(callback);
    if (callback) m_callbackList.push_back(callback);
  }
  static void RemoveFinish(CallbackFinish callback) { std::erase(m_callbackList, callback); }
  static void ClearFinish() { m_callbackList.clear(); }

 protected:
  static inline std::vector<CallbackFinish> m_callbackList;
};

template <class TData>
class GameStateParam : public GameStateParamManager {
 public:
  using CallbackSetup = typename engine::Stream<TData>::Function;

  const TData& mValue() const { return m_value; }
  const TData& mPrevValue() const { return m_prevValue; }
  void mPrevValue(TData value) { m_prevValue = std::move(value); }
  void UpdateData(TData value) {
    m_prevValue = std::exchange(m_value, value);
    m_onSetup->Emit(value);   // not the member, which a listener may set anew
  }
  void InitialData(TData value) {   // for the first time: it counts as the one before, too
    m_value = value;
    UpdateData(std::move(value));
  }
  void ClearData() { InitialData({}); }

  engine::Stream<TData>& mOnSetup() { return *m_onSetup; }
  void ResetOnSetup() { m_onSetup = std::make_unique<engine::Stream<TData>>(); }   // without listeners
  bool mIsExecute = false;   // the owner's own mark

 private:
  TData m_value{}, m_prevValue{};
  std::unique_ptr<engine::Stream<TData>> m_onSetup = std::make_unique<engine::Stream<TData>>();
};

}  // namespace game
