#pragma once
#include <array>
#include <span>

#include "engine/audio/AudioEngine.h"

namespace engine::audio {

constexpr int kRate = 48000;  // frames a second, of everything

using Media = std::shared_ptr<const std::vector<std::uint8_t>>;  // an Ogg Vorbis file; none: silence

// A short sound, ready to be mixed.
struct Samples {
  std::vector<std::array<std::int16_t, 2>> frames;  // 32768 is full volume
};

// What the music plays. Each song has an excerpt for each part.
enum class Part { Glue, Game, Preview, Results, Gacha };
constexpr std::size_t kParts = 5;
std::string_view CueOf(Part part);  // what is told when the part begins: "GAME_START"

struct Action {
  enum class Kind { Play, Stop, StopAll, Music, Part, Pause, Resume, SetSwitch, SetParam, Mute, Unmute };
  Kind kind = Kind::Play;
  std::uint32_t id = 0;     // of the sound, switch or parameter
  std::uint32_t state = 0;  // of the switch
  float value = 0;          // of the parameter
  audio::Part to = audio::Part::Glue;
  std::optional<audio::Part> unless;  // nothing happens while this part plays
  int pause = 0;                      // which of the reasons to stand still begins or ends
  std::string bus;                    // to mute; empty: all that is heard
};

struct SoundEvent {
  std::uint32_t id = 0;
  std::string name;
  std::vector<Action> actions;
};

struct Sound {
  std::uint32_t id = 0;
  std::shared_ptr<const audio::Samples> samples;
  std::string bus;
  float gain = 1;
  int maxVoices = 8;  // at once; the oldest makes room
  bool loop = false;
  std::uint32_t pitchParam = 0;  // a parameter in semitones
};

struct Bus {
  std::string name, parent;  // no parent: it is heard directly
  float gain = 1;
};

struct Parameter {
  enum class Drive { Game, MusicPlaying, SongKey };  // who sets it
  std::uint32_t id = 0;
  float byDefault = 0;
  Drive drive = Drive::Game;
};

// Measures how loud a bus is between two frequencies, into a parameter in dB.
struct Meter {
  std::uint32_t param = 0;
  std::string bus;
  float lowHz = 20, highHz = 20000;
  float releaseMs = 150;
};

struct Song {
  std::uint32_t switchGroup = 0, switchState = 0;
  std::uint32_t sourceId = 0;
  float bpm = 0;
  float key = 0;  // semitones from the key in which the game's sounds are made
  Media media;
  struct Excerpt {
    int fromMs = 0, toMs = 0;  // toMs 0: to the end
    bool loop = false;
  };
  std::array<Excerpt, kParts> parts{};
};

struct ReadBank;

// The content of a sound bank: a pack with a "bank.json" that describes events, sounds and songs, and their media.
struct SoundBank {
  std::vector<SoundEvent> events;
  std::vector<Sound> sounds;
  std::vector<Bus> buses;
  std::vector<Parameter> parameters;
  std::vector<Meter> meters;
  std::vector<Song> songs;
  std::uint32_t musicSwitch = 0;      // the group that chooses the song; 0: this bank does not say
  std::uint32_t musicSwitchNone = 0;  // its state for no song

  // Any thread may read a bank. Banks come from the network.
  static ReadBank Read(std::span<const std::uint8_t> bytes);
};

struct ReadBank {
  std::unique_ptr<SoundBank> content;  // none: see error
  std::string error;
};
Result LoadBank(ReadBank read, BankId& bank);  // into the audio engine

}  // namespace engine::audio
