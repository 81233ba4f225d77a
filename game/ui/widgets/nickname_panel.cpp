#include "game/ui/widgets/nickname_panel.h"

#include "engine/core/component.h"
#include "engine/ui/layout.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/data/tables/small_tables.h"

namespace game {

COMPONENT(NickNamePanel, engine::Component, eNameText, eIconImage, mAlignment, eIgnoreImage, ePadding)

void NickNamePanel::Init(const MasterRow<NickNameData>& title, bool ignoreImage, NickNameAlignment alignment) {
  SetData(title);
  SetAlignment(alignment, ignoreImage);
}
void NickNamePanel::SetData(const MasterRow<NickNameData>& title) {
  title ? SetData(title->text, title->icon_type) : SetData(Say("MSG_COMMON_T_HYPHEN"), 0);
}
void NickNamePanel::SetData(const std::string& title, int iconType) {
  eNameText->SetText(Say("MSG_CLUBINFO_T_TITLENAME", title));
  if (!eIconImage) return;
  char picture[64];
  snprintf(picture, sizeof picture, "Scene/Arena/Sprite/ArenaNicknameIcon%02d", iconType);
  eIconImage->SetActive(iconType > 0 && GameCommonManager::ChangeImage(eIconImage.Get(), picture));
}

// The row makes room for the picture, which hangs on the text.
void NickNamePanel::SetAlignment(NickNameAlignment alignment, bool ignoreImage) {
  static constexpr engine::Align kSides[]{engine::Align::Left, engine::Align::Center, engine::Align::Right};
  mAlignment = alignment, eIgnoreImage = ignoreImage;
  const bool has_icon = eIconImage && eIconImage->active_self();
  auto& row = *object().Get<engine::HorizontalGroup>();
  row.align = eNameText->align = kSides[static_cast<int>(alignment)];
  row.padding.left = has_icon && !ignoreImage ? static_cast<int>(eIconImage->RectSize().x) + ePadding : 0;
  object().MarkChanged();
}

}  // namespace game
