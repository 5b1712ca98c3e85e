#include "Songs.h"

#include <fstream>
#include <future>
#include <sstream>
#include <thread>

#include "Texts.h"
#include "art/Covers.h"
#include "core/storage/Files.h"
#include "data/DrovikJson.h"
#include "data/ProtoOutput.h"
#include "engine/render/ImageFile.h"
#include "model/beatmapsconfig.h"
#include "model/config/gameplay.h"

using lumaro::Color;

namespace {

std::string TextOf(const std::filesystem::path& path) {
  std::ifstream in(path);
  if (!in) throw std::runtime_error("cannot read " + path.string());
  return (std::stringstream() << in.rdbuf()).str();
}

bool IsNewer(const std::filesystem::path& made, const std::filesystem::path& source) {
  return std::filesystem::exists(made) &&
         std::filesystem::last_write_time(made) > std::filesystem::last_write_time(source);
}

std::uint8_t Byte(float share) { return static_cast<std::uint8_t>(std::lround(std::clamp(share, 0.0f, 1.0f) * 255)); }

std::string Hex(const Color& color) {
  char text[7];
  std::snprintf(text, sizeof text, "%02X%02X%02X", Byte(color.r), Byte(color.g), Byte(color.b));
  return text;
}

std::int32_t Packed(const Color& color) {
  return static_cast<std::int32_t>(std::uint32_t{Byte(color.r)} << 24 | Byte(color.g) << 16 | Byte(color.b) << 8 | 255);
}

Json Gradient(const lumaro::Papers& papers, const std::vector<int>& sheets) {
  Json keys = Json::array();
  for (int sheet : sheets)
    keys.push_back({{"Color", Hex(papers[sheet])},
                    {"Time", static_cast<float>(keys.size()) / static_cast<float>(sheets.size() - 1)}});
  return {{"Mode", "Blend"},
          {"ColorKeys", keys},
          {"AlphaKeys", {{{"Alpha", 1}, {"Time", 0}}, {{"Alpha", 1}, {"Time", 1}}}}};
}

// Returns the colours before a streak's first milestone, and after each of the three milestones.
Json StreakColors(const lumaro::Papers& papers) {
  Json levels = Json::array();
  for (int level = 0; level < 4; ++level)
    levels.push_back(
        {{"GlowColor", Hex(lumaro::light::kLamp)},
         {"PerfectBarColor", Hex(papers[4])},
         {"VFXColor", Hex(papers[4])},
         {"SpeakerConeColor", Packed(papers[0])},
         {"ScoreColor", Packed(lumaro::light::kChalk)}});
  return levels;
}

// Returns the beats at which the graphics change with the music.
Json VisualMoments(const Json& heardSong) {
  // The numbers of rows of GameConfig.BeatmapVisualImpacts.
  const Json impacts = {{"chorus", {1, 2}}, {"verse", {3}}, {"calm", {4}}};
  Json moments = Json::array();
  for (const Json& part : heardSong.at("parts"))
    moments.push_back({{"BeatIndex", part.at("beat")}, {"Impacts", impacts.at(part.at("part").get<std::string>())}});
  return moments;
}

// The ids of a song's texts.
std::string TitleOf(const std::string& song) { return "song_" + song; }
std::string ArtistOf(const std::string& song) { return TitleOf(song) + "_artist"; }

Json ReadJson(const std::filesystem::path& path) {
  try {
    return ReadWithLines(path, path.string());
  } catch (const Json::exception& error) {
    throw std::runtime_error(path.string() + ": " + error.what());
  }
}

core::Bytes PackedRow(const Json& notes) {
  kestrun::DrovikRoot root;
  return kestrun::ToBytes(*kestrun::DrovikJson::Deserialize(
      notes.dump(), kestrun::beatmapsconfig::BeatmapInteractionsTemplate::info, root));
}

constexpr int kCoverSize = 512;

std::filesystem::path CoverFile(const std::filesystem::path& covers, const std::string& song) {
  return covers / ("cover_" + song + ".jpg");
}

// Painting is slow. A cover changes only if the song or this program has changed.
void PaintCover(const std::filesystem::path& description, const std::filesystem::path& file, const std::string& song) {
  if (IsNewer(file, description) && IsNewer(file, "/proc/self/exe")) return;
  const lumaro::Papers& papers = lumaro::PapersNamed(ReadJson(description).at("papers").get<std::string>());
  const auto box = lumaro::CoverOfSong(static_cast<int>(ContentSources::NumberOf(song)), papers);
  core::WriteFile(file, engine::EncodeJpeg(box.Paint(kCoverSize, kCoverSize), kCoverSize, kCoverSize));
}

}  // namespace

