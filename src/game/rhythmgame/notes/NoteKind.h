#pragma once
#include <span>

#include "game/rhythmgame/notes/IInteractionListener.h"
#include "game/rhythmgame/notes/InteractionSoundPlayer.h"

namespace lumaro {

// Everything that differs between the kinds of notes, apart from the code of their classes. A new kind needs a row and
// a line in GetInteractionType, both in NoteKind.cpp.
struct NoteKind {
  enum class JudgedBy {
    Nobody,     // it gives no points
    Time,       // the distance from the perfect time
    SwipeTime,  // the same with the more generous time windows of swipes
    Finger,     // the note itself, by the finger's distance from its path
  };
  enum class LaneLight { Flash, On, UnderFinger, Off };
  enum class Vibration { Never, Always, IfHoldStartsAreFelt };

  // How the start or the end of a note is judged, and what the player then hears, sees and feels.
  struct Judgement {
    JudgedBy judgedBy = JudgedBy::Nobody;
    InteractionSoundPlayer::SoundType sound{};
    LaneLight light{};
    Vibration vibration{};
    std::string_view log = "";  // begins the line of the "Scoring" log
  };

  GameInteractionType type{};
  Ref<Interaction> (*create)(core::DiInjector& injector) = nullptr;
  assets::EngineAsset* (config::RhythmGameInteractionPrefabSet::*visual)() const = nullptr;
  int mostAtOnce = 0;         // the maximum number of visible notes of this kind
  bool isDeluxeOnly = false;  // other songs do not load the visual

  bool isHeld = false;  // false: the note is complete after its start
  bool changesLanes = false;
  bool hasFlick = false;
  Judgement start, end = {};
  std::string_view beatLog = "";  // like Judgement::log, for a beat that gives points

  GameInteractionType countsAs{};  // in the result of a song
  // Translations of the text that explains a miss. New players get the second one.
  std::string_view missedText, missedTextForNewPlayers;

  static std::span<const NoteKind> All();
  static const NoteKind& Of(GameInteractionType type);
  // Returns the kind of a note in a beatmap.
  static GameInteractionType GetInteractionType(
      const config::InteractionData& data, const logic::FeatureFlags* featureFlags);
  const Judgement& JudgementAt(NoteMoment moment) const { return moment == NoteMoment::End ? end : start; }
  bool IsCompleteAt(NoteMoment moment) const { return moment == (isHeld ? NoteMoment::End : NoteMoment::Start); }
};

}  // namespace lumaro
