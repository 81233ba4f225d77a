#pragma once
// The base of every dialog that the dialog manager hosts. It stands on the back-key stack from its first frame on,
// reports the button that ended it, and goes, unless somebody clears its close mark.
#include "engine/core/component.h"

namespace game {

// What kinds of dialogs there are. One of each kind is open at a time.
enum class DialogCallType {
  System, Appli, Base, Error, Warning, SpecialBonus, News, Secretary, Award, Level, MissionAward, Item, SkillBall,
  ItemList, ShopList, MedalExchange, AchievementList, SecretaryWindow, SelectWindow, WebView, Division, ItemBuy,
  TrainingResult, QzrCoinBuy, YoungProtect, ExchangeTicket, Search, SimpleTutorial, UnionLogWindow,
  FreeOfferReadingWindow, UnionInfoWindow, UnionTrophyInfoWindow, UnionInvitationWindow, UnionHumanResourceWindow,
  ArenaMatchConfirm, ArenaMatchOpponentConfirm, ArenaMatchPoint, ArenaRankingDetail, ArenaLeagueAwardList,
  ArenaOpponentSearch, ArenaScoutMultiplePlay, GrpcInitLogin, Notices, NewsList, Chat, Kind
};

// Where dialogs stand. Later ones lie in front, but for the error's, which lies above all.
enum class DialogCanvas { Dialog, Error, BackDialog, Secretary, SkillDialog, TutorialSkip, Back2Dialog };

class Dialog : public engine::Component {
 public:
  // With the number of the button; each class of dialogs numbers its own.
  using Callback = engine::Callback<void(Dialog& dialog, int button)>;

  void SetCallback(Callback callback) { m_callback = std::move(callback); }
  void SetClose(bool closes) { mIsClose = closes; }   // off: it stays open after it has reported
  bool GetClose() const { return mIsClose; }
  DialogCallType call_type() const { return m_callType; }
  void SetCallType(DialogCallType type) { m_callType = type; }

  virtual void Enter() {}   // right after it was put into its slot
  virtual void Close() {}   // asked of the navigator's dialogs at each touch: the next page, or the end
  void Describe(engine::Fields& fields) override;

 protected:
  void OnStart() override;   // overriding classes call it first
  void OnDestroy() override;
  void Finish(int result);   // reports, then destroys the dialog if it is still marked

 private:
  Callback m_callback;
  DialogCallType m_callType = DialogCallType::System;
  bool mIsClose = true;
};

}  // namespace game
