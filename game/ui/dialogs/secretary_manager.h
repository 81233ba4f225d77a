#pragma once
// The navigator's dialog: the assistant speaks, letter by letter and page by page. A touch anywhere completes the page,
// the next one turns it, and the last one closes the dialog. An arrow leads back to what she has said before. DialogManager
// opens it.
#include <string>
#include <vector>

#include "game/ui/dialogs/dialog.h"

namespace engine { class Text; }

namespace game {

class SecretaryManager : public Dialog {
 public:
  static constexpr int DEFAULT_CHARA_NUM_60FPS = 2, DEFAULT_CHARA_NUM_30FPS = 4, LETTER_COUNT_BASE_FPS = 60;
  static constexpr std::string_view CODE_NEW_PAGE = "#%$p#";   // between the pages of a message
  enum class ButtonType { DOWN, UP };                          // the next page, or the one before

  void SetMessage(const std::string& title, const std::string& message);   // nothing happens without a message
  void SetIsDownEnable(bool on) { m_isDownEnable = on; }   // the mark of more pages is there also on the last one
  void Close() override;
  void OnButtonClick(ButtonType button);
  bool mIsDialog = false;                  // hosted by the dialog manager

  static int MessageLetterCount();         // that appear in a frame
  // The first letters of a text, its marks kept whole and not counted.
  static std::string MessageTagCheck(const std::string& text, int count);

  engine::Ref<engine::Text> eSecretaryText, eText;
  engine::Ref<engine::GameObject> eButtonDown, eButtonUp, eWindowObj;   // eWindowObj is as high as the page needs
  float e_edges = 152;                                       // above and below the text
  void Describe(engine::Fields& fields) override;

 protected:
  void OnFrame() override;

 private:
  enum class STEP { WAIT, ONE_CHARA, ALL };
  void setPage(int page);
  bool IsTurningBack() const;              // a finger has just gone down on the arrow
  void ShowMoreLetters();
  bool IsComplete() const { return m_textCnt > letters_; }
  void Complete();

  std::vector<std::string> m_messagesArray;
  std::string m_messageStr;                // the present page, with its line breaks
  int m_page = 0, m_textCnt = 0, letters_ = 0, m_msgCharaNum = DEFAULT_CHARA_NUM_60FPS;
  STEP m_step = STEP::WAIT;
  bool m_isDownEnable = false;
};

}  // namespace game
