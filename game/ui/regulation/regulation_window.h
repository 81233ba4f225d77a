#pragma once
// What a tournament asks for and what happens on its pitch; and, on a second tab, who is in the line-up.
//
//   auto* window = engine::Create<RegulationWindow>("Regulation/Window", &object());
//   window->CallRegulationWindow(regulation, field_effect_group, {}, eleven);
#include <memory>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/object.h"
#include "game/team/pvp_regulation_data.h"

namespace engine { class ScrollView; class Text; class Toggle; }

namespace game {

class FootballerCard;
class RuleList;
struct OwnedFootballerData;

// Somebody in the line-up: his card, his name and where he comes from. A press opens his profile.
class RegulationFootballer : public engine::Component {
 public:
  void Setup(std::shared_ptr<const OwnedFootballerData> footballer);
  void OnClickProfile();
  engine::Ref<FootballerCard> card;
  engine::Ref<engine::Text> name_text, e_nationalityText;
  void Describe(engine::Fields& fields) override;

 private:
  std::shared_ptr<const OwnedFootballerData> m_playerData;
};

class RegulationWindow : public engine::Component {
 public:
  using CallbackFunc = engine::Callback<void()>;
  using Footballers = std::vector<std::shared_ptr<OwnedFootballerData>>;
  // `agreed` is called by OK alone. Without footballers there are no tabs.
  void CallRegulationWindow(const PvpRegulationData& regulation, int field_effect_group, CallbackFunc agreed,
                            const Footballers& footballers = {});
  void OnClickOk();
  void OnClickReturn();   // and the back key
  void Close();

  engine::Ref<RuleList> rules, field_effects;
  engine::Ref<engine::GameObject> e_tabRoot;
  engine::Ref<engine::Toggle> first_tab;
  engine::Ref<RegulationFootballer> footballer;   // what each cell is a copy of
  engine::Ref<engine::ScrollView> rules_scroll;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void ShowFootballers(const Footballers& footballers);
  CallbackFunc m_cbb;
  std::vector<engine::Ref<engine::GameObject>> cells_;
};

// Why a line-up can't play: a row for each rule that it breaks. Both ways out of it lead on.
class RegulationErrorUiPresenter : public engine::Component {
 public:
  using CallbackFunc = engine::Callback<void()>;
  void Setup(const std::vector<std::string>& errors, CallbackFunc closed);
  void OnClickReturn();
  void Close();
  engine::Ref<RuleList> rules;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  CallbackFunc m_cbb;
};

}  // namespace game
