#include <gtest/gtest.h>

#include "game/data/csv_reader.h"
#include "game/data/master_record.h"
#include "game/data/table_formats.h"

using namespace game;

// Cells are joined with "|", rows with "/"; "none" when the text can't be read.
static std::string Read(const std::string& text) {
  auto grid = CsvReader::Analyze(text);
  if (!grid) return "none";
  std::string all;
  for (int row = 0; row < grid->rows(); ++row) {
    if (row) all += "/";
    for (int i = 0; i < grid->Width(row); ++i) all.append(i ? "|" : "").append(grid->At(row, i));
  }
  return all;
}

TEST(Csv, IsTheTablesOwnKind) {
  const std::pair<const char*, const char*> cases[] = {
      {"", ""},
      {"id,name\n1,a\n\n2,b\n", "id|name/1|a/2|b"},
      {"a,b,\na,,\n,\n", "a|b/a|/"},                      // the empty field after the last comma is dropped
      {"1,2,3\n4", "1|2|3/4"},
      {"\"x,y\",z", "x,y|z"},
      {"\"say \"\"no\"\"\",1", "say \"no\"|1"},
      {"ab\"c,d\"e", "abc,de"},                           // quotes open anywhere and text goes on behind them
      {"1,\"a\nb\",2", "1|a\nb|2"},
      {"1,\"a\n\nb\"", "1|a\n\nb"},
      {"a,\"b", "none"},
      {"a,b\r\nc", "a|b\r/c"},                            // lines end at the line feed alone
      {" a , b ", " a | b "},
      {"\xEF\xBB\xBFid", "id"},
  };
  for (auto& [text, cells] : cases) EXPECT_EQ(Read(text), cells) << text;
}

// All that follows a stray quote is one field. It takes no more memory than the text.
TEST(Csv, CopesWithAQuoteThatStaysOpen) {
  std::string many;
  for (int i = 0; i < 200'000; ++i) many += "x\n";
  EXPECT_EQ(Read("1,\"" + many), "none");
  EXPECT_EQ(Read("1,\"" + many + "\",2"), "1|" + many + "|2");
}

TEST(Csv, IsReadFromTheContent) {
  EXPECT_EQ(CsvReader::AnalyzeFromResource("tables/links.csv")->At(0, 0), "from_table");
  EXPECT_FALSE(CsvReader::AnalyzeFromResource("tables/none.csv"));
}

TEST(Csv, SkipsCommentsAndTrimsWhenAskedTo) {
  TextFieldParser parser(" a ; \" b;c \"\n#no\nd::e");
  parser.m_delimiters = {"::", ";"};
  parser.m_commentTokens = {"#"};
  parser.m_hasFieldsEnclosedInQuotes = true;
  EXPECT_EQ(parser.ReadFields(), (std::vector<std::string_view>{"a", "b;c"}));
  EXPECT_EQ(parser.ReadFields(), (std::vector<std::string_view>{"d", "e"}));
  EXPECT_TRUE(parser.EndOfData());
  EXPECT_THROW(parser.ReadFields(), MalformedLineException);
}

enum class Kind { Ball, Shirt };
struct Thing : DataBasis {
  int id = 0;
  std::string name;
  float weight = 0;
  bool sold = false;
  Kind kind = Kind::Ball;
  int64_t large = 0;
  std::string m_sign;         // derived, and kept in the cache
  int times = 0;              // neither
  FIELDS(id, name, weight, sold, kind, large, m_sign)
  void AfterSetup() { m_sign = name + "!", ++times; }
};

static std::shared_ptr<const Table> ReadThings(const std::string& text, TableFault& fault,
                                               const std::string& id = "id") {
  return ReadTable(text, RowTypeOf<Thing>(), {id}, fault);
}

TEST(Rows, AreFilledFromTheColumnsOfTheirNames) {
  TableFault fault;
  auto table = ReadThings(
      "name,id,weight,sold,kind,large,unknown\n@ no row\nball, 7 ,1.5,TRUE,3,-6000000000,x\nshirt,+8\n", fault);
  ASSERT_TRUE(table) << fault.text;
  MasterRows<Thing> rows(table);
  ASSERT_EQ(rows.size(), 2);
  EXPECT_EQ(table->Find("7"), 0);
  EXPECT_EQ(table->Find("9"), -1);
  EXPECT_EQ(rows[0].weight, 1.5f);
  EXPECT_TRUE(rows[0].sold);
  EXPECT_EQ(int(rows[0].kind), 3);
  EXPECT_EQ(rows[0].large, -6000000000);
  EXPECT_EQ(rows[1].id, 8);
  EXPECT_EQ(rows[1].weight, 0) << "missing cells keep their defaults";

  auto again = ReadCache(WriteCache(*table, 42), RowTypeOf<Thing>(), true);
  ASSERT_TRUE(again && again->table);
  EXPECT_EQ(again->version, 42);
  MasterRows<Thing> cached(again->table);
  EXPECT_EQ(cached[1].name, "shirt");
  EXPECT_EQ(cached[1].m_sign, "shirt!");
  EXPECT_EQ(cached[1].times, 1);
  EXPECT_FALSE(ReadCache(WriteCache(*table, 42), RowTypeOf<Thing>(), false)->table);
}

struct EarlierThing : DataBasis {
  int id = 0;
  std::string name, gone;
  FIELDS(id, name, gone)
};
TEST(Rows, AreFetchedAgainWhenAnUpdateOfTheGameReadsMoreColumns) {
  TableFault fault;
  auto earlier = ReadTable("id,name,gone\n1,a,b\n", RowTypeOf<EarlierThing>(), {}, fault);
  for (bool with_rows : {true, false})
    EXPECT_FALSE(ReadCache(WriteCache(*earlier, 42), RowTypeOf<Thing>(), with_rows)) << with_rows;
}

TEST(Rows, AreRefusedInNoTimeWhenAFileIsOneEndlessLine) {
  std::string text = "id";
  for (int i = 0; i < 200'000; ++i) text += ",c" + std::to_string(i);
  TableFault fault;
  const auto start = std::chrono::steady_clock::now();
  EXPECT_FALSE(ReadThings(text + "\n1\n", fault));
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10));
}

