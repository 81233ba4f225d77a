#pragma once
// What the title needs without any server: the save files, the tables and texts of the last time or those that ship
// with the game, the bundles that were installed with it, and the sounds. It begins behind the logo.
#include "engine/core/component.h"
#include "engine/core/step.h"

namespace game {

class TitleLoading : public engine::Component {
 public:
  engine::Task<> loadingBackgroundProc();   // all of it
  engine::Task<> loadingMasterProc();       // the tables alone, anew: for another language
  void dlDataClear();                       // throws away whatever was downloaded; not while tables are being read
  void localDBSetUp();                      // what is missing then comes from the game's own copies

  // For a title that is entered from the running game: all of it is there, or only the tables have to be read.
  void SkipAll() { m_loadingMasterProc = LoadingMasterProc::EXIT, SkipSounds(); }
  void SkipSounds() {
    m_saveDataLoadingState = SaveDataLoadingState::EXIT;
    m_loadingSoundProc = LoadingSoundProc::EXIT;
  }

  bool IsSaveChecked() const { return m_saveDataLoadingState == SaveDataLoadingState::EXIT; }
  bool HasBootTables() const { return m_loadingMasterProc != LoadingMasterProc::INIT; }
  bool HasAllFiles() const { return m_loadingMasterProc >= LoadingMasterProc::DECODE_WAIT; }
  bool IsDone() const {
    return m_loadingMasterProc == LoadingMasterProc::EXIT && m_loadingSoundProc == LoadingSoundProc::EXIT;
  }
  void Describe(engine::Fields& fields) override;

 private:
  enum class SaveDataLoadingState { INIT, SAVE_CHECK_WAIT, EXIT };   // WAIT: the player reads that it was damaged
  enum class LoadingMasterProc { INIT, BOOT_EXIT, DECODE_WAIT, EXIT };
  enum class LoadingSoundProc { INIT, WAIT, EXIT };
  engine::Task<> saveCheckProc();
  engine::Task<> TellBrokenSave();
  engine::Task<> ReadTables();
  engine::Task<> LoadingSoundProcMain();

  LoadingMasterProc m_loadingMasterProc = LoadingMasterProc::INIT;
  SaveDataLoadingState m_saveDataLoadingState = SaveDataLoadingState::INIT;
  LoadingSoundProc m_loadingSoundProc = LoadingSoundProc::INIT;
  engine::Task<> reading_;
};

}  // namespace game
