#pragma once
// Short texts that pass through a strip, one after the other and round again. Each slides in, rests, and leaves to the
// left; one with an end also tells how much time is left.
//
//   telop->AllClear();
//   telop->AddType();        // the campaigns that run now
//   telop->startTelop(0);
#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"

namespace engine { class Text; }

namespace game {

class CampaignTelopScroll : public engine::Component {
 public:
  struct CampaignData {
    std::string mText;
    double mEndTime = 0;     // seconds since 1970, UTC
    bool mIsTime = false;    // off: without an end
  };
  void AddString(const std::string& text) { AddData({.mText = text}); }
  void AddData(const CampaignData& data) { mCampaignData.push_back(data); }
  void AddType(const std::optional<std::vector<int>>& types = {});   // the texts of campaigns that run; none: of all
  void AddType(const std::vector<std::string>& names);               // the same, by the names of game constants
  void AllClear();
  int Count() const { return static_cast<int>(mCampaignData.size()); }
  void startTelop(int index);
  bool IsTimeEnd(int index) const;

  engine::Ref<engine::Text> e_TelopText;
  engine::Ref<engine::GameObject> e_BgRect;       // what the text passes through
  float TELOP_MARGIN_OFFSET_END = 3, TELOP_WAIT_TIME = 1, TELOP_MOVE_WIDTH = 100, TELOP_SLIDE_IN_TIME = 0.3f;
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override { startTelop(m_index); }
  engine::Step<> PassOneByOne();
  engine::Step<> Pass();
  engine::Step<> RefreshTime();
  void ShowText();
  void PutAt(float x);
  std::vector<CampaignData> mCampaignData;
  int m_index = 0;
};

}  // namespace game
