/*
 * Reads a chart from text, one note per line, checks whether it can be played, and turns it into
 * JSON rows. The constructor does all the parsing and gathers complaints in `mistakes` instead of
 * throwing, so a bad line is left out of `notes` and the rest is still read. The later checks work
 * on `notes` alone and return a message, or an empty string if they have no complaint. They rely
 * on the notes being in playing order, which CheckOrder reports on but does not enforce.
 */
#include "Charts.h"

#include <algorithm>
#include <cmath>
#include <set>
#include <sstream>

PackedChart::PackedChart(const std::string& text, std::string from) : from(std::move(from)) {
  std::istringstream lines(text);
  for (std::string line; std::getline(lines, line);)
    if (!line.empty() && !line.starts_with("//")) ReadLine(line);
  CheckOrder();
}

// A line holds beat, lane, kind, length and flick direction ("-" for none), then optional words:
// "star", or points as beat:lane counted from the start. "8 1 switch 4 - 2:1 4:3" gives the points
// 8:1, 10:1 and 12:3. Only a hold uses its length, to add an end point in the starting lane.
void PackedChart::ReadLine(const std::string& line) {
  Note note;
  Point start;
  double length = 0;
  std::string kind, direction;
  std::istringstream words(line);
  words >> start.beat >> start.lane >> kind >> length >> direction;
  bool isWhole = !words.fail();
  note.points.push_back(start);
  note.changesLane = kind == "switch";
  if (direction != "-") note.flick = direction;
  for (std::string word; words >> word;) {
    if (word == "star") {
      note.hasStar = true;
      continue;
    }
    Point next;
    char colon = 0;
    isWhole = isWhole && std::istringstream(word) >> next.beat >> colon >> next.lane && colon == ':';
    next.beat += start.beat;
    note.points.push_back(next);
  }
  if (kind == "hold") note.points.push_back({start.beat + length, start.lane});

  // A hold or switch needs more than one point, and a tap or flick exactly one. So a switch
  // without further points is refused, and so is a tap with some.
  bool hasLength = kind == "hold" || kind == "switch";
  if (!isWhole || (!hasLength && kind != "tap" && kind != "flick") || hasLength != (note.points.size() > 1))
    mistakes.push_back(from + ": '" + line + "' is no note");
  else if (std::ranges::any_of(note.points, [](const Point& point) { return point.lane < 1 || point.lane > 3; }))
    mistakes.push_back(from + ": '" + line + "' leaves the three lanes");
  else notes.push_back(std::move(note));
}

// The song ends with its last note, so later notes would never be played.
void PackedChart::CheckOrder() {
  if (notes.empty()) return mistakes.push_back(from + ": has no notes");
  if (!std::ranges::is_sorted(notes, {}, &Note::Start))
    mistakes.push_back(from + ": its notes are not in the order of playing");
  // A tie is allowed: another note may end together with the last one, but not after it.
  auto latest = std::ranges::max_element(notes, {}, &Note::End);
  if (latest->End() > notes.back().End()) mistakes.push_back(from + ": its last note ends before another does");
}

std::string PackedChart::TooEasyAfter(const PackedChart& basic, double beatsPerMinute) const {
  constexpr double kFewestPerSecond = 2.8;
  if (notes.empty() || basic.notes.empty()) return "";
  if (notes.size() < basic.notes.size())
    return from + ": has fewer notes than " + basic.from + " (" + std::to_string(notes.size()) + " and " +
           std::to_string(basic.notes.size()) + ")";
  // Measures from the first start to the last. At 120 beats per minute, 120 beats are 60 seconds,
  // which calls for about 168 notes. A single note spans no time and passes.
  const double seconds = (notes.back().Start() - notes.front().Start()) * 60 / beatsPerMinute;
  return static_cast<double>(notes.size()) < kFewestPerSecond * seconds
             ? from + ": has fewer than 2.8 notes in a second"
             : "";
}

