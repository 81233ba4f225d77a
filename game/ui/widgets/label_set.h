#pragma once
// The names beside a footballer's parameters: one column for field players, one for keepers.
#include <vector>

#include "engine/core/object.h"

namespace engine { class Text; }

namespace game {

// Which parameters are shown beside the names, by the numbers of their labels. The view of the values takes it up.
class ParameterLabels {
 public:
  virtual std::vector<int> FieldLabels() const = 0;
  virtual std::vector<int> KeeperLabels() const = 0;
  virtual std::vector<int> SkillLabels() const = 0;   // follow after either
 protected:
  ~ParameterLabels() = default;
};

class LabelSet : public engine::Component {
 public:
  void SetView(bool keeper);

  engine::Ref<engine::GameObject> eParent;           // with ParameterLabels
  engine::Ref<engine::GameObject> eField, eKeeper;   // with texts "Content00", "Content01", ...
  bool eIsOneByte = false;                           // narrow letters
  std::vector<engine::Ref<engine::Text>> eFieldPlayerText, eGoalKeeperText;
  void Describe(engine::Fields& fields) override;

 private:
  using Texts = std::vector<engine::Ref<engine::Text>>;
  void OnStart() override;
  void Fill(engine::GameObject* column, std::vector<int> labels, const std::vector<int>& skills, Texts& texts);
};

}  // namespace game
