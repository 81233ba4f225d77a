#pragma once
// Finds out by itself where a new player is from: the phone's country gives nationality and region. It stands in the
// title, hidden:
//
//   window->object().SetActive(true);
//   window->SetInit();
//   co_await Until([window] { return !window->object().active_self(); });
//   if (window->mResult == NationalityWindow::RESULT::CLOSE) ...
#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "game/data/tables/region_tables.h"

namespace game {

class NationalityWindow : public engine::Component {
 public:
  enum class RESULT { NONE, CLOSE, ERROR };
  static constexpr std::string_view OTHERS_REGION = "OT";   // for countries without a region
  RESULT mResult = RESULT::NONE;
  int mSelectNationalityID = 0;   // 0: none

  void SetInit() { mState = STATE::INIT; }
  void OnButtonClickOk();         // stores the choice, if there is one
  static void AddNationalList(std::string_view country_code, std::vector<int>& candidates);
  static std::vector<MasterRow<RegionData>> GetRegion(std::string_view country_code);
  void Describe(engine::Fields& fields) override;

 private:
  enum class STATE { INIT, WAIT, ERROR };
  void OnStart() override { SetInit(); }
  void OnFrame() override;
  void Init();
  void CallSelectNationality();
  void CheckErrorDialog();
  void Settle();

  std::string mDeviceCountry;
  STATE mState = STATE::INIT;
};

}  // namespace game