// Moves in a straight line between points: from 8:1 to 12:3, beat 9 is at lane 1.5. After the last
// point, and for a tap, it stays in the last lane.
double PackedChart::Note::LaneAt(double beat) const {
  for (std::size_t i = 1; i < points.size(); ++i) {
    const Point &last = points[i - 1], &next = points[i];
    if (beat <= next.beat) return last.lane + (next.lane - last.lane) * (beat - last.beat) / (next.beat - last.beat);
  }
  return points.back().lane;
}

// Follows all ways to share the notes between the thumbs. Keys need the same times.
std::string PackedChart::TooHardForThumbs(double beatsPerMinute, int beatsInBar) const {
  // The seconds that a thumb needs from one note to its next one.
  constexpr double kNext = 0.19, kTwoLanesAway = 0.28, kAfterHold = 0.1, kAfterFlick = 0.05;
  const double beatsPerSecond = beatsPerMinute / 60, slack = 0.001;
  // Tells if one thumb gets from its last note to this one; null means it has not played yet. Time
  // counts from the end of the last note, and distance from the lane where it ended. At 120 beats
  // per minute, half a beat is enough for a tap in the next lane (0.19 s) but not two lanes away
  // (0.28 s).
  const auto comesInTime = [&](const Note* last, const Note& note) {
    if (!last) return true;
    const bool isFar = std::abs(last->points.back().lane - note.points.front().lane) == 2;
    const bool wasHeld = last->points.size() > 1;
    const double needed =
        (wasHeld ? (isFar ? kNext : kAfterHold)
         : isFar ? kTwoLanesAway
                 : kNext) +
        (last->flick.empty() ? 0 : kAfterFlick);
    return note.Start() - last->End() >= (needed - slack) * beatsPerSecond;
  };
  // The thumbs do not cross. `side` is 1 for the right thumb. `other` is the last note of the other thumb.
  const auto staysOnItsSide = [&](const Note& note, const Note* other, int side) {
    if (!other || note.Start() - other->End() >= (kNext - slack) * beatsPerSecond) return true;
    // Lanes change in straight lines, so the gap between the thumbs is smallest at one of these
    // points. If the other note is already over, only the start is compared, with the lane where
    // it ended.
    std::vector<double> beats = {note.Start()};
    for (const Note* each : {&note, other})
      for (const Point& point : each->points)
        if (point.beat > note.Start() && point.beat <= std::min(note.End(), other->End())) beats.push_back(point.beat);
    return std::ranges::all_of(
        beats, [&](double beat) { return (note.LaneAt(beat) - other->LaneAt(beat)) * side > 0.7; });
  };

  // Each pair holds the last notes of both thumbs, which is all that later notes depend on. The
  // set merges ways that reach the same pair, so their number does not double with every note. The
  // pointers refer to `notes`, which must not change meanwhile.
  std::set<std::pair<const Note*, const Note*>> lastOfThumbs = {{nullptr, nullptr}};  // left and right
  for (const Note& note : notes) {
    std::set<std::pair<const Note*, const Note*>> next;
    for (const auto& [left, right] : lastOfThumbs) {
      if (comesInTime(left, note) && staysOnItsSide(note, right, -1)) next.insert({&note, right});
      if (comesInTime(right, note) && staysOnItsSide(note, left, 1)) next.insert({left, &note});
    }
    // No way is left to play this note. Bars and beats are counted from 1: with 4 beats in a bar,
    // a start at 9.5 is in bar 3, on beat 2.
    if (next.empty())
      return from + ": two thumbs cannot play the note in lane " + std::to_string(note.points[0].lane) + " in bar " +
             std::to_string(static_cast<int>(note.Start() / beatsInBar) + 1) + ", on beat " +
             std::to_string(static_cast<int>(std::fmod(note.Start(), beatsInBar)) + 1);
    lastOfThumbs = std::move(next);
  }
  return "";
}

