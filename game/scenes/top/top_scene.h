#pragma once
// The home screen: the club's own ground, and the ways to everything else. With each visit it looks what is new, takes
// the bonus of the day, and shows one of the club's starters.
#include <string>

#include "engine/core/step.h"
#include "game/app/scene_base.h"
#include "game/session/uniform_textures.h"

namespace engine { class Text; }

namespace game {

class CountBadge;
class HomeGuide;
class StarPlayer;
class TopBannerManager;
class TopBodyButton;
namespace Mission { class MissionWindowUiPresenter; }
struct LoginBonuses;
struct OwnedFootballerData;

class TopScene : public SceneBaseInMenuCommon {
 public:
  static TopScene* Instance() { return m_instance.Get(); }   // none before the first visit
  // A page that has just closed asks for the training menu, or for a moment's peace.
  static inline bool mTraningOpen = false, mAchievementOpen = false;

  void Refresh();                    // looks anew what waits for the player
  void ReceiveLoginBonus();          // logs in once more, which stamps the day

  // What the screen's buttons call.
  void OnButtonClickLoginBonus();
  void OnButtonClickMissions();
  void OnButtonClickNotices();
  void OnButtonClickNews();
  void OnButtonClickHelp();
  void OpenSchedule();
  void OpenEvent();
  void ClickPvEModeButton();
  void ClickPvPModeButton();
  void ClickPvP1DayButton();
  void ClickTeamButton();
  void ClickGachaButton();
  void OnClickLocked();

  engine::Ref<engine::Text> e_teamPower, e_bonusText, e_missionText, e_noticeText;
  engine::Ref<CountBadge> e_bonusBadge, e_missionBadge, e_noticeBadge;
  engine::Ref<engine::GameObject> e_locked;    // over all of it, until the first match is over
  engine::Ref<StarPlayer> e_star;
  engine::Ref<HomeGuide> e_guide;
  engine::Ref<TopBannerManager> e_banners;
  engine::Ref<TopBodyButton> e_ways;
  void Describe(engine::Fields& fields) override;
  // All that is new has been asked for, and today's bonus and news have been shown.
  bool HasLookedAround() const { return m_state == State::TOP && !greeting_.running(); }

 private:
  enum class State { UPDATE_BADGE, LOGIN_BONUS, GET_ITEM_STACK, SCENE_PRE_LOAD, MEMBER_IMAGE_RELOAD, TOP };
  void OnCreate() override;
  void OnEnable() override;
  void OnStart() override;
  void OnFrame() override;
  void init() override;
  void afterInit() override;
  void exit() override;

  int UpdateMaxTeamPower();      // the highest of all decks so far
  engine::Step<> LookAround();
  engine::Step<bool> AskForBadges();   // false: it hasn't been told
  engine::Step<> LogInForBonus();
  engine::Step<> FetchItems();
  engine::Step<> CountNotices();
  engine::Step<> CountRewards();       // of missions, once all have come
  void CountMissions();
  engine::Step<> ShowStar();
  void DressStar();
  engine::Task<> ShowLoginBonus(bool is_first_launch);
  engine::Task<> ShowNews();
  void CountDays(const std::vector<LoginBonuses>& all);
  void ShowClub();
  void OpenWebPage(const char* type, const char* title, const char* other_button, bool is_event);
  void PressBack();
  bool IsCovered() const;

  static inline engine::Ref<TopScene> m_instance;
  int m_MaxTeamPower = 0;
  State m_state = State::UPDATE_BADGE;
  std::shared_ptr<OwnedFootballerData> star_;   // who holds the scarf; none: he hasn't come yet
  UniformImage kit_;             // the club's, as he wears it
  engine::Step<> looking_, logging_in_;
  engine::Task<> greeting_;
  int64_t looked_in_half_hour_ = 0;   // since 1970
  bool has_asked_for_rooms_ = false;  // in which friends talk
  engine::Task<> one_day_;
  engine::Ref<Mission::MissionWindowUiPresenter> missions_;   // while it is open
  std::string m_cached_club_name;
  int m_cached_emblem = 0;
};

}  // namespace game
