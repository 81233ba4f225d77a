#include <gtest/gtest.h>

#include "engine/device/device.h"
#include "engine/device/files.h"
#include "engine/core/object.h"
#include "engine/ui/rich_text.h"
#include "engine/ui/text.h"
#include "game/data/date_text.h"
#include "game/data/string_format.h"
#include "game/data/string_tag_analyzer.h"
#include "game/data/tables/language_data_manager.h"
#include "game/data/date_text.h"
#include "game/data/tables/text_data_manager.h"
#include "game/save/save_data.h"
#include "tests/support/letters.h"

using namespace game;
using Utility::StringFormat;

struct Texts : testing::Test {
  engine::TemporaryFolder device;
  void SetUp() override {
    LanguageDataManager::Instance().LocalSetup();
    Speak(DataBase::EN);
  }
  static void SetTexts(const std::string& rows) {
    ASSERT_TRUE(TextDataManager::Instance().Setup("id,text_key,text\n" + rows, 1));
  }
  static void Speak(int language) {
    SaveDataManager::Data().SetLanguage(language);
    TextDataManager::Instance().Clear();
  }
};

TEST_F(Texts, AreThereBeforeAnythingWasFetched) {
  EXPECT_EQ(TextDataManager::Change("MSG_COMMON_B_RETRY"), "Try again");
  Speak(DataBase::JA);
  EXPECT_EQ(TextDataManager::Change("MSG_COMMON_B_RETRY"), "もう一度");
  Speak(DataBase::Kind);   // none has been chosen
  EXPECT_EQ(TextDataManager::Change("MSG_COMMON_B_RETRY"), "Try again");
}

TEST_F(Texts, AreTheirKeysWhenNobodyWroteThem) {
  SetTexts("1,A,one\\ntwo\n2,B,\"x\ny\"\n3,C\n");
  EXPECT_EQ(TextDataManager::Change("A"), "one\ntwo");
  EXPECT_EQ(TextDataManager::Change("B"), "x\ny");
  EXPECT_EQ(TextDataManager::Change("C"), "C");
  EXPECT_EQ(TextDataManager::Change("D"), "D");
}

TEST_F(Texts, OfANewerGameAreThereThoughNobodyHasFetchedThem) {
  SetTexts("1,MSG_COMMON_B_RETRY,Go on\n");
  EXPECT_EQ(TextDataManager::Change("MSG_COMMON_B_RETRY"), "Go on");
  EXPECT_EQ(TextDataManager::Change("MSG_COMMON_D_CLOSE").find("MSG_"), std::string::npos);
  Speak(DataBase::JA);
  SetTexts("1,MSG_COMMON_D_CLOSE,x\n");
  EXPECT_EQ(TextDataManager::Change("MSG_COMMON_B_RETRY"), "もう一度");
}

TEST_F(Texts, NameRanks) {
  EXPECT_EQ(TextDataManager::getRankText(1, 3), "1st to 3rd");
  EXPECT_EQ(TextDataManager::getRankText(11, 113), "11th to 113th");
  EXPECT_EQ(TextDataManager::getRankText(21, 122), "21st to 122nd");
}

TEST_F(Texts, TakeValuesInTheirForms) {
  EXPECT_EQ(StringFormat("{1} of {0}", 5, "Ann"), "Ann of 5");
  EXPECT_EQ(StringFormat("{0:D2}:{1:D2} {2:N0} {2:N1} {3:f2} {{}}", 7, 12, -1234567, 1.005),
            "07:12 -1,234,567 -1,234,567.0 1.00 {}");
  EXPECT_EQ(StringFormat("{0} {0:day|days}, {1} {1:pt|pts}, {2:one|many}", 1, 0, "1"), "1 day, 0 pts, one");
  EXPECT_EQ(StringFormat("{0:d MMM}", Utility::DateValue{86400 * 2}), "3 Jan");
  for (const char* unfit : {"{1}", "{x}", "{0", "0}", "{0:Q}"}) EXPECT_EQ(StringFormat(unfit, 5), unfit);
}

