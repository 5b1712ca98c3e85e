#pragma once
#include "model/config/notes.fwd.h"

namespace lumaro {

// Explains the workstation's note numbers, velocities and controller numbers.
class MidiValueConverter final : public Object {
 public:
  static constexpr float TapLength = 0.5f;  // beats; a longer note is a hold
  static constexpr int RightLane = 24, CenterLane = 25, LeftLane = 26;

  // Velocities of the notes that form a switch hold. A switch hold changes lanes. Two of them can overlap if one uses
  // the first kind of velocities and the other uses the second kind.
  // Also the velocity of each point between start and end.
  static constexpr int SwitchHold1Start = 90, SwitchHold2Start = 95;
  static constexpr int SwitchHold1End = 100, SwitchHold1EndUp = 101, SwitchHold1EndLeft = 102;
  static constexpr int SwitchHold1EndRight = 103, SwitchHold1EndDownLeft = 91, SwitchHold1EndDownRight = 92;
  static constexpr int SwitchHold2End = 105, SwitchHold2EndUp = 106, SwitchHold2EndLeft = 107;
  static constexpr int SwitchHold2EndRight = 108, SwitchHold2EndDownLeft = 93, SwitchHold2EndDownRight = 94;
  static constexpr int Star = 127;

  // Controllers
  static constexpr int BeatPerScreenMultiplier = 14, MaxHitMultiplier = 15, SilentBeats = 16, Difficulty = 17;
  static constexpr int VisualImpactsRowOffset = 29;  // so note 30 is the visual impact with the id 1

  // Notes
  bool IsRhythmNote(int noteId) const;
  int GetLaneNumber(int noteId) const;  // 1 to 3, from the left; throws an Error for other notes
  bool IsCopyTypeCommand(int noteId) const;
  // Throws an Error for other notes.
  config::InteractionDataSizeCopyType GetInteractionDataSizeCopyType(int noteId) const;
  bool IsVisualImpact(int noteId) const { return noteId > VisualImpactsRowOffset; }
  config::BeatmapVisualImpactTemplate* GetVisualImpact(int noteId) const;  // null when there is no such visual impact
  int GetVisualImpactRow(const config::BeatmapVisualImpactTemplate& impact) const;

  // Velocities
  bool IsStar(int velocity) const { return velocity == Star; }
  bool IsSwitchHoldStart(int velocity) const { return velocity == SwitchHold1Start || velocity == SwitchHold2Start; }
  // True for a point of the hold that started with startVelocity.
  bool IsSwitchHoldStart(int startVelocity, int velocity) const;
  bool IsSwitchHoldEnd(int startVelocity, int velocity) const;
  config::FlickDirection GetSwitchHoldFlickDirectionFromVelocity(int velocity) const;
  config::FlickDirection GetFlickDirection(int velocity) const;

  // Controllers
  bool IsBeatPerScreenModifier(int controller) const { return controller == BeatPerScreenMultiplier; }
  bool IsMaxHitTimeOffsetMultiplier(int controller) const { return controller == MaxHitMultiplier; }
  bool IsSilentBeat(int controller) const { return controller == SilentBeats; }
  bool IsDifficulty(int controller) const { return controller == Difficulty; }

  // The opposite conversions, for a tool that writes notes. They return 0 when nothing matches.
  int GetNoteNumber(int lane) const;
  int GetCopyType(config::InteractionDataSizeCopyType type) const;
  int GetVelocityDirection(config::FlickDirection flick) const;

 private:
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
