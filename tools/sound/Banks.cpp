#include "Banks.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <sstream>
#include <stdexcept>

#include "Harmony.h"
#include "engine/assets/PackWriter.h"

namespace {

constexpr int kEffectsTonic = 2;         // the game's own sounds are in D
constexpr double kLastSoundSeconds = 2;  // the last chord sounds so long after the last bar

// Reads settings such as "bus=sfx gain=-7".
std::map<std::string, std::string> ReadSettings(std::istream& words) {
  std::map<std::string, std::string> settings;
  for (std::string word; words >> word;) {
    const auto equals = word.find('=');
    if (equals == std::string::npos) throw std::runtime_error("expected name=value, found '" + word + "'");
    settings[word.substr(0, equals)] = word.substr(equals + 1);
  }
  return settings;
}

std::vector<std::string> Listed(const std::string& names) {  // the names between the commas
  std::vector<std::string> list;
  std::istringstream rest(names);
  for (std::string name; std::getline(rest, name, ',');) list.push_back(name);
  return list;
}

double NumberIn(const std::map<std::string, std::string>& settings, const std::string& name) {
  const auto setting = settings.find(name);
  if (setting == settings.end()) throw std::runtime_error("'" + name + "=' is missing");
  return NumberFrom(setting->second);
}

double NumberIn(const std::map<std::string, std::string>& settings, const std::string& name, double otherwise) {
  return settings.contains(name) ? NumberIn(settings, name) : otherwise;
}

std::vector<std::uint8_t> Pack(const Json& description, const std::map<std::string, std::vector<std::uint8_t>>& media) {
  engine::PackWriter pack;
  const std::string text = description.dump(1);
  pack.Add("bank.json", "", "TextAsset", {text.begin(), text.end()});
  for (const auto& [name, bytes] : media) pack.Add(name, "", "Sound", bytes);
  return pack.Finish();
}

// Returns the distance from the key of the game's sounds, in the shorter direction. `lift` transposes the song.
int SemitonesFromEffects(const Score& score, int lift) {
  return (Key(score.Text("key")).Tonic() + lift - kEffectsTonic + 5 + 12) % 12 - 5;
}

std::int64_t MsOf(const Score& score, double beat) { return std::llround(beat * score.SecondsPerBeat() * 1000); }

// Returns the places where the song's key rises or falls, so that the game's sounds follow it.
Json KeyChanges(const Score& score) {
  constexpr std::int64_t kEarlyTouchMs = 100;  // the first note of a section is often touched before its beat
  Json changes = Json::array();
  double beat = 0;
  int lift = 0;
  for (const std::string& part : score.form) {
    const Section& section = score.Find(part);
    if (section.Lift() != lift) {
      lift = section.Lift();
      changes.push_back({{"at", MsOf(score, beat) - kEarlyTouchMs}, {"key", SemitonesFromEffects(score, lift)}});
    }
    beat += section.Beats();
  }
  return changes;
}

// Returns the part of the song that repeats. `sections` names its first section, and may name the one with which it
// ends. The music begins with the last of them, which is the chorus.
Json Loop(const Score& score, const std::string& sections) {
  std::istringstream names(sections);
  std::string first, last;
  if (names >> first && !(names >> last)) last = first;
  double beat = 0;
  std::optional<double> from;
  for (const std::string& part : score.form) {
    const double start = beat;
    if (!from && part == first) from = start;
    beat += score.Find(part).Beats();
    if (from && part == last)
      return {{"from", MsOf(score, *from)}, {"to", MsOf(score, beat)}, {"loop", true}, {"start", MsOf(score, start)}};
  }
  throw std::runtime_error("the song never plays '" + sections + "'");
}

}  // namespace

std::uint32_t NumberOf(const std::string& name) {
  std::uint32_t hash = 2166136261u;
  for (unsigned char letter : name) hash = (hash ^ letter) * 16777619u;
  return hash ? hash : 1;
}

