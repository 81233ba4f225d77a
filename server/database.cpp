#include "server/database.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>
#include <sqlite3.h>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "server/steps.h"
#include "server/watched.h"

namespace game::server {
namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

[[noreturn]] void Fail(sqlite3* db) {
  if (sqlite3_errcode(db) == SQLITE_BUSY) throw std::runtime_error("another server has this data folder open");
  throw std::runtime_error(std::string("database: ") + sqlite3_errmsg(db));
}

bool IsStored(const FieldDescriptor* field) {
  return !field->is_repeated() && field->cpp_type() != FieldDescriptor::CPPTYPE_MESSAGE;
}

Bound ValueOf(const Message& record, const FieldDescriptor* field, std::string& text) {
  auto* r = record.GetReflection();
  switch (field->cpp_type()) {
    case FieldDescriptor::CPPTYPE_STRING: return text = r->GetString(record, field);
    case FieldDescriptor::CPPTYPE_INT64: return r->GetInt64(record, field);
    case FieldDescriptor::CPPTYPE_UINT64: return r->GetUInt64(record, field);
    case FieldDescriptor::CPPTYPE_UINT32: return r->GetUInt32(record, field);
    case FieldDescriptor::CPPTYPE_INT32: return r->GetInt32(record, field);
    case FieldDescriptor::CPPTYPE_ENUM: return r->GetEnumValue(record, field);
    default: throw std::logic_error(field->full_name() + " is of a kind that isn't stored");
  }
}

void SetValue(Message& record, const FieldDescriptor* field, sqlite3_stmt* row, int column) {
  auto* r = record.GetReflection();
  int64_t number = sqlite3_column_int64(row, column);
  switch (field->cpp_type()) {
    case FieldDescriptor::CPPTYPE_STRING: {
      auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row, column));
      return r->SetString(&record, field, std::string(text ? text : "", sqlite3_column_bytes(row, column)));
    }
    case FieldDescriptor::CPPTYPE_INT64: return r->SetInt64(&record, field, number);
    case FieldDescriptor::CPPTYPE_UINT64: return r->SetUInt64(&record, field, static_cast<uint64_t>(number));
    case FieldDescriptor::CPPTYPE_UINT32: return r->SetUInt32(&record, field, static_cast<uint32_t>(number));
    case FieldDescriptor::CPPTYPE_INT32: return r->SetInt32(&record, field, static_cast<int32_t>(number));
    case FieldDescriptor::CPPTYPE_ENUM: return r->SetEnumValue(&record, field, static_cast<int>(number));
    default: throw std::logic_error(field->full_name() + " is of a kind that isn't stored");
  }
}

}  // namespace

void Bound::To(sqlite3_stmt* statement, int place) const {
  if (kind_ == Number) sqlite3_bind_int64(statement, place, number_);
  else if (kind_ == Bytes) sqlite3_bind_blob64(statement, place, text_.data(), text_.size(), SQLITE_TRANSIENT);
  else sqlite3_bind_text64(statement, place, text_.data(), text_.size(), SQLITE_TRANSIENT, SQLITE_UTF8);
}

static thread_local int watching = 0;
Watched::Watched() { ++watching; }
Watched::~Watched() { --watching; }

Rows::~Rows() {
#ifdef DEVELOPMENT
  constexpr int kMostSteps = 50'000;   // about a millisecond, or much more where rows are long
  const bool is_watched = statement_ && watching && !std::string_view(sqlite3_sql(statement_)).starts_with("/* all */");
  const int steps = is_watched ? sqlite3_stmt_status(statement_, SQLITE_STMTSTATUS_VM_STEP, 0) : 0;
  if (steps > kMostSteps) engine::LogError("database", std::to_string(steps) + " steps: " + sqlite3_sql(statement_));
#endif
  sqlite3_finalize(statement_);
}
bool Rows::Next() {
  if (is_over_) return false;   // SQLite would begin anew
  const int result = sqlite3_step(statement_);
  if (result != SQLITE_ROW && result != SQLITE_DONE) Fail(db_);
  is_over_ = result == SQLITE_DONE;
  return !is_over_;
}
int64_t Rows::Int(int column) const { return sqlite3_column_int64(statement_, column); }
std::string Rows::Text(int column) const {
  auto* bytes = static_cast<const char*>(sqlite3_column_blob(statement_, column));
  return std::string(bytes ? bytes : "", sqlite3_column_bytes(statement_, column));
}
void Rows::To(Message& record) const {
  for (int i = 0; i < sqlite3_column_count(statement_); ++i) {
    auto* field = record.GetDescriptor()->FindFieldByName(sqlite3_column_name(statement_, i));
    if (field && IsStored(field)) SetValue(record, field, statement_, i);
  }
}

