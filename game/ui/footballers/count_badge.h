#pragma once
// Two small marks: a number that hides itself at none, and one picture out of several.
#include <string>
#include <vector>

#include "engine/core/object.h"

namespace engine { class Image; class Text; }

namespace game {

class CountBadge : public engine::Component {
 public:
  static constexpr int DEFAULT_LIMIT = 999;
  bool SetCount(int count, bool force = false);   // false: there is nothing to count, and it isn't forced to say so
  bool SetCount(int count, const engine::Color& color, bool force = false);
  void SetLimit(int limit);                       // no higher number is shown

  engine::Ref<engine::GameObject> eImage;         // all of it
  engine::Ref<engine::Text> eText;
  std::string eFormatID;                          // a text's key; none: the number alone
  int eLimit = DEFAULT_LIMIT;
  void Describe(engine::Fields& fields) override;

 private:
  int m_count = 0;
  bool m_forceDisp = false;
};

class IconSetting : public engine::Component {
 public:
  bool SetIcon(int index);                        // false, and nothing changes, beyond the list
  engine::Ref<engine::Image> eIcon;
  std::vector<std::string> eSpriteList;
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
