#include "Score.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <set>
#include <sstream>
#include <stdexcept>

double NumberFrom(const std::string& word) {
  double number = 0;
  const char* end = word.data() + word.size();
  const auto [rest, fault] = std::from_chars(word.data(), end, number);
  if (fault != std::errc() || rest != end) throw std::runtime_error("'" + word + "' is no number");
  return number;
}

void Recipe::Read(std::istream& words) {
  for (std::string word; words >> word;) {
    const auto equals = word.find('=');
    if (equals == std::string::npos) throw std::runtime_error("expected name=value, found '" + word + "'");
    values[word.substr(0, equals)] = NumberFrom(word.substr(equals + 1));
  }
}

double Recipe::operator()(std::string_view name, double otherwise) const {
  const auto found = values.find(name);
  return found == values.end() ? otherwise : found->second;
}

namespace {

bool IsNote(char sign) { return sign == 'x' || sign == 'X' || sign == 'o' || (sign >= '1' && sign <= '9'); }

std::vector<std::string> Split(const std::string& text, char between) {
  std::vector<std::string> pieces;
  std::istringstream list(text);
  for (std::string piece; std::getline(list, piece, between);) pieces.push_back(piece);
  return pieces;
}

// The steps of a bar have equal lengths. Notes that are joined by + are one step.
int CountSteps(const std::string& bar) {
  int steps = 0;
  for (std::size_t i = 0; i < bar.size(); ++i) {
    const bool joined = i > 0 && bar[i - 1] == '+';
    if (bar[i] == '.' || bar[i] == '-' || (IsNote(bar[i]) && !joined)) ++steps;
  }
  return steps;
}

// Applies a sign that follows a note, such as # or ^.
void Change(Sign& note, char sign) {
  switch (sign) {
    case '\'': note.semitones += 12; break;
    case ',': note.semitones -= 12; break;
    case '#': ++note.semitones; break;
    case 'b': --note.semitones; break;
    case '!': note.force = 1; break;
    case ':': note.force = 0.65f; break;
    case '?': note.force = 0.4f; break;
    case '^':
    case 'v':
    case '<':
    case '>': note.flick = sign; break;
    default: break;
  }
}

// Refuses a line from which a bar line was forgotten. It would end too early, and repeat.
void CheckBarLines(const Section& section, const std::string& name, const std::vector<std::string>& bars) {
  const auto count = static_cast<int>(bars.size());
  const std::string found = std::to_string(count) + " bars in a section of " + std::to_string(section.bars);
  if (count > section.bars) throw std::runtime_error(found);
  if (name == "chords" && section.bars % count > 0) throw std::runtime_error(found + ": a | may be missing");
  if (count == section.bars) return;
  for (const std::string& bar : bars) {
    std::vector<int> groups;  // the numbers of steps between spaces
    std::istringstream words(bar);
    for (std::string word; words >> word;) groups.push_back(CountSteps(word));
    const bool areEqual = std::set(groups.begin(), groups.end()).size() == 1;
    const int eighths = 2 * section.beatsInBar;
    if (groups.size() > 1 && areEqual && groups[0] >= eighths)
      throw std::runtime_error("a | is missing in '" + bar + "'");
  }
}

const std::set<std::string> kCharts = {"normal", "normal2", "hard", "hard2", "pro", "pro2"};

// "snare ..." sets a line of the section. "snare@4,8 ..." replaces these bars of the line.
void WriteLine(Section& section, const std::string& name, const std::string& text) {
  const auto at = name.find('@');
  if (kCharts.contains(name.substr(0, at)) && text.find_first_of("456789") != std::string::npos)
    throw std::runtime_error("there are only the lanes 1 to 3");
  std::vector<std::string>& bars = section.lines[name.substr(0, at)];
  if (at == std::string::npos) {
    bars.clear();
    for (const std::string& bar : Split(text.empty() ? "." : text, '|')) {
      const bool repeats = bar.find('%') != std::string::npos && !bars.empty();
      bars.push_back(repeats ? std::string(bars.back()) : bar);
    }
    return CheckBarLines(section, name, bars);
  }
  if (bars.empty()) bars.push_back(".");
  for (std::size_t i = 0; bars.size() < static_cast<std::size_t>(section.bars); ++i)
    bars.push_back(std::string(bars[i]));
  for (const std::string& bar : Split(name.substr(at + 1), ',')) {
    const double number = NumberFrom(bar);
    if (number < 1 || number > static_cast<double>(bars.size()))
      throw std::runtime_error("the section has no bar " + bar);
    bars.at(static_cast<std::size_t>(number) - 1) = text;
  }
}

void CheckNumbers(const std::string& text) {
  std::istringstream words(text);
  for (std::string word; words >> word;) NumberFrom(word);
}

// Refuses misspelt names and numbers, and tempos at which a sixteenth is no whole number of samples.
void CheckHead(const std::string& name, const std::string& text) {
  static const std::set<std::string> kNames = {
      "song",  "artist",  "papers",  "tempo", "beats", "key", "swing",
      "stars", "preview", "results", "room",  "split", "tail"};
  if (!kNames.contains(name)) throw std::runtime_error("a song has no '" + name + "'");
  static const std::set<std::string> kWords = {"song", "artist", "papers", "key", "preview", "results", "split"};
  if (!kWords.contains(name)) CheckNumbers(text);
  if (name == "tempo" && (NumberFrom(text) <= 0 || std::fmod(720'000, NumberFrom(text)) > 0))
    throw std::runtime_error("720000 / tempo must be whole, as with 96, 100, 120 or 128");
}

}  // namespace

std::vector<Sign> Section::ReadLine(const std::string& line) const {
  std::vector<Sign> signs;
  const auto found = lines.find(line);
  if (found == lines.end()) return signs;
  const std::vector<std::string>& written = found->second;
  if (written[0][0] == '=') return ReadLine(written[0].substr(1));  // copies another line

  std::size_t group = 0;  // the first note of the latest step, which '-' makes longer
  for (int bar = 0; bar < bars; ++bar) {
    const std::string& text = written[static_cast<std::size_t>(bar) % written.size()];
    const int steps = CountSteps(text);
    if (steps && 96 % steps)
      throw std::runtime_error(
          name + " " + line + ": bar " + std::to_string(bar + 1) + " has " + std::to_string(steps) + " steps");
    const double step = static_cast<double>(beatsInBar) / std::max(1, steps);
    double at = bar * beatsInBar;
    bool joined = false, slide = false;
    for (char sign : text) {
      if (IsNote(sign)) {
        if (!joined) {
          group = signs.size();
          at += step;
        }
        Sign note{at - step, step, step};
        note.digit = sign >= '1' && sign <= '9' ? sign - '0' : 0;
        note.force = sign == 'X' ? 1 : sign == 'o' ? 0.4f : 0.8f;
        note.slide = slide;
        note.untilBar = (bar + 1) * beatsInBar - note.at;
        signs.push_back(note);
        joined = slide = false;
      } else if (sign == '.') {
        at += step;
        group = signs.size();
      } else if (sign == '-') {
        at += step;
        for (std::size_t i = group; i < signs.size(); ++i) signs[i].length += step;
      } else if (sign == '+') {
        joined = true;
      } else if (sign == '~') {
        slide = true;
      } else if (!signs.empty()) {
        Change(signs.back(), sign);
      }
    }
  }
  return signs;
}

double Section::Ramp(const std::string& line, double part, double otherwise) const {
  const auto found = lines.find(line);
  if (found == lines.end()) return otherwise;
  std::istringstream words(found->second[0]);
  double from = otherwise, to = 0;
  words >> from;
  return words >> to ? from + (to - from) * part : from;
}

Score Score::Read(std::istream& text) {
  Score score;
  int number = 0;
  for (std::string line; std::getline(text, line);) {
    ++number;
    try {
      line.erase(std::min(line.size(), line.find(" //")));
      line.erase(line.find_last_not_of(" \r") + 1);  // for example the spaces before a comment
      std::istringstream words(line);
      std::string name, rest;
      if (!(words >> name) || name == "//") continue;
      if (name == "track") {
        Track track;
        words >> track.name >> track.instrument >> track.reads;
        track.mix.Read(words);
        score.tracks.push_back(track);
      } else if (name == "section") {
        Section section;
        std::string like, other;
        words >> section.name >> section.bars;
        section.root = section.name;
        section.beatsInBar = score.BeatsInBar();
        if (words >> like >> other) {
          section.lines = score.Find(other).lines;
          section.root = score.Find(other).root;
        }
        if (section.bars < 1) throw std::runtime_error("a section needs a name and its bars");
        score.sections.push_back(section);
      } else if (name == "form") {
        for (std::string part; words >> part;) score.form.push_back(part);
      } else if (score.sections.empty()) {
        std::getline(words >> std::ws, score.head[name]);
        CheckHead(name, score.head[name]);
      } else {
        if (!score.IsKnownLine(name.substr(0, name.find('@'))))
          throw std::runtime_error("there is no track '" + name + "'");
        std::getline(words >> std::ws, rest);
        if (name == "light" || name == "level" || name == "lift") CheckNumbers(rest);
        WriteLine(score.sections.back(), name, rest);
      }
    } catch (const std::exception& wrong) {
      throw std::runtime_error("line " + std::to_string(number) + ": " + wrong.what());
    }
  }
  return score;
}

bool Score::IsKnownLine(const std::string& name) const {
  static const std::set<std::string> kAlways = {"light", "level", "lift", "loop", "chords"};
  return tracks.empty() || kAlways.contains(name) || kCharts.contains(name) ||
         std::ranges::any_of(tracks, [&](const Track& track) { return track.name == name; });
}

double Score::Number(const std::string& name, double otherwise) const {
  const auto found = head.find(name);
  return found == head.end() ? otherwise : NumberFrom(found->second);
}

std::string Score::Text(const std::string& name) const {
  const auto found = head.find(name);
  return found == head.end() ? std::string() : found->second;
}

const Section& Score::Find(const std::string& name) const {
  for (const Section& section : sections)
    if (section.name == name) return section;
  throw std::runtime_error("there is no section '" + name + "'");
}

std::string Score::PartOf(const Section& section) const {
  const std::string preview = Text("preview");  // the last of its sections is the one to remember
  if (section.root == Find(preview.substr(preview.rfind(' ') + 1)).root) return "chorus";
  return section.ReadLine("kick").size() < static_cast<std::size_t>(section.bars) ? "calm" : "verse";
}

double Score::Beats() const {
  double beats = 0;
  for (const std::string& part : form) beats += Find(part).Beats();
  return beats;
}

double Swing::operator()(double beat) const {
  const double pair = std::floor(beat * 2 + 1e-9), part = beat * 2 - pair;
  return (pair + (part < 0.5 ? part * 2 * second : second + (part - 0.5) * 2 * (1 - second))) / 2;
}
