#include "game/ui/dialogs/review_utility.h"

#include "engine/device/web_address.h"
#include "game/data/game_time.h"
#include "game/data/say.h"
#include "game/save/save_data.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/web/browser.h"
#include "reviews.h"   // made from the build's settings

namespace game {

using engine::Task;

namespace {
struct Fun {   // whether it is; a dialog that somebody else closes says no
  std::shared_ptr<std::optional<bool>> is_yes;
  ~Fun() {
    if (!*is_yes) *is_yes = false;
  }
};
}  // namespace
static std::shared_ptr<std::optional<bool>> AskWhetherItIsFun() {
  auto is_yes = std::make_shared<std::optional<bool>>();
  DialogManager::Instance().CallAppliDialogBase(
      Say("MSG_REVIEW_D_IS_FUN"), BaseDialog::ButtonType::YesNo,
      {engine::kAlways, [fun = std::make_shared<Fun>(is_yes)](Dialog&, int button) {
        *fun->is_yes = button == static_cast<int>(BaseDialog::Result::Yes);
      }},
      {.ok_name = Say("MSG_REVIEW_B_DIALOG_YES"),
       .no_name = Say("MSG_REVIEW_B_DIALOG_NO")});
  return is_yes;
}

Task<bool> ReviewRequester::RequestReviewAsync() {
  if (!engine::IsWebAddress(Page())) co_return false;
  auto is_yes = AskWhetherItIsFun();
  co_await engine::Until([is_yes] { return is_yes->has_value(); });
  co_return **is_yes && OpenInBrowser(Page());
}
std::string& ReviewRequester::Page() {
  static std::string page = REVIEW_PAGE;
  return page;
}

Task<> ReviewUtility::ShowReviewRequest(ReviewRequestData::EReviewRequestPoint requestPoint) {
  const ReviewRequestData& asked = SaveDataManager::Data().m_ReviewRequestData;
  if (asked.IsDisplayedReview() || !asked.IsLastDisplayedTimeOneDayOld(GameTime::GetCurrentTime())) co_return;
  const bool was_shown = co_await ReviewRequester::RequestReviewAsync();
  SaveDataManager::Data().m_ReviewRequestData.ChangeDisplayedFlag(requestPoint, was_shown, GameTime::GetCurrentTime());
  SaveDataManager::Save();
}

}  // namespace game