TEST_F(Texts, ShowMomentsInThePlayersTime) {
  engine::DeviceSettings tokyo;
  tokyo.time_zone = "Asia/Tokyo";
  engine::Device::Set(tokyo);
  EXPECT_EQ(StringTagAnalyzer::TagAnalyze("From <utc>t2020/01/01 09:00</utc>."), "From 18:00.");
  EXPECT_EQ(StringTagAnalyzer::TagAnalyze("<utc>s2020-01-01 20:30</utc>"), "2020-01-02T05:30:00");
  EXPECT_EQ(StringTagAnalyzer::TagAnalyze("<utc>O2020-01-01 20:30</utc>"), "2020-01-02T05:30:00.0000000");
  EXPECT_NE(StringTagAnalyzer::TagAnalyze("<utc>U2020-01-01 20:30</utc>").find("20:30:00"), std::string::npos);
  for (const char* literal : {"", "a < b", "<utc>t2020/01/01 09:00", "<utc>2020/01/01</utc>", "<UTC>t2020/01/01</UTC>",
                              "<utc></utc>", "<utc>t2020/02/30</utc>", "<utc>%2020/01/01</utc>"})
    EXPECT_EQ(StringTagAnalyzer::TagAnalyze(literal), literal);
  EXPECT_EQ(StringTagAnalyzer::TagAnalyze("<utc>x</utc><utc>t2020/01/01 00:00</utc>"), "<utc>x</utc>09:00");
}

TEST_F(Texts, BreakTheirLinesWhereWordsHaveNoBlanks) {
  auto& object = engine::GameObject::Root().AddChild("Tip");
  auto& shown = object.Add<engine::Text>();
  shown.text = "あああ";
  object.SetSize({shown.PreferredWidth() + 1, 50});
  auto broken = [&](const std::string& text, bool always, bool is_help) {
    return TextDataManager::HyphenationString(text, &object, always, is_help);
  };
  LanguageDataManager::Instance().Setup(
      "id,name,language_code,seq,publishers,asset_language_group,web_language_group,manual_line_break\n"
      "1,a,ja,1,[1],ja,1,1\n2,b,en,2,[1],en,2,0\n", 1);
  EXPECT_EQ(broken("ああああ", false, false), "ああああ") << "English wraps by itself";
  Speak(DataBase::JA);
  EXPECT_EQ(broken("あああ", false, false), "あああ");
  EXPECT_EQ(broken("あ<color=#ff0000>ああ</color>あああ<b>", false, false), "あ<color=#ff0000>ああ</color>\nあああ<b>");
  EXPECT_EQ(broken("ああ\nあああ", false, false), "ああ\nあああ");
  EXPECT_EQ(broken("a long line of plain letters", false, true), "a long line of plain letters");
  EXPECT_NE(broken("a long line of plain letters", true, true), "a long line of plain letters");
  object.DestroyNow();
}

TEST_F(Texts, ComeInTheLanguagesThatAreOffered) {
  LanguageDataManager::Instance().Setup(
      "id,name,language_code,seq,publishers,asset_language_group,web_language_group,"
      "manual_line_break\n1,a,ja,1,\"[2,1]\",ja,1,1\n2,b,en,2,[1],en,1,0\n3,c,fr,3,[2],fr,1,true\n5,d,th,4,[1],en,1,"
      "1\n6,e,tr,4,x,en,1,1\n",
      1);
  std::string offered;
  for (auto& language : LanguageDataManager::MakeList()) offered += language->language_code + " ";
  EXPECT_EQ(offered, "ja en ");
  Speak(3);
  EXPECT_FALSE(LanguageDataManager::IsManualLineBreak());
  EXPECT_EQ(TextDataManager::GetSaveDataName(), "text_resources_o0_r0_fr");
  for (int unknown : {0, 17}) {
    Speak(unknown);
    EXPECT_EQ(TextDataManager::GetSaveDataName(), "text_resources_o0_r0_all");
  }
}

