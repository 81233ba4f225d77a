#include "game/features.h"
#include "game/ui/widgets/assistant_image.h"

namespace game {

void JoinAssistant() {
  ask::assistant.chosen = AssistantImage::GetAssistantId;
  ask::assistant.choose = [](const UserData& club) { AssistantImage::SetAssistantId(club); };
}

}  // namespace game
