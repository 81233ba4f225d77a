#include "game/ui/profile/rarity_settings.h"

#include "engine/scene/templates.h"
#include "game/platform/singleton.h"

namespace game::Rarity {

COMPONENT(RaritySettings, engine::Component, m_rankC, m_rankB, m_rankBPlus, m_rankA, m_rankAPlus, m_rankS, m_rankSPlus,
          m_darkRankC, m_darkRankB, m_darkRankBPlus, m_darkRankA, m_darkRankAPlus, m_darkRankS, m_darkRankSPlus,
          m_lightRankC, m_lightRankB, m_lightRankBPlus, m_lightRankA, m_lightRankAPlus, m_lightRankS, m_lightRankSPlus)

RaritySettings& RaritySettings::Instance() {
  if (!s_instance)
    s_instance = engine::Create<RaritySettings>("Common/RaritySettings", &CommonObject::Instance().object());
  return *s_instance;
}
void RaritySettings::OnCreate() {
  m_colors = {m_rankC, m_rankB, m_rankBPlus, m_rankA, m_rankAPlus, m_rankS, m_rankSPlus};
  m_darkRankColors = {m_darkRankC,     m_darkRankB, m_darkRankBPlus, m_darkRankA,
                      m_darkRankAPlus, m_darkRankS, m_darkRankSPlus};
  m_lightRankColors = {m_lightRankC,     m_lightRankB, m_lightRankBPlus, m_lightRankA,
                       m_lightRankAPlus, m_lightRankS, m_lightRankSPlus};
}

}  // namespace game::Rarity
