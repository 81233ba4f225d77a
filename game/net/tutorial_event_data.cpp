/*
 * Keeps tutorial progress and the guides already shown as bits, and exchanges both with the
 * server. Progress travels as one id, that of the highest marked step, and comes back as that step
 * with all before it. Guides travel as the bits of the first word. Labels link the two sides: the
 * table turns them into ids, the lists in Define into bit positions.
 */
#include "game/net/tutorial_event_data.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "game/data/tables/tutorial_tables.h"
#include "game/net/user_requesters.h"
#include "game/save/save_data.h"
#include "game/session/game_state_manager.h"

namespace game {

int EventFlagExtensions::ToID(TutorialData::Define::EventFlag flag) {
  return TutorialsDataManager::GetIdFromName(engine::EnumName(flag));
}

// Relies on the ids in the table growing with the steps.
bool HasReached(TutorialData::Define::EventFlag step) {
  return GameStateManager::TutorialStatus() >= EventFlagExtensions::ToID(step);
}

namespace TutorialData {

static constexpr int kSteps = static_cast<int>(Define::EventFlag::All), kGuides = Define::kFirstFlags.size();

// ---- marks

template <class Words> static bool Has(const Words& words, int flag, int count) {
  // With 32 bits to a word, flag 37 is bit 5 of word 1.
  return flag >= 0 && flag < count && (words[flag / EventData::BITFIELD_SIZE] >> flag % EventData::BITFIELD_SIZE & 1);
}
template <class Words> static void Mark(Words& words, int flag, int count, bool on) {
  // An unknown label's offset of -1 ends here and marks nothing.
  if (flag < 0 || flag >= count) return;
  uint32_t& word = words[flag / EventData::BITFIELD_SIZE];
  const uint32_t bit = 1u << flag % EventData::BITFIELD_SIZE;
  word = on ? word | bit : word & ~bit;
}

bool EventData::GetEventFlag(int flag) const { return Has(m_EventFlag, flag, kSteps); }
void EventData::SetEventFlag(int flag) { Mark(m_EventFlag, flag, kSteps, true); }
void EventData::ResetEventFlag(int flag) { Mark(m_EventFlag, flag, kSteps, false); }
bool EventData::GetFirstFlag(int flag) const { return Has(m_FirstFlag, flag, kGuides); }
void EventData::SetFirstFlagNoSave(int flag) { Mark(m_FirstFlag, flag, kGuides, true); }
void EventData::ResetFirstFlag(int flag) { Mark(m_FirstFlag, flag, kGuides, false); }
void EventData::SetFirstFlag(int flag) {
  // Mark would ignore such a flag anyway; this also keeps it from causing a save and a call.
  if (flag < 0 || flag >= kGuides) return;
  SetFirstFlagNoSave(flag);
  SaveDataManager::Save();
  SendFirstFlagData();
}

int EventData::GetEventFlagOffset(std::string_view label) {
  if (TutorialsDataManager::GetIdFromName(label) == -1) return -1;
  const auto found = std::ranges::find(Define::EventFlagLabel, label);
  return found == Define::EventFlagLabel.end() ? -1 : found - Define::EventFlagLabel.begin();
}
int EventData::GetFirstFlagOffset(std::string_view label) {
  const auto found = std::ranges::find(Define::kFirstFlags, label, &Define::Guide::first);
  return found == Define::kFirstFlags.end() ? -1 : found - Define::kFirstFlags.begin();
}

// ---- and the server

int EventData::GetSendEventId() const {
  // With steps 0, 1 and 3 marked this stops at 3. With none marked it stops at 0, so the first
  // step's id goes out.
  int last = kSteps - 1;
  while (last > 0 && !GetEventFlag(last)) --last;
  return TutorialsDataManager::GetIdFromName(Define::EventFlagLabel[last]);
}

engine::Task<std::shared_ptr<SaveUserApiRequester>> SendUserSaveData(EventData steps) {
  const int id = steps.GetSendEventId();
  if (id == -1) co_return nullptr;
  // Set before the server answers, and not taken back if the save fails.
  if (auto& user = GameStateManager::mUserData.mValue()) user->v260_tutorial_status = id;
  auto save = std::make_shared<SaveUserApiRequester>(ClubChanges{.tutorialStatus = id});
  co_return co_await Ask(save, true) ? save : nullptr;   // what follows a step waits for it
}
void EventData::SendFirstFlagData() const {
  // The word is unsigned, so bit 31 doesn't make the number negative.
  const int64_t shown = m_FirstFlag[0];
  if (auto& user = GameStateManager::mUserData.mValue()) user->game_status = shown;
  Ask(std::make_shared<SaveUserApiRequester>(ClubChanges{.gameStatus = shown}));
}

void EventData::ReceiveUserSaveData(int id) {
  EventFlagResetAll();
  const auto step = id ? TutorialsDataManager::Get(id) : nullptr;
  // A step at offset 3 marks 3, 2, 1 and 0. An id of 0 leaves all unmarked.
  for (int last = step ? GetEventFlagOffset(step->parameter_name) : -1; last >= 0; --last) SetEventFlag(last);
}
void EventData::ReceiveFirstFlagData(int64_t value) { m_FirstFlag[0] = static_cast<uint32_t>(value); }

}  // namespace TutorialData
}  // namespace game
