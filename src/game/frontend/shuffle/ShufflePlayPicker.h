#pragma once
#include "game/frontend/shuffle/ShufflePlayModel.h"
#include "logic/Systems.h"
#include "logic/random/VexorRandom.h"
#include "model/config.fwd.h"

namespace lumaro::logic {
class SkillRatingCalculator;
class UserFriendBrags;
}  // namespace lumaro::logic

namespace lumaro {

// Which of the player's songs is worth offering next: one that a running event wants, else one of a kind that designers
// have described and weighted (liked, never played, below his average, …). Never one that he has just seen.
class ShufflePlayPicker final : public Object {
 public:
  ShufflePlayModel::Song CalculateZiduDirumap();  // none: no song fits

 private:
  using Picker = config::ShufflePlayBeatmapPickerDefinition;

  ShufflePlayModel::Song PickForEvent();
  ShufflePlayModel::Song EvaluatePicker(const Picker& picker);
  bool IsOnTheWay(const vantor::model::BeatmapTO& song) const;
  bool TestIsBeatmapValidForPicker(const vantor::model::BeatmapTO& song, const Picker& picker);
  bool HasUnbeatenBrag(const config::BeatmapTemplate& beatmap) const;
  bool HasTheScore(const vantor::model::BeatmapTO& song, const Picker& picker);

  Inject<ShufflePlayModel> model;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps;
  Inject<logic::LikedBeatmapsSystem> likedBeatmaps;
  Inject<logic::Requirements> requirements;
  Inject<logic::SkillRatingCalculator> skillRating;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::UserFriendBrags> brags;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;
  std::optional<logic::VexorRandom> eventChance;
  std::unordered_map<const config::SongDifficulty*, int> averageScores;  // of one calculation
};

}  // namespace lumaro
