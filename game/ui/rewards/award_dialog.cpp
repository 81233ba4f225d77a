#include "game/ui/rewards/award_dialog.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/models/pc_footballer_data.h"
#include "game/models/received_footballers.h"
#include "game/platform/sound.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/rewards/award_icon.h"
#include "game/ui/rewards/kept_in_box.h"

namespace game {

COMPONENT(AwardPanel, engine::Component, icon, name_text, count, eNewIcon, eIconPosition, eIconRare, eIconFlag, OnButtonClick)
COMPONENT(AwardDialog, Dialog, eTitleText, eTextAward, ePanelTemplate, eContentsPanel, eScroll, frame, OnButtonClickOk)

void AwardPanel::SetParam(const ITEM_PARAM& award) {
  icon->SetParam(award);
  name_text->SetText(AwardIcon::NameOf(award));
  count->SetText(AwardIcon::CountOf(award));
  eNewIcon->SetActive(award.is_new_footballer);
  ShowFootballer(award);
}
void AwardPanel::ShowFootballer(const AwardItem& award) {
  const auto he = AwardIcon::IsFootballer(award) ? PcFootballerDataManager::Get(FootballerIn(award)) : nullptr;
  eIconPosition->SetActive(he && GameCommonManager::SetPositionImage(eIconPosition.Get(), he->position_id));
  eIconRare->SetActive(he && GameCommonManager::SetRarityImage(eIconRare.Get(), he->rarity_id));
  eIconFlag->SetActive(he && GameCommonManager::SetNationalityImage(eIconFlag.Get(), he->nationality_id));
  if (he && !he->playing_year.empty()) name_text->SetText(Say("MSG_COMMON_T_PLAYERNAME", he->name, he->playing_year));
}
void AwardPanel::OnButtonClick() { icon->OnButtonClick(); }

AwardDialog& AwardDialog::Open(const std::string& title, const std::string& message, const Awards& awards, Callback callback) {
  return DialogManager::Instance().Open<AwardDialog>(
      DialogCallType::Award, DialogCanvas::Dialog, "Rewards/AwardDialog", std::move(callback), [&](AwardDialog& dialog) {
        dialog.eTitleText->SetText(title);
        dialog.eTextAward->SetText(KeptInBox::After(message, {awards.begin(), awards.end()}));
        dialog.Fill(awards);
        dialog.MakeRoomForWords();
      });
}
void AwardDialog::Fill(const Awards& awards) {
  static constexpr size_t kColumns = 2, kRows = 3, kFit = kRows * kColumns;   // without scrolling
  for (auto& award : awards) {
    auto& panel = *ePanelTemplate->object().Clone(eContentsPanel.Get()).Get<AwardPanel>();
    panel.object().SetActive(true);
    panel.SetParam(award);
  }
  eScroll->vertical = awards.size() > kFit;
  const size_t rows = std::clamp((awards.size() + kColumns - 1) / kColumns, size_t(1), kRows);
  auto& grid = *eContentsPanel->Get<engine::GridGroup>();
  frame->SetSize(frame->placement().size - engine::Vec2{0, (kRows - rows) * (grid.cell.y + grid.spacing.y)});
  if (awards.size() > 1) return;
  static constexpr float kAlone = 1.4f;   // one thing has the room of two
  eContentsPanel->SetScale({kAlone, kAlone, 1});
  frame->SetSize(frame->placement().size + engine::Vec2{0, (kAlone - 1) * grid.cell.y});
}
// They may have several lines: then the list begins further down, and is shorter where the screen has no room for more.
void AwardDialog::MakeRoomForWords() {
  engine::GameObject& words = eTextAward->object();
  const engine::Vec2 room = words.placement().size;
  const float more = eTextAward->PreferredHeight(frame->placement().size.x + room.x) - room.y;
  if (more <= 0) return;
  constexpr float kMargins = 30;
  const float higher = std::min(more, object().RectSize().y - kMargins - frame->RectSize().y);
  if (higher < more) eScroll->vertical = true;
  words.SetSize(room + engine::Vec2{0, more});
  frame->SetSize(frame->placement().size + engine::Vec2{0, higher});
  for (auto* part : {&eScroll->object(), &eScroll->vertical_bar->object()}) {
    part->SetSize(part->placement().size - engine::Vec2{0, more});
    part->SetPosition(part->placement().position - engine::Vec3{0, more / 2, 0});
  }
}
void AwardDialog::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnButtonClickOk(); });
}
void AwardDialog::OnButtonClickOk() {
  Sound::PlayDecideSE();
  Finish(static_cast<int>(Result::Ok));
}

}  // namespace game
