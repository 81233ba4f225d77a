#include "game/data/data_base_check.h"

#include "engine/core/step.h"
#include "game/data/string_format.h"
#include "game/data/table_screens.h"
#include "game/data/tables/text_data_manager.h"

namespace game {

constexpr int kKeyNotFound = 25000;

struct DataBaseCheckSteps {
  static engine::Task<> Tell() {
    auto& screens = TableScreens::Present();
    do {
      co_await engine::NextFrame{};
      if (!screens.may_interrupt()) {
        DataBaseCheck::failed_ = false;
        co_return;
      }
      screens.show_loading_circle(false);
    } while (screens.is_error_open());
    screens.tell_error(DataBaseCheck::m_failedString, [] {
      DataBaseCheck::failed_ = false;
      TableScreens::Present().go_to_title();
    });
  }
};

void DataBaseCheck::Failed() {
  m_failedString = Utility::StringFormat(TextDataManager::Change("MSG_MASTERGET_D_ERROR_KEYNOTFOUND"), kKeyNotFound);
  if (!std::exchange(failed_, true)) DataBaseCheckSteps::Tell();
}
bool DataBaseCheck::IsFailed() { return failed_; }

}  // namespace game
