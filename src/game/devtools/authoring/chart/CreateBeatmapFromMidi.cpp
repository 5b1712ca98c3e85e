#include "game/devtools/authoring/chart/CreateBeatmapFromMidi.h"

#include "logic/beatmaps/BeatmapUtils.h"

namespace lumaro {

template <class K>
static std::vector<K> GetMidiData(const std::vector<IMidiData>& commands) {
  std::vector<K> records;
  for (const IMidiData& command : commands)
    if (const K* record = std::get_if<K>(&command)) records.push_back(*record);
  return records;
}

BeatmapBuilderData CreateBeatmapFromMidi::Create(const std::string& text, MidiBuildResult& result) const {
  const std::vector<IMidiData> commands = midiCommandsParser->ParseMidiCommandsString(text, result);
  const auto controllers = GetMidiData<MidiCCData>(commands);
  const auto tempos = GetMidiData<TempoMidiData>(commands);
  BeatmapBuilderData data;
  data.Interactions = interactionsBuilder->Generate(GetMidiData<MidiNoteData>(commands), controllers, result);
  if (const std::string fault = logic::FindImpossibleNotes(data.Interactions->InteractionData); !fault.empty())
    result.AddError(fault);
  data.SilentBeats = beatmapSongProperties->GetSilentBeat(controllers);
  data.Tempo = beatmapSongProperties->GetTempo(tempos, result);
  data.TimeSignature = beatmapSongProperties->GetTimeSignature(tempos);
  data.Lyrics = beatmapSongProperties->GetLyrics(GetMidiData<LyricsMidiData>(commands));
  data.SongDifficulty = beatmapSongProperties->GetDifficulty(controllers);
  return data;
}

}  // namespace lumaro