void Songs::AddShipped(const std::filesystem::path& catalogue, const std::filesystem::path& sounds,
                       const std::filesystem::path& assets) {
  AddSongs(catalogue, {catalogue.parent_path(), sounds, assets});
}

void Songs::AddServed(const std::filesystem::path& catalogue, const std::filesystem::path& sounds,
                      const std::filesystem::path& assets, Bundles& bundles) {
  AddSongs(catalogue, {catalogue.parent_path(), sounds, assets, &bundles});
}

bool Songs::CheckEntry(const Json& entry, const Source& source) {
  const std::string song = entry.value("song", "");
  std::string mistake;
  constexpr std::string_view kFields[] = {
      "song", "starter", "artist", "isrc", "genre", "difficulty", "chart", "pro", "proDifficulty", "underWork"};
  for (const auto& [name, value] : entry.items())
    if (!name.starts_with("_") && !std::ranges::count(kFields, name)) mistake = "a song has no '" + name + "'";
  for (const char* needed : {"genre", "difficulty", "chart"})
    if (!entry.contains(needed)) mistake = core::Concat("the song needs a '", needed, "'");
  if (!listed.insert(song).second) mistake = "the song '" + song + "' is listed twice";
  if (!exists(source.texts / (song + ".txt"))) mistake = "there is no song '" + song + "'";
  for (const char* chart : {"chart", "pro"}) {
    const std::string name = entry.value(chart, "");
    if (mistake.empty() && !name.empty() && !exists(source.sounds / "songs" / (song + "." + name + ".txt")))
      mistake = "there is no chart '" + name + "', but 'normal', 'hard' and 'pro'";
  }
  if (!mistake.empty()) sources.mistakes.push_back(PlaceOf(entry) + ": " + mistake);
  return mistake.empty();
}

void Songs::AddSongs(const std::filesystem::path& catalogue, const Source& source) {
  Json entries = ReadJson(catalogue);
  std::filesystem::create_directories(source.assets);
  const auto isWrong = [&](const Json& entry) { return !CheckEntry(entry, source); };
  entries.erase(std::remove_if(entries.begin(), entries.end(), isWrong), entries.end());
  // One painter for each core, and not for each of thousands of songs.
  const std::size_t painterCount = std::max(1u, std::thread::hardware_concurrency());
  std::vector<std::future<void>> painters;
  for (std::size_t first = 0; first < painterCount; ++first)
    painters.push_back(std::async(std::launch::async, [&, first] {
      for (std::size_t i = first; i < entries.size(); i += painterCount) {
        const std::string song = entries[i].at("song");
        PaintCover(source.sounds / "songs" / (song + ".json"), CoverFile(source.assets, song), song);
      }
    }));
  for (std::future<void>& painter : painters) painter.get();
  for (const Json& entry : entries) AddSong(entry, source);
}

void Songs::AddAssets(const std::string& song, const Json& heardSong, const Source& source) {
  const std::string cover = "cover_" + song;
  if (!source.bundles)
    return sources.Add("AssetsConfig", {{"assets", {{{"id", cover}, {"name", cover}}}}}, "song " + song);

  const std::string bank = heardSong.at("audioAsset");
  const std::string atlas = "atlas_" + song;
  const core::Bytes music = core::ReadFile(source.sounds / "resources/Managed" / (bank + ".bytes")).value();
  const core::Bytes picture = core::ReadFile(CoverFile(source.assets, song)).value();
  source.bundles->AddServed(song + "_music", {{bank, ".bytes", music}});
  source.bundles->AddServed(song + "_atlas", {{atlas, ".atlas", Bundles::Atlas(atlas, cover, picture, kCoverSize)}});
  source.bundles->AddServed(
      song + "_cover", {{cover, ".sprite", Bundles::SpriteOfAtlas(atlas, cover)}}, {song + "_atlas"});
  sources.Add("GameConfig", {{"atlasAssets", {{{"id", atlas}, {"tag", atlas}, {"asset", atlas}}}}}, "song " + song);
}

