#pragma once
#include <array>
#include <span>

#include "engine/audio/AudioEngine.h"
#include "engine/audio/VorbisFile.h"

namespace engine::audio {

constexpr int kRate = 48000;  // frames a second, for all sounds
constexpr std::int64_t FramesOf(int ms) { return std::int64_t(ms) * kRate / 1000; }

// A short sound, decoded.
struct Samples {
  std::vector<std::array<std::int16_t, 2>> frames;  // 32768 is full volume
};

// The parts of a song that the music can play. Each song has an excerpt for each part.
enum class Part { Glue, Game, Preview, Results, Gacha };
constexpr std::size_t kParts = 5;
std::string_view CueOf(Part part);  // the name of the callback when the part starts: "GAME_START"

struct Action {
  enum class Kind { Play, Stop, StopAll, Music, Part, Pause, Resume, SetSwitch, SetParam, Mute, Unmute };
  Kind kind = Kind::Play;
  std::uint32_t id = 0;     // the id of a sound, switch or parameter
  std::uint32_t state = 0;  // for a switch
  float value = 0;          // for a parameter
  audio::Part to = audio::Part::Glue;
  std::vector<audio::Part> unless;  // the action does nothing while one of these parts plays
  bool afterSong = false;           // the part starts when the song has ended
  int pause = 0;                    // the number of the pause reason that starts or ends
  int fadeMs = 0;                   // how long the sound fades out, or in again; 0: as short as possible
  std::string bus;                  // the bus to mute; empty: all sounds
};

struct SoundEvent {
  std::uint32_t id = 0;
  std::string name;
  std::vector<Action> actions;
};

struct Sound {
  std::uint32_t id = 0;
  std::vector<std::shared_ptr<const audio::Samples>> takes;  // at least one; they take turns
  std::string bus;
  float gain = 1;
  int maxVoices = 8;  // at the same time; one more stops the oldest
  bool loop = false;
  int delayMs = 0;               // silence before the sound
  std::uint32_t pitchParam = 0;  // a parameter that changes the pitch, in semitones
  // A level in dB, such as that of the music. Between the two limits the sound starts louder by as much as the level
  // rises, so that it is heard above it.
  struct Above {
    std::uint32_t param = 0;
    float fromDb = 0, toDb = 0;
  } above;
};

struct Bus {
  std::string name, parent;  // an empty parent means the main output
  float gain = 1;
};

struct Parameter {
  enum class Drive { Game, MusicPlaying, SongKey };  // what sets the parameter
  std::uint32_t id = 0;
  float byDefault = 0;
  Drive drive = Drive::Game;
};

// Measures the loudness of a bus between two frequencies. The result is a parameter in dB.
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
  float key = 0;  // semitones between the song's key and the key of the game's sounds
  struct KeyChange {
    int atMs = 0;
    float key = 0;
  };
  std::vector<KeyChange> keyChanges;  // in the order of playing
  Media media;
  struct Excerpt {
    int fromMs = 0, toMs = 0;  // toMs 0: the end of the file
    bool loop = false;
    int startMs = 0;  // where the music begins, if not at fromMs
  };
  std::array<Excerpt, kParts> parts{};  // Game ends when the last chord has faded
};

struct ReadBank;

// The content of a sound bank: a pack with audio files and a "bank.json", which describes events, sounds and songs.
struct SoundBank {
  std::vector<SoundEvent> events;
  std::vector<Sound> sounds;
  std::vector<Bus> buses;
  std::vector<Parameter> parameters;
  std::vector<Meter> meters;
  std::vector<Song> songs;
  std::uint32_t musicSwitch = 0;      // the switch group that selects the song; 0: not set in this bank
  std::uint32_t musicSwitchNone = 0;  // the state for no song

  // Any thread may read a bank. Banks may come from the network, so their bytes may be invalid.
  static ReadBank Read(const BankFile& file);
};

struct ReadBank {
  std::unique_ptr<SoundBank> content;  // null: `error` contains the reason
  std::string error;
};
Result LoadBank(ReadBank read, BankId& bank);  // adds the bank to the audio engine

}  // namespace engine::audio
