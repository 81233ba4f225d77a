#pragma once
// The club's two names, in fields that the player may write into. What he has written is checked and saved as soon as he
// has finished; what the server refuses is taken back.
#include <string>

#include "engine/core/step.h"

namespace engine { class InputField; }

namespace game {

struct ClubChanges;

// The text that tells why no club may be called so; none: it may.
const char* WhyNoClubName(std::string name);

class UserClubPresenter : public engine::Component {
 public:
  void Show();                       // the names as they are, but for a field that is being edited
  void InputClubNameOnEndEdit();
  void InputChatNameOnEndEdit();

  engine::Ref<engine::InputField> e_clubName, e_shortClubName;
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  engine::Step<> Save(ClubChanges changes);
};

}  // namespace game
