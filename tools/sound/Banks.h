#pragma once
#include <cstdint>
#include <istream>
#include <map>
#include <nlohmann/json.hpp>
#include <string>

#include "Score.h"
#include "Signal.h"

using Json = nlohmann::ordered_json;

// What stands for a name in the sound engine: events, parameters and switches are numbers there.
std::uint32_t NumberOf(const std::string& name);
constexpr auto kSongSwitch = "Song";  // the switch that chooses the music

// The game's sound events, from the text that describes them: the banks that hold them, and the rows by which the
// game's configuration knows them.
class Banks {
 public:
  static Banks Read(std::istream& text);

  // The file of each bank by its name. effects: the sounds that the events play.
  std::map<std::string, std::vector<std::uint8_t>> Files(
      const std::map<std::string, std::vector<std::uint8_t>>& effects) const;

  Json AudioConfig() const;
  Json GameConfig() const;  // its sounds alone

 private:
  void ReadLine(const std::string& line);
  struct Bank {
    Json description = Json::object();
    std::vector<std::string> effects;
  };
  Bank& Current();

  std::map<std::string, Bank> banks;
  std::string current;
  Json audioEvents = Json::array(), audioTriggers = Json::array(), bands = Json::array(), audio = Json::object();
};

// The bank of one song.
std::vector<std::uint8_t> SongBank(const std::string& id, const Score& score, const std::vector<std::uint8_t>& vorbis);
// What the game's catalogue wants to know about it.
Json SongInfo(const std::string& id, const Score& score);
