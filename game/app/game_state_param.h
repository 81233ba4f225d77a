#pragma once
// A value of the session that remembers the one before, and tells its listeners about each new one.
#include <memory>
#include <utility>

#include "engine/core/stream.h"

namespace game {

template <class TData>
class GameStateParam {
 public:
  const TData& mValue() const { return m_value; }
  const TData& mPrevValue() const { return m_prevValue; }
  void InitialData(TData value) {   // for the first time: it counts as the one before, too
    m_value = value;
    UpdateData(std::move(value));
  }
  void UpdateData(TData value) {
    m_prevValue = std::exchange(m_value, std::move(value));
    m_onSetup->Emit(m_value);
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
