/*
 * Splits the workstation's text at semicolons and turns the fields into records, from front to
 * back. ParseMidiCommandsString takes the first two fields by position and then calls ReadList for
 * the notes and for the controllers. The notes come first, because ReadList returns the place
 * where the next list begins. NoteIn and ControllerIn return nothing for a field that they reject:
 * Skip only logs it, while Refuse adds an error, and any error keeps the controllers from being
 * read.
 */
#include "game/devtools/authoring/chart/MidiCommandsParser.h"

#include "core/text/CharUtils.h"
#include "core/text/ParseNumber.h"

namespace lumaro {

namespace {

using Pieces = std::vector<std::string_view>;

// The pieces are views into text and are valid only as long as its characters are. With
// keepsEmpty, "a;;b" gives three pieces, so fields keep their places; without it, "24::9:" gives
// just 24 and 9.
Pieces SplitText(std::string_view text, char delimiter, bool keepsEmpty) {
  Pieces pieces;
  while (true) {
    const std::size_t end = text.find(delimiter);
    if (keepsEmpty || end > 0) pieces.push_back(text.substr(0, end));
    if (end == std::string_view::npos) break;
    text.remove_prefix(end + 1);
  }
  // The last piece is added even when it is empty, because npos is greater than 0.
  if (!keepsEmpty && !pieces.empty() && pieces.back().empty()) pieces.pop_back();
  return pieces;
}

template <class T>
std::optional<T> NumberIn(std::string_view text) {
  return ParseNumber<T>(TrimWhitespace(text));
}

float ToThousandths(double number) { return static_cast<float>(std::nearbyint(number * 1000) / 1000); }

bool IsWithinSong(double beat) { return std::abs(beat) <= MidiCommandsParser::kLastBeat; }  // false for NaN

TempoMidiData TempoIn(std::string_view field, MidiBuildResult& result) {
  const Pieces pieces = SplitText(field, ':', /*keepsEmpty=*/false);
  if (pieces.size() < 2) {
    result.AddError("The tempo and the beats in a bar are missing");
    return {};
  }
  // A malformed number becomes 0 without an error; only a missing piece is reported.
  const float tempo = NumberIn<float>(pieces[0]).value_or(0);
  return {ToThousandths(tempo), TruncToInt(std::nearbyint(NumberIn<float>(pieces[1]).value_or(0)))};
}

// Only for the log. One malformed field does not keep the others out of the game.
std::optional<IMidiData> Skip(std::string_view field, std::string_view what) {
  Logger::WarnCh("Reaper", Concat("'", TrimWhitespace(field), "' is no ", what));
  return {};
}

std::optional<IMidiData> Refuse(std::string_view field, std::string_view what, MidiBuildResult& result) {
  result.AddError(Concat("'", TrimWhitespace(field), "' is no ", what));
  return {};
}

std::optional<IMidiData> NoteIn(std::string_view field, MidiBuildResult& result) {
  const Pieces pieces = SplitText(field, ':', /*keepsEmpty=*/false);
  if (pieces.size() != 4) return Skip(field, "note");
  const std::optional<double> start = NumberIn<double>(pieces[1]), end = NumberIn<double>(pieces[2]),
                              velocity = NumberIn<double>(pieces[3]);
  if (!start || !end || !velocity) return Skip(field, "note");
  if (!IsWithinSong(*start) || !IsWithinSong(*end)) return Refuse(field, "note", result);
  // Unlike a malformed time, a malformed number is an error. It is checked after the times because
  // the message names the start beat.
  const std::optional<int> number = NumberIn<int>(pieces[0]);
  if (!number) {
    result.AddError(Concat("'", pieces[0], "' is no note number, at beat ", *start));
    return {};
  }
  return MidiNoteData{*number, ToThousandths(*start), ToThousandths(*end), TruncToInt(*velocity)};
}

std::optional<IMidiData> ControllerIn(std::string_view field, MidiBuildResult& result) {
  const Pieces pieces = SplitText(field, ':', /*keepsEmpty=*/false);
  if (pieces.size() != 3) return Skip(field, "controller");
  const std::optional<double> start = NumberIn<double>(pieces[0]), number = NumberIn<double>(pieces[1]),
                              value = NumberIn<double>(pieces[2]);
  if (!start || !number || !value) return Skip(field, "controller");
  if (!IsWithinSong(*start) || !std::isfinite(*value)) return Refuse(field, "controller", result);
  return MidiCCData{ToThousandths(*start), TruncToInt(*number), static_cast<float>(*value / 100)};
}

// Reads a list and its length, which stands before it. Returns the place of the next field.
std::size_t ReadList(const Pieces& fields, std::size_t place, std::string_view what,
                     std::optional<IMidiData> (*read)(std::string_view, MidiBuildResult&),
                     std::vector<IMidiData>& records, MidiBuildResult& result) {
  if (place >= fields.size()) {
    result.AddError(Concat("The number of ", what, " is missing"));
    return place;
  }
  const std::optional<std::int64_t> count = NumberIn<std::int64_t>(fields[place]);
  if (!count) Skip(fields[place], Concat("number of ", what));
  const std::int64_t announced = count.value_or(0);
  // In the header's example the number of notes stands at place 2 of 7 fields, so present is 4 and
  // end is 5. Fields 3 and 4 are read, and the returned place 5 holds the number of controllers.
  const std::int64_t present = static_cast<std::int64_t>(fields.size() - place) - 1;
  // This must come before the cast to size_t, which would turn a negative count into a huge one.
  if (announced < 0 || announced > present) {
    result.AddError(Concat(announced, " ", what, " are announced, but ", present, " fields follow"));
    return fields.size();
  }
  const std::size_t end = place + 1 + static_cast<std::size_t>(announced);
  for (std::size_t i = place + 1; i < end; ++i)
    if (std::optional<IMidiData> record = read(fields[i], result)) records.push_back(std::move(*record));
  return end;
}

}  // namespace

std::vector<IMidiData> MidiCommandsParser::ParseMidiCommandsString(
    std::string_view text, MidiBuildResult& result) const {
  // Otherwise the text would split into one empty field and add errors for the missing tempo and
  // number of notes.
  if (text.empty()) return {};
  const Pieces fields = SplitText(text, ';', /*keepsEmpty=*/true);
  std::vector<IMidiData> records;
  records.reserve(fields.size());
  records.push_back(LyricsMidiData{std::string(fields[0])});
  records.push_back(TempoIn(fields.size() > 1 ? fields[1] : std::string_view(), result));
  const std::size_t afterNotes = ReadList(fields, 2, "notes", &NoteIn, records, result);
  // After a wrong count, afterNotes does not lead to the number of controllers. Errors from the
  // tempo or from single notes stop the reading here too.
  if (result.Success()) ReadList(fields, afterNotes, "controllers", &ControllerIn, records, result);
  return records;
}

}  // namespace lumaro