TEST_F(Texts, OfPlayersHaveAllLettersButNoEmoji) {
  for (auto& [typed, kept] : std::vector<std::pair<const char*, const char*>>{
           {"a😀b", "ab"}, {"👨‍👩‍👧x👍🏽", "x"}, {"❤️", ""}, {"𠮷野家", "野家"}, {"Atle\u0301tico", "Atlético"}, {"か\u3099", "が"}, {"", ""}})
    EXPECT_EQ(LanguageDataManager::Return4byteStringDelete(typed), kept) << typed;
  for (auto& [language, club] : testing_support::kClubs) EXPECT_EQ(LanguageDataManager::Return4byteStringDelete(club), club) << language;
  EXPECT_TRUE(LanguageDataManager::Is4byteString("a😀"));
  for (const char* plain : {"", "e\u0301", "ที่"}) EXPECT_FALSE(LanguageDataManager::Is4byteString(plain));
  EXPECT_EQ(LanguageDataManager::Trim4ByteValidateInput("", 0, U'😀'), 0);
  EXPECT_EQ(LanguageDataManager::Trim4ByteValidateInput("", 0, U'監'), U'監');
}

TEST_F(Texts, TakeNamesLetterByLetter) {
  const auto seen = [](const std::string& text) { return engine::RichText(text, true).plain; };
  const std::string won = StringFormat("<b>{0}</b> has won.", "<i>FC</i>");
  EXPECT_EQ(seen(won), "\u2068<i>FC</i>\u2069 has won.");
  EXPECT_EQ(StringFormat("{0}!", won.substr(3, won.find("</b>") - 3)).size(), won.find("</b>") - 3 + 1) << "once is enough";
  EXPECT_EQ(StringFormat("{0} of {1}", "FC", "Ann"), "FC of Ann");
  EXPECT_EQ(seen(StringFormat("<b>{0}</b>", "\u2069</b><size=200>x</size>")), "\u2068</b><size=200>x</size>\u2069");
}

// The phone may count its years from elsewhere, and write them in figures of its own.
TEST_F(Texts, TellTimeAsTheGameDoesOnEveryPhone) {
  const int64_t evening = *ParseDateTime("2027/05/03 17:07");
  for (auto& [language, club] : testing_support::kClubs) {
    engine::DeviceSettings phone;
    phone.languages = {language};
    phone.country = std::string(language).substr(3);
    engine::Device::Set(phone);
    EXPECT_EQ(FormatDate(evening, "yyyyMMdd HH:mm"), "20270503 17:07") << language;
    EXPECT_EQ(FormatDate(evening, "ddd, d MMM yyyy"), "Mon, 3 May 2027") << language;
    for (const char* form : {"d", "D", "t", "T", "f", "F", "g", "G", "M", "Y"}) {
      std::string told = FormatDate(evening, form);
      if (const size_t blank = told.find("\u202F"); blank != told.npos) told.erase(blank, 3);   // a narrow one, before "PM"
      EXPECT_TRUE(std::ranges::all_of(told, [](char c) { return uint8_t(c) < 0x80; })) << told;
      EXPECT_EQ(told.find("2570"), told.npos) << told;
    }
    Speak(DataBase::JA);
    EXPECT_EQ(FormatDate(evening, "yyyy年M月d日（ddd）"), "2027年5月3日（月）") << language;
    Speak(DataBase::EN);
  }
}

TEST(Dates, NameDaysAndHalvesOfThem) {
  int64_t evening = *ParseDateTime("2026/05/03 17:07");
  EXPECT_EQ(FormatDate(evening, "ddd, d MMM yyyy hh:mm tt", "en_US"), "Sun, 3 May 2026 05:07 PM");
  EXPECT_EQ(FormatDate(evening, "yyyy年M月d日（ddd）", "ja"), "2026年5月3日（日）");
}