Banks Banks::Read(std::istream& text) {
  Banks banks;
  int number = 0;
  for (std::string line; std::getline(text, line);) {
    ++number;
    try {
      banks.ReadLine(line.substr(0, line.find("//")));
    } catch (const std::exception& wrong) {
      throw std::runtime_error("line " + std::to_string(number) + ": " + wrong.what());
    }
  }
  return banks;
}

Banks::Bank& Banks::Current() {
  if (current.empty()) throw std::runtime_error("it stands before the first bank");
  return banks[current];
}

void Banks::ReadLine(const std::string& line) {
  std::istringstream words(line);
  std::string kind;
  if (!(words >> kind)) return;
  if (kind == "bank") BeginBank(words);
  else if (kind == "bus") ReadBus(words);
  else if (kind == "param") ReadParameter(words, /*isUsedByGame=*/true);
  else if (kind == "inner") ReadParameter(words, /*isUsedByGame=*/false);
  else if (kind == "meter") ReadMeter(words);
  else if (kind == "level") ReadLevel(words);
  else if (kind == "trigger") ReadEvents(words, /*areTriggers=*/true);
  else if (kind == "event") ReadEvents(words, /*areTriggers=*/false);
  else if (kind == "silent") ReadSilent(words);
  else if (kind == "set") ReadNumber(words);
  else if (kind == "curve") ReadCurve(words);
  else throw std::runtime_error("'" + kind + "' is nothing that a bank holds");
}

void Banks::BeginBank(std::istream& words) {
  words >> current;
  if (current == "music") Current().description["music"] = {{"switch", NumberOf(kSongSwitch)}, {"none", 0}};
}

void Banks::ReadBus(std::istream& words) {
  std::string name;
  words >> name;
  Settings settings = ReadSettings(words);
  Current().description["buses"].push_back(
      {{"name", name}, {"parent", settings["in"]}, {"gainDb", NumberIn(settings, "gain", /*otherwise=*/0)}});
}

void Banks::ReadParameter(std::istream& words, bool isUsedByGame) {
  std::string name;
  words >> name;
  Settings settings = ReadSettings(words);
  Json param = {{"id", NumberOf(name)}, {"default", NumberIn(settings, "default", /*otherwise=*/0)}};
  if (settings.contains("drive")) param["drive"] = settings["drive"];
  Current().description["params"].push_back(param);
  if (isUsedByGame) audio[name] = {{"rtpcId", NumberOf(name)}};
}

void Banks::ReadMeter(std::istream& words) {
  std::string name;
  words >> name;
  const std::string param = "EQ " + name;
  AddMeter(param, ReadSettings(words), /*releaseMs=*/150);
  bands.push_back({{"id", param}, {"order", bands.size()}, {"rtpc", {{"rtpcId", NumberOf(param)}}}, {"amountOfEQ", 1}});
}

void Banks::ReadLevel(std::istream& words) {
  std::string name;
  words >> name;
  Settings settings = ReadSettings(words);
  // It falls slowly, so that hits between two beats are as loud as those on a beat.
  AddMeter(name, settings, /*releaseMs=*/1500);
  levels[name] = {{"param", NumberOf(name)}, {"db", {NumberIn(settings, "quiet"), NumberIn(settings, "loud")}}};
}

void Banks::AddMeter(const std::string& param, Settings settings, int releaseMs) {
  Current().description["meters"].push_back(
      {{"param", NumberOf(param)},
       {"bus", settings["bus"]},
       {"hz", {NumberIn(settings, "from"), NumberIn(settings, "to")}},
       {"releaseMs", releaseMs}});
}

void Banks::ReadSilent(std::istream& words) {
  for (std::string name; words >> name;) silent.insert(name);
}

void Banks::ReadNumber(std::istream& words) {
  std::string name, value;
  words >> name >> value;
  audio[name] = NumberFrom(value);
}

