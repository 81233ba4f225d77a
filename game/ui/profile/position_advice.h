#pragma once
// What the assistant thinks of a footballer: where he should play, and in two pages what he should learn for it.
#include <memory>

#include "engine/core/callback.h"
#include "engine/core/object.h"

namespace engine { class Text; }

namespace game {

class Player;

class PositionAdvice : public engine::Component {
 public:
  engine::Ref<engine::Text> who, words;   // her name, and the first page
  void Init(std::shared_ptr<const Player> player);
  void SetOnClickAdviceCallBack(engine::Callback<void()> callback) { m_onClickAdviceCallback = std::move(callback); }
  void SetCallBack(engine::Callback<void()> callback) { m_allocateCallback = std::move(callback); }   // after the last page
  void OnClickAdvice();
  void Describe(engine::Fields& fields) override;

  static constexpr int kKeeper = 18;
  // The place that suits him best, in the order of CommonFootballerData; -1: none does.
  static int PlaceFor(const Player& player);

 private:
  void ShowPage(int page);
  std::shared_ptr<const Player> m_player;
  engine::Callback<void()> m_onClickAdviceCallback, m_allocateCallback;
  int place_ = -1;
};

}  // namespace game
