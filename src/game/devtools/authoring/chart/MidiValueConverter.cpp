/*
 * Translates between the workstation's numbers and the game's values by searching small constant
 * tables. The same tables serve both directions: FindMeaning and RequireMeaning go from number to
 * value, and FindNumber goes back. Velocities for flicks are ranges and have their own table. The
 * class keeps no state between calls; only the visual impacts are looked up in the game's
 * configuration.
 */
#include "game/devtools/authoring/chart/MidiValueConverter.h"

#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/notes.h"

namespace lumaro {

using config::FlickDirection;
using config::InteractionDataSizeCopyType;
using Midi = MidiValueConverter;

namespace {

template <class Value>
struct MidiMeaning {
  int number;
  Value value;
};

// The note numbers rise from right to left, while the lanes are counted from the left.
constexpr MidiMeaning<int> kLaneByNoteId[] = {{Midi::RightLane, 3}, {Midi::CenterLane, 2}, {Midi::LeftLane, 1}};

constexpr MidiMeaning<InteractionDataSizeCopyType> kCopyTypeLane[] = {
    {21, InteractionDataSizeCopyType::Previous}, {22, InteractionDataSizeCopyType::Next}};

// The plain ends, 100 and 105, are absent because they have no flick. Both kinds of switch hold
// share the directions, so this table cannot tell which hold a velocity ends.
constexpr MidiMeaning<FlickDirection> kSwitchHoldFlicks[] = {
    {Midi::SwitchHold1EndDownLeft, FlickDirection::LeftDown},
    {Midi::SwitchHold2EndDownLeft, FlickDirection::LeftDown},
    {Midi::SwitchHold1EndDownRight, FlickDirection::RightDown},
    {Midi::SwitchHold2EndDownRight, FlickDirection::RightDown},
    {Midi::SwitchHold1EndUp, FlickDirection::Up},
    {Midi::SwitchHold2EndUp, FlickDirection::Up},
    {Midi::SwitchHold1EndLeft, FlickDirection::Left},
    {Midi::SwitchHold2EndLeft, FlickDirection::Left},
    {Midi::SwitchHold1EndRight, FlickDirection::Right},
    {Midi::SwitchHold2EndRight, FlickDirection::Right}};

// Both limits are inclusive. The ranges do not overlap, and the gap from 75 to 109 holds the
// velocities of switch holds, 90 to 108. A new range must stay clear of those and of Star.
constexpr struct {
  int lowest, highest;
  FlickDirection direction;
} kFlickDirections[] = {
    {1, 14, FlickDirection::None},       {15, 29, FlickDirection::Left},        {30, 44, FlickDirection::Right},
    {45, 59, FlickDirection::Up},        {60, 74, FlickDirection::Down},        {110, 110, FlickDirection::LeftUp},
    {111, 111, FlickDirection::RightUp}, {112, 112, FlickDirection::RightDown}, {113, 113, FlickDirection::LeftDown}};

// Returns a pointer into the table, so that a missing number can be told from any value. Null
// means that the number has no row.
template <class Value, std::size_t count>
const Value* FindMeaning(const MidiMeaning<Value> (&table)[count], int number) {
  for (const MidiMeaning<Value>& row : table)
    if (row.number == number) return &row.value;
  return nullptr;
}

template <class Value, std::size_t count>
Value RequireMeaning(const MidiMeaning<Value> (&table)[count], int number) {
  if (const Value* value = FindMeaning(table, number)) return *value;
  throw Error(Concat("Note ", number, " has another meaning"));
}

// 0 can stand for no match because no table has a row with the number 0.
template <class Value, std::size_t count>
int FindNumber(const MidiMeaning<Value> (&table)[count], Value value) {
  for (const MidiMeaning<Value>& row : table)
    if (row.value == value) return row.number;
  return 0;
}

}  // namespace

bool MidiValueConverter::IsRhythmNote(int noteId) const { return FindMeaning(kLaneByNoteId, noteId); }
int MidiValueConverter::GetLaneNumber(int noteId) const { return RequireMeaning(kLaneByNoteId, noteId); }
bool MidiValueConverter::IsCopyTypeCommand(int noteId) const { return FindMeaning(kCopyTypeLane, noteId); }
InteractionDataSizeCopyType MidiValueConverter::GetInteractionDataSizeCopyType(int noteId) const {
  return RequireMeaning(kCopyTypeLane, noteId);
}

// Ask IsVisualImpact first: a note below the offset gives a negative difference, which wraps to a
// huge unsigned id.
config::BeatmapVisualImpactTemplate* MidiValueConverter::GetVisualImpact(int noteId) const {
  return gameConfig->GetBeatmapVisualImpactById(static_cast<std::uint32_t>(noteId - VisualImpactsRowOffset));
}
int MidiValueConverter::GetVisualImpactRow(const config::BeatmapVisualImpactTemplate& impact) const {
  return static_cast<int>(impact.id) + VisualImpactsRowOffset;
}

bool MidiValueConverter::IsSwitchHoldStart(int startVelocity, int velocity) const {
  return IsSwitchHoldStart(velocity) && velocity == startVelocity;
}

// An end counts only for the kind of hold that was started: with the start 90, velocity 101 ends
// the hold but 106 does not. The cases are listed singly because the kinds are interleaved: 91 and
// 92 belong to the first, 93 and 94 to the second.
bool MidiValueConverter::IsSwitchHoldEnd(int startVelocity, int velocity) const {
  switch (velocity) {
    case SwitchHold1End:
    case SwitchHold1EndUp:
    case SwitchHold1EndLeft:
    case SwitchHold1EndRight:
    case SwitchHold1EndDownLeft:
    case SwitchHold1EndDownRight: return startVelocity == SwitchHold1Start;
    case SwitchHold2End:
    case SwitchHold2EndUp:
    case SwitchHold2EndLeft:
    case SwitchHold2EndRight:
    case SwitchHold2EndDownLeft:
    case SwitchHold2EndDownRight: return startVelocity == SwitchHold2Start;
    default: return false;
  }
}

// None is the answer for a plain end and also for a velocity that ends nothing, so use
// IsSwitchHoldEnd to tell them apart.
FlickDirection MidiValueConverter::GetSwitchHoldFlickDirectionFromVelocity(int velocity) const {
  const FlickDirection* flick = FindMeaning(kSwitchHoldFlicks, velocity);
  return flick ? *flick : FlickDirection::None;
}

FlickDirection MidiValueConverter::GetFlickDirection(int velocity) const {
  for (const auto& range : kFlickDirections)
    if (range.lowest <= velocity && velocity <= range.highest) return range.direction;
  return FlickDirection::None;
}

int MidiValueConverter::GetNoteNumber(int lane) const { return FindNumber(kLaneByNoteId, lane); }
int MidiValueConverter::GetCopyType(InteractionDataSizeCopyType type) const { return FindNumber(kCopyTypeLane, type); }
// Gives the lowest velocity of the range, which GetFlickDirection maps back to the same flick: Up
// gives 45. None gives 1, not 0.
int MidiValueConverter::GetVelocityDirection(FlickDirection flick) const {
  for (const auto& range : kFlickDirections)
    if (range.direction == flick) return range.lowest;
  return 0;
}

}  // namespace lumaro
