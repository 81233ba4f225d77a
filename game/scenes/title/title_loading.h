#pragma once
// What the title needs without any server: the save files, the tables and texts of the last time or those that ship
// with the game, the bundles that were installed with it, and the sounds. It begins behind the logo.
#include "engine/core/component.h"

namespace game {

class TitleLoading : public engine::Component {
 public:
  engine::Task<> loadingBackgroundProc();   // all of it
  engine::Task<> loadingMasterProc();       // the tables alone, anew: for another language
  void dlDataClear();                       // throws away whatever was downloaded; not while tables are being read
  void localDBSetUp();                      // what is missing then comes from the game's own copies

  // For a title that is entered from the running game: all of it is there, or only the tables have to be read.
  void SkipAll() { m_loadingMasterProc = LoadingMasterProc::EXIT, SkipSounds(); }
  void SkipSounds() { is_save_checked_ = has_sounds_ = true; }

  bool IsSaveChecked() const { return is_save_checked_; }   // the player has read what is to be said about it
  bool HasBootTables() const { return m_loadingMasterProc != LoadingMasterProc::INIT; }
  bool HasAllFiles() const { return m_loadingMasterProc >= LoadingMasterProc::DECODE_WAIT; }
  bool IsDone() const { return m_loadingMasterProc == LoadingMasterProc::EXIT && has_sounds_; }
  void Describe(engine::Fields& fields) override;

 private:
  enum class LoadingMasterProc { INIT, BOOT_EXIT, DECODE_WAIT, EXIT };
  engine::Task<> saveCheckProc();
  engine::Task<> TellBrokenSave();
  engine::Task<> LoadingSoundProcMain();

  LoadingMasterProc m_loadingMasterProc = LoadingMasterProc::INIT;
  bool is_save_checked_ = false, has_sounds_ = false;
};

}  // namespace game
