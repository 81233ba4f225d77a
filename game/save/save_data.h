#pragma once
// What this device remembers of the game: settings, marks, and the versions of what was downloaded.
//
//   SaveDataManager::Data().m_EnableBgm = false;
//   SaveDataManager::Save();
#include <array>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/field_list.h"
#include "game/save/common_param.h"
#include "game/save/settings_of_screens.h"

namespace game {

// Seconds since 1970, UTC; 0: never. Files hold the form that other versions of the game read.
struct SavedTime {
  int64_t seconds = 0;
  std::string ToText() const;
  static bool FromText(std::string_view text, SavedTime& into);
};
// Numbers that files hold as one text, "[1,2,3]".
struct SavedNumbers {
  std::vector<int> list;
  std::string ToText() const;
  static bool FromText(std::string_view text, SavedNumbers& into);
};

struct QuillCommonLibYoungProtectData {
  static constexpr int VERSION = 1;
  std::string age, adate, pagree, pdate;
  FIELDS(age, adate, pagree, pdate)
};

// The names and the order of the fields are those of the file. Arrays have a fixed length: what an older file lacks
// keeps its default, what it has beyond is dropped.
struct SaveData {
  static constexpr int VERSION = 3, CAREER_INFO_NUM = 10;
  static constexpr int kNoLanguage = 19;
  enum SECRETARY_MSG {
    CUP_OPENING, UNION_BELONG, UNION_OPENING, TRAINING_CAMPAIGN, ACHIEVEMENT_NOT_CLEAR, SECRETARY_MSG_MAX
  };
  enum TUTORIAL_CUP_SCORE { WIN, DRAW, LOSE, GOAL_DIFF, TUTORIAL_CUP_SCORE_MAX };
  enum FOOTER_MENUS { GAME, TRAINING, TEAM, SCOUT, COMMUNITY, FOOTER_MENUS_NUM };

  struct CareerClearInfo {
    int id = 0;   // the area; 0: a free place
    std::string date_str;
    bool is_clear_1 = false;
    FIELDS(id, date_str, is_clear_1)
  };
  struct MasterVersion {
    std::string key;
    int version = 0;
    FIELDS(key, version)
  };
  struct CareerNewLeague {
    int m_AreaId = 0;
    std::vector<int> m_LeagueIds;
    FIELDS(m_AreaId, m_LeagueIds)
  };
  struct YoungProtect {   // what a minor may spend
    static constexpr int YOUNG_AGE = 20;
    bool mHasAgeConfirm = false, mHasParentConfirm = false, mIsAdault = false;
    int mAgeYear = 0, mAgeMonth = 0;
    QuillCommonLibYoungProtectData mQuillCommonLib;
    FIELDS(mHasAgeConfirm, mHasParentConfirm, mIsAdault, mAgeYear, mAgeMonth, mQuillCommonLib)
    void SetBirth(int year, int month, int age, const std::string& today);   // today as "yyyyMMdd"
    void SetParentAgree(bool agree, const std::string& today);
  };

