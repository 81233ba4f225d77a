#include "game/ui/dialogs/secretary_manager.h"

#include <algorithm>

#include "engine/core/quote.h"
#include "engine/loop.h"
#include "engine/ui/text.h"
#include "engine/ui/touch.h"
#include "game/app/back_button.h"
#include "game/data/tables/text_data_manager.h"
#include "game/platform/sound.h"
#include "game/save/utility.h"

namespace game {

COMPONENT(SecretaryManager, Dialog, eSecretaryText, eText, eButtonDown, eButtonUp, eWindowObj, e_edges, OnButtonClick)

// ---- letters

int SecretaryManager::MessageLetterCount() {
  const int rate = engine::Loop::FrameRate();
  if (rate < 1) return DEFAULT_CHARA_NUM_60FPS;
  return std::clamp(LETTER_COUNT_BASE_FPS / rate * DEFAULT_CHARA_NUM_60FPS, 2, 120);
}

// The mark of rich text that begins here, or nothing. A name within the words is a quote: marks in it are letters.
static std::string_view MarkAt(std::string_view text, bool is_quoted) {
  const std::string_view quote = is_quoted ? engine::kEndQuote : engine::kBeginQuote;
  if (text.starts_with(quote)) return quote;
  if (is_quoted) return {};
  for (std::string_view mark : {"<b>", "<i>", "</b>", "</i>", "</color>", "</size>"})
    if (text.starts_with(mark)) return mark;
  if (text.starts_with("<color=") || text.starts_with("<size=")) return text.substr(0, text.find('>') + 1);
  return {};
}
static std::string Closing(std::string_view mark) {
  if (mark == engine::kBeginQuote) return std::string(engine::kEndQuote);
  return "</" + std::string(mark.substr(1, mark.find_first_of("=>") - 1)) + ">";
}
std::string SecretaryManager::MessageTagCheck(const std::string& text, int count) {
  std::string shown;
  std::vector<std::string> open;
  std::string_view rest = text;
  while (!rest.empty() && count > 0) {
    std::string_view part = MarkAt(rest, !open.empty() && open.back() == engine::kEndQuote);
    if (part.empty()) part = rest.substr(0, Utility::LetterSize(rest)), --count;
    else if (part[1] != '/' && part != engine::kEndQuote) open.push_back(Closing(part));
    else if (!open.empty()) open.pop_back();
    shown += part;
    rest.remove_prefix(part.size());
  }
  for (; !open.empty(); open.pop_back()) shown += open.back();
  return shown;
}
static int CountLetters(std::string_view text) {
  int count = 0;
  for (bool is_quoted = false; !text.empty();) {
    const std::string_view mark = MarkAt(text, is_quoted);
    if (mark.empty()) ++count;
    is_quoted = mark.empty() ? is_quoted : mark == engine::kBeginQuote;
    text.remove_prefix(mark.empty() ? Utility::LetterSize(text) : mark.size());
  }
  return count;
}

// ---- pages

void SecretaryManager::SetMessage(const std::string& title, const std::string& message) {
  if (message.empty()) return;
  m_messagesArray.clear();
  for (size_t at = 0, end; at != message.npos; at = end == message.npos ? end : end + CODE_NEW_PAGE.size()) {
    end = message.find(CODE_NEW_PAGE, at);
    m_messagesArray.push_back(message.substr(at, end == message.npos ? end : end - at));
  }
  eSecretaryText->SetText(title);
  setPage(0);
}
// With a mark where each line ends, so that no word moves while the rest is still coming.
static std::string WithItsLines(const engine::Text& text) {
  std::string lines = text.text;
  const auto letters = text.Letters();
  for (size_t i = letters.size(); i-- > 1;)
    if (letters[i].line != letters[i - 1].line && text.text[letters[i - 1].begin] != '\n') lines.insert(letters[i].begin, "\n");
  return lines;
}
void SecretaryManager::setPage(int page) {
  m_page = page;
  m_step = STEP::WAIT;
  m_textCnt = 0;
  m_msgCharaNum = MessageLetterCount();
  m_messageStr = TextDataManager::HyphenationString(m_messagesArray[page], &eText->object(), false, false);
  eText->SetText(m_messageStr);
  eText->SetText(m_messageStr = WithItsLines(*eText));
  letters_ = CountLetters(m_messageStr);
  eWindowObj->SetSize({eWindowObj->placement().size.x, e_edges + eText->PreferredHeight(eText->object().RectSize().x)});
  eText->SetText("");
  eButtonDown->SetActive(m_isDownEnable || page + 1 < static_cast<int>(m_messagesArray.size()));
  eButtonUp->SetActive(page > 0);
}
void SecretaryManager::Complete() {
  m_textCnt = letters_ + 1;
  eText->SetText(m_messageStr);
}

void SecretaryManager::OnFrame() {
  if (!m_messagesArray.empty()) ShowMoreLetters();
  BackButtonManager::Instance().BackButtonProc(&object(), [this] { Close(); });
}
void SecretaryManager::ShowMoreLetters() {
  if (m_step == STEP::WAIT) {
    m_step = STEP::ONE_CHARA;
  } else if (m_step == STEP::ONE_CHARA) {
    if (!IsComplete()) m_textCnt += m_msgCharaNum;
    if (m_textCnt >= letters_) Complete(), m_step = STEP::ALL;
    else eText->SetText(MessageTagCheck(m_messageStr, m_textCnt));
  }
}

bool SecretaryManager::IsTurningBack() const {
  const auto touches = engine::Touches::Now();
  return !touches.empty() && touches[0].began && touches[0].pressed && touches[0].pressed->IsBelow(*eButtonUp);
}
void SecretaryManager::Close() {
  if (IsTurningBack()) return;
  if (!IsComplete() && !m_messagesArray.empty()) return Complete();
  Sound::PlayDecideSE();
  if (m_page + 1 < static_cast<int>(m_messagesArray.size())) return setPage(m_page + 1);
  Finish(0);
}
void SecretaryManager::OnButtonClick(ButtonType button) {
  const int page = m_page + (button == ButtonType::DOWN ? 1 : -1);
  if (page < 0 || page >= static_cast<int>(m_messagesArray.size())) return;
  Sound::PlayDecideSE();
  setPage(page);
}

}  // namespace game
