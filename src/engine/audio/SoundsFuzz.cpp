// Reads the sounds and the music inside a bank. The first byte chooses between Ogg Vorbis and WAV, and between a song
// and a sound.
#include "core/testing/Fuzz.h"
#include "engine/audio/SoundsForTests.h"

using namespace engine::audio;
using core::FuzzInput;

void Prepare(core::FuzzSeeds& seeds) {
  const core::Bytes song = ClickSong(1), sound = ClickWav(200);
  for (const std::uint8_t choice : {1, 3}) seeds.Add(choice, song);
  for (const std::uint8_t choice : {0, 2}) seeds.Add(choice, sound);
}

static void PlayParts(const Media& media) {
  VorbisFile music(media);
  std::vector<std::array<float, 2>> frames(4800);
  for (const std::int64_t position : {std::int64_t(0), music.Frames() / 2, std::int64_t(-5)}) {
    music.Seek(position);
    for (int times = 0; times < 5; ++times) music.Read(frames);
  }
}

void Try(FuzzInput input) {
  if (input.empty()) return;
  const std::string name = input[0] % 2 ? "a.ogg" : "a.wav";
  const std::string json =
      input[0] & 2 ? core::Concat(R"({"songs":[{"switch":[1,2],"media":")", name, R"(","bpm":120}]})")
                   : core::Concat(R"({"sounds":[{"id":1,"media":")", name, R"("}]})");
  const auto bank =
      std::make_shared<const core::Bytes>(Bank(json, {{name, core::Bytes(input.begin() + 1, input.end())}}));
  const ReadBank read = SoundBank::Read(bank);
  if (read.content && !read.content->songs.empty()) PlayParts(read.content->songs[0].media);
}
