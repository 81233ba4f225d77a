#include "game/ui/dialogs/language_window.h"

#include <algorithm>

#include "engine/loop.h"
#include "game/app/game_common_manager.h"
#include "game/data/say.h"
#include "game/data/tables/language_data_manager.h"
#include "game/data/tables/text_data_manager.h"
#include "game/save/save_data.h"
#include "game/ui/dialogs/dialog_manager.h"

namespace game {

COMPONENT(LanguageWindow, engine::Component, e_canvasLanguage)

void LanguageWindow::OnStart() {
  if (!LanguageDataManager::IsSetup()) {
    LanguageDataManager::Instance().LocalSetup();
    m_loadLanguage = true;
  }
  SaveData& save = SaveDataManager::Data();
  const GameCommonManager::SystemLanguageParam* language = &GameCommonManager::GetOsLanguageParam();
  save.m_languageID = language->m_saveLanguage;
  TextDataManager::Instance().LocalSetup();
  auto is_offered = [&language](auto& offered) { return offered->language_code == language->m_languageCode; };
  if (std::ranges::none_of(LanguageDataManager::MakeList(), is_offered))
    language = &GameCommonManager::DefaultLanguage();
  if (!TextDataManager::IsSetup()) {
    save.m_languageID = DataBase::EN;
    TextDataManager::Instance().LocalSetup();
  }
  OpenList(language->m_languageCode);
}

void LanguageWindow::OpenList(std::string_view marked_code) {
  static constexpr int kOtherwiseMarked = 2;
  auto languages = LanguageDataManager::MakeList();
  std::ranges::stable_sort(languages, {}, [](auto& language) { return language->seq; });
  std::vector<SelectWindowDialog::DataParam> entries;
  int marked = kOtherwiseMarked;
  for (auto& language : languages) {
    std::string code = language->language_code;
    if (code == marked_code) marked = entries.size();
    for (char& c : code) c = std::toupper(static_cast<unsigned char>(c));
    entries.push_back({language->id, language->name, Say("MSG_LANGUAGE_T_SELECTED_TITLE_" + code),
                       language->language_code});
  }
  DialogManager::Instance().CallSelectDialog(
      entries, marked, SelectWindowDialog::TitleType::Language, SelectWindowDialog::ButtonType::Ok,
      {this, [this](Dialog& list, int button) { Hear(list, button); }});
}

void LanguageWindow::Hear(Dialog& list, int button) {
  if (button == static_cast<int>(SelectWindowDialog::Result::Back)) return AskToQuit();
  m_selectLanguageID = static_cast<SelectWindowDialog&>(list).GetToggleId();
  OnButtonClickOk();
}
void LanguageWindow::AskToQuit() {
  const std::string question =
      Say("MSG_COMMON_D_CLOSE", Say("MSG_TITLE_01_01"));
  DialogManager::Instance().CallAppliDialogBase(question, BaseDialog::ButtonType::YesNo, [](Dialog&, int button) {
    if (button == static_cast<int>(BaseDialog::Result::Yes)) engine::Loop::Quit();
  });
}

void LanguageWindow::OnButtonClickOk() {
  SaveData& save = SaveDataManager::Data();
  if (m_selectLanguageID == 0) m_selectLanguageID = save.m_languageID;   // nothing was marked
  if (save.m_languageID != m_selectLanguageID) save.m_ChangeLanguage = true;
  save.m_languageID = m_selectLanguageID;
  SaveDataManager::Save();
  object().SetActive(false);
  if (e_canvasLanguage) e_canvasLanguage->SetActive(false);
  if (std::exchange(m_loadLanguage, false)) LanguageDataManager::Instance().Reset();
}

}  // namespace game
