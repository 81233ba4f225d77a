/*
 * Checks how JSON from a server becomes records, single values and text again. A record lists its
 * members in FIELDS, and JsonHelper goes through that list in both directions, then calls
 * AfterSetup when it has filled a record. FromJson reports a failure by returning false,
 * JsonToObject by throwing; JsonUtility fetches single members from parsed JSON or straight from a
 * text, with rules of its own for conversions.
 */
#include "game/save/json_helper.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

namespace game {
namespace {

enum class Foot { None, Left, Right };
struct Award {
  int type = 0;
  std::string name;
  FIELDS(type, name)
};
// Has a member of each kind the reader treats differently: plain, optional, allowed to be absent,
// nested, in a list, and left out of JSON altogether.
struct Footballer {
  int id = 0;
  uint64_t key = 0;
  bool captain = false;
  double speed = 0;
  Foot foot = Foot::None;
  std::string name, nickname = "-";
  std::optional<int> number;
  std::vector<Award> awards;
  std::vector<std::string> words;
  Award best;
  int level = 7;
  // Runs after the fields are filled, so the id of 5 gives level 10 instead of the default 7.
  void AfterSetup() { level = id * 2; }
  FIELDS(id, key, captain, speed, foot, name, engine::MayLack(nickname), number, awards, words, best,
         engine::NotInJson(level))
};
// The key is the largest 64-bit value, which would lose digits if it passed through a double. The
// null award, the numbers among the words and the unknown member "more" must all be accepted.
const char kWhole[] = R"({"id":5,"key":18446744073709551615,"captain":true,"speed":1.5,"foot":2,"name":"Finn",
    "nickname":"F","number":null,"awards":[{"type":1,"name":"Cup"},null],"words":["a",2,1.5,true],
    "best":{"type":3,"name":null},"more":1})";

TEST(ServerJson, FillsARecordAndItsHook) {
  Footballer f;
  ASSERT_TRUE(JsonHelper::FromText(kWhole, f));
  EXPECT_EQ(f.key, 18446744073709551615u);
  // The 2 in the JSON is taken as the enumerator's number.
  EXPECT_EQ(f.foot, Foot::Right);
  EXPECT_FALSE(f.number);
  EXPECT_EQ(f.awards.size(), 2u);
  EXPECT_EQ(f.words, (std::vector<std::string>{"a", "2", "1.5", "true"}));
  EXPECT_EQ(f.level, 10);
  // What was null comes back as a default: the second award is written with type 0 and an empty
  // name. The level is absent, as is the unknown member.
  EXPECT_EQ(JsonHelper::ToJson(f).dump(),
            R"({"id":5,"key":18446744073709551615,"captain":true,"speed":1.5,"foot":2,"name":"Finn",)"
            R"("nickname":"F","number":null,"awards":[{"type":1,"name":"Cup"},{"type":0,"name":""}],)"
            R"("words":["a","2","1.5","true"],"best":{"type":3,"name":""}})");
}

// Each case changes one member of a good record. Null is accepted for an int, a text, a list or a
// record, but not for the uint64_t or the bool. An optional may be null but not missing; with
// MayLack it is the other way round for a wrong value: only absence is forgiven. 3000000000 fails
// because it is beyond the range of an int.
TEST(ServerJson, RefusesARecordWithOneWrongField) {
  struct {
    const char* field;
    const char* value;   // none: the field is missing
    bool good;
  } const cases[] = {
      {"id", "null", true},       {"id", "2.5", true},          {"id", "true", true},      {"id", "\"5\"", false},
      {"id", "3000000000", false}, {"id", nullptr, false},      {"key", "-1", false},      {"key", "null", false},
      {"captain", "null", false}, {"captain", "0", true},       {"name", "null", true},    {"name", "5", false},
      {"nickname", nullptr, true}, {"nickname", "5", false},    {"number", "7", true},     {"number", nullptr, false},
      {"awards", "null", true},   {"awards", "{}", false},      {"awards", "[5]", false},
      {"awards", "[{\"type\":1}]", false},
      {"best", "null", true},     {"best", "[]", false},        {"best", "{}", false},     {"words", "[null]", true},
  };
  for (auto& test : cases) {
    Json object = Json::parse(kWhole);
    if (test.value) object[test.field] = Json::parse(test.value);
    else object.erase(test.field);
    Footballer f;
    EXPECT_EQ(JsonHelper::FromJson(object, f), test.good)
        << test.field << ": " << (test.value ? test.value : "missing");
    // The name itself is good in nearly all of these cases, so an empty one shows that a failed
    // read leaves no half-filled record behind.
    if (!test.good) EXPECT_EQ(f.name, "");
  }
  Json object = Json::parse(kWhole);
  object["best"].erase("name");
  try {
    JsonHelper::JsonToObject<Footballer>(object);
    FAIL();
  } catch (const std::runtime_error& e) {
    // The message names the record and the member at fault, here the inner Award and not the
    // Footballer around it.
    EXPECT_STREQ(e.what(), "JsonToObject: fail get data name=Award.name type=text");
  }
}

TEST(ServerJson, GivesSingleMembers) {
  const Json object = Json::parse(
      R"({"two":2.5,"four":3.5,"text":"x","list":["1",2],"award":{"type":1,"name":"Cup"},"null":null})");
  int number = 9;
  EXPECT_TRUE(JsonUtility::GetData(object, "two", number));
  // Halves go to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4.
  EXPECT_EQ(number, 2);
  EXPECT_TRUE(JsonUtility::GetData(object, "four", number));
  EXPECT_EQ(number, 4);
  EXPECT_FALSE(JsonUtility::GetData(object, "text", number));
  // A failed read sets the number to 0 and doesn't keep the 4 from before.
  EXPECT_EQ(number, 0);
  EXPECT_FALSE(JsonUtility::GetData(Json(), "two", number));
  std::vector<int> list;
  EXPECT_TRUE(JsonUtility::GetData(object, "list", list));
  // The text "1" counts as a number here, whereas a record's int refuses "5" in quotes.
  EXPECT_EQ(list, (std::vector{1, 2}));
  Award award;
  EXPECT_TRUE(JsonHelper::FromJson(object, award, "award"));
  EXPECT_EQ(award.name, "Cup");
  EXPECT_FALSE(JsonHelper::FromJson(object, award, "prize"));
  // A member that is null still counts as present.
  EXPECT_TRUE(JsonUtility::IsKeyData(object, "null"));
  EXPECT_FALSE(JsonUtility::IsKeyData(Json::parse("[1]"), "null"));
}

TEST(ServerJson, GivesSingleMembersOfAText) {
  const char* json = R"({"count":"12","id":1099511627776,"name":"Finn","none":null})";
  EXPECT_EQ(JsonUtility::getIntValue(json, "count"), 12);
  EXPECT_EQ(JsonUtility::getLongValue(json, "id"), 1ll << 40);
  EXPECT_EQ(JsonUtility::getStringValue(json, "name"), "Finn");
  // In turn: too large for an int, no number, null and missing.
  for (const char* key : {"id", "name", "none", "gone"})
    EXPECT_THROW(JsonUtility::getIntValue(json, key), std::runtime_error) << key;
  // Valid JSON, but no object in which a key could be looked up.
  EXPECT_THROW(JsonUtility::getIntValue("12", "count"), std::runtime_error);
}

}  // namespace
}  // namespace game
