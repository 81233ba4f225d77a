#pragma once
// Clubs of everywhere, as their players write them.
#include <string>
#include <vector>

namespace testing_support {

struct Written {
  const char *language, *club;
};
inline const std::vector<Written> kClubs{
    {"ar-EG", "القاهرة الزرقاء"}, {"fa-IR", "ستارگان تهران"}, {"he-IL", "כוכבי הים"},      {"th-TH", "ที่บ้านดอนเมือง"},
    {"hi-IN", "मुंबई के सितारे"},     {"el-GR", "Αστέρια Ύδρας"}, {"uk-UA", "Їжаки Києва"},   {"ru-RU", "Быстрые утки"},
    {"ja-JP", "浜辺ワンダラーズ"}, {"ko-KR", "푸른별"},          {"zh-TW", "海風足球會"},     {"ka-GE", "ვარსკვლავი"},
    {"vi-VN", "Ngôi Sao Đỏ"},      {"tr-TR", "Yıldız Işığı"},    {"pl-PL", "Żółte Kaczki"},   {"bn-BD", "নীল তারা"}};

}  // namespace testing_support
