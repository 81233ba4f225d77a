#pragma once
// The strip above a tournament screen: tabs, a button for the page that explains, and which tournament this is, each as the
// screen wants it. Its template is Pvp/Header.
//
//   header->SetTabInfo({"Open", "Signed up"});
//   header->ChangeMode(Header::TAB | Header::TIMER, {this, [this](int tab, auto done) { Show(tab), done(); }});
#include <string>

#include "engine/core/callback.h"
#include "engine/core/stream.h"

namespace engine { class Text; }

namespace game {

class PeriodView;
class SwitcherBehaviour;
class SwitcherToggle;

class PvpHeaderUiPresenter : public engine::Component {
 public:
  enum EUiMode { NONE = 0, EXPLANATION = 1, TAB = 2, TIMER = 4, LEAGUE_INFO = 8 };
  // Nothing else can be pressed until `done` is called.
  using ChangeTab = engine::Callback<void(int tab, engine::Callback<void()> done)>;

  void ChangeMode(int modes, ChangeTab change_tab = {});   // NONE leaves what is shown
  void SetTabInfo(const std::vector<std::string>& texts);
  void SetLeagueInfo(const std::string& name, const std::string& start, const std::string& end);   // UTC
  void SetButtonText(const std::string& text);
  engine::Stream<>& OnClickExplanationAsObservable() { return explained_; }
  void OnClickExplanation() { explained_.Emit(); }

  engine::Ref<SwitcherBehaviour> e_switcherBehaviour;   // its tags are the modes' names, one after the other: "TABTIMER"
  engine::Ref<engine::Text> e_explanationButtonText, e_leagueNameText;
  std::vector<engine::Ref<SwitcherToggle>> e_tabInfos;
  engine::Ref<PeriodView> e_leaguePeriodView;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  void onTabChange(int tab);
  ChangeTab m_changeTabEvent;
  int tab_ = 0;   // the chosen one
  engine::Stream<> explained_;
};

}  // namespace game
