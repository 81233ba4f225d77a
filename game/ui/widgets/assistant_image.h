#pragma once
// A picture of the club's assistant for the raw image beside it; and whose voice all texts have. In campaigns another one
// may stand in.
#include <memory>
#include <string_view>

#include "engine/core/object.h"

namespace engine { class Texture; }

namespace game {

struct UserData;

class AssistantImage : public engine::Component {
 public:
  static constexpr std::string_view RES_FOLDER = "Common/assistant1/";
  // Who speaks now, by the item of the assistant: the club's own, or the one whom a campaign lends. A region has its own,
  // before there is a club there. -1: none yet.
  static int GetAssistantId();
  static void SetAssistantId(const UserData& club, int region_id = 0);
  // Also that of another club. The same one again costs nothing. None for an item that is no assistant.
  static std::shared_ptr<engine::Texture> GetAssistantTexture(int item_id);

  void SetImage();
  void Describe(engine::Fields& fields) override;

 private:
  void OnEnable() override { SetImage(); }
  static int OnDuty();   // -1 as long as neither club nor region is known
  static inline int m_currentAssistantId = -1, m_loadedAssistantId = -1;
  static inline std::shared_ptr<engine::Texture> m_loadedAssistantTexture;
  int m_assistant_id = -1;
};

}  // namespace game
