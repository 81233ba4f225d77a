/*
 * Writes rows and single values into a Pack and reads them back, then checks the exact bytes of
 * one row, rows whose fields differ from those written, and damaged input. Values have to be read
 * in the order in which they were written, as one position moves through the bytes.
 */
#include "engine/core/pack.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

enum class Foot { None = -1, Left, Right };
struct Skill {
  int id = 0;
  std::string name;
  FIELDS(id, name)
};
struct Footballer : Skill {
  Foot foot = Foot::None;
  float speed = 0;
  double growth = 0;
  uint64_t key = 0;
  int64_t born = 0;
  bool captain = false;
  std::vector<Skill> skills;
  std::array<int, 3> years{};
  std::map<int, std::string> caps;
  FIELDS_AFTER(Skill, foot, speed, growth, key, born, captain, skills, years, caps)
};
struct LaterSkill {   // the same row after an update of the game
  std::string name;
  int level = 7;
  int id = 0;
  FIELDS(name, level, id)
};

TEST(Pack, GivesBackWhatWasWritten) {
  Footballer a;
  // The numbers need wide encodings: -70000 is below the 16-bit range, born is below the 32-bit
  // range, and key is the greatest uint64_t, which no int64_t holds.
  a.id = -70000;
  a.name = "Jürgen";
  a.foot = Foot::Right;
  a.speed = 1.5f;
  a.growth = 0.1;
  a.key = 18446744073709551615u;
  a.born = -6000000000;
  a.captain = true;
  // 70000 bytes are more than a 16-bit length can count (65535).
  a.skills = {{1, "x"}, {2, std::string(70000, 'y')}};
  a.years = {7, 800, -9};
  a.caps = {{-3, "b"}, {4, "c"}};
  Pack out;
  out.Write("Footballers");
  out.Write(2);
  out.Write(a);
  out.Write(std::string("end"));

  Pack in(out.Take());
  EXPECT_EQ(in.ReadText(), "Footballers");
  int count = 0;
  EXPECT_TRUE(in.Read(count));
  EXPECT_EQ(count, 2);
  Footballer b;
  ASSERT_TRUE(in.Read(b));
  EXPECT_EQ(b.id, a.id);
  EXPECT_EQ(b.name, a.name);
  EXPECT_EQ(b.foot, a.foot);
  EXPECT_EQ(b.speed, a.speed);
  EXPECT_EQ(b.growth, a.growth);
  EXPECT_EQ(b.key, a.key);
  EXPECT_EQ(b.born, a.born);
  EXPECT_EQ(b.captain, a.captain);
  EXPECT_EQ(b.skills[1].name, a.skills[1].name);
  EXPECT_EQ(b.years, a.years);
  EXPECT_EQ(b.caps, a.caps);
  EXPECT_EQ(in.ReadText(), "end");
  EXPECT_EQ(in.left(), 0u);
  EXPECT_FALSE(in.Read(count));
}

TEST(Pack, WritesTheCommonFormat) {
  Pack out;
  out.Write(Skill{5, "ab"});
  // The last literal is split because a hex escape takes in every hex digit after it, and a and b
  // are hex digits.
  EXPECT_EQ(out.bytes(), std::string("\x82\xa2id\x05\xa4name\xa2""ab"));
}

TEST(Pack, ReadsRowsOfAnotherVersion) {
  Pack out;
  out.Write(Skill{5, "pass"});
  // Fields are matched by name, not by place; level, which the bytes lack, keeps its 7.
  LaterSkill skill;
  ASSERT_TRUE(out.Read(skill));
  EXPECT_EQ(skill.id, 5);
  EXPECT_EQ(skill.name, "pass");
  EXPECT_EQ(skill.level, 7);
}

TEST(Pack, RefusesDamage) {
  Pack whole;
  whole.Write(std::vector<Skill>{{1, "x"}, {2, "y"}});
  for (size_t size = 0; size < whole.bytes().size(); ++size) {
    Pack cut(whole.bytes().substr(0, size));
    std::vector<Skill> skills;
    EXPECT_FALSE(cut.Read(skills)) << size;
  }
  for (std::string bytes : {std::string("\xdd\xff\xff\xff\xff\x01", 6), std::string("\xdb\xff\xff\xff\xffx", 6),
                            std::string(5000, '\x91'), std::string("\xc1")}) {
    std::vector<Skill> skills;
    // Read reports damage by returning false, ReadText by throwing. Each call gets a Pack of its
    // own and so starts at the first byte.
    EXPECT_FALSE(Pack(bytes).Read(skills));
    EXPECT_THROW(Pack(bytes).ReadText(), std::runtime_error);
  }
}

}  // namespace
}  // namespace engine
