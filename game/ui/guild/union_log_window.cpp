#include "game/ui/guild/union_log_window.h"

#include <algorithm>

#include "engine/core/component.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/app/back_button.h"
#include "game/data/constants.h"
#include "game/features.h"
#include "game/models/guild_tables.h"
#include "game/net/legacy/requests/guild.h"
#include "game/platform/sound.h"
#include "game/ui/dialogs/dialog_manager.h"
#include "game/ui/dialogs/on_the_way.h"
#include "game/ui/widgets/label.h"
#include "game/ui/widgets/plain_name.h"
#include "game/ui/widgets/small_widgets.h"

namespace game {

COMPONENT(UnionLogWindow, Dialog, e_ObjActiveLogPanel, member, about, e_ScrollRect, e_ObjPageParent, e_TextTitle,
          e_TextSubTitle, e_TextDateTitle, other_list, OnButtonClickOk, OnButtonClickClose, ClickButtonLogArrowLeft, ClickButtonLogArrowRight, OnClickMembers)

static int PageSize() { return std::max(1, GameConstantDataManager::Get("GET_GUILD_NOTICE_NUMBER")->intValue); }

engine::Task<> UnionLogWindow::Open(int guild) {
  static bool is_coming = false;
  const OnTheWay way(is_coming);
  if (!way || DialogManager::Instance().IsExist(DialogCallType::UnionLogWindow)) co_return;
  auto reply = std::make_shared<MessageGetGuild>(guild);
  if (!co_await Network::Ask(reply) || !reply->mGuild) co_return;
  GuildAchievementDataManager::LoadIfEmpty();
  DialogManager::Instance().Open<UnionLogWindow>(
      DialogCallType::UnionLogWindow, DialogCanvas::SkillDialog, "Guild/Diary", {}, [&](UnionLogWindow& window) {
        window.guild_ = *reply->mGuild;
        window.e_TextTitle->SetText(PlainName(reply->mGuild->guild_name));
        window.about->Show(*reply->mGuild);
        window.Renew(reply->mGuildNotice, reply->mTotalCount, 0);
      });
}

// ---- lists

void UnionLogWindow::BeginList(bool of_members) {
  const auto name = [](Label& label, const char* key) { label.textId = key, label.UpdateView(); };
  shows_members_ = of_members;
  name(*e_TextSubTitle, of_members ? "MSG_GUILD_T_MEMBERS" : "MSG_GUILD_T_UNIONHISTORY");
  name(*e_TextDateTitle, of_members ? "MSG_CLUBINFO_T_FINALPLAY" : "MSG_GUILD_T_UNIONHISTORYTIME");
  name(*other_list, of_members ? "MSG_GUILD_T_UNIONHISTORY" : "MSG_GUILD_T_MEMBERS");
  e_ObjActiveLogPanel->object().SetActive(false);
  member->object().SetActive(false);
  e_ObjPageParent->object().SetActive(!of_members);
  m_activeLogList.HideAll();
  members_.HideAll();
}

void UnionLogWindow::Renew(const std::vector<std::shared_ptr<GuildNotice>>& notices, int total, int offset) {
  BeginList(false);
  for (auto& notice : notices) if (notice) m_activeLogList.Show(e_ObjActiveLogPanel->object()).Show(*notice);
  m_totalCount = total;
  m_currentPage = offset / PageSize();
  about->object().SetActive(m_currentPage == 0);
  e_ObjPageParent->Show(m_currentPage + 1, std::max(1, (total + PageSize() - 1) / PageSize()));
  e_ScrollRect->SetNormalizedPosition({0, 1});
}
void UnionLogWindow::ShowMembers(std::vector<GuildMember> members) {
  BeginList(true);
  about->object().SetActive(true);
  std::ranges::stable_sort(members, [](auto& a, auto& b) { return GuildMemberToSortAtPlayedAt::Compare(&a, &b) < 0; });
  for (auto& each : members) {
    const int user = each.other_user ? each.other_user->user_id : 0;
    const bool leads = user && (user == guild_.master_user_id || user == guild_.sub_master1_user_id ||
                                user == guild_.sub_master2_user_id);
    members_.Show(member->object()).Show(each, leads);
  }
  e_ScrollRect->SetNormalizedPosition({0, 1});
}

// ---- what a tap fetches

void UnionLogWindow::TurnTo(int page) {
  if (fetching_.running()) return;
  Sound::PlayDecideSE();
  fetching_ = FetchPage(page);
}
engine::Task<> UnionLogWindow::FetchPage(int page) {
  const int offset = PageSize() * page;
  auto reply = std::make_shared<MessageGetGuildNotices>(guild_.guild_id, PageSize(), offset);
  if (co_await Network::Ask(reply)) Renew(reply->mGuildNotice, reply->mTotalCount, offset);
}
void UnionLogWindow::OnClickMembers() {
  if (fetching_.running()) return;
  Sound::PlayDecideSE();
  fetching_ = shows_members_ ? FetchPage(m_currentPage) : FetchMembers();
}
engine::Task<> UnionLogWindow::FetchMembers() {
  auto reply = std::make_shared<MessageGetGuildUsers>(guild_.guild_id);
  if (co_await Network::Ask(reply)) ShowMembers(reply->mGuildMembers);
}

// ---- ways out

void UnionLogWindow::OnFrame() {
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { OnButtonClickClose(); });
}
void UnionLogWindow::Leave(Result result) {
  result == Result::Ok ? Sound::PlayDecideSE() : Sound::PlayCancelSE();
  Finish(static_cast<int>(result));
}
void UnionLogWindow::Visit(int user) {
  Leave(Result::Ok);
  ask::club.open_other(user);
}

}  // namespace game
