#include "game/frontend/home/shuffle/ShufflePlayPicker.h"

#include "core/random/QVRandom.h"
#include "logic/campaign/grades/SkillRatingCalculator.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/campaign/songs/SongSelectionWeightingUtils.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/friends/UserFriendBrags.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/profile/BeatmapTOExtensions.h"
#include "logic/requirements/ComparisonUtils.h"
#include "logic/requirements/Requirements.h"
#include "model/config/game.h"

namespace lumaro {

using logic::BeatmapTOExtensions;
using logic::ComparisonUtils;
using Song = ShufflePlayModel::Song;
using vantor::model::BeatmapTO;

// Draws one picker at random. A higher weight makes a picker more likely.
template <class Pickers>
static auto DrawFrom(Pickers& pickers) {
  int total = 0;
  for (const auto* picker : pickers) total += picker->Weight;
  int left = total > 0 ? QVRandom::Shared().Range(0, total) : 0;
  return std::ranges::find_if(pickers, [&left](const auto* picker) { return (left -= picker->Weight) <= 0; });
}

Song ShufflePlayPicker::CalculateUpcomingBeatmap() {
  if (Song wanted = PickForEvent()) return wanted;
  std::vector<const Picker*> pickers;
  for (const Picker* picker : gameConfig->ShufflePlaySettings->BeatmapPickers())
    if (requirements->IsRequirementsMet(picker->Requirement.get())) pickers.push_back(picker);
  if (pickers.empty()) Logger::WarnCh("ShufflePlay", "No valid shuffle play beatmap pickers!");
  averageScores.clear();
  while (!pickers.empty()) {
    const auto drawn = DrawFrom(pickers);
    if (Song song = EvaluatePicker(**drawn)) return song;
    pickers.erase(drawn);
  }
  return nullptr;
}

Song ShufflePlayPicker::PickForEvent() {
  if (!eventChance) eventChance.emplace(QVRandom::Shared().Range(1, std::numeric_limits<int>::max()));
  std::vector<BeatmapTO*> wanted;
  for (const config::BeatmapTemplate* beatmap : liveOpsEvents->FindBeatmapsToOfferInShuffle(*eventChance))
    if (BeatmapTO* song = userBeatmaps->GetOwnedBeatmap(beatmap); song && !IsOnTheWay(*song)) wanted.push_back(song);
  return wanted.empty() ? nullptr : wanted[QVRandom::Shared().Range(0, static_cast<int>(wanted.size()))];
}

Song ShufflePlayPicker::EvaluatePicker(const Picker& picker) {
  std::vector<config::BeatmapTemplate*> candidates;
  for (const BeatmapTO& song : userBeatmaps->Songs())
    if (TestIsBeatmapValidForPicker(song, picker)) candidates.push_back(song.template_());
  if (candidates.empty()) return nullptr;
  logic::VexorRandom random(static_cast<int>(candidates.size()));  // the same candidates always give the same song
  using Weights = logic::SongSelectionWeightingUtils;
  return userBeatmaps->GetOwnedBeatmap(Weights::ChooseWeightedTemplate(candidates, Weights::easyQueue, random));
}

// For a small collection, the list of recently seen songs is shorter than the list of next songs, so both are checked.
bool ShufflePlayPicker::IsOnTheWay(const BeatmapTO& song) const {
  auto isIt = [&song](const Song& other) { return other.get() == &song; };
  return isIt(model->CurrentBeatmap) || std::ranges::any_of(model->RecentlySeenBeatmaps, isIt) ||
         std::ranges::any_of(model->UpcomingBeatmaps, isIt);
}

bool ShufflePlayPicker::TestIsBeatmapValidForPicker(const BeatmapTO& song, const Picker& picker) {
  const config::BeatmapTemplate* beatmap = song.template_();
  if (!beatmap || logic::IsTutorial(beatmap) || IsOnTheWay(song)) return false;
  if (picker.PickDeluxeIfAvailable && userBeatmaps->IsOwned(deluxeBeatmaps->GetDeluxeVersion(beatmap))) return false;
  if (picker.MustBeLiked && !likedBeatmaps->IsLikedBeatmap(beatmap)) return false;
  if (picker.MustHaveUnbeatenBrag && !HasUnbeatenBrag(*beatmap)) return false;
  const config::Grade* grade = picker.GradeRankRequirementValue();
  return ComparisonUtils::Compare(picker.StarRequirementComparer, BeatmapTOExtensions::GetTotalStarsAchieved(&song),
                                  picker.StarRequirementValue) &&
         ComparisonUtils::Compare(
             picker.GradeRankRequirementComparer, BeatmapTOExtensions::GetGradeRank(&song), grade ? grade->rank : 0) &&
         HasTheScore(song, picker);
}

bool ShufflePlayPicker::HasUnbeatenBrag(const config::BeatmapTemplate& beatmap) const {
  for (const vantor::model::FriendBragTO& brag : brags->Data().Brags)
    if (brag.beatmap_id == beatmap.id && !brag.beaten) return true;
  return false;
}

// Compares the song's score with a share of the player's average score at that difficulty.
bool ShufflePlayPicker::HasTheScore(const BeatmapTO& song, const Picker& picker) {
  if (picker.AverageScoreRequirementComparer == config::ComparisonOperator::None) return true;
  const config::SongDifficulty* difficulty = logic::GetDifficulty(song.template_());
  auto [average, isNew] = averageScores.try_emplace(difficulty);
  if (isNew)
    average->second =
        skillRating->CalculateSkillRatingWithBeatmaps(userBeatmaps->Songs(), difficulty)->Score->absoluteScore;
  const int threshold =
      static_cast<int>(picker.AverageScoreRequirementPercentage * static_cast<float>(average->second));
  return ComparisonUtils::Compare(
      picker.AverageScoreRequirementComparer, song.HighestScore ? song.HighestScore->absoluteScore : 0, threshold);
}

}  // namespace lumaro
