#pragma once
// The colours of the seven rarities, C to S+: usual, dark and light ones. content/templates/Common/RaritySettings.xml
// has them.
//
//   name->SetColor(Rarity::RaritySettings::Instance().RankColors()[rarity_id - 1]);
#include <array>

#include "engine/core/math.h"
#include "engine/core/object.h"

namespace game::Rarity {

class RaritySettings : public engine::Component {
 public:
  using Colors = std::array<engine::Color, 7>;
  static RaritySettings& Instance();   // read on first use

  const Colors& RankColors() const { return m_colors; }
  const Colors& DarkRankColors() const { return m_darkRankColors; }
  const Colors& LightRankColors() const { return m_lightRankColors; }

  static constexpr engine::Color Rgb(int r, int g, int b) { return {r / 255.f, g / 255.f, b / 255.f, 1}; }
  engine::Color m_rankC = Rgb(44, 57, 199), m_rankB = Rgb(27, 150, 21), m_rankBPlus = Rgb(189, 31, 31),
                m_rankA = Rgb(170, 0, 123), m_rankAPlus = Rgb(144, 69, 0), m_rankS = Rgb(128, 128, 128),
                m_rankSPlus = Rgb(193, 138, 0);
  engine::Color m_darkRankC = m_rankC, m_darkRankB = m_rankB, m_darkRankBPlus = m_rankBPlus, m_darkRankA = m_rankA,
                m_darkRankAPlus = m_rankAPlus, m_darkRankS = m_rankS, m_darkRankSPlus = m_rankSPlus;
  engine::Color m_lightRankC = m_rankC, m_lightRankB = m_rankB, m_lightRankBPlus = m_rankBPlus, m_lightRankA = m_rankA,
                m_lightRankAPlus = m_rankAPlus, m_lightRankS = m_rankS, m_lightRankSPlus = m_rankSPlus;
  void Describe(engine::Fields& fields) override;

 private:
  void OnCreate() override;
  static inline engine::Ref<RaritySettings> s_instance;
  Colors m_colors, m_darkRankColors, m_lightRankColors;
};

}  // namespace game::Rarity