// Reads points such as "0:1 2.5:0". The curve connects them by straight lines.
void Banks::ReadCurve(std::istream& words) {
  std::string name;
  words >> name;
  std::vector<std::pair<double, double>> points;
  for (std::string point; words >> point;)
    points.emplace_back(NumberFrom(point.substr(0, point.find(':'))), NumberFrom(point.substr(point.find(':') + 1)));
  const auto slope = [&](std::size_t from) {
    return from + 1 < points.size()
               ? (points[from + 1].second - points[from].second) / (points[from + 1].first - points[from].first)
               : 0.0;
  };
  Json keys = Json::array();
  for (std::size_t i = 0; i < points.size(); ++i)
    keys.push_back(
        {{"time", points[i].first},
         {"value", points[i].second},
         {"inTangent", i ? slope(i - 1) : 0.0},
         {"outTangent", slope(i)}});
  audio[name] = {{"keyFrames", keys}};
}

// ---- Events

void Banks::ReadEvents(std::istream& words, bool areTriggers) {
  std::vector<std::string> names;
  for (std::string name; words >> name && name != ":";) names.push_back(name);
  if (names.empty()) throw std::runtime_error("before the colon stands no event");
  const Json action = ReadAction(words, names[0]);
  for (const std::string& name : names) AddAction(name, action, areTriggers);
}

Json Banks::ReadAction(std::istream& words, const std::string& event) {
  std::string does, what;
  if (!(words >> does)) throw std::runtime_error("after a colon stands what the event does");
  if (does == "play" || does == "part" || does == "stop") words >> what;
  Settings settings = ReadSettings(words);
  Json action = {{"a", does}};
  if (does == "part") action["to"] = what;
  if (settings.contains("unless")) action["unless"] = Listed(settings["unless"]);
  if (settings.contains("after")) action["after"] = settings["after"];
  if (settings.contains("reason")) action["reason"] = static_cast<int>(NumberIn(settings, "reason"));
  if (settings.contains("fade")) action["fadeMs"] = std::llround(NumberIn(settings, "fade") * 1000);
  if (does == "stop") action["sound"] = NumberOf(what);
  if (does == "mute" || does == "unmute") action["bus"] = settings["bus"];  // empty: all sounds
  if (does == "play") action["sound"] = AddSound(what, settings, event);
  return action;
}

std::uint32_t Banks::AddSound(const std::string& takes, Settings& settings, const std::string& event) {
  const bool loops = settings["loop"] == "yes";
  // Each line has its own gain and pitch. A loop is stopped by its name, another sound by the name after `as`.
  const std::string named = loops ? takes : settings["as"];
  const std::uint32_t id = NumberOf(named.empty() ? takes + " for " + event : named);
  Json media = Json::array();
  for (const std::string& take : Listed(takes)) {
    Current().effects.push_back(take);
    media.push_back(take + ".wav");
  }
  Json sound = {{"id", id}, {"media", media}, {"bus", settings["bus"]}, {"gainDb", NumberIn(settings, "gain")}};
  if (loops) sound["loop"] = true;
  if (settings.contains("delay")) sound["delayMs"] = std::llround(NumberIn(settings, "delay") * 1000);
  if (settings.contains("voices")) sound["maxVoices"] = static_cast<int>(NumberIn(settings, "voices"));
  if (settings.contains("pitch")) sound["pitchParam"] = NumberOf(settings["pitch"]);
  if (settings.contains("above")) {
    const auto level = levels.find(settings["above"]);
    if (level == levels.end()) throw std::runtime_error("there is no level '" + settings["above"] + "'");
    sound["above"] = level->second;
  }
  Current().description["sounds"].push_back(sound);
  return id;
}

