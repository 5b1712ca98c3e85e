#include "logic/testing/ManySongs.h"

#include "data/ProtoInput.h"
#include "model/config/game.h"
#include "model/config/scoring.h"
#include "model/songconfig.h"
#include "model/vantor.model.h"
#include "model/vantor.model/social.h"
#include "model/vantor.model/songs.h"

namespace lumaro::logic {

static constexpr std::uint32_t kFirstId = 0x70000000;

template <class Row>
static Ptr<Row> Copy(const Row& row, std::uint32_t id, const std::string& suffix) {
  Ptr<Row> copy = DeepCopy(row);
  copy->id = id;
  copy->idLabel += suffix;
  return copy;
}

std::vector<SongCopy> CopySongs(SongConfig& songs, std::size_t originals, std::size_t copies) {
  std::unordered_map<std::uint32_t, std::vector<Ptr<config::BeatmapTemplate>>> beatmapsOf;
  for (config::BeatmapTemplate& beatmap : songs.Beatmaps) beatmapsOf[beatmap.Song_id].push_back(&beatmap);
  int weight = std::numeric_limits<int>::max();  // each song comes after those before it, as in a longer catalogue
  for (const config::SongTemplate& song : songs.Songs)
    for (const config::SongWeightingScore& entry : song.weightingTags) weight = std::min(weight, entry.weight3dp);

  std::vector<SongCopy> made;
  std::vector<Ptr<config::BeatmapTemplate>> beatmaps;
  std::uint32_t id = kFirstId;
  for (std::size_t number = 0; number < copies; ++number) {
    const Ptr<config::SongTemplate> original = &songs.Songs[number % originals];
    const std::string suffix = Concat("-", number / originals + 2);  // "kites-2" is the first copy
    SongCopy copy{original, Copy(*original, id++, suffix), {}};
    --weight;
    for (config::SongWeightingScore& entry : copy.copy->weightingTags) entry.weight3dp = weight;
    const auto meta = New<config::SongMetaTemplate>(songs.Root());
    meta->id = copy.copy->SongMeta_id = copy.copy->id;
    meta->idLabel = copy.copy->idLabel;
    songs.SongMetas.Add(meta);
    for (const auto& each : beatmapsOf[original->id]) {
      const Ptr<config::BeatmapTemplate> beatmap = Copy(*each, id, suffix);
      const Ptr<config::BeatmapVariant> chart = Copy(*each->BeatmapVariantReference(), id, suffix);
      ++id;
      chart->Song_id = beatmap->Song_id = copy.copy->id;
      beatmap->BeatmapVariantReference_id = chart->id;
      beatmaps.push_back(beatmap);
      copy.charts.push_back({each->BeatmapVariantReference(), chart});
    }
    made.push_back(std::move(copy));
  }
  // Added at the end, because each change of a table makes its next search slow.
  for (const auto& beatmap : beatmaps) songs.Beatmaps.Add(beatmap);
  for (const SongCopy& song : made) {
    songs.Songs.Add(song.copy);
    for (const SongCopy::Chart& chart : song.charts) songs.BeatmapVariants.Add(chart.copy);
  }
  return made;
}

void OwnSongs(MyProfileTO& profile, const SongConfig& songs, std::size_t count) {
  std::unordered_set<std::uint32_t> owned, first;
  for (const model::BeatmapTO& song : profile.beatmaps->beatmaps) owned.insert(song.template_id);
  for (std::size_t i = 0; i < std::min(count, songs.Songs.size()); ++i) first.insert(songs.Songs[i].id);
  std::vector<const config::Grade*> grades;
  for (const config::Grade& grade : profile.Root().GetDb<GameConfig>()->Grades) grades.push_back(&grade);
  for (const config::BeatmapTemplate& beatmap : songs.Beatmaps) {
    if (!first.contains(beatmap.Song_id) || owned.contains(beatmap.id)) continue;
    const config::BeatmapVariant* chart = beatmap.BeatmapVariantReference();
    const auto song = New<model::BeatmapTO>(profile.Root());
    song->template_id = beatmap.id;
    song->Version = chart->Version;
    song->PlayedCount = 1 + static_cast<int>(beatmap.id % 20);
    song->HighestGrade_id = grades[beatmap.id % grades.size()]->id;
    song->HighestScore = New<config::BeatmapScore>(profile.Root());
    song->HighestScore->normalizedScore = 0.5 + beatmap.id % 50 / 100.0;
    song->HighestScore->absoluteScore = static_cast<int>(song->HighestScore->normalizedScore * chart->MaxScore);
    song->BragState = New<model::BeatmapBragStateTO>(profile.Root());
    profile.beatmaps->beatmaps.Add(song);
  }
}

}  // namespace lumaro::logic