void Songs::AddSong(const Json& entry, const Source& source) {
  const std::string name = entry.at("song");
  const Json heardSong = ReadJson(source.sounds / "songs" / (name + ".json"));
  ++count;
  CheckPapers(heardSong.at("papers"), source.texts / (name + ".txt"));
  AddAssets(name, heardSong, source);
  AddTexts(name, heardSong);
  sources.Add("SongConfig", {{"Songs", {SongRow(entry, heardSong)}}, {"SongMetas", {{{"id", name}}}}}, "song " + name);
  AddCharts(entry, heardSong, source);
}

// An unknown name would give the song the colours of another.
void Songs::CheckPapers(const std::string& papers, const std::filesystem::path& song) {
  if (lumaro::PapersNamed(papers).name == papers) return;
  int number = 0;
  std::string names;
  std::istringstream text(TextOf(song));
  for (std::string line; !line.starts_with("papers") && std::getline(text, line);) ++number;
  for (const lumaro::Papers& known : lumaro::AllPapers()) names += core::Concat(" ", known.name);
  sources.mistakes.push_back(
      core::Concat(song.string(), ": line ", number, ": there are no papers '", papers, "', but:", names));
}

void Songs::AddTexts(const std::string& song, const Json& heardSong) {
  auto text = [](const std::string& id, const Json& english) {
    return Json{{"id", id},
                {"translationFlags", Texts::kNotTranslated},
                {"translations", {{{"key", "en"}, {"value", english}}}}};
  };
  sources.Add(
      "LangConfig",
      {{"translations", {text(TitleOf(song), heardSong.at("title")), text(ArtistOf(song), heardSong.at("artist"))}}},
      "song " + song);
}

