#pragma once
#include <span>

#include "logic/RuleRecords.h"

namespace lumaro::logic {

// What happens to a reference in a saved profile when its row is no longer in the content.
enum class LostRow : std::uint8_t {
  Remembered,  // The id stays: it tells what the player has claimed, seen, bought or done. Do not read its row.
  Replaced,    // The player gets something else, or it is chosen or computed again.
  Forgotten,   // The id is removed.
  Dropped,     // The record that contains the id is removed. A notice for the player counts as seen.
};

struct SavedReference {
  std::string_view record, field;
  LostRow answer;
  // Returns the id that replaces a lost one, or 0. Null if a step of the session's start replaces it.
  std::uint32_t (*replacement)(const GameConfig& config, const ProtoItem& record) = nullptr;

  bool IsSettledFirst() const { return answer == LostRow::Forgotten || answer == LostRow::Dropped || replacement; }
};

// One entry for each reference in the records of a profile.
std::span<const SavedReference> SavedReferences();
const SavedReference* FindSavedReference(const TypeInfo& record, const FieldInfo& field);

// False for a copy of content inside a profile, such as a reward. Its references stay as they are.
bool IsSavedRecord(const TypeInfo& record);

}  // namespace lumaro::logic
