#include "game/data/tables/assistant_tables.h"

#include "game/data/string_format.h"

namespace game {

MASTER_TABLE(AssistantDataManager, .name = "assistants", .by_language = true)
MASTER_TABLE(AssistantTextsDataManager, .name = "assistant_texts", .by_language = true)

MasterRow<AssistantData> AssistantDataManager::GetFromItemId(int item_id) {
  return First([&](const AssistantData& assistant) { return assistant.item_id == item_id; });
}

void AssistantTextsData::AfterSetup() { text = Utility::WithLineBreaks(text); }

std::string AssistantTextsDataManager::GetMessage(std::string_view key, std::string_view message_type,
                                                  std::string_view base_type) {
  for (std::string_view voice : {message_type, base_type})
    if (auto found = First([&](const AssistantTextsData& text) {
          return text.text_key == key && text.message_type == voice;
        }))
      return found->text;
  return std::string(key);
}

}  // namespace game
