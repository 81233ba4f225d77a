#pragma once
// Every text that the game shows, by its key, in the present language.
//
//   price->SetText(Say("MSG_SHOP_T_PRICE", 300));   // say.h
#include "game/data/manager_base.h"

namespace engine { class GameObject; class Text; }

namespace game {

struct TextData : DataBasis {
  std::string id, text_key, text;
  FIELDS(id, text_key, text)
};

class TextDataManager : public ManagerBase<TextDataManager, TextData> {
 public:
  static constexpr std::string_view NAME_IN_APP = "text_resources_in_app";
  TextDataManager();

  // The game's own where the table has none; else the key itself. "\n" there is a line break, <utc>...</utc> a time here.
  static std::string Change(std::string_view key);

  // The same with its lines broken for that object.
  static std::string ChangeLanguage(std::string_view key, const engine::GameObject* object = nullptr) {
    return HyphenationString(Change(key), object, false, false);
  }

  // Breaks lines at the width of the object's text, in languages that need it; `is_help` leaves plain ASCII alone.
  // Empty when the object has no text.
  static std::string HyphenationString(const std::string& text, const engine::GameObject* object, bool always,
                                       bool is_help);
  static std::string HyphenationString(const std::string& text, const engine::Text& shown_in);

  static std::string getRankText(int first, int last);   // "1st to 3rd"

  void LocalSetup() override;   // the texts that ship with the game, in the present language
};

}  // namespace game