TEST(Rows, SayWhereATableIsWrong) {
  const std::string head = "id,name,weight,sold,kind,large\n";
  struct { std::string text; int line; std::string column, what; } cases[] = {
      {"id,name,weight,sold,kind\n1,a\n", 2, "large", "not found column-name=[large] in Thing"},
      {head + "1,a\n\nabc,b\n", 4, "id", "fail set source=[abc]"},
      {head + "1,a\n1,b\n", 3, "id", "exist idnt=[1]"},
      {head + ",a\n", 2, "", "first cell"},
      {head + "1,\"a\n", 2, "", "quoation"},
      {"id,id\n1,2\n", 1, "id", "twice"},
  };
  for (auto& c : cases) {
    TableFault fault;
    EXPECT_FALSE(ReadThings(c.text, fault)) << c.text;
    EXPECT_EQ(fault.line, c.line) << c.text;
    EXPECT_EQ(fault.column, c.column) << c.text;
    EXPECT_NE(fault.text.find(c.what), std::string::npos) << fault.text;
  }
  TableFault fault;
  auto counted = ReadThings(head + "5,a\n5,b\n", fault, "");
  ASSERT_TRUE(counted);
  EXPECT_EQ(counted->Id(1), "1") << "without a key column, rows are counted";
}

TEST(Rows, AreMeantForSomePhones) {
  DataBasisOsTypeRegionGroup row;
  const std::pair<int, bool> cases[] = {{0, true}, {1, false}, {2, true}, {3, false}, {4, false}};
  for (auto [type, ok] : cases) {
    row.client_type = static_cast<ClientType>(type);
    EXPECT_EQ(row.IsOkOsRegionGroup(), ok) << type;
  }
  row.client_type = ClientType::ALL;
  row.region_group = 9999;
  EXPECT_FALSE(row.IsOkOsRegionGroup());

  std::optional<int64_t> slot;
  EXPECT_EQ(GetCachedDateTime(slot, "1970/01/02"), 86400);
  EXPECT_EQ(GetCachedDateTime(slot, "1970/01/03"), 86400);
}
