#pragma once
// What helps the player along: tips while something is loaded, the help pages, and guides in pictures.
#include "game/data/manager_base.h"
#include "game/data/tables/tutorial_define.h"

namespace game {

struct TipsData : DataBasisOsTypeRegionGroup {
  enum class TipsType { Normal, Quation, Answer };   // an answer belongs to the question before it
  int id = 0, tips_type = 0;                         // tips_type: a bit for each category it fits
  TipsType tips_qa_type = TipsType::Normal;
  int seq = 0;                                       // its place; below 1: anywhere
  std::string text_key;
  FIELDS_AFTER(DataBasisOsTypeRegionGroup, id, tips_type, tips_qa_type, seq, text_key)
};
class TipsDataManager : public ManagerBase<TipsDataManager, TipsData> {
 public:
  TipsDataManager();
  // Those of some categories: first the placed ones, then the others as they are drawn.
  static std::vector<MasterRow<TipsData>> GetDataRandomList(int categories);
  // The text's key of one to show after the tip `previous`: the answer to that, or another one. Empty, and -1, when
  // none fits.
  static std::string GetDataRandom(int previous, int& id, int categories);
};

struct HelpDefine {
  static constexpr int LARGE_CATEGORY = 1, MIDDLE_CATEGORY = 2, SMALL_CATEGORY = 3;
  static constexpr std::string_view TEMPLATE_PATH = "Scene/Help/";
  enum class HelpID {
    NONE, TOP, MATCH, TRAINING, TEAM, INVENTORY, GACHA, OTHERS,   // the chapters; NONE: all of them
    LINE_UP = 41, FOOTBALLERS = 42, BONUS_POINTS = 119            // pages that screens open
  };
};

struct HelpMenuData : DataBasisOsTypeRegionGroup {
  int id = 0, help_scale_type = 0;   // a level of HelpDefine
  int parent_help_menu_id = 0;       // 0: none
  std::string text;
  int seq = 0;
  FIELDS_AFTER(DataBasisOsTypeRegionGroup, id, help_scale_type, parent_help_menu_id, text, seq)
};
// Answers only with the entries for this player.
class HelpMenuDataManager : public ManagerBase<HelpMenuDataManager, HelpMenuData> {
 public:
  HelpMenuDataManager();
  static std::vector<MasterRow<HelpMenuData>> AllDataToArray();
  static MasterRow<HelpMenuData> GetData(int id);
  static std::vector<MasterRow<HelpMenuData>> GetSubMenuList(int parent_id);
};

// One block of a help page.
struct HelpTextData : DataBasis {
  enum class TYPE { NONE, TEXT, IMAGE, SPACE };
  int id = 0, help_menu_id = 0;
  TYPE type = TYPE::NONE;
  std::string text, image;
  int assetbundle_no = 0, space = 0;   // space: how many empty lines
  FIELDS(id, help_menu_id, type, text, image, assetbundle_no, space)
};
class HelpTextDataManager : public ManagerBase<HelpTextDataManager, HelpTextData> {
 public:
  HelpTextDataManager();
  static std::vector<MasterRow<HelpTextData>> GetHelpTextDataList(int menu_id);
};

// One page of a guide.
struct SimpleTutorialsData : DataBasis {
  static constexpr std::string_view BUNDLE_FILE_NAME = "simple_tutorials_image{0}";
  int id = 0;
  SimpleTutorial::Define::SimpleTutorialGroup group{};
  int seq = 0;
  std::string image;
  int assetbundle_no = 0;
  std::string text;
  FIELDS(id, group, seq, image, assetbundle_no, text)
  void AfterSetup();
};
class SimpleTutorialsDataManager : public ManagerBase<SimpleTutorialsDataManager, SimpleTutorialsData> {
 public:
  SimpleTutorialsDataManager();
  static std::vector<MasterRow<SimpleTutorialsData>> GetSimpleTutorialsDataGroup(
      SimpleTutorial::Define::SimpleTutorialGroup group);   // in their order
};

}  // namespace game
