#pragma once
#include <cstdint>
#include <istream>
#include <map>
#include <nlohmann/json.hpp>
#include <set>
#include <string>

#include "Score.h"
#include "Signal.h"

using Json = nlohmann::ordered_json;

// Returns the number that the sound engine uses for the name of an event, parameter or switch.
std::uint32_t NumberOf(const std::string& name);
constexpr auto kSongSwitch = "Song";  // the switch that selects the song

// Creates the game's sound events from a text that describes them: the sound banks with the events, and the rows that
// refer to them in the game's configuration.
class Banks {
 public:
  static Banks Read(std::istream& text);

  // Returns the content of each bank file, by name. `effects` are the sounds that the events play.
  std::map<std::string, std::vector<std::uint8_t>> Files(
      const std::map<std::string, std::vector<std::uint8_t>>& effects) const;

  Json AudioConfig() const;
  Json GameConfig() const;                                        // only the settings for sounds
  const std::set<std::string>& Silent() const { return silent; }  // the triggers that have no sound on purpose

 private:
  using Settings = std::map<std::string, std::string>;

  // Each function reads one kind of line, after its first word. The head of content/sounds/events.txt describes them.
  void ReadLine(const std::string& line);
  void BeginBank(std::istream& words);
  void ReadBus(std::istream& words);
  void ReadParameter(std::istream& words, bool isUsedByGame);
  void ReadMeter(std::istream& words);
  void ReadLevel(std::istream& words);
  void ReadSilent(std::istream& words);
  void ReadNumber(std::istream& words);
  void ReadCurve(std::istream& words);
  void ReadEvents(std::istream& words, bool areTriggers);
  // `event` is the first event of the line.
  Json ReadAction(std::istream& words, const std::string& event);
  // Returns the number of the sound. `takes` are its recordings, separated by commas. One of them is played each time.
  std::uint32_t AddSound(const std::string& takes, Settings& settings, const std::string& event);
  void AddMeter(const std::string& param, Settings settings, int releaseMs);
  void AddAction(const std::string& event, const Json& action, bool isTrigger);

  struct Bank {
    Json description = Json::object();
    std::vector<std::string> effects;
  };
  Bank& Current();

  std::map<std::string, Bank> banks;
  std::string current;
  std::map<std::string, Json> levels;  // by name; a sound that follows a level contains it
  std::set<std::string> silent;
  Json audioEvents = Json::array(), audioTriggers = Json::array(), bands = Json::array(), audio = Json::object();
};

// Creates the sound bank of one song.
std::vector<std::uint8_t> SongBank(const std::string& id, const Score& score, const std::vector<std::uint8_t>& vorbis);
// Returns the facts about a song that the game's catalogue needs.
Json SongInfo(const std::string& id, const Score& score);