void Banks::AddAction(const std::string& event, const Json& action, bool isTrigger) {
  Json& events = Current().description["events"];
  const auto known =
      std::find_if(events.begin(), events.end(), [&](const Json& each) { return each["name"] == event; });
  if (known != events.end()) {
    (*known)["do"].push_back(action);
    return;
  }
  for (const Json& elsewhere : audioEvents)
    if (elsewhere["id"] == event) throw std::runtime_error(event + " already has a line in another bank");
  events.push_back({{"id", NumberOf(event)}, {"name", event}, {"do", {action}}});
  audioEvents.push_back({{"id", event}, {"soundEvent", {{"eventId", NumberOf(event)}}}});
  audioTriggers.push_back({{"id", event}, {"audioEvent", event}});
  if (isTrigger) audio[event] = event;
}

// ---- Results

std::map<std::string, std::vector<std::uint8_t>> Banks::Files(
    const std::map<std::string, std::vector<std::uint8_t>>& effects) const {
  std::map<std::string, std::vector<std::uint8_t>> files;
  for (const auto& [name, bank] : banks) {
    std::map<std::string, std::vector<std::uint8_t>> media;
    for (const std::string& effect : bank.effects) {
      if (!effects.contains(effect))
        throw std::runtime_error("bank " + name + " plays '" + effect + "', which nobody has written");
      media[effect + ".wav"] = effects.at(effect);
    }
    files[name] = Pack(bank.description, media);
  }
  return files;
}

Json Banks::AudioConfig() const {
  return {
      {"AudioEvents", audioEvents},
      {"AudioTriggers", audioTriggers},
      {"EQEntries", bands},
      {"Settings",
       {{"MuteTrigger", "MuteAll"},
        {"UnmuteTrigger", "UnmuteAll"},
        {"GameLogoBankAsset", "bank_logo"},
        {"PersistentBankAsset", "bank_sounds"},
        {"InitBankAsset", "bank_init"},
        {"MusicSystemMetaBankAsset", "bank_music"}}}};
}

Json Banks::GameConfig() const {
  Json all = audio;
  all["ResetMusicSwitch"] = {{"switchId", NumberOf(kSongSwitch)}, {"switchState", 0}};
  return {{"Audio", all}};
}

std::vector<std::uint8_t> SongBank(const std::string& id, const Score& score, const std::vector<std::uint8_t>& vorbis) {
  const Json song = {
      {"switch", {NumberOf(kSongSwitch), NumberOf(id)}},
      {"sourceId", NumberOf(id)},
      {"bpm", score.Number("tempo", 120)},
      {"key", SemitonesFromEffects(score, /*lift=*/0)},
      {"keyChanges", KeyChanges(score)},
      {"media", "song.ogg"},
      {"parts",
       {{"Game", {{"to", std::llround((score.Beats() * score.SecondsPerBeat() + kLastSoundSeconds) * 1000)}}},
        {"Preview", Loop(score, score.Text("preview"))},
        {"Results", Loop(score, score.Text("results"))}}}};
  return Pack({{"songs", {song}}}, {{"song.ogg", vorbis}});
}

Json SongInfo(const std::string& id, const Score& score) {
  Json parts = Json::array();
  int beat = 0;
  for (const std::string& name : score.form) {
    const Section& section = score.Find(name);
    const std::string part = score.PartOf(section);
    // Two choruses in a row are two highlights.
    if (parts.empty() || part == "chorus" || parts.back()["part"] != part)
      parts.push_back({{"beat", beat}, {"part", part}});
    beat += static_cast<int>(section.Beats());
  }
  return {
      {"id", id},
      {"title", score.Text("song")},
      {"artist", score.Text("artist")},
      {"papers", score.Text("papers")},
      {"BPM", score.Number("tempo", 120)},
      {"beatsInBar", score.BeatsInBar()},
      {"key", score.Text("key")},
      {"parts", parts},
      {"seconds", score.Beats() * score.SecondsPerBeat()},
      {"SoundSwitch", {{"switchId", NumberOf(kSongSwitch)}, {"switchState", NumberOf(id)}}},
      {"MusicFileSourceID", NumberOf(id)},
      {"audioAsset", "bank_" + id}};
}
