#pragma once
// A guild over wherever the player is: its diary, page by page, and its people, those first who played last.
//
//   UnionLogWindow::Open(club.guild_id);
#include <functional>

#include "engine/core/step.h"
#include "game/models/guild.h"
#include "game/ui/dialogs/dialog.h"
#include "game/ui/guild/guild_rows.h"
#include "game/ui/news/panel_pool.h"

namespace engine { class ScrollView; class Text; }

namespace game {

class Label;
class Page;

class UnionLogWindow : public Dialog {
 public:
  enum class Result { Ok, Close, Back, Kind };
  static engine::Task<> Open(int guild);   // once its newest page has come

  void Renew(const std::vector<std::shared_ptr<GuildNotice>>& notices, int total, int offset);
  void ShowMembers(std::vector<GuildMember> members);
  void Visit(int user);                    // makes room for that club's page
  void OnButtonClickOk() { Leave(Result::Ok); }
  void OnButtonClickClose() { Leave(Result::Close); }
  void ClickButtonLogArrowLeft() { TurnTo(m_currentPage - 1); }
  void ClickButtonLogArrowRight() { TurnTo(m_currentPage + 1); }
  void OnClickMembers();                   // and back to the diary

  engine::Ref<UnionLogPanel> e_ObjActiveLogPanel;   // copied for each entry
  engine::Ref<GuildMemberPanel> member;             // and for each member
  engine::Ref<GuildAboutPanel> about;               // above the newest entries, and the members
  engine::Ref<engine::ScrollView> e_ScrollRect;
  engine::Ref<Page> e_ObjPageParent;
  engine::Ref<engine::Text> e_TextTitle;
  engine::Ref<Label> e_TextSubTitle, e_TextDateTitle, other_list;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void Leave(Result result);
  void TurnTo(int page);
  engine::Task<> FetchPage(int page);
  engine::Task<> FetchMembers();
  void BeginList(bool of_members);

  Guild guild_;
  bool shows_members_ = false;
  int m_currentPage = 0, m_totalCount = 0;          // from 0; of all entries
  PanelPool<UnionLogPanel> m_activeLogList;
  PanelPool<GuildMemberPanel> members_;
  engine::Task<> fetching_;
};

}  // namespace game