  int m_Version = VERSION;
  bool m_EnableBgm = true, m_SeEnable = true;
  std::string m_TwitterAccessToken, m_TwitterAccount, m_TwitterPassword;   // these five are never set
  std::string m_FacebookAccount, m_FacebookPassword;
  bool m_MakeUserData = false, m_FirstBootKpiSaved = false;
  int m_TutorialAssetBundleVersion = 0;
  int m_FrameRate = CommonParam::DEFAULT_FRAME_RATE, m_Resolution = CommonParam::NORMAL_SPEC;
  int m_LocalNotificationFlag = 0, m_LocalNotificationStartHour = 0, m_LocalNotificationStartMinute = 0;
  int m_LocalNotificationEndHour = 0, m_LocalNotificationEndMinute = 0, m_NotificationAgreement = 0;
  std::vector<int64_t> m_abroadEndList;
  std::string m_WebViewUrls;
  int m_languageID = kNoLanguage, m_oldLanguageID = 0;   // SetLanguage sets both
  bool m_ChangeLanguage = false;
  SavedNumbers m_strAssetbundleVer, m_strAssetbundleId;   // side by side
  int m_AgreementDataVersion = -1;
  int career_select_type = 0, career_select_normal_area = 0, career_select_event_area = 0;
  int m_Challenge_cup_main_deck_num = 0, m_Cup_main_deck_num = 0, m_Regulation_cup_main_deck_num = 0;
  int m_Regist_deck_num_cup_schedule_id = 0;
  PlayerSort::SettingData m_PlayerSortSettingFormation, m_PlayerSortSettingClubHouse, m_PlayerSortSettingPlayerList;
  PlayerSort::SettingData m_PlayerSortSettingSellList, m_PlayerSortSettingIndividualTraining;
  PlayerSort::SettingData m_PlayerSortSettingRental, m_PlayerSortSettingTrade;
  int m_GuildId = 0;
  std::string m_GuildName, m_FiredGuildName;
  int m_EntryCupType = 0, m_EntryTargetScheduleValue = 0, m_CupLastPhaseId = 0;
  bool m_IsLostEntryCup = false;
  std::string m_UnionLastPlayed, m_ArenaLastPlayed, m_CareerLastPlayed, m_DailyTrainingLastPlayed;
  std::array<CareerClearInfo, CAREER_INFO_NUM> m_CareerClearData;
  std::array<std::string, SECRETARY_MSG_MAX> m_SecretaryNaviLastViewed;
  std::string m_EventAreaLastPlayed, m_DailTrainingLastVisited, m_EntireTrainingLastVisited;
  std::string m_IndividualTraininLastVisited, m_AbroadLastVisited;
  bool m_DispFormationExplain = true;
  TutorialData::EventData m_TutorialEventData;
  std::array<int, TUTORIAL_CUP_SCORE_MAX> m_TutorialCupScore{};
  bool m_CampaignAssetUpdate = true, m_IsCampaignSecretary = true;
  bool first_boot_saved = false, first_packboot_saved = false;
  std::string m_LonelinessGroupRoomId;
  int division_id = 0, region_id = 0, nationality_id = 0, m_HometownId = 0;
  std::array<int, FOOTER_MENUS_NUM> m_FooterMenu{};
  bool m_LoginCupNotice = false, m_ScoutUseTicket = true, m_IsExternalAchievementLogin = false;
  SavedTime m_MedalTradeLastOpenedUtcTimeStr, m_ExchangeTicketLastOpenedUtcTimeStr;
  std::vector<MasterVersion> m_saveMasterVersions;   // other threads set them too: SaveDataManager::GetMasterVersion
  std::vector<int> m_displayedCampaignScheduleIds;
  std::vector<CareerNewLeague> m_CareerNewLeages;
  YoungProtect mYoungProtect;
  int m_SentMaxTeamPower = 0;
  int64_t mLastDailyResetTime = 0;
  std::vector<int> mHideNewsIdList, mReadNewsIdList, mPlayedPvp1DayIds;
  ReviewRequestData m_ReviewRequestData;
  std::vector<int> mSeenPvpPlacings;   // tournaments whose end the player has been told
  UntoldMatch m_UntoldMatch;
  ToldStage m_ToldStage;
  std::string m_KeptTrainings;         // that the server hasn't got yet, as JSON; empty: none
  FIELDS(m_Version, m_EnableBgm, m_SeEnable, m_TwitterAccessToken, m_TwitterAccount, m_TwitterPassword,
         m_FacebookAccount, m_FacebookPassword, m_MakeUserData, m_FirstBootKpiSaved, m_TutorialAssetBundleVersion,
         m_FrameRate, m_Resolution, m_LocalNotificationFlag, m_LocalNotificationStartHour,
         m_LocalNotificationStartMinute, m_LocalNotificationEndHour, m_LocalNotificationEndMinute,
         m_NotificationAgreement, m_abroadEndList, m_WebViewUrls, m_languageID, m_oldLanguageID, m_ChangeLanguage,
         m_strAssetbundleVer, m_strAssetbundleId, m_AgreementDataVersion, career_select_type, career_select_normal_area,
         career_select_event_area, m_Challenge_cup_main_deck_num, m_Cup_main_deck_num, m_Regulation_cup_main_deck_num,
         m_Regist_deck_num_cup_schedule_id, m_PlayerSortSettingFormation, m_PlayerSortSettingClubHouse,
         m_PlayerSortSettingPlayerList, m_PlayerSortSettingSellList, m_PlayerSortSettingIndividualTraining,
         m_PlayerSortSettingRental, m_PlayerSortSettingTrade, m_GuildId, m_GuildName, m_FiredGuildName, m_EntryCupType,
         m_EntryTargetScheduleValue, m_CupLastPhaseId, m_IsLostEntryCup, m_UnionLastPlayed, m_ArenaLastPlayed,
         m_CareerLastPlayed, m_DailyTrainingLastPlayed, m_CareerClearData, m_SecretaryNaviLastViewed,
         m_EventAreaLastPlayed, m_DailTrainingLastVisited, m_EntireTrainingLastVisited, m_IndividualTraininLastVisited,
         m_AbroadLastVisited, m_DispFormationExplain, m_TutorialEventData, m_TutorialCupScore, m_CampaignAssetUpdate,
         m_IsCampaignSecretary, first_boot_saved, first_packboot_saved, m_LonelinessGroupRoomId, division_id, region_id,
         nationality_id, m_HometownId, m_FooterMenu, m_LoginCupNotice, m_ScoutUseTicket, m_IsExternalAchievementLogin,
         m_MedalTradeLastOpenedUtcTimeStr, m_ExchangeTicketLastOpenedUtcTimeStr, m_saveMasterVersions,
         m_displayedCampaignScheduleIds, m_CareerNewLeages, mYoungProtect, m_SentMaxTeamPower, mLastDailyResetTime,
         mHideNewsIdList, mReadNewsIdList, mPlayedPvp1DayIds, m_ReviewRequestData, mSeenPvpPlacings, m_UntoldMatch,
         m_ToldStage, m_KeptTrainings)

