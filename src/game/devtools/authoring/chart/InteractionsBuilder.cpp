#include "game/devtools/authoring/chart/InteractionsBuilder.h"

#include <set>

#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/notes.h"

namespace lumaro {

using beatmapsconfig::BeatmapInteractionsTemplate;
using config::FlickDirection;
using config::InteractionType;

// Builds the notes of one text.
class InteractionsBuilder::Build {
 public:
  Build(const std::vector<MidiNoteData>& notes, const MidiValueConverter& meaning, DrovikRoot& root,
        MidiBuildResult& result)
      : notes(notes), meaning(meaning), root(root), result(result), chart(New<BeatmapInteractionsTemplate>(root)) {}

  Ptr<BeatmapInteractionsTemplate> Make(const std::vector<MidiCCData>& continuousControllers) {
    for (std::size_t i = 0; i < notes.size(); ++i) AddNote(i);
    GetBeatsPerScreen(continuousControllers);
    GetMaxTimeHitOffset(continuousControllers);
    SetInteractionsCopySize();
    // Sorted, because the game takes the end of the last note as the end of the beatmap.
    SortStable(interactions, [](const auto& a, const auto& b) { return a.startBeat <=> b.startBeat; });
    for (const BuiltInteraction& built : interactions) chart->InteractionData.Add(built.data);
    CreateVisualImpacts();
    return chart;
  }

 private:
  struct BuiltInteraction {
    float startBeat = 0;
    Ptr<config::InteractionData> data;
  };
  struct SwitchHold {
    std::vector<Ptr<config::InteractionPoint>> points;
    FlickDirection flick = FlickDirection::None;
  };

  void AddNote(std::size_t place) {
    const MidiNoteData& note = notes[place];
    const auto length = std::tuple(note.NoteId, note.StartBeat, note.EndBeat);
    if (processed.contains(length)) return;
    if (meaning.IsRhythmNote(note.NoteId) && !used.contains(note) && !AddInteraction(place)) return;
    if (meaning.IsVisualImpact(note.NoteId)) visualImpactRows[note.StartBeat].push_back(note.NoteId);
    processed.insert(length);
  }

  // Returns false for the start of a switch hold that has no end.
  bool AddInteraction(std::size_t place) {
    const MidiNoteData& note = notes[place];
    SwitchHold hold;
    if (meaning.IsSwitchHoldStart(note.Velocity)) {
      const std::optional<SwitchHold> found = FindSwitchHold(place);
      if (!found) return false;
      hold = *found;
    }
    if (meaning.IsStar(note.Velocity)) {
      auto star = New<config::BeatmapStar>(root);
      star->BeatIndex = note.StartBeat;
      chart->Stars.Add(star);
    }

    auto data = New<config::InteractionData>(root);
    data->InteractionType = GetInteractionType(note);
    data->Track = meaning.GetLaneNumber(note.NoteId);
    switch (data->InteractionType) {
      case InteractionType::Tap: data->TapInteractionData = GetTapInteractionData(note); break;
      case InteractionType::Drag: data->DragInteractionData = GetDragInteractionData(note); break;
      default: data->SwitchHoldInteractionData = GetSwitchHoldInteractionData(hold);
    }
    interactions.push_back({note.StartBeat, data});
    return true;
  }

  InteractionType GetInteractionType(const MidiNoteData& note) const {
    if (note.EndBeat - note.StartBeat > MidiValueConverter::TapLength) return InteractionType::Drag;
    return meaning.IsSwitchHoldStart(note.Velocity) ? InteractionType::SwitchHold : InteractionType::Tap;
  }

  // Collects the notes of the switch hold that starts at this place of the text. These notes then do not count as
  // separate notes.
  std::optional<SwitchHold> FindSwitchHold(std::size_t start) {
    const int kind = notes[start].Velocity;
    if (kindsWithoutEnd.contains(kind)) return {};
    std::size_t end = start + 1;
    while (end < notes.size() && !meaning.IsSwitchHoldEnd(kind, notes[end].Velocity)) ++end;
    if (end == notes.size()) {
      kindsWithoutEnd.insert(kind);  // the later starts of this kind have no end either
      return {};
    }
    SwitchHold hold;
    for (std::size_t i = start; i <= end; ++i) {
      if (i != end && !meaning.IsSwitchHoldStart(kind, notes[i].Velocity)) continue;
      used.insert(notes[i]);
      if (meaning.IsRhythmNote(notes[i].NoteId)) hold.points.push_back(PointAt(notes[i].StartBeat, notes[i].NoteId));
      else
        result.AddError(
            Concat("Note ", notes[i].NoteId, " at beat ", notes[i].StartBeat, " belongs to a hold, but is no lane"));
    }
    hold.flick = meaning.GetSwitchHoldFlickDirectionFromVelocity(notes[end].Velocity);
    return hold;
  }

