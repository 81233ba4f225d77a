#pragma once
// The people of the scout's presentation. Each is a place in a scene whose own Animator moves whoever stands there:
//
//   <Object name="Footballer0" at="0 0 0"><Scout.Footballer/><Animator file="Scout/Waits"/></Object>
//
//   slot->Init(footballer_id, ScoutEffect::SPECIAL);   // he is there as soon as IsBuilt
//   next->CopyModel(*slot);                             // and once more, without being built again
#include <optional>

#include "game/scenes/scout/scout_base.h"

namespace game {

enum class ScoutEffect;

namespace Scout {

class Figure : public ScoutBase {
 public:
  void SetActive(bool active) override;            // whoever is hidden, goes
  bool IsBuilt() const;
  void CopyModel(const Figure& source);
  engine::GameObject* GetModel() const { return m_model.Get(); }   // or none
  void MultiplyColor(float ratio);
  void Smile();
  void Describe(engine::Fields& fields) override;

 protected:
  void Release();
  void Take(engine::GameObject& model);

 private:
  engine::Ref<engine::GameObject> m_model;
};

// In the club's kit. Boots by what is made of him; without an effect, the club's own.
enum class SHOES_TEX { NORMAL, RARE, SPECIAL, NUM };
constexpr int UNIFORM_SHOES_ITEM_ID[] = {131, 132, 133};   // by SHOES_TEX
SHOES_TEX SelectScoutEffectShoesTex(ScoutEffect effect);

class Footballer : public Figure {
 public:
  void Init(int footballer_id, std::optional<SHOES_TEX> shoes = {});   // nobody knows him: a stranger in the same kit
  void Describe(engine::Fields& fields) override;
};

// Somebody or other.
class MobPlayer : public Figure {
 public:
  void Init(std::optional<SHOES_TEX> shoes = {});
  void Describe(engine::Fields& fields) override;
};

// In the club's tracksuit. An item that is nobody leaves the place empty.
class Coach : public Figure {
 public:
  void Init(int item_id);
  void Describe(engine::Fields& fields) override;
};
class Trainer : public Figure {
 public:
  void Init(int item_id);
  void Describe(engine::Fields& fields) override;
};

}  // namespace Scout
}  // namespace game
