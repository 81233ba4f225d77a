#pragma once
// Which dialogs are open: one place for each kind, and a question by the name of each.
#include <array>

#include "game/ui/dialogs/dialog.h"

namespace game {

class DialogSlots {
 public:
  using CallType = DialogCallType;
  bool IsExist(CallType type) const { return static_cast<bool>(objectDialog.at(static_cast<int>(type))); }
  bool IsExistDialogAll() const {   // any but the login's and the list of news
    for (int i = 0; i < kKinds; ++i) {
      auto type = static_cast<CallType>(i);
      if (type != CallType::GrpcInitLogin && type != CallType::NewsList && IsExist(type)) return true;
    }
    return false;
  }

  bool IsExistSystemDialog() const { return IsExist(CallType::System); }
  bool IsExistAppliDialog() const { return IsExist(CallType::Appli); }
  bool IsExistBaseDialog() const { return IsExist(CallType::Base); }
  bool IsExistErrorDialog() const { return IsExist(CallType::Error); }
  bool IsExistWarningDialog() const { return IsExist(CallType::Warning); }
  bool IsExistSpecialBonusDialog() const { return IsExist(CallType::SpecialBonus); }
  bool IsExistNewsDialog() const { return IsExist(CallType::News); }
  bool IsExistSecretaryDialog() const { return IsExist(CallType::Secretary); }
  bool IsExistAwardDialog() const { return IsExist(CallType::Award); }
  bool IsExisLevelDialog() const { return IsExist(CallType::Level); }
  bool IsExistMissionAwardDialog() const { return IsExist(CallType::MissionAward); }
  bool IsExisItemDialog() const { return IsExist(CallType::Item); }
  bool IsExisSkillBallDialog() const { return IsExist(CallType::SkillBall); }
  bool IsExistItemListDialog() const { return IsExist(CallType::ItemList); }
  bool IsExistShopListDialog() const { return IsExist(CallType::ShopList); }
  bool IsExistMedalExchangeDialog() const { return IsExist(CallType::MedalExchange); }
  bool IsExistAchievementListDialog() const { return IsExist(CallType::AchievementList); }
  bool IsExistSecretaryWindowDialog() const { return IsExist(CallType::SecretaryWindow); }
  bool IsExistSelectWindowDialog() const { return IsExist(CallType::SelectWindow); }
  bool IsExistWebViewDialog() const { return IsExist(CallType::WebView); }
  bool IsExistDivisionDialog() const { return IsExist(CallType::Division); }
  bool IsExistItemBuyDialog() const { return IsExist(CallType::ItemBuy); }
  bool IsExistTrainingResultDialog() const { return IsExist(CallType::TrainingResult); }
  bool IsExistQzrCoinBuyDialog() const { return IsExist(CallType::QzrCoinBuy); }
  bool IsExistYoungProtectDialog() const { return IsExist(CallType::YoungProtect); }
  bool IsExistTicketExchangeDialog() const { return IsExist(CallType::ExchangeTicket); }
  bool IsExistSearchDialog() const { return IsExist(CallType::Search); }
  bool IsExistSimpleTutorialDialog() const { return IsExist(CallType::SimpleTutorial); }
  bool IsExistUnionLogWindow() const { return IsExist(CallType::UnionLogWindow); }
  bool IsExistFreeOfferReadingWindow() const { return IsExist(CallType::FreeOfferReadingWindow); }
  bool IsExistUnionInfoWindow() const { return IsExist(CallType::UnionInfoWindow); }
  bool IsExistUnionTrophyInfoWindow() const { return IsExist(CallType::UnionTrophyInfoWindow); }
  bool IsExistUnionInvitationWindow() const { return IsExist(CallType::UnionInvitationWindow); }
  bool IsExistUnionHumanResourceWindow() const { return IsExist(CallType::UnionHumanResourceWindow); }
  bool IsExistArenaMatchConfirmDialog() const { return IsExist(CallType::ArenaMatchConfirm); }
  bool IsExistArenaMatchOpponentConfirmDialog() const { return IsExist(CallType::ArenaMatchOpponentConfirm); }
  bool IsExistArenaMatchPoint() const { return IsExist(CallType::ArenaMatchPoint); }
  bool IsExistArenaRankingDetailDialog() const { return IsExist(CallType::ArenaRankingDetail); }
  bool IsExistArenaLeagueAwardListDialog() const { return IsExist(CallType::ArenaLeagueAwardList); }
  bool IsExistArenaOpponentSearchDialog() const { return IsExist(CallType::ArenaOpponentSearch); }
  bool IsExistArenaScoutMultiplePlayDialog() const { return IsExist(CallType::ArenaScoutMultiplePlay); }
  bool IsExistNoticesDialog() const { return IsExist(CallType::Notices); }
  bool IsExistChatDialog() const { return IsExist(CallType::Chat); }

  // The selection by where it stands: over other dialogs, or under them.
  bool IsExistSelectWindowUpDialog() const { return IsExistSelectWindowDialog() && m_isPriorityUp; }
  bool IsExistSelectWindowNormalDialog() const { return IsExistSelectWindowDialog() && !m_isPriorityUp; }

 protected:
  static constexpr int kKinds = static_cast<int>(CallType::Kind);
  std::array<engine::Ref<engine::GameObject>, kKinds> objectDialog;
  bool m_isPriorityUp = false;
};

}  // namespace game