  Ptr<config::InteractionPoint> PointAt(float beat, int noteId) const {
    auto point = New<config::InteractionPoint>(root);
    point->BeatOffset = beat;
    point->Lane = meaning.GetLaneNumber(noteId);
    return point;
  }

  Ptr<config::TapInteractionData> GetTapInteractionData(const MidiNoteData& note) const {
    auto tap = New<config::TapInteractionData>(root);
    tap->InteractionPoint = PointAt(note.StartBeat, note.NoteId);
    tap->FlickDirection = meaning.GetFlickDirection(note.Velocity);
    return tap;
  }
  Ptr<config::DragInteractionData> GetDragInteractionData(const MidiNoteData& note) const {
    auto drag = New<config::DragInteractionData>(root);
    drag->InteractionPoints.Add(PointAt(note.StartBeat, note.NoteId));
    drag->InteractionPoints.Add(PointAt(note.EndBeat, note.NoteId));
    drag->FlickDirection = meaning.GetFlickDirection(note.Velocity);
    return drag;
  }
  Ptr<config::SwitchHoldInteractionData> GetSwitchHoldInteractionData(const SwitchHold& hold) const {
    auto data = New<config::SwitchHoldInteractionData>(root);
    for (const auto& point : hold.points) data->InteractionPoints.Add(point);
    data->FlickDirection = hold.flick;
    return data;
  }

  void GetBeatsPerScreen(const std::vector<MidiCCData>& controllers) {
    for (const MidiCCData& each : controllers)
      if (meaning.IsBeatPerScreenModifier(each.Channel) && IsMultiplier(each))
        chart->NumBeatsInHeightModifiers.Add(Multiplier<config::BeatmapNumBeatsInHeightMultiplier>(each));
  }
  void GetMaxTimeHitOffset(const std::vector<MidiCCData>& controllers) {
    for (const MidiCCData& each : controllers)
      if (meaning.IsMaxHitTimeOffsetMultiplier(each.Channel) && IsMultiplier(each))
        chart->MaxHitTimeOffsetMultipliers.Add(Multiplier<config::BeatmapMaxHitTimeOffsetMultiplier>(each));
  }
  // The value must be above 0, because the game divides by it.
  bool IsMultiplier(const MidiCCData& controller) {
    if (controller.Value > 0) return true;
    result.AddError(Concat("Controller ", controller.Channel, " at beat ", controller.StartBeat, " must be above 0"));
    return false;
  }
  template <class Row>
  Ptr<Row> Multiplier(const MidiCCData& controller) const {
    auto row = New<Row>(root);
    row->BeatIndex = controller.StartBeat;
    row->Multiplier = controller.Value;
    return row;
  }

  void SetInteractionsCopySize() {
    std::unordered_map<float, std::vector<config::InteractionData*>> byBeat;
    for (const BuiltInteraction& built : interactions) byBeat[built.startBeat].push_back(built.data.get());
    for (const MidiNoteData& note : notes) {
      if (!meaning.IsCopyTypeCommand(note.NoteId)) continue;
      const config::InteractionDataSizeCopyType type = meaning.GetInteractionDataSizeCopyType(note.NoteId);
      const auto found = byBeat.find(note.StartBeat);
      if (found != byBeat.end())
        for (config::InteractionData* interaction : found->second) interaction->CopySize = type;
      else result.AddError(Concat("No matching note at beat ", note.StartBeat, " for copy type ", EnumName(type)));
    }
  }

  void CreateVisualImpacts() {
    for (const auto& [beat, rows] : visualImpactRows) {
      auto impacts = New<config::BeatmapVisualImpactBeatTemplate>(root);
      impacts->BeatIndex = beat;
      std::vector<config::BeatmapVisualImpactTemplate*> known;
      for (const int row : rows)
        if (config::BeatmapVisualImpactTemplate* impact = meaning.GetVisualImpact(row)) known.push_back(impact);
      if (known.empty()) continue;
      impacts->set_Impacts(known);
      chart->VisualImpacts.Add(impacts);
    }
  }

  const std::vector<MidiNoteData>& notes;
  const MidiValueConverter& meaning;
  DrovikRoot& root;
  MidiBuildResult& result;
  const Ptr<BeatmapInteractionsTemplate> chart;
  std::vector<BuiltInteraction> interactions;
  OrderedMap<float, std::vector<int>> visualImpactRows;  // the keys are beats, the values are note numbers
  std::set<std::tuple<int, float, float>> processed;     // note number, start and end
  std::set<MidiNoteData> used;                           // notes that are part of a switch hold
  std::set<int> kindsWithoutEnd;                         // velocities of switch holds
};

Ptr<BeatmapInteractionsTemplate> InteractionsBuilder::Generate(
    const std::vector<MidiNoteData>& notes, const std::vector<MidiCCData>& continuousControllers,
    MidiBuildResult& result) const {
  return Build(notes, *midiValueConverter, gameConfig->Root(), result).Make(continuousControllers);
}

}  // namespace lumaro
