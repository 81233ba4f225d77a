#pragma once
// Lets a new player choose the game's language: the phone's own is marked. It stands in the title, opens its list when
// it is first shown, and hides itself once the save has the choice.
#include "engine/core/component.h"

namespace game {

class Dialog;

class LanguageWindow : public engine::Component {
 public:
  void OnButtonClickOk();                            // stores the choice
  engine::Ref<engine::GameObject> e_canvasLanguage;  // hidden with it
  void Describe(engine::Fields& fields) override;

 private:
  void OnStart() override;
  void OpenList(std::string_view marked_code);
  void Hear(Dialog& list, int button);
  void AskToQuit();

  int m_selectLanguageID = 0;      // a DataBase::Language
  bool m_loadLanguage = false;     // the table of languages is here only for this
};

}  // namespace game
