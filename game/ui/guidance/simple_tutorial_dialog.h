#pragma once
// A guide: pictures with a text each, page by page.
#include "game/data/tables/guide_tables.h"
#include "game/ui/dialogs/dialog.h"

namespace engine { class RawImage; class Text; class Texture; }

namespace game {

class SimpleTutorialDialog : public Dialog {
 public:
  enum class Result { NONE = -1, OK, KIND };
  using Group = SimpleTutorial::Define::SimpleTutorialGroup;
  static SimpleTutorialDialog& Open(Group group, Callback callback);

  void Init(Group group);
  void Enter() override;         // a guide without pages ends at once
  void OnClickButtonNext();
  void OnClickButtonOK();

  engine::Ref<engine::GameObject> e_nextButton, e_okButton;
  engine::Ref<engine::RawImage> e_image;
  engine::Ref<engine::Text> e_text, e_pageText;
  void Describe(engine::Fields& fields) override;

 private:
  void OnFrame() override;
  void initPage();
  bool IsLast() const { return m_pageNum + 1 >= m_simpleTutorialsDataList.size(); }
  void setResult(Result result);

  Result m_result = Result::NONE;
  bool is_ended_ = false;
  std::vector<MasterRow<SimpleTutorialsData>> m_simpleTutorialsDataList;
  size_t m_pageNum = 0;
};

// Its picture, out of the bundle where this phone has that. None when neither has it.
std::shared_ptr<engine::Texture> LoadIcon(const SimpleTutorialsData& page);

}  // namespace game
