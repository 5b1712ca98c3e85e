/*
 * Describes the six kinds of notes in one constant table and decides which kind a note in a
 * beatmap is. GetInteractionType turns the beatmap's data into a number, and Of uses that number
 * as an index into the table from All. The row then supplies the function that creates the note,
 * its visual, its judgements and its texts. This works only while the rows stand in the order of
 * GameInteractionType, so a row in the wrong place would give one kind the behaviour of another.
 */
#include "game/rhythmgame/notes/NoteKind.h"

#include "core/injection/DiInjector.h"
#include "game/rhythmgame/notes/FlickInteraction.h"
#include "game/rhythmgame/notes/HoldFlickInteraction.h"
#include "game/rhythmgame/notes/HoldInteraction.h"
#include "game/rhythmgame/notes/SwitchHoldFlickInteraction.h"
#include "game/rhythmgame/notes/SwitchHoldInteraction.h"
#include "game/rhythmgame/notes/TapInteraction.h"
#include "logic/beatmaps/InteractionDataExtensions.h"

namespace lumaro {

// Gives every row a function of the same type, whatever class it creates. The table can therefore
// hold plain function pointers, and the new note is returned as a reference to its base,
// Interaction.
template <class T>
static Ref<Interaction> Create(DiInjector& injector) {
  return injector.CreateInstance<T>();
}

// Fields that a row leaves out keep the defaults from NoteKind. A tap, for example, has no end, so
// its end is judged by Nobody and it is complete after its start. countsAs can differ from type: a
// SwitchHoldFlick is counted as a HoldFlick, while a SwitchHold is counted as itself.
std::span<const NoteKind> NoteKind::All() {
  using enum JudgedBy;
  using enum LaneLight;
  using enum Vibration;
  using Sound = InteractionSoundPlayer::SoundType;
  using Templates = config::RhythmGameInteractionPrefabSet;

  // In the order of GameInteractionType.
  static constexpr NoteKind kKinds[] = {
      {.type = GameInteractionType::Tap,
       .create = Create<TapInteraction>,
       .visual = &Templates::tap,
       .mostAtOnce = 30,
       .start = {Time, Sound::TapSound, Flash, Always, "ScoreTap, timeFromPerfect:"},
       .countsAs = GameInteractionType::Tap,
       .missedText = "gameplay-fail-tap-message",
       .missedTextForNewPlayers = "gameplay-fail-ftue-tap-message"},
      {.type = GameInteractionType::Hold,
       .create = Create<HoldInteraction>,
       .visual = &Templates::hold,
       .mostAtOnce = 9,
       .isHeld = true,
       .start = {Time, Sound::HoldStartSound, On, IfHoldStartsAreFelt, "ScoreHoldStart, timeFromPerfect:"},
       .end = {Nobody, Sound::HoldEndSound, Off, Never},
       .beatLog = "ScoreHoldIntermediateBeat, intermediateBeatIndex:",
       .countsAs = GameInteractionType::Hold,
       .missedText = "gameplay-fail-hold-message",
       .missedTextForNewPlayers = "gameplay-fail-ftue-hold-message"},
      {.type = GameInteractionType::Flick,
       .create = Create<FlickInteraction>,
       .visual = &Templates::flick,
       .mostAtOnce = 9,
       .hasFlick = true,
       .start = {SwipeTime, Sound::FlickSound, Off, Always, "ScoreFlickComplete, timeFromPerfect:"},
       .countsAs = GameInteractionType::Flick,
       .missedText = "gameplay-fail-flick-message",
       .missedTextForNewPlayers = "gameplay-fail-ftue-flick-message"},
      {.type = GameInteractionType::HoldFlick,
       .create = Create<HoldFlickInteraction>,
       .visual = &Templates::holdflick,
       .mostAtOnce = 9,
       .isHeld = true,
       .hasFlick = true,
       .start = {Time, Sound::HoldStartSound, On, Always, "ScoreHoldFlickStart, timeFromPerfect:"},
       .end = {Time, Sound::FlickSound, Off, Always, "ScoreHoldFlickFlickComplete, timeFromPerfect:"},
       .beatLog = "ScoreHoldFlickIntermediateBeat, intermediateBeatIndex:",
       .countsAs = GameInteractionType::HoldFlick,
       .missedText = "gameplay-fail-hold-flick-message",
       .missedTextForNewPlayers = "gameplay-fail-ftue-hold-flick-message"},
      {.type = GameInteractionType::SwitchHold,
       .create = Create<SwitchHoldInteraction>,
       .visual = &Templates::switchhold,
       .mostAtOnce = 4,
       .isDeluxeOnly = true,
       .isHeld = true,
       .changesLanes = true,
       .start = {Finger, Sound::HoldStartSound, UnderFinger, IfHoldStartsAreFelt, "ScoreHoldStart, timeFromPerfect:"},
       .end = {Nobody, Sound::HoldEndSound, Off, Never},
       .beatLog = "ScoreHoldIntermediateBeat, intermediateBeatIndex:",
       .countsAs = GameInteractionType::SwitchHold,
       .missedText = "gameplay-fail-hold-message",
       .missedTextForNewPlayers = "gameplay-fail-ftue-hold-message"},
      {.type = GameInteractionType::SwitchHoldFlick,
       .create = Create<SwitchHoldFlickInteraction>,
       .visual = &Templates::switchholdflick,
       .mostAtOnce = 4,
       .isDeluxeOnly = true,
       .isHeld = true,
       .changesLanes = true,
       .hasFlick = true,
       .start = {Finger, Sound::HoldStartSound, UnderFinger, IfHoldStartsAreFelt, "ScoreHoldStart, timeFromPerfect:"},
       .end = {Time, Sound::FlickSound, Off, Always, "ScoreHoldFlickFlickComplete, timeFromPerfect:"},
       .beatLog = "ScoreHoldIntermediateBeat, intermediateBeatIndex:",
       .countsAs = GameInteractionType::HoldFlick,
       .missedText = "gameplay-fail-hold-message",
       .missedTextForNewPlayers = "gameplay-fail-ftue-hold-flick-message"},
  };
  // The span only points to the rows. It stays valid after the return because the table is static.
  return kKinds;
}

// Combines two answers: the shape of the note and whether it has a flick. Data that is no tap,
// that is not accepted as a switch hold and that has a flick becomes a HoldFlick.
GameInteractionType NoteKind::GetInteractionType(
    const config::InteractionData& data, const logic::FeatureFlags* featureFlags) {
  bool flick = logic::HasFlick(data);
  // Taps must be sorted out first, because the last line treats whatever is left as a hold. A tap
  // with a flick is a Flick.
  if (logic::IsTap(data)) return flick ? GameInteractionType::Flick : GameInteractionType::Tap;
  // The feature flags take part in this decision, so the same data can be a switch hold or an
  // ordinary hold depending on them.
  if (logic::IsSwitchHoldSanitised(data, featureFlags))
    return flick ? GameInteractionType::SwitchHoldFlick : GameInteractionType::SwitchHold;
  return flick ? GameInteractionType::HoldFlick : GameInteractionType::Hold;
}

// The type must be a value that has a row, since the index is not checked.
const NoteKind& NoteKind::Of(GameInteractionType type) { return All()[static_cast<std::size_t>(type)]; }

}  // namespace lumaro
