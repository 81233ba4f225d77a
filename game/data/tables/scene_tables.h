#pragma once
// Which tables must be current before a scene opens. Whoever opens it asks the server for the versions of these and
// refreshes what differs (GameTotalDataManager::SetupAll).
#include <array>
#include <string>
#include <vector>

#include "game/data/manager_base.h"
#include "game/data/scene_name.h"

namespace game {

using TableNames = std::vector<std::string>;
std::vector<MasterVersion> VersionsHeld(const TableNames& tables);   // same order

struct SceneDefine {
  // By the scene's number (SceneName), as scene_list.h says; empty for a scene that needs no check.
  static const std::array<TableNames, SCENE_NAME_MAX> m_MasterCheckList;

  static const TableNames& GetCupSceneMasterCheckList();
  static const TableNames& GetDailyTrainingSceneMasterCheckList();
  static const TableNames& GetFormationSceneMasterCheckList();
  static const TableNames& GetPlayerListSceneMasterCheckList();
  static const TableNames& GetScoutSceneMasterCheckList();
  static const TableNames& GetItemShopSceneMasterCheckList();
  static const TableNames& GetOtherSceneMasterCheckList();
  static const TableNames& GetCareerSceneMasterCheckList();
  static const TableNames& GetItemSceneMasterCheckList();

  static std::vector<MasterVersion> GetCupSceneMasterVersions() { return VersionsHeld(GetCupSceneMasterCheckList()); }
  static std::vector<MasterVersion> GetDailyTrainingSceneMasterVersions() {
    return VersionsHeld(GetDailyTrainingSceneMasterCheckList());
  }
  static std::vector<MasterVersion> GetFormationSceneMasterVersions() {
    return VersionsHeld(GetFormationSceneMasterCheckList());
  }
  static std::vector<MasterVersion> GetPlayerListSceneMasterVersions() {
    return VersionsHeld(GetPlayerListSceneMasterCheckList());
  }
  static std::vector<MasterVersion> GetScoutSceneMasterVersions() {
    return VersionsHeld(GetScoutSceneMasterCheckList());
  }
  static std::vector<MasterVersion> GetItemShopSceneMasterVersions() {
    return VersionsHeld(GetItemShopSceneMasterCheckList());
  }
  static std::vector<MasterVersion> GetOtherSceneMasterVersions() {
    return VersionsHeld(GetOtherSceneMasterCheckList());
  }
  static std::vector<MasterVersion> GetCareerSceneMasterVersions() {
    return VersionsHeld(GetCareerSceneMasterCheckList());
  }
  static std::vector<MasterVersion> GetItemSceneMasterVersions() { return VersionsHeld(GetItemSceneMasterCheckList()); }
  static std::vector<MasterVersion> GetMessageStartDailyTrainingMasterVersions();   // for its start request
};

struct OtherMasterDefine {   // the same for what is no scene of its own
  enum MASTER_NAME { CLUB_INFORMATION };
  static const std::array<TableNames, 1> m_MasterCheckList;
  static const TableNames& GetClubInformationSceneMasterCheckList();
  static std::vector<MasterVersion> GetClubInformationSceneMasterVersions() {
    return VersionsHeld(GetClubInformationSceneMasterCheckList());
  }
};

}  // namespace game