Json Songs::SongRow(const Json& entry, const Json& heardSong) const {
  const std::string name = entry.at("song");
  const lumaro::Papers& papers = lumaro::PapersNamed(heardSong.at("papers").get<std::string>());
  Json song = {
      {"id", name},
      {"BPM", heardSong.at("BPM")},
      {"TimeSignature", heardSong.at("beatsInBar")},
      {"CoverArtAsset", "cover_" + name},
      {"BaseColor", Hex(papers[3])},
      {"DarkColor", Hex(papers[1])},
      {"ColorGradient", Gradient(papers, {1, 3, 4})},
      {"ColorGradientInGame", Gradient(papers, {3, 2, 0})},
      {"StreakConfig", StreakColors(papers)},
      {"CheckpointOutlineColour", Hex(papers[5])},
      {"TrackIntensityGlow", Hex(papers[3])},
      {"VFXColor", Hex(papers[4])},
      {"VFXAlternativeColor", Hex(lumaro::light::kMoon)},
      {"SoundSwitch", heardSong.at("SoundSwitch")},
      {"MusicFileSourceID", heardSong.at("MusicFileSourceID")},
      {"audioAsset", heardSong.at("audioAsset")},
      {"LegalState", "Approved"},
      {"SongContentState", "Master"},
      {"SongTitleLoc", TitleOf(name)},
      {"SongArtistLoc", ArtistOf(name)},
      {"SongMeta", name},
      {"GenreTags", Json::array({entry.at("genre")})}};
  if (entry.contains("artist")) song["artist"] = entry.at("artist");
  if (entry.contains("isrc")) song["ISRC"] = entry.at("isrc");
  if (sources.HasRow("MusicKitConfig", "SongData", name)) song["MusicKitData"] = name;
  if (entry.value("underWork", false)) song["BibleId"] = "TST_" + name;
  // The campaign and the venues use the songs in the order of the catalogue. Nobody's taste outweighs a starter.
  const int weight = (entry.value("starter", false) ? 1'000'000 : 100'000) - count;
  song["weightingTags"] = Json::array({{{"tag", "catalogue"}, {"weight3dp", weight}}});
  return song;
}

void Songs::AddCharts(const Json& entry, const Json& heardSong, const Source& source) {
  const std::string song = entry.at("song"), difficulty = entry.at("difficulty");
  const Json moments = VisualMoments(heardSong);
  const double beatsPerMinute = heardSong.at("BPM"), seconds = heardSong.at("seconds");
  const int beatsInBar = heardSong.at("beatsInBar");
  const auto report = [this](const std::string& mistake) {
    if (!mistake.empty()) sources.mistakes.push_back(mistake);
  };
  const PackedChart basic = AddChart(song, entry.at("chart"), difficulty, moments, /*isPro=*/false, source);
  report(basic.TooHardForThumbs(beatsPerMinute, beatsInBar));
  report(basic.EndsTooEarly(seconds, beatsPerMinute));
  if (!entry.contains("pro")) return;
  const PackedChart pro =
      AddChart(song, entry.at("pro"), entry.value("proDifficulty", difficulty), moments, /*isPro=*/true, source);
  report(pro.TooHardForThumbs(beatsPerMinute, beatsInBar));
  report(pro.EndsTooEarly(seconds, beatsPerMinute));
  report(pro.TooEasyAfter(basic, beatsPerMinute));
}

// A song's beatmap has the name of the song. The beatmap for experts is called "kites_pro".
PackedChart Songs::AddChart(const std::string& song, const std::string& chart, const std::string& difficulty,
                            const Json& moments, bool isPro, const Source& source) {
  std::string file = song + "." + chart + ".txt", name = isPro ? song + "_pro" : song;
  PackedChart notes(TextOf(source.sounds / "songs" / file), file);
  sources.mistakes.insert(sources.mistakes.end(), notes.mistakes.begin(), notes.mistakes.end());
  if (notes.Stars().size() != 3)  // each brings coins
    sources.mistakes.push_back(
        core::Concat(file, ": has ", notes.Stars().size(), " stars in place of 3. The song's line 'stars' sets them"));
  if (!isPro && notes.HasLaneChanges())
    sources.mistakes.push_back(file + ": only charts for experts have holds that change lanes");
  sources.Add(
      "BeatmapsConfig",
      {{"beatmapInteractions",
        {{{"id", name},
          {"InteractionData", notes.Interactions()},
          {"Stars", notes.Stars()},
          {"VisualImpacts", moments}}}}},
      file);
  const std::string notesAsset = "notes_" + name;
  const core::Bytes packed = PackedRow(sources.TakeLastRow("BeatmapsConfig", "beatmapInteractions"));
  core::WriteFile(source.assets / (notesAsset + ".bytes"), packed);
  if (source.bundles) source.bundles->AddServed(name + "_notes", {{notesAsset, ".bytes", packed}});
  else sources.Add("AssetsConfig", {{"assets", {{{"id", notesAsset}, {"name", notesAsset}}}}}, file);
  const Json variant = {
      {"id", name},
      {"Song", song},
      {"MaxNumLanes", 3},
      {"MaxScore", notes.MostPoints(BestPoints(difficulty))},
      {"Difficulty", difficulty},
      {"Version", 1},
      {"IsComplete", true},
      {"InteractionsReference", name},
      {"InteractionsAsset", notesAsset},
      {"NumStars", notes.Stars().size()},
      {"BeatmapType", isPro ? "Promode" : "Regular"}};
  Json beatmap = {
      {"id", name},
      {"availability", isPro ? "OutsideCampaign" : "InCampaign"},
      {"Song", song},
      {"BeatmapVariantReference", name}};
  sources.Add("SongConfig", {{"BeatmapVariants", {variant}}, {"Beatmaps", {beatmap}}}, file);
  return notes;
}

// Reads the points from the game's rules. If a difficulty has no row for streaks, the first row counts.
PackedChart::Points Songs::BestPoints(const std::string& difficulty) const {
  const Json& settings = sources.Setting("GameConfig", "TopOfFunnelConfig");
  const auto highest = [&](const char* field) {
    int points = 0;
    for (const Json& row : settings.value(field, Json::array())) points = std::max(points, row.value("Value", 0));
    return points;
  };
  PackedChart::Points best{
      .hit = highest("ScoreForScores"),
      .holdBeat = settings.value("ScoreForHoldIntermediateBeat", 0),
      .laneChangeBeat = highest("ScoreForSwitchholdIntermediateScores")};
  using Frequency = kestrun::config::BeatTimeFrequencyType;
  const auto frequency = Frequency(settings.value("DefaultHoldScoringBeatType", 0));
  if (frequency == Frequency::EveryQuaterBeat) best.laneChangeStep = 0.25;
  if (frequency == Frequency::EveryHalfBeat) best.laneChangeStep = 0.5;
  if (frequency == Frequency::EveryDoubleBeat) best.laneChangeStep = 2;
  const Json rows = settings.value("StreakMilestones", Json::array());
  if (rows.empty()) return best;
  const Json* chosen = &rows[0];
  for (const Json& row : rows)
    if (row.value("Difficulty_id", 0u) == ContentSources::NumberOf(difficulty)) chosen = &row;
  for (const Json& step : chosen->at("ScoringStreakMilestones"))
    best.milestones.push_back({step.value("StreakCount", 0), step.value("ScoreMultiplier", 1.0f)});
  return best;
}
