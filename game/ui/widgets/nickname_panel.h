#pragma once
// A club's title with its picture, in a row that keeps to one side of its object. Widgets/NickName is its template.
//
//   panel->Init(NickNameDataManager::Get(club.nickname_id));   // a hyphen for a club without one
#include <string>

#include "engine/core/object.h"
#include "game/data/manager_base.h"

namespace engine { class HorizontalGroup; class Text; }

namespace game {

struct NickNameData;

class NickNamePanel : public engine::Component {
 public:
  enum class NickNameAlignment { LEFT, CENTER, RIGHT };
  void Init(const MasterRow<NickNameData>& title) { Init(title, eIgnoreImage, mAlignment); }
  void Init(const MasterRow<NickNameData>& title, bool ignoreImage, NickNameAlignment alignment);
  void SetData(const MasterRow<NickNameData>& title);
  void SetData(const std::string& title, int iconType);   // 0, or a number without a picture: none is shown
  void SetAlignment(NickNameAlignment alignment, bool ignoreImage);

  engine::Ref<engine::Text> eNameText;
  engine::Ref<engine::GameObject> eIconImage;   // to the left of the text; may be absent
  NickNameAlignment mAlignment = NickNameAlignment::LEFT;
  bool eIgnoreImage = false;                    // the text stands as if there were no picture, which hangs out
  int ePadding = 0;                             // between the two
  void Describe(engine::Fields& fields) override;
};

}  // namespace game
