#pragma once
// Those who speak to the player, each in a voice of their own.
#include "game/data/manager_base.h"

namespace game {

struct AssistantData : DataBasis {
  int id = 0, item_id = 0;
  std::string message_base_type, message_type;   // the voice, and what stands in for it
  std::string name, image;
  int assetbundle_no = 0;                        // 0: the picture ships with the game
  FIELDS(id, item_id, message_base_type, message_type, name, image, assetbundle_no)
};
class AssistantDataManager : public ManagerBase<AssistantDataManager, AssistantData> {
 public:
  AssistantDataManager();
  static MasterRow<AssistantData> GetFromItemId(int item_id);
};

struct AssistantTextsData : DataBasis {
  int id = 0;
  std::string text_key, message_type, text;
  FIELDS(id, text_key, message_type, text)
  void AfterSetup();
};
class AssistantTextsDataManager : public ManagerBase<AssistantTextsDataManager, AssistantTextsData> {
 public:
  AssistantTextsDataManager();
  // In the voice, or else in the base voice; the key itself when neither has it.
  static std::string GetMessage(std::string_view key, std::string_view message_type, std::string_view base_type);
};

}  // namespace game
