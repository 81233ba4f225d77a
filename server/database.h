#pragma once
// The server's one file. Values are always bound; none becomes part of a statement. Its tables grow for years, with
// everybody waiting for each statement: a development build logs an error for a call's statement that reads all of a table,
// unless it begins with "/* all */", and for one that takes long.
//
//   Transaction change(db);
//   db.Run("UPDATE users SET medal = medal - ? WHERE id = ? AND medal >= ?", price, user, price);
//   auto squad = db.Read<footballer::UserFootballer>("SELECT * FROM footballers WHERE user_id = ?", user);
//   change.Commit();
#include <concepts>
#include <cstdint>
#include <functional>
#include <mutex>
#include <set>
#include <string>
#include <string_view>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;
namespace google::protobuf { class Message; }

namespace game::server {

struct Blob {
  std::string_view bytes;
};

// What may stand for a "?". Texts must outlive the call that they are given to.
class Bound {
 public:
  template <std::integral T> Bound(T number) : number_(static_cast<int64_t>(number)) {}
  Bound(std::string_view text) : kind_(Text), text_(text) {}
  Bound(const std::string& text) : Bound(std::string_view(text)) {}
  Bound(const char* text) : Bound(std::string_view(text)) {}
  Bound(Blob blob) : kind_(Bytes), text_(blob.bytes) {}
  void To(sqlite3_stmt* statement, int place) const;

 private:
  enum { Number, Text, Bytes } kind_ = Number;
  int64_t number_ = 0;
  std::string_view text_;
};

class Rows {
 public:
  Rows(Rows&& other) noexcept : db_(other.db_), statement_(std::exchange(other.statement_, nullptr)), is_over_(other.is_over_) {}
  ~Rows();
  bool Next();
  int64_t Int(int column = 0) const;      // of the present row; 0 for none
  std::string Text(int column = 0) const;
  void To(google::protobuf::Message& record) const;   // every column whose name is one of its fields

 private:
  friend class Database;
  Rows(sqlite3* db, sqlite3_stmt* statement) : db_(db), statement_(statement) {}
  sqlite3* db_;
  sqlite3_stmt* statement_;
  bool is_over_ = false;
};

// Every method throws std::runtime_error when the file can't be used. All of them need a Transaction around them.
class Database {
 public:
  explicit Database(const std::string& path);   // made, or brought up to date; throws when another server has it open
  ~Database();
  Database(const Database&) = delete;

  Rows Ask(std::string_view sql, std::initializer_list<Bound> values);
  template <class... A> Rows Ask(std::string_view sql, const A&... values) { return Ask(sql, {Bound(values)...}); }
  // How many rows it changed.
  int Run(std::string_view sql, std::initializer_list<Bound> values);
  template <class... A> int Run(std::string_view sql, const A&... values) { return Run(sql, {Bound(values)...}); }
  // The first column of the first row; 0 when there is none.
  template <class... A> int64_t Number(std::string_view sql, const A&... values) {
    Rows rows = Ask(sql, values...);
    return rows.Next() ? rows.Int() : 0;
  }
  template <class M, class... A> std::vector<M> Read(std::string_view sql, const A&... values) {
    std::vector<M> all;
    for (Rows rows = Ask(sql, values...); rows.Next();) rows.To(all.emplace_back());
    return all;
  }
  // A row of the record's numbers and texts, which all need a column. Its id, unless it has one already, is returned.
  int64_t Add(std::string_view table, const google::protobuf::Message& record);

  // Slow work within a transaction: others go on meanwhile. Nothing may have been written before, and what was read may
  // have changed afterwards.
  void Aside(const std::function<void()>& work);
  // What was written so far holds, whatever becomes of the call: for what is due anyway.
  void Keep();
  void Undo();   // what was written since; the transaction goes on from there

 private:
  friend class Transaction;
  void BringUpToDate();
  void CheckPlan(std::string_view sql);
  void Begin();
  sqlite3* db_ = nullptr;
  std::mutex mutex_;
  int64_t changes_before_ = 0;   // when the present transaction began
  std::set<std::string, std::less<>> checked_;   // statements
};

// One at a time. What isn't committed is undone.
class Transaction {
 public:
  explicit Transaction(Database& db);
  ~Transaction();
  void Commit();   // ends it

 private:
  Database& db_;
  std::lock_guard<std::mutex> lock_;
  bool open_ = true;
};

}  // namespace game::server
