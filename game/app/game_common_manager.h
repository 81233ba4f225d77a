#pragma once
// Small things that nearly every screen uses: pictures on objects, numbers and dates as players read them, and what
// they may type.
//
//   GameCommonManager::SetItemImage(&cell->object(), stack.item_id);
//   money->SetText(GameCommonManager::GetCommaString(club->game_point));
#include <concepts>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/math.h"
#include "game/data/award_item.h"

namespace engine { class GameObject; class Texture; }

namespace game {

enum class FootballerPositionType : int32_t;
enum class SceneName : int;
struct OwnedFootballerData;

class GameCommonManager {
 public:
  // ---- Pictures, by the names of sprites. False, and nothing changes, when there is no such picture or object. Nobody
  // releases them: those that are no longer shown go by themselves. What a phone gets in bundles needs a RawImage.
  struct Picture {
    std::string sprite;                         // of an Image
    std::shared_ptr<engine::Texture> texture;   // of a RawImage
  };
  static bool ChangeImage(engine::GameObject* obj, std::string_view sprite);
  static bool ChangeImage(engine::GameObject* obj, const Picture& texture);
  static void ImageDestroy(engine::GameObject* obj);   // a RawImage lets go of its texture
  static Picture GetTexture(const engine::GameObject* obj);

  static bool SetItemImage(engine::GameObject* obj, int itemId);
  static bool SetEmblemItemImage(engine::GameObject* obj, int itemId);   // without one, nothing is shown
  static bool SetGuildEmblemImage(engine::GameObject* obj, int guildItemId);   // without one, it is hidden
  static bool SetNationalityImage(engine::GameObject* obj, int nationalityId);
  static bool SetRarityShortImage(engine::GameObject* obj, int specialtyId);   // hides the object without a badge
  static bool SetRarityFullImage(engine::GameObject* obj, int specialtyId);
  static bool SetPositionImage(engine::GameObject* obj, FootballerPositionType position);
  static bool SetPositionImage(engine::GameObject* obj, int position);
  static bool SetRarityImage(engine::GameObject* obj, int rarityId);           // 1 to 7, as the next three
  static bool SetRarityBackgroundImage(engine::GameObject* obj, int rarityId);
  static bool SetRarityNameBackgroundImage(engine::GameObject* obj, int rarityId);
  static bool SetFormationRarityImage(engine::GameObject* obj, int rarityId);
  static bool SetRankingIconImage(engine::GameObject* obj, int ranking);
  static bool SetProtectButtonImage(engine::GameObject* obj, bool protect);
  static bool SetDivisionImage(engine::GameObject* obj, int division);         // and its name on the child "Text"

  // For lists: a screen keeps the cache, and each picture is read once.
  using TextureCache = std::map<int, Picture>;
  using Setter = std::function<bool(engine::GameObject*, int id)>;
  static bool SetImageByDict(TextureCache& cache, engine::GameObject* obj, int id, const Setter& setter);
  static bool SetItemImage(TextureCache& cache, engine::GameObject* obj, int id);
  static bool SetEmblemItemImage(TextureCache& cache, engine::GameObject* obj, int id);
  static bool SetNationalityImage(TextureCache& cache, engine::GameObject* obj, int id);
  static bool SetRarityShortImage(TextureCache& cache, engine::GameObject* obj, int id);
  static bool SetPositionImage(TextureCache& cache, engine::GameObject* obj, FootballerPositionType position);
  static bool SetRarityImage(TextureCache& cache, engine::GameObject* obj, int id);

  // ---- Words
  static std::string GetItemName(int itemId);                  // empty for an unknown item
  static bool SetItemName(engine::GameObject* obj, int itemId);
  static bool SetItemNumText(engine::GameObject* obj, int count);

  static std::string GetRankString(int rank) { return std::to_string(rank) + GetRankEndString(rank); }   // "22nd"
  static std::string GetRankEndString(int rank);
  static std::string GetCommaString(double number);            // cut to hundredths, not rounded
  template <std::integral T> static std::string GetCommaString(T number) { return Grouped(int64_t(number)); }
  static std::string GetSignedString(int number);               // "+5", "0", "−1,200": as tables show goal differences

  // Counters stop at what their place holds; some then say that there is more.
  enum class CounterType { MONEY, GAME_POINT, MEDAL, GUILD_POINT, RAID, NUM };
  struct CounterStopData {
    int mMax = 1;
    bool mOverMark = false;
  };
  static CounterStopData getCounterStopData(CounterType type);
  static std::string GetCounterString(CounterType type, int count);

  // Patterns for FormatDate.
  enum class YMDType { NORMAL, NOT_YEAR, ADD_DAY_OF_WEEK, NUM };
  static std::string GetYMD(YMDType type);
  static std::string GetHMS(bool without_seconds);
  static std::string GetYMDHMS() { return GetYMD(YMDType::NORMAL) + " " + GetHMS(false); }
  static std::string GetAmPm();
  static std::string GetElapsedHMS();
  static std::string Get24HMS();
  // A time of the tables, in UTC, as this device's clock shows it: "3 May 18:00". Empty when it is no time.
  static std::string GetPeriod(std::string_view dateText);

  static constexpr engine::Color TRAINING_TEXT_COLOR_WHITE{1, 1, 1, 1}, TRAINING_TEXT_COLOR_RED{1, 0, 0, 1};
  static constexpr engine::Color TRAINING_TEXT_COLOR_YELLOW{1, 0.94509804f, 0, 1}, SKILL_TEXT_COLOR_CYAN{0, 1, 1, 1};
  static constexpr int PVP_RANKING_RANGE = 100;

  // ---- What players type
  static bool IsStringWordCheck(std::string_view text);        // more than blanks, or dashes, or dots
  // As it may be sent: on one line, without characters that need four bytes, and cut to `length` wide characters, of
  // which plain Latin ones are half; `isByte`: to `length` Latin ones.
  static std::string ConvertNameString(std::string_view name, int length, bool isByte);
  static std::string ConvertClubNameString(std::string_view name);
  static std::string ConvertFootballerNameString(std::string_view name);
  static std::string ConvertDialogInputString(std::string_view text, int length) {
    return ConvertNameString(text, length, false);
  }
  static std::string ConvertChatCommentString(std::string_view text, int length) {
    return ConvertNameString(text, length, false);
  }
  static std::string ConvertChatNameString(std::string_view name);   // three letters: "Tea Urn" is TEA

  // Pages of the assistant's window, in one text.
  static std::string StringPageConcat(const std::vector<std::string>& texts);
  static std::string SecretaryMessageConcat(const std::vector<std::string>& keys);   // in the assistant's own words

  // ---- Rules
  static bool IsCanTrade(const OwnedFootballerData* footballer);
  static bool IsCanTrade(bool canTrade, int rarityId);
  // What the player sees and gets of an award in his region.
  static int GetSubsutituteID(int targetType, int targetValue);
  static AwardItem GetSubsutituteAwardItem(const AwardItem& award);

  // ---- The app
  static void SetFrameRate(int rate);
  // The player's own rate where the game moves fast, a saving one elsewhere.
  static void SetFrameRateScene(SceneName scene);

  struct SystemLanguageParam {
    std::string_view m_language;       // as the phone calls it
    int m_saveLanguage;                // a DataBase::Language
    std::string_view m_languageCode;   // as our files call it
  };
  static const SystemLanguageParam& GetOsLanguageParam();   // English for those that the game does not speak
  static const SystemLanguageParam& DefaultLanguage();
  static bool OpenUpdateURL();                              // the game's page in the store; false: nothing opens it

 private:
  static std::string Grouped(int64_t number);
};

}  // namespace game
