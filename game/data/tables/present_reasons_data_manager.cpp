/*
 * Turns the reason for a present into text to show, putting in line breaks before the tags are
 * resolved.
 */
#include "game/data/tables/present_reasons_data_manager.h"

#include "game/data/string_format.h"
#include "game/data/string_tag_analyzer.h"

namespace game {

MASTER_TABLE(PresentReasonsDataManager, .name = "present_reasons", .by_language = true)

std::string PresentReasonsDataManager::FormatText(int reason_id) {
  auto reason = Get(reason_id);
  // A known reason without text shows its number too.
  if (!reason || reason->text.empty()) return std::to_string(reason_id);
  return StringTagAnalyzer::TagAnalyze(Utility::WithLineBreaks(reason->text));
}

}  // namespace game
