#include "Songs.h"

#include <fstream>
#include <sstream>

#include "art/LightBox.h"
#include "core/Files.h"
#include "engine/render/ImageFile.h"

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

// Before the first milestone of a streak, and after each of the three.
Json StreakColors(const lumaro::Papers& papers) {
  Json levels = Json::array();
  for (int level = 0; level < 4; ++level)
    levels.push_back(
        {{"GlowColor", Hex(lumaro::light::kLamp)},
         {"PerfectBarColor", Hex(papers[4])},
         {"VFXColor", Hex(papers[4])},
         {"ScoreColor", Packed(lumaro::light::kChalk)}});
  return levels;
}

}  // namespace

void Songs::Add(const std::filesystem::path& catalogue) {
  for (const Json& entry : Json::parse(TextOf(catalogue), nullptr, true, /*ignore_comments=*/true)) AddSong(entry);
}

void Songs::AddSong(const Json& entry) {
  std::string name = entry.at("song"), difficulty = entry.at("difficulty"), cover = "cover_" + name;
  const std::filesystem::path heardFile = heard / (name + ".json");
  Json heardSong = Json::parse(TextOf(heardFile));
  const lumaro::Papers& papers = lumaro::PapersNamed(heardSong.at("papers").get<std::string>());
  covers.push_back(
      {cover, lumaro::LightBox::FromSeed(static_cast<int>(ContentSources::NumberOf(name)), papers), heardFile});

  std::string from = "song " + name, title = "song_" + name, artist = title + "_artist";
  auto text = [](const std::string& id, const Json& english) {
    return Json{{"id", id}, {"translations", {{{"key", "en"}, {"value", english}}}}};
  };
  sources.Add("LangConfig",
              {{"translations", {text(title, heardSong.at("title")), text(artist, heardSong.at("artist"))}}}, from);
  sources.Add("AssetsConfig", {{"assets", {{{"id", cover}, {"name", cover}}}}}, from);
  Json song = {
      {"id", name},
      {"BPM", heardSong.at("BPM")},
      {"TimeSignature", 4},
      {"CoverArtAsset", cover},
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
      {"SongTitleLoc", title},
      {"SongArtistLoc", artist},
      {"SongMeta", name},
      {"GenreTags", Json::array({entry.at("genre")})}};
  // The campaign, and with it the venues, take the songs in the order of the catalogue.
  song["weightingTags"] = Json::array({{{"tag", "catalogue"}, {"weight3dp", 1000 - static_cast<int>(covers.size())}}});
  sources.Add("SongConfig", {{"Songs", {song}}, {"SongMetas", {{{"id", name}}}}}, from);
  Json moments = Json::array();
  for (int bar : entry.at("moments")) moments.push_back({{"BeatIndex", 4 * (bar - 1)}, {"Impacts", {"wave"}}});
  AddChart(name, entry.at("chart"), difficulty, moments, /*isPro=*/false);
  if (entry.contains("pro")) AddChart(name, entry.at("pro"), difficulty, moments, /*isPro=*/true);
}

// A song's beatmap is called like the song, the one for experts "kites_pro".
void Songs::AddChart(const std::string& song, const std::string& chart, const std::string& difficulty,
                     const Json& moments, bool isPro) {
  std::string file = song + "." + chart + ".txt", name = isPro ? song + "_pro" : song;
  PackedChart notes(TextOf(heard / file), file);
  sources.mistakes.insert(sources.mistakes.end(), notes.mistakes.begin(), notes.mistakes.end());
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
  Json variant = {
      {"id", name},
      {"Song", song},
      {"MaxNumLanes", 3},
      {"MaxScore", notes.MostPoints(MilestonesOf(difficulty))},
      {"Difficulty", difficulty},
      {"Version", 1},
      {"IsComplete", true},
      {"InteractionsReference", name},
      {"NumStars", notes.Stars().size()},
      {"BeatmapType", isPro ? "Promode" : "Regular"}};
  Json beatmap = {
      {"id", name},
      {"availability", isPro ? "OutsideCampaign" : "InCampaign"},
      {"Song", song},
      {"BeatmapVariantReference", name}};
  sources.Add("SongConfig", {{"BeatmapVariants", {variant}}, {"Beatmaps", {beatmap}}}, file);
}

// As the game's own rules have them; without a row for the difficulty the first one serves.
std::vector<PackedChart::StreakMilestone> Songs::MilestonesOf(const std::string& difficulty) const {
  const Json& settings = sources.Setting("GameConfig", "TopOfFunnelConfig");
  const Json rows = settings.value("StreakMilestones", Json::array());
  std::vector<PackedChart::StreakMilestone> milestones;
  if (rows.empty()) return milestones;
  const Json* chosen = &rows[0];
  for (const Json& row : rows)
    if (row.value("Difficulty_id", 0u) == ContentSources::NumberOf(difficulty)) chosen = &row;
  for (const Json& step : chosen->at("ScoringStreakMilestones"))
    milestones.push_back({step.value("StreakCount", 0), step.value("ScoreMultiplier", 1.0f)});
  return milestones;
}

void Songs::WriteCovers(const std::filesystem::path& folder) const {
  constexpr int kSize = 512;
  std::filesystem::create_directories(folder);
  for (const Cover& cover : covers) {
    // Painting takes longer than all the rest, and only the song or this program can change a cover.
    const std::filesystem::path file = folder / (cover.name + ".jpg");
    if (IsNewer(file, cover.song) && IsNewer(file, "/proc/self/exe")) continue;
    std::vector<std::uint32_t> pixels = cover.box.Paint(kSize, kSize);
    core::WriteFile(file, engine::EncodeJpeg(pixels, kSize, kSize));
  }
}
