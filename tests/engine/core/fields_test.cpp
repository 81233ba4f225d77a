#include "engine/core/fields.h"

#include <gtest/gtest.h>

#include "engine/core/json.h"
#include "engine/core/math.h"

namespace engine {

enum class Foot { None = -1, Left = 0, Right = 1, Both = 5 };
struct Skill {
  int id = 0;
  std::string name;
  FIELDS(id, name)
};
struct Footballer : Skill {
  Foot foot = Foot::None;
  double speed = 0;
  uint8_t shirt = 0;
  uint64_t key = 0;
  std::vector<Skill> skills;
  std::array<int, 3> years{};
  std::map<std::string, int> goals;
  FIELDS_AFTER(Skill, foot, speed, shirt, key, skills, years, goals)
};

TEST(Fields, GoThroughJsonAndBack) {
  Footballer a;
  a.id = 3;
  a.name = "A \"B\"";
  a.foot = Foot::Both;
  a.speed = 1.5;
  a.key = 18446744073709551615u;
  a.skills = {{1, "x"}, {2, "y"}};
  a.years = {7, 8, -9};
  a.goals["cup"] = 4;
  EXPECT_EQ(ToJson(a), R"({"id":3,"name":"A \"B\"","foot":5,"speed":1.5,"shirt":0,"key":18446744073709551615,)"
                       R"("skills":[{"id":1,"name":"x"},{"id":2,"name":"y"}],"years":[7,8,-9],"goals":{"cup":4}})");
  Footballer b;
  ASSERT_TRUE(FromJson(ToJson(a), b));
  EXPECT_EQ(ToJson(b), ToJson(a));
}

TEST(Fields, ComeFromNoJsonThatIsDeeperThanAnythingOfUse) {
  const auto nested = [](int levels) {
    return "{\"name\":\"" + std::string(100, '[') + "\\\"[\",\"other\":" + std::string(levels - 1, '[') + std::string(levels - 1, ']') + "}";
  };
  Skill skill;
  EXPECT_TRUE(FromJson(nested(64), skill));
  EXPECT_EQ(skill.name.size(), 102u) << "brackets in a text are none";
  for (const std::string& deep : {nested(65), nested(1'000'000), "{\"name\":" + std::string(1'000'000, '[')})
    EXPECT_FALSE(FromJson(deep, skill));
  EXPECT_TRUE(FromJson("{\"a\":[[]],\"b\":" + std::string("[") + std::string(200, ' ') + "[],[],[]]}", skill)) << "beside one another";
}

TEST(Fields, KeepWhatAnOddTextLacksOrGetsWrong) {
  Footballer a;
  a.id = 3;
  a.skills.resize(1);
  EXPECT_TRUE(FromJson(R"({"id":null,"name":5,"skills":null,"speed":"fast","shirt":300,"years":[1,2,3,4],"other":1})", a));
  EXPECT_EQ(a.id, 3);
  EXPECT_EQ(a.name, "5");
  EXPECT_EQ(a.skills.size(), 1u);
  EXPECT_EQ(a.speed, 0);
  EXPECT_EQ(a.shirt, 0);
  EXPECT_EQ(a.years[2], 3);
  for (const char* huge : {R"({"id":1e99})", R"({"id":18446744073709551615})"}) {
    EXPECT_TRUE(FromJson(huge, a));
    EXPECT_EQ(a.id, 3) << huge;
  }
  EXPECT_FALSE(FromJson("{\"id\":", a));
}

TEST(Fields, ReadAndWriteText) {
  Foot foot{};
  EXPECT_TRUE(ReadText(foot, "Both"));
  EXPECT_EQ(foot, Foot::Both);
  EXPECT_EQ(EnumName(foot), "Both");
  EXPECT_EQ(EnumNames<Foot>().size(), 4u);
  EXPECT_FALSE(ReadText(foot, "Third"));
  uint8_t small = 0;
  EXPECT_TRUE(ReadText(small, "255"));
  EXPECT_FALSE(ReadText(small, "256"));
  Vec2 size;
  EXPECT_TRUE(ReadText(size, "12 -3.5"));
  EXPECT_EQ(size, (Vec2{12, -3.5}));
  std::vector<int> list;
  EXPECT_TRUE(ReadText(list, "1 2 3"));
  EXPECT_EQ(WriteText(&list, ValueOf<std::vector<int>>()), "1 2 3");
}

struct Reply {
  std::string name;
  int id = 0;
  int speed = 0;   // another type: not copied
  FIELDS(name, id, speed)
};
TEST(Fields, CopyByNameAndType) {
  Reply reply{"Finn", 8, 9};
  Footballer a;
  CopyByName(&a, FieldsOf<Footballer>(), &reply, FieldsOf<Reply>());
  EXPECT_EQ(a.name, "Finn");
  EXPECT_EQ(a.id, 8);
  EXPECT_EQ(a.speed, 0);
}

}  // namespace engine
