// Measures the built songs and prints a table. The arguments are songs; without any, it measures all.
//   tools/build Release content measure_songs && build/Release/measure_songs kites
// The first line of a song has its loudness and highest peak, and the loudness of its octaves compared with that of the
// lowest one. Then follow the charts: how many of 100 hits stand out in each section.
//
// A hit stands out if, in 10 ms of its first 40 ms, its sound has at least the power of the music between 1.2 and 8
// kHz. The game's own mixer plays the song twice, with the hits and without them. The hits are up to 20 ms early and 40
// ms late.
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>

#include "../Banks.h"
#include "../Chart.h"
#include "../Loudness.h"
#include "engine/audio/AudioEngine.h"
#include "engine/audio/SoundBank.h"

namespace {

namespace fs = std::filesystem;
namespace audio = engine::audio;
constexpr audio::ObjectId kGame = 1;
constexpr std::size_t kPiece = 480;  // frames: 10 ms

fs::path BuildFolder() { return fs::canonical("/proc/self/exe").parent_path(); }

audio::BankFile ReadBank(const std::string& name) {
  const fs::path sounds = BuildFolder() / "sounds", path = "resources/Managed/bank_" + name + ".bytes";
  std::ifstream file(fs::exists(sounds / path) ? sounds / path : sounds / "served" / path, std::ios::binary);
  if (!file) throw std::runtime_error("there is no sound bank of '" + name + "'. Build the content first");
  return std::make_shared<const std::vector<std::uint8_t>>(
      std::istreambuf_iterator<char>(file), std::istreambuf_iterator<char>());
}

Stereo Decoded(const audio::BankFile& bank) {
  const audio::ReadBank read = audio::SoundBank::Read(bank);
  if (!read.content) throw std::runtime_error(read.error);
  audio::VorbisFile song(read.content->songs.at(0).media);
  Stereo frames(static_cast<std::size_t>(song.Frames()));
  song.Read(frames);
  return frames;
}

// Returns the power between two frequencies in pieces of 10 ms.
std::vector<double> PowerBetween(const Stereo& sound, double low, double high) {
  std::vector<double> pieces(sound.size() / kPiece + 1);
  Filter above[] = {{low, 0.7}, {low, 0.7}}, below[] = {{high, 0.7}, {high, 0.7}};
  for (std::size_t i = 0; i < sound.size(); ++i) {
    above[0].Run(ToPair(sound[i]));
    above[1].Run(above[0].high);
    below[0].Run(above[1].high);
    below[1].Run(below[0].low);
    const Pair power = below[1].low * below[1].low;
    pieces[i / kPiece] += power[0] + power[1];
  }
  return pieces;
}

void PrintSound(const std::string& id, const Stereo& song) {
  float peak = 0;
  for (std::size_t i = 0; i < song.size(); ++i) peak = std::max(peak, TruePeak(song, i));
  std::printf("%-11s %.1f LUFS, peak %.1f dB, octaves from 125 Hz:", id.c_str(), Loudness(song), 20 * std::log10(peak));
  double lowest = 0;
  for (double centre = 63; centre < 10000; centre *= 2) {
    double sum = 0;
    for (double power : PowerBetween(song, centre / std::numbers::sqrt2, centre * std::numbers::sqrt2)) sum += power;
    if (lowest == 0) lowest = sum;
    else std::printf(" %.1f", 10 * std::log10(sum / lowest));
  }
  std::printf("\n");
}

// The piece of 10 ms in which the player touches a note.
struct Touch {
  std::size_t piece = 0;
  const char* event = nullptr;
  const Section* section = nullptr;
};

std::vector<Touch> Touches(const Score& score, const std::vector<ChartNote>& notes) {
  std::vector<Touch> touches;
  for (const ChartNote& note : notes) {
    const Section* section = nullptr;
    double start = 0;
    for (const std::string& part : score.form) {
      if (start <= note.Beat()) section = &score.Find(part);
      start += score.Find(part).Beats();
    }
    const int late = static_cast<int>(touches.size() * 3 % 7) - 2;
    const auto piece = std::llround(note.Beat() * score.SecondsPerBeat() * kRate / kPiece) + late;
    touches.push_back(
        {static_cast<std::size_t>(std::max(piece, 0ll)),
         !note.IsTap() ? "HoldInteractionStart"
         : note.flick  ? "FlickInteraction"
                       : "TapInteraction",
         section});
  }
  std::ranges::sort(touches, {}, &Touch::piece);
  return touches;
}

// Plays a song with the game's mixer.
Stereo Play(const std::string& id, std::size_t pieces, const std::vector<Touch>& touches) {
  audio::Init({audio::Clock::Manual});
  std::vector<audio::BankFile> files;  // the engine needs them until it ends
  for (const std::string& name : {std::string("init"), std::string("music"), std::string("sounds"), id}) {
    files.push_back(ReadBank(name));
    audio::BankId bank = 0;
    if (audio::LoadBank(*files.back(), bank) != audio::Result::Success)
      throw std::runtime_error("the sound bank of '" + name + "' is damaged");
  }
  audio::Post("MusicSystemStart", kGame);
  audio::SetSwitch(NumberOf(kSongSwitch), NumberOf(id), kGame);
  audio::Post("GameplayFlowEnter", kGame);
  Stereo heard(pieces * kPiece);
  auto next = touches.begin();
  for (std::size_t piece = 0; piece < pieces; ++piece) {
    for (; next != touches.end() && next->piece == piece; ++next) audio::Post(next->event, kGame);
    std::array<float, 2 * kPiece> out{};
    audio::Advance(kPiece, out);
    for (std::size_t i = 0; i < kPiece; ++i) heard[piece * kPiece + i] = {out[2 * i], out[2 * i + 1]};
    audio::PumpCallbacks();
  }
  audio::Shutdown();
  return heard;
}

void PrintHits(const std::string& id, const Score& score, const std::string& chart) {
  constexpr double kLow = 1200, kHigh = 8000;  // Hz
  const std::vector<Touch> touches = Touches(score, ReadChart(score, chart));
  if (touches.empty()) return;
  const auto pieces = static_cast<std::size_t>(score.Beats() * score.SecondsPerBeat() * kRate / kPiece) + 100;
  const Stereo music = Play(id, pieces, {});
  Stereo hits = Play(id, pieces, touches);
  for (std::size_t i = 0; i < hits.size(); ++i)
    for (std::size_t side : {0, 1}) hits[i][side] -= music[i][side];
  const std::vector<double> ofMusic = PowerBetween(music, kLow, kHigh), ofHits = PowerBetween(hits, kLow, kHigh);

  struct Share {
    int hits = 0, heard = 0;
  };
  std::map<const Section*, Share> shares;
  Share all;
  for (const Touch& touch : touches) {
    bool standsOut = false;
    for (std::size_t piece = touch.piece; piece < std::min(touch.piece + 4, pieces); ++piece)
      standsOut = standsOut || ofHits[piece] >= ofMusic[piece];
    for (Share* share : {&shares[touch.section], &all}) {
      ++share->hits;
      share->heard += standsOut;
    }
  }
  const auto percent = [](const Share& share) { return 100 * share.heard / share.hits; };
  std::printf("  %-6s %3d:", chart.c_str(), percent(all));
  for (const Section& section : score.sections)
    if (shares.contains(&section)) std::printf(" %s %d", section.name.c_str(), percent(shares[&section]));
  std::printf("\n");
}

}  // namespace

int main(int count, char** words) try {
  const std::set<std::string> wanted(words + 1, words + count);
  for (const char* folder : {"content/songs", "content/served/songs"}) {
    std::set<fs::path> scores;
    for (const auto& entry : fs::directory_iterator(BuildFolder() / "../.." / folder))
      if (entry.path().extension() == ".txt") scores.insert(entry.path());
    for (const fs::path& path : scores) {
      const std::string id = path.stem();
      if (!wanted.empty() && !wanted.contains(id)) continue;
      std::ifstream text(path);
      const Score score = Score::Read(text);
      PrintSound(id, Decoded(ReadBank(id)));
      for (const char* chart : {"normal", "hard", "pro"}) PrintHits(id, score, chart);
    }
  }
} catch (const std::exception& error) {
  std::cerr << "measure_songs: " << error.what() << '\n';
  return 1;
}
