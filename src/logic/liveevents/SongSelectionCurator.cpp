/*
 * Chooses songs from those the player owns so that an event can offer them. A selection draws a
 * group by weight, then a grade within that group, then a song, and repeats this until there are
 * enough songs or nothing more fits. The filters travel through these steps in a Draw, which holds
 * references, so the lists behind it must outlive the call. Chosen songs go into a history in the
 * profile, which the next selection reads to hold back songs that came up too often.
 */
#include "logic/liveevents/SongSelectionCurator.h"

#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/SongSelectionWeightingUtils.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/UserRandoms.h"
#include "logic/utilities/Queries.h"
#include "model/config/events.h"
#include "model/config/game.h"

namespace lumaro::logic {

static constexpr int kSongsToShow = 10;

bool SongSelectionCurator::MatchesGenre(const BeatmapTemplate* song, const Genres& genres) {
  // A null song passes when no genre is asked for; otherwise it fails, as does one without song
  // data.
  if (genres.empty()) return true;
  const config::SongTemplate* of = song ? song->Song() : nullptr;
  return of &&
         AnyOf(genres, [&](const auto* genre) { return genre && Contains(of->GenreTags_id, genre->GenreTag_id); });
}

bool SongSelectionCurator::MatchesGenreTags(const BeatmapTemplate* song, const std::vector<std::uint32_t>& genreTags) {
  return genreTags.empty() || (song && song->Song() && Intersects(song->Song()->GenreTags_id, genreTags));
}

SongSelectionCurator::Beatmaps SongSelectionCurator::Cmd_SelectBeatmaps(
    const Criteria* criteria, const Beatmaps& beatmapsToExclude, std::optional<int> numToSelect) {
  Beatmaps result;
  if (!criteria) return result;
  // One generator serves the whole selection, so a call takes one seed however many songs it
  // draws.
  VexorRandom random(randoms->GetNextRandomSongSeed());
  Beatmaps all = beatmapsToExclude;
  for (BeatmapTemplate* repeated : GetRepeatBeatmapsToExclude()) all.push_back(repeated);
  const Genres wanted = criteria->genres(), any;
  const int count = numToSelect.value_or(criteria->numSongs);
  auto isMissing = [&] { return int(result.size()) < count; };
  // A later attempt may find songs that an earlier one missed.
  for (int i = 0; i < count && isMissing(); ++i) AddWeighedBeatmap(*criteria, {result, wanted, all, random});
  const Beatmaps none;
  // The loop above held to both genre and history. Now the genre gives way first, then the history
  // with the genre restored, then the caller's exclusions, and at last everything but the group.
  // The order of the rows decides which rule is given up first.
  const struct {
    const Genres& genres;
    const Beatmaps& excluded;
  } concessions[] = {{any, all}, {wanted, beatmapsToExclude}, {wanted, none}, {any, none}};
  // A row is used until a draw fails. Songs already in the result are refused even in the last
  // row, so the list may stay shorter than asked but holds no song twice.
  for (auto& concession : concessions)
    while (isMissing() && AddWeighedBeatmap(*criteria, {result, concession.genres, concession.excluded, random})) {
    }
  for (const BeatmapTemplate* song : result) AddRecentlySelectedBeatmap(*song);
  return result;
}

// The test matches the first three stages of Cmd_SelectBeatmaps, with the known songs as
// exclusions; the stages after them can bring known songs back. Weights play no part, because a
// group of weight zero is still tried in its turn.
bool SongSelectionCurator::CanSelectOtherThan(const Criteria& criteria, const Beatmaps& known) const {
  const config::LiveOpsEventSongSelectionGroupSet* groups = criteria.selectionGroupSet();
  const Genres genres = criteria.genres();
  const Beatmaps repeated = GetRepeatBeatmapsToExclude();
  return groups && AnyOf(beatmaps->Songs(), [&](const model::BeatmapTO& owned) {
           BeatmapTemplate* song = owned.template_();
           // It prefers a known song to one of another genre that it has selected often.
           return !Contains(known, song) && (MatchesGenre(song, genres) || !Contains(repeated, song)) &&
                  AnyOf(groups->selections, [song](const config::EventSongSelectionGrouping& selection) {
                    return selection.selectionGroup() && IsInGroup(song, *selection.selectionGroup());
                  });
         });
}

// A group without a difficulty takes songs of any difficulty, but the deluxe flag has to match in
// either case.
bool SongSelectionCurator::IsInGroup(const BeatmapTemplate* song, const Group& group) {
  const bool isDeluxe = GetBeatmapType(song) == BeatmapVariantType::Promode;
  return song && isDeluxe == group.deluxe && (!group.difficulty() || group.difficulty() == GetDifficulty(song));
}

bool SongSelectionCurator::AddWeighedBeatmap(const Criteria& criteria, const Draw& draw) {
  return AnyOf(GetWeightedGroups(criteria, draw.random), [&](const Group* group) {
    return group && AddBeatmapForGrouping(*group, draw);
  });
}

// The drawn group comes first, then the others in reverse order.
std::vector<const SongSelectionCurator::Group*> SongSelectionCurator::GetWeightedGroups(
    const Criteria& criteria, VexorRandom& random) {
  // With weightings 1, 3 and 6 and a draw of 3.5, the sums 1 and 4 put index 1 first, and the
  // order is 1, 0, 2. The last group needs no test. Adding the size below keeps the unsigned index
  // from wrapping under zero.
  std::vector<const Group*> order;
  if (!criteria.selectionGroupSet()) return order;
  const auto& groups = criteria.selectionGroupSet()->selections;
  float total = 0, sum = 0;
  for (auto& group : groups) total += group.weighting;
  float drawn = random.Range(0.0f, total);
  std::size_t first = 0;
  for (; first + 1 < groups.size(); ++first)
    if ((sum += groups[first].weighting) >= drawn) break;
  for (std::size_t i = 0; i < groups.size(); ++i)
    order.push_back(groups[(first + groups.size() - i) % groups.size()].selectionGroup());
  return order;
}

bool SongSelectionCurator::AddBeatmapForGrouping(const Group& group, const Draw& draw) {
  std::vector<const model::BeatmapTO*> candidates;
  for (const model::BeatmapTO& owned : beatmaps->Songs()) {
    BeatmapTemplate* song = owned.template_();
    if (IsInGroup(song, group) && !Contains(draw.excluded, song) && !Contains(draw.result, song) &&
        MatchesGenre(song, draw.genres))
      candidates.push_back(&owned);
  }
  if (candidates.empty()) return false;

  using Weighting = config::EventSongSelectionScoreWeighting;
  std::vector<const Weighting*> weightings;
  float total = 0, sum = 0;
  // Grades that no candidate has are left out, so the drawn grade is sure to have a song. If
  // weights 5 and 3 remain and 6 is drawn, the sums 5 and 8 choose the second.
  for (const Weighting& weighting : group.weightings)
    if (AnyOf(candidates, [&](auto* song) { return song->HighestGrade_id == weighting.grade_id; })) {
      weightings.push_back(&weighting);
      total += weighting.weighting;
    }
  // Stays null if no weight applies; then candidates of all grades compete.
  const Weighting* chosen = nullptr;
  float drawn = total > 0 ? draw.random.Range(0.0f, total) : 0;
  for (const Weighting* weighting : weightings)
    if (!chosen && total > 0 && (sum += weighting->weighting) >= drawn) chosen = weighting;

  Beatmaps songs;
  for (const model::BeatmapTO* candidate : candidates)
    if (!chosen || candidate->HighestGrade_id == chosen->grade_id) songs.push_back(candidate->template_());
  BeatmapTemplate* song =
      SongSelectionWeightingUtils::ChooseWeightedTemplate(songs, SongSelectionWeightingUtils::totaliser, draw.random);
  if (song) draw.result.push_back(song);
  return song != nullptr;
}

// ---- Recently selected songs

SongSelectionCurator::Beatmaps SongSelectionCurator::GetRepeatBeatmapsToExclude() const {
  Beatmaps repeated;
  int allowed = gameConfig->SongCurationSettings ? gameConfig->SongCurationSettings->repeatsAllowed : 0;
  if (allowed <= 0) return repeated;
  std::unordered_map<BeatmapTemplate*, int> counts;
  // Comparing with == adds a song once, when its count reaches the limit. The limit is at least 2:
  // with repeatsAllowed 1 or 2 a song is held back after two entries, with 3 after three.
  for (BeatmapTemplate* song : profileTO->beatmaps->recentlyChosenBeatmaps())
    if (song && ++counts[song] == std::max(2, allowed)) repeated.push_back(song);
  return repeated;
}

void SongSelectionCurator::AddRecentlySelectedBeatmap(const BeatmapTemplate& song) {
  auto& recent = profileTO->beatmaps->recentlyChosenBeatmaps_id;
  recent.push_back(song.id);
  if (!gameConfig->SongCurationSettings) return;
  // New entries are at the end, so the oldest go first: with length 5 and six entries, one is
  // erased. A length of zero or less empties the history.
  std::size_t kept = std::size_t(std::max(0, gameConfig->SongCurationSettings->historyLength));
  if (recent.size() > kept) recent.erase(recent.begin(), recent.end() - std::ptrdiff_t(kept));
}

// Takes the first matching songs in the order they come, without a draw and without writing to the
// history, so showing them does not influence a later selection.
SongSelectionCurator::Beatmaps SongSelectionCurator::SelectBeatmapsForUi(const Criteria* criteria) {
  Beatmaps songs;
  const Genres genres = criteria ? criteria->genres() : Genres{};
  std::size_t count = std::size_t(std::max(1, criteria ? criteria->numSongs : kSongsToShow));
  for (BeatmapTemplate* song : campaignSongs->AllUserPlayableBeatmaps().Beatmaps())
    if (songs.size() < count && IsInCampaign(song) && MatchesGenre(song, genres)) songs.push_back(song);
  return songs;
}

}  // namespace lumaro::logic
