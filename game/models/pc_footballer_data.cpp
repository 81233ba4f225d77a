#include "game/models/pc_footballer_data.h"

#include <numeric>

namespace game {

MASTER_TABLE(PcFootballerDataManager, .name = "pc_footballers", .by_language = true)

int PcFootballerData::AbilityData::Sum() const { return std::accumulate(m_abilities.begin(), m_abilities.end(), 0); }
std::optional<AbilityArray> PcFootballerData::AbilityData::CreateAbilities(const CommonFootballerData* record,
                                                                           bool keep) {
  if (!record) return std::nullopt;
  const AbilityArray abilities = record->GetAbilityArray();
  if (keep) m_abilities = abilities;
  return abilities;
}

std::vector<MasterRow<PcFootballerData>> PcFootballerDataManager::GetPcFootBallerListNftType(int nft_type) {
  return Where([=](auto& row) { return row.nft_type == nft_type; });
}

// Bytes in UTF-8: printable ASCII but for the blank, and U+FF66 to U+FF9F.
int PcFootballerDataManager::GetNameLength(std::string_view name) {
  int width = 0;
  for (size_t i = 0; i < name.size(); ++i) {
    const uint8_t byte = name[i];
    if ((byte & 0xC0) == 0x80) continue;   // within a character
    const std::string_view character = name.substr(i, 3);
    const bool is_narrow = (byte > ' ' && byte < 0x7F) || (character >= "\uFF66" && character <= "\uFF9F");
    width += byte >= 0xF0 ? 4 : is_narrow ? 1 : 2;   // 4: two units where texts are stored in 16 bits
  }
  return width;
}

}  // namespace game
