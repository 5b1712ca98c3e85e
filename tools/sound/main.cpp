// Renders the game's songs and sounds from text files. README.md describes it.
//   sound song INSTRUMENTS SCORE FOLDER [RECORDING]    the song's bank, its charts and its facts for the catalogue
//   sound effects INSTRUMENTS SCORE EVENTS FOLDER      the banks of the game's own sounds, and their rows
// RECORDING takes the place of the rendered music. With a .wav file in place of FOLDER, the program only renders the
// song, to listen to it.
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>
#include <vorbis/vorbisfile.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <set>
#include <sstream>

#include "Banks.h"
#include "Chart.h"
#include "Instruments.h"
#include "Render.h"
#include "SoundFiles.h"

namespace {

namespace fs = std::filesystem;
using Bytes = std::vector<std::uint8_t>;

Bytes ReadAll(const fs::path& path) {
  std::ifstream file(path, std::ios::binary);
  if (!file) throw std::runtime_error("cannot read " + path.string());
  return Bytes(std::istreambuf_iterator<char>(file), {});
}

// Adds the file to the mistakes that the function finds in it.
template <class Function>
auto Naming(const fs::path& path, const Function& function) {
  try {
    return function();
  } catch (const std::exception& wrong) {
    throw std::runtime_error(path.string() + ": " + wrong.what());
  }
}

template <class T>
T Read(const fs::path& path) {
  std::ifstream file(path);
  if (!file) throw std::runtime_error("cannot read " + path.string());
  return Naming(path, [&] { return T::Read(file); });
}

// Writes a second file and renames it, so that an interrupted build leaves no incomplete file.
template <class Content>
void Write(const fs::path& path, const Content& content) {
  if (path.has_parent_path()) fs::create_directories(path.parent_path());
  fs::path beside = path;
  beside += ".new";
  std::ofstream file(beside, std::ios::binary);
  file.write(reinterpret_cast<const char*>(content.data()), static_cast<std::streamsize>(content.size()));
  file.close();
  if (!file) throw std::runtime_error("cannot write " + path.string());
  fs::rename(beside, path);
}

void WriteBank(const fs::path& folder, const std::string& name, const Bytes& bank) {
  Write(folder / "resources/Managed" / ("bank_" + name + ".bytes"), bank);
}

Json CatalogueRows(const std::vector<std::string>& banks) {
  Json rows = Json::array();
  for (const std::string& bank : banks) rows.push_back({{"id", "bank_" + bank}, {"name", "bank_" + bank}});
  return {{"assets", rows}};
}

// Returns the lines that decide how a song sounds: those of its score without the charts, and those of its instruments.
std::string LinesHeard(const fs::path& instruments, const fs::path& path) {
  std::set<std::string> played;
  for (const Track& track : Read<Score>(path).tracks) played.insert(track.instrument);
  std::string heard;
  const auto add = [&heard](const fs::path& file, const auto& isHeard) {
    std::ifstream lines(file);
    for (std::string line, name; std::getline(lines, line);)
      if (std::istringstream(line) >> name && isHeard(name)) heard += line + '\n';
  };
  add(instruments, [&](const std::string& name) { return played.contains(name); });
  static const std::set<std::string> kSilent = {"//", "normal", "normal2", "hard", "hard2", "pro", "pro2"};
  add(path, [](const std::string& name) { return !kSilent.contains(name.substr(0, name.find('@'))); });
  return heard;
}

// Locks a file until the end of the block. Other processes wait for it.
class Lock {
 public:
  explicit Lock(const fs::path& path) : file(open(path.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0644)) {
    flock(file, LOCK_EX);
  }
  ~Lock() { close(file); }
  Lock(const Lock&) = delete;
  Lock& operator=(const Lock&) = delete;