Database::Database(const std::string& path) {
  int how = SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX;
  int result = sqlite3_open_v2(path.c_str(), &db_, how, nullptr);
  try {
    if (result != SQLITE_OK) Fail(db_);
    // A kill loses nothing that was committed.
    for (auto setting : {"PRAGMA locking_mode = EXCLUSIVE", "PRAGMA journal_mode = WAL", "PRAGMA synchronous = NORMAL",
                         "PRAGMA foreign_keys = ON"})
      Ask(setting).Next();
    BringUpToDate();
  } catch (...) {
    sqlite3_close(db_);
    throw;
  }
}
Database::~Database() { sqlite3_close(db_); }

void Database::BringUpToDate() {
  Transaction change(*this);
  int have = static_cast<int>(Number("PRAGMA user_version"));
  if (have > kStepCount) throw std::runtime_error("database: it was written by a newer server");
  for (int step = have; step < kStepCount; ++step)
    if (sqlite3_exec(db_, kSteps[step], nullptr, nullptr, nullptr) != SQLITE_OK) Fail(db_);
  Run("PRAGMA user_version = " + std::to_string(kStepCount));
  change.Commit();
}

void Database::CheckPlan(std::string_view sql) {
  if (!watching || checked_.contains(sql)) return;
  checked_.emplace(sql);
  sqlite3_stmt* statement = nullptr;
  const std::string ask = "EXPLAIN QUERY PLAN " + std::string(sql);
  if (sql.starts_with("/* all */") || sqlite3_prepare_v2(db_, ask.c_str(), -1, &statement, nullptr) != SQLITE_OK) return;
  for (Rows plan(db_, statement); plan.Next();) {
    const std::string step = plan.Text(3);
    const bool is_short = step.starts_with("SCAN (") || step.starts_with("SCAN CONSTANT") || step == "SCAN chat_messages";
    if (!step.starts_with("SCAN") || is_short) continue;
    engine::LogError("database", "an index is missing, and a new step of server/steps.cpp makes it: " + step + ": " + std::string(sql));
  }
}

Rows Database::Ask(std::string_view sql, std::initializer_list<Bound> values) {
#ifdef DEVELOPMENT
  CheckPlan(sql);
#endif
  sqlite3_stmt* statement = nullptr;
  if (sqlite3_prepare_v2(db_, sql.data(), static_cast<int>(sql.size()), &statement, nullptr) != SQLITE_OK) Fail(db_);
  Rows rows(db_, statement);
  if (sqlite3_bind_parameter_count(statement) != static_cast<int>(values.size()))
    throw std::logic_error("another number of values than \"?\" in " + std::string(sql));
  int place = 0;
  for (const Bound& value : values) value.To(statement, ++place);
  return rows;
}

int Database::Run(std::string_view sql, std::initializer_list<Bound> values) {
  Rows rows = Ask(sql, values);
  while (rows.Next()) {}
  return sqlite3_changes(db_);
}

int64_t Database::Add(std::string_view table, const Message& record) {
  std::string columns, places;
  std::deque<std::string> texts;
  std::vector<Bound> values;
  auto* type = record.GetDescriptor();
  for (int i = 0; i < type->field_count(); ++i) {
    auto* field = type->field(i);
    if (!IsStored(field)) continue;
    Bound value = ValueOf(record, field, texts.emplace_back());
    if (field->name() == "id" && record.GetReflection()->GetInt32(record, field) == 0) continue;
    columns += (columns.empty() ? "" : ", ") + field->name();
    places += places.empty() ? "?" : ", ?";
    values.push_back(value);
  }
  sqlite3_stmt* statement = nullptr;
  std::string sql = "INSERT INTO " + std::string(table) + "(" + columns + ") VALUES(" + places + ")";
  if (sqlite3_prepare_v2(db_, sql.c_str(), -1, &statement, nullptr) != SQLITE_OK) Fail(db_);
  Rows rows(db_, statement);
  for (size_t i = 0; i < values.size(); ++i) values[i].To(statement, static_cast<int>(i) + 1);
  rows.Next();
  return sqlite3_last_insert_rowid(db_);
}

void Database::Begin() {
  Run("BEGIN IMMEDIATE");
  changes_before_ = sqlite3_total_changes64(db_);
}
void Database::Keep() {
  Run("COMMIT");
  Begin();
}
void Database::Undo() {
  Run("ROLLBACK");
  Begin();
}
void Database::Aside(const std::function<void()>& work) {
  if (sqlite3_total_changes64(db_) != changes_before_) throw std::logic_error("slow work after a write");
  Run("COMMIT");
  mutex_.unlock();
  std::exception_ptr error;
  try {
    work();
  } catch (...) {
    error = std::current_exception();
  }
  mutex_.lock();
  Begin();
  if (error) std::rethrow_exception(error);
}

Transaction::Transaction(Database& db) : db_(db), lock_(db.mutex_) { db_.Begin(); }
Transaction::~Transaction() {
  if (open_) sqlite3_exec(db_.db_, "ROLLBACK", nullptr, nullptr, nullptr);
}
void Transaction::Commit() {
  db_.Run("COMMIT");
  open_ = false;
}

}  // namespace game::server
