/*
 * Replaces the notes of an existing beatmap with notes written in code. Begin chooses the beatmap
 * and empties its chart, the methods for each kind of note build a row and pass it to the shared
 * Add, and Finalize hands the beatmap back. Notes can only be added between Begin and Finalize,
 * since each method works on the stored beatmap. The given template is changed directly, so its
 * former notes are gone for everyone who uses it.
 */
#include "game/rhythmgame/beatmap/TemporaryBeatmapCreator.h"

#include "logic/beatmaps/InteractionDataExtensions.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "model/beatmapsconfig.h"
#include "model/config/beatmaps.h"
#include "model/vantor.model.h"

namespace lumaro {

using config::InteractionType;

template <class T>
Ptr<T> TemporaryBeatmapCreator::Make() const {
  // Creates the row in the root of the current beatmap, so Begin must have been called.
  return New<T>(beatmap->Root());
}

TemporaryBeatmapCreator* TemporaryBeatmapCreator::Begin() {
  // Takes the first song of the player. Without one the result is null, so the caller must test it
  // before adding notes.
  if (userBeatmaps && !userBeatmaps->Songs().empty()) return Begin(&userBeatmaps->Songs()[0]);
  Logger::ErrorCh(
      "Debug", 0,
      "There must be at least 1 unlocked song in collection already in order to create a temporary beatmap");
  return nullptr;
}

TemporaryBeatmapCreator* TemporaryBeatmapCreator::Begin(vantor::model::BeatmapTO* beatmapToReplace) {
  if (beatmapToReplace && beatmapToReplace->template_()) return &Begin(*beatmapToReplace->template_());
  Logger::ErrorCh("Debug", 0, "BeatmapToReplace must be non null");
  return nullptr;
}

TemporaryBeatmapCreator& TemporaryBeatmapCreator::Begin(config::BeatmapTemplate& replaced) {
  beatmap = &replaced;
  // The beatmap must have a variant. Its chart may be missing and is then created below.
  config::BeatmapVariant& variant = *beatmap->BeatmapVariantReference();
  if (!variant.InteractionsReference()) {  // the notes are loaded when the song starts
    const auto chart = Make<beatmapsconfig::BeatmapInteractionsTemplate>();
    // The new chart takes the id that the variant already refers to, so the reference keeps naming
    // the same chart.
    chart->id = variant.InteractionsReference_id;
    variant.set_InteractionsReference(chart.get());
  }
  auto& chart = *variant.InteractionsReference();
  // Only notes, stars and visual impacts are removed. The multiplier rows of the chart stay and
  // still affect the new notes in BeatmapInstance.
  chart.InteractionData.Clear();
  chart.Stars.Clear();
  chart.VisualImpacts.Clear();
  return *this;
}

TemporaryBeatmapCreator& TemporaryBeatmapCreator::AddFlick(int lane, float beat, FlickDirection direction) {
  auto note = Make<config::InteractionData>();
  note->InteractionType = InteractionType::Tap;
  note->TapInteractionData = Make<config::TapInteractionData>();
  note->TapInteractionData->InteractionPoint = MakePoint({lane, beat});
  note->TapInteractionData->FlickDirection = direction;
  return Add(note, lane);
}

TemporaryBeatmapCreator& TemporaryBeatmapCreator::AddHoldFlick(
    int lane, float startBeat, float endBeat, FlickDirection direction) {
  auto note = Make<config::InteractionData>();
  note->InteractionType = InteractionType::Drag;
  note->DragInteractionData = Make<config::DragInteractionData>();
  // The start goes in before the end, because the first and last points give the beats of the
  // whole note.
  note->DragInteractionData->InteractionPoints.Add(MakePoint({lane, startBeat}));
  note->DragInteractionData->InteractionPoints.Add(MakePoint({lane, endBeat}));
  note->DragInteractionData->FlickDirection = direction;
  return Add(note, lane);
}

TemporaryBeatmapCreator& TemporaryBeatmapCreator::AddSwitchHoldSwipe(
    const std::vector<Point>& points, FlickDirection direction) {
  auto note = Make<config::InteractionData>();
  note->InteractionType = InteractionType::SwitchHold;
  note->SwitchHoldInteractionData = Make<config::SwitchHoldInteractionData>();
  for (Point point : points) note->SwitchHoldInteractionData->InteractionPoints.Add(MakePoint(point));
  note->SwitchHoldInteractionData->FlickDirection = direction;
  // Switch holds are only drawn in deluxe beatmaps.
  beatmap->BeatmapVariantReference()->BeatmapType = config::BeatmapVariantType::Promode;
  // The track is the lane of the first point. An empty list makes at(0) throw before the note is
  // added.
  return Add(note, points.at(0).lane);
}

Ptr<config::InteractionPoint> TemporaryBeatmapCreator::MakePoint(Point point) const {
  auto made = Make<config::InteractionPoint>();
  made->BeatOffset = point.beat;
  made->Lane = point.lane;
  return made;
}

// Keeps the notes in the order of their first beats, as in every beatmap.
TemporaryBeatmapCreator& TemporaryBeatmapCreator::Add(Ptr<config::InteractionData> note, int lane) {
  note->Track = lane;
  auto& notes = beatmap->BeatmapVariantReference()->InteractionsReference()->InteractionData;
  // Searches from the end for the place of the note. With notes at beats 4, 8 and 8, a note at 6
  // moves past both and goes to index 1. A further note at 8 stays at the end, because only later
  // beats are passed, so notes on the same beat keep the order of the calls.
  std::size_t place = notes.size();
  while (place > 0 && logic::GetStartBeatIndex(notes[place - 1]) > logic::GetStartBeatIndex(*note)) --place;
  notes.Insert(place, note);
  return *this;
}

// Also forgets the beatmap, so another Begin is needed before more notes can be added.
Ptr<config::BeatmapTemplate> TemporaryBeatmapCreator::Finalize() { return std::exchange(beatmap, nullptr); }

}  // namespace lumaro