 private:
  int file;
};

// Deletes the sounds of songs that have since changed or gone. Every build marks those that it uses.
void DeleteUnused(const fs::path& cache) {
  const auto longAgo = fs::file_time_type::clock::now() - std::chrono::days(30);
  std::error_code alreadyGone;  // another build may delete the same file
  for (const fs::directory_entry& sound : fs::directory_iterator(cache))
    if (sound.path().extension() == ".ogg" && sound.last_write_time(alreadyGone) < longAgo)
      fs::remove(sound, alreadyGone);
}

Stereo Rendered(const fs::path& instruments, const fs::path& path) {
  const Score score = Read<Score>(path);
  const Instruments all = Read<Instruments>(instruments);
  return Naming(path, [&] { return RenderSong(score, all); });
}

// Rendering a song takes some seconds, and each clone needs the same result. So the sound is kept in the user's cache.
// The file's name is a hash of this program and of what decides how the song sounds.
Bytes RenderedOnce(const fs::path& instruments, const fs::path& score) {
  std::uint64_t key = 14695981039346656037u;
  const auto add = [&key](const auto& bytes) {
    for (const auto byte : bytes) key = (key ^ static_cast<std::uint8_t>(byte)) * 1099511628211u;
  };
  add(ReadAll("/proc/self/exe"));
  add(LinesHeard(instruments, score));
  const char* home = std::getenv("HOME");
  const fs::path cache = fs::path(home ? home : "/tmp") / ".cache/lumaro-songs";
  const fs::path kept = cache / (std::to_string(key) + ".ogg");
  fs::create_directories(cache);
  const Lock lock(cache / (score.stem().string() + ".lock"));  // another build may be rendering the song
  if (fs::exists(kept)) {
    fs::last_write_time(kept, fs::file_time_type::clock::now());
    return ReadAll(kept);
  }
  Bytes song = ToVorbis(Rendered(instruments, score));
  Write(kept, song);
  DeleteUnused(cache);
  return song;
}

// The game would play other files as silence.
Bytes ReadRecording(const fs::path& path) {
  OggVorbis_File file{};
  if (ov_fopen(path.c_str(), &file) != 0) throw std::runtime_error(path.string() + ": this is not an Ogg Vorbis file");
  const vorbis_info info = *ov_info(&file, -1);
  ov_clear(&file);
  if (info.rate != std::lround(kRate) || info.channels > 2)
    throw std::runtime_error(path.string() + ": a recording needs 48000 Hz and one or two channels. This one has " +
                             std::to_string(info.rate) + " Hz and " + std::to_string(info.channels));
  return ReadAll(path);
}

void MakeSong(const fs::path& instruments, const fs::path& path, const fs::path& folder, const fs::path& recording) {
  const Score score = Read<Score>(path);
  if (folder.extension() == ".wav") return Write(folder, ToWav(Rendered(instruments, path)));
  for (const char* needed : {"song", "artist", "papers", "key", "stars", "preview", "results"})
    if (score.Text(needed).empty()) throw std::runtime_error(path.string() + ": the line '" + needed + "' is missing");
  const std::string id = path.stem();
  for (const char* chart : {"normal", "hard", "pro"})
    Write(folder / "songs" / (id + "." + chart + ".txt"),
          Naming(path, [&] { return ChartText(score, chart, ReadChart(score, chart)); }));
  Write(folder / "songs" / (id + ".json"), Naming(path, [&] { return SongInfo(id, score).dump(1); }));
  Write(folder / "rows/AssetsConfig" / (id + ".json"), CatalogueRows({id}).dump(1));
  const Bytes music = recording.empty() ? RenderedOnce(instruments, path) : ReadRecording(recording);
  WriteBank(folder, id, Naming(path, [&] { return SongBank(id, score, music); }));
}

void MakeEffects(const fs::path& instruments, const fs::path& path, const fs::path& events, const fs::path& folder) {
  const Score score = Read<Score>(path);
  const Instruments all = Read<Instruments>(instruments);
  std::map<std::string, Bytes> effects;
  for (const Section& section : score.sections)
    effects[section.name] = Naming(path, [&] { return ToWav(RenderEffect(score, section, all)); });
  const Banks banks = Read<Banks>(events);
  std::vector<std::string> names;
  for (const auto& [name, bytes] : Naming(events, [&] { return banks.Files(effects); })) {
    WriteBank(folder, name, bytes);
    names.push_back(name);
  }
  Write(folder / "rows/AssetsConfig/sounds.json", CatalogueRows(names).dump(1));
  Write(folder / "rows/AudioConfig/sounds.json", banks.AudioConfig().dump(1));
  Write(folder / "rows/GameConfig/sounds.json", banks.GameConfig().dump(1));
}

}  // namespace

int main(int count, char** words) try {
  const std::string what = count > 1 ? words[1] : "";
  if (what == "song" && count == 5) MakeSong(words[2], words[3], words[4], /*recording=*/"");
  else if (what == "song" && count == 6) MakeSong(words[2], words[3], words[4], words[5]);
  else if (what == "effects" && count == 6) MakeEffects(words[2], words[3], words[4], words[5]);
  else
    throw std::runtime_error(
        "usage: sound song INSTRUMENTS SCORE FOLDER [RECORDING] | sound effects INSTRUMENTS SCORE EVENTS FOLDER");
} catch (const std::exception& error) {
  std::cerr << "sound: " << error.what() << '\n';
  return 1;
}