  void SetLanguage(int id);   // remembers the one before
  void Clear();               // back to the defaults, but for what belongs to the device rather than to the club
  SaveData& InitialSetup() { return Clear(), *this; }
  void CreateUserInit();      // for a new club on this device: also keeps language, region, nationality and pictures
  std::string ToString() const;
};

// The one save of this process, in "game.sav". Belongs to the main thread, but for the versions of master tables.
struct SaveDataManager {
  static constexpr std::string_view SAVE_FILENAME = "game.sav";

  static SaveData& Data();   // the defaults until it was loaded
  static bool HasData();     // loaded or set
  static void SetData(SaveData data);
  static bool Save();        // false: the file is as it was
  // A missing file gives the defaults and true. False for one that can't be read: the data are then as they were.
  static bool Load();
  static void DeleteFile();  // and forgets the data
  // What applies the settings (sound, frame rate) after each load that found a file.
  static void ApplyWith(std::function<void(const SaveData&)> apply);

  // Versions of the master tables on this device, 0 without one. From any thread.
  static void SetMasterVersion(std::string_view table, int version);
  static int GetMasterVersion(std::string_view table);
  static void DropMasterVersionsUnless(const std::function<bool(std::string_view table)>& exists);

  static bool IsCampaignDisplayed(int schedule_id);
  static void SetCampaignDisplayed(int schedule_id);
  // Saves if it removed any.
  static void RemoveCampaignOutOfPeriod(const std::function<bool(int schedule_id)>& is_over);
  static std::vector<SaveData::CareerNewLeague>& CareerNewLeagueList() { return Data().m_CareerNewLeages; }
  // Marks an area as cleared or played. A new one takes a free place, or that of an area that is no longer open.
  static void SetCareerClearInfo(int area_id, bool cleared, const std::optional<std::string>& played_at,
                                 const std::function<bool(int area_id)>& is_open);

  // Versions of the asset bundles on this device, in two lists side by side.
  static std::string GetAssetbundleVersion() { return Data().m_strAssetbundleVer.ToText(); }
  static void SetupAssetbundle(std::string_view versions, std::string_view ids);   // JSON lists; others are empty
  static std::string GetAssetbundleId() { return Data().m_strAssetbundleId.ToText(); }
  static int GetBundleVersion(int id);                   // 0: none
  static bool UpdateBundleVersion(int id, int version);
  static void ClearBundleVersion();                      // back to those that ship with the game
  static int GetAssetBundleNum() { return int(Data().m_strAssetbundleVer.list.size()); }
  static int GetAssetBundleVersion(int index);           // -1 beyond the ends
  static int GetAssetBundleId(int index);
  static std::vector<int> GetDefaultAsset(std::string_view resource);       // values of a JSON object in the content
  static bool CheckDefaultAssetIds(const std::vector<std::string>& held);   // holds every id that ships with the game
};

}  // namespace game