std::string PackedChart::EndsTooEarly(double songSeconds, double beatsPerMinute) const {
  constexpr double kMostSeconds = 2.8;  // so long, the song's picture still shows its finale
  if (notes.empty()) return "";
  // Beat 0 is taken as the start of the music. In a song of 60 s at 120 beats per minute, a last
  // note ending on beat 112 leaves 4 s, which is reported.
  const double rest = songSeconds - notes.back().End() * 60 / beatsPerMinute;
  return rest > kMostSeconds
             ? from + ": its last note ends " + std::to_string(std::lround(rest)) + " s before the music"
             : "";
}

bool PackedChart::HasLaneChanges() const { return std::ranges::any_of(notes, &Note::changesLane); }

int PackedChart::MostPoints(const Points& best) const {
  int hits = 0, points = 0;
  // The last milestone reached wins, so they must be sorted by hits. The streak counts only
  // earlier hits: a milestone at 10 first applies to the 11th. nearbyint by default rounds halves
  // to even, so 25 times 2.5 gives 62.
  auto hit = [&] {
    float multiplier = 1;
    for (const StreakMilestone& milestone : best.milestones)
      if (hits >= milestone.hits) multiplier = milestone.multiplier;
    points += static_cast<int>(std::nearbyint(static_cast<float>(best.hit) * multiplier));
    ++hits;
  };
  for (const Note& note : notes) {
    hit();
    if (note.points.size() == 1) continue;
    const bool flickCloses = !note.flick.empty();
    // The first whole beat after the start, never the start itself: both 8 and 8.5 give 9.
    const double nextBeat = std::floor(note.Start() + 1);
    if (note.changesLane) {
      // The first of these beats is left out, to give the finger time to reach the other lane.
      const double step = best.laneChangeStep, odd = std::fmod(nextBeat, step);
      const double firstBeat = nextBeat + (odd > 0 ? odd : step);
      const double lastBeat = note.End() - std::fmod(note.End(), step);
      // From beat 8 to 12 with a step of 0.5, the first beat is 9.5 and the last 12, which makes
      // 6. The max keeps a short note from taking points away.
      points += best.laneChangeBeat * std::max(0, static_cast<int>(std::floor((lastBeat - firstBeat) / step)) + 1);
    } else {
      // A hold from 8 to 12 earns beats 9 to 12. With a flick at its end it earns only 9 to 11,
      // and the flick then counts as a further hit.
      const double lastBeat = std::floor(note.End() - (flickCloses ? 1 : 0));
      points += best.holdBeat * std::max(0, static_cast<int>(lastBeat - nextBeat) + 1);
    }
    if (flickCloses) hit();
  }
  return points;
}

Json PackedChart::Interactions() const {
  Json rows = Json::array();
  for (const Note& note : notes) {
    auto pointOf = [](const Point& point) { return Json{{"BeatOffset", point.beat}, {"Lane", point.lane}}; };
    bool isTap = note.points.size() == 1;
    Json data;
    if (isTap) data["InteractionPoint"] = pointOf(note.points[0]);
    else
      for (const Point& point : note.points) data["InteractionPoints"].push_back(pointOf(point));
    if (!note.flick.empty())
      data["FlickDirection"] = std::string(1, static_cast<char>(std::toupper(note.flick[0]))) + note.flick.substr(1);
    // The type also forms the key of the data, as in "TapInteractionData". A tap has one
    // "InteractionPoint", and the other types have a list of "InteractionPoints".
    const char* type = isTap ? "Tap" : note.changesLane ? "SwitchHold" : "Drag";
    rows.push_back({{"InteractionType", type},
                    {"Track", note.points[0].lane},
                    {std::string(type) + "InteractionData", std::move(data)}});
  }
  return rows;
}

Json PackedChart::Stars() const {
  // Starts as an array, so that a chart without stars gives an empty list and not null.
  Json rows = Json::array();
  for (const Note& note : notes)
    if (note.hasStar) rows.push_back({{"BeatIndex", note.Start()}});
  return rows;
}
